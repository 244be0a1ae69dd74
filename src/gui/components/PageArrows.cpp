#include "gui/components/PageArrows.h"

#include "gui/components/commonButton/ButtonClipOver.h"
#include "platform/controls/List.h"

namespace quenbrook {

namespace {

constexpr double PAGE_TIME = 0.3;

}

PageArrows::PageArrows(List& list, ButtonClipOver& back, ButtonClipOver& forth, Locked look)
    : list(&list), back(&back), forth(&forth), look(look)
{
}

PageArrows::~PageArrows() = default;

void PageArrows::onMade()
{
    Disposable::onMade();
    back->setOnClickCallback(Callback(this, [this] { turn(-1); }));
    forth->setOnClickCallback(Callback(this, [this] { turn(1); }));
    list->addEventListener(List::SCROLL, Callback(this, &PageArrows::update));
    update();
}

void PageArrows::turn(int pages)
{
    // There is only one page the way it doesn't scroll.
    list->scrollToPage(list->horizontalPageIndex() + pages, list->verticalPageIndex() + pages, PAGE_TIME);
}

void PageArrows::update()
{
    const int page = list->horizontalPageIndex() + list->verticalPageIndex();
    const int last = list->horizontalPageCount() + list->verticalPageCount() - 2;
    back->setEnabled(page > 0, look);
    forth->setEnabled(page < last, look);
}

}
