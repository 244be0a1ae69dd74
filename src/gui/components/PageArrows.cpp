#include "gui/components/PageArrows.h"

#include "gui/components/commonButton/ButtonClipOver.h"
#include "platform/controls/List.h"

namespace quenbrook {

namespace {

constexpr double PAGE_TIME = 0.3;

}

PageArrows::PageArrows(List& list, ButtonClipOver& up, ButtonClipOver& down, Locked look)
    : list(&list), up(&up), down(&down), look(look)
{
}

PageArrows::~PageArrows() = default;

void PageArrows::onMade()
{
    Disposable::onMade();
    up->setOnClickCallback(Callback(this, [this] { turn(-1); }));
    down->setOnClickCallback(Callback(this, [this] { turn(1); }));
    list->addEventListener(List::SCROLL, Callback(this, &PageArrows::update));
    update();
}

void PageArrows::turn(int pages)
{
    list->scrollToPage(0, list->verticalPageIndex() + pages, PAGE_TIME);
}

void PageArrows::update()
{
    const int page = list->verticalPageIndex();
    up->setEnabled(page > 0, look);
    down->setEnabled(page < list->verticalPageCount() - 1, look);
}

}
