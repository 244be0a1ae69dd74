#include "gui/offers/OffersPanelScroll.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

void OffersPanelScroll::show()
{
    notBuiltYet("OffersPanelScroll.show");
}

void OffersPanelScroll::hide()
{
    notBuiltYet("OffersPanelScroll.hide");
}

void OffersPanelScroll::redrawList()
{
    notBuiltYet("OffersPanelScroll.redrawList");
}

void OffersPanelScroll::onStageResize()
{
    notBuiltYet("OffersPanelScroll.onStageResize");
}

}
