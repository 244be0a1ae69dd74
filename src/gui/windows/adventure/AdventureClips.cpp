#include "gui/windows/adventure/AdventureClips.h"

#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/hint/Hint.h"
#include "gui/windows/adventure/AdventuresWindow.h"
#include "otherutils/SpriteUtils.h"
#include "platform/display/Filter.h"

namespace quenbrook {

void AdventureItemClip::onMade()
{
    SymbolRow::onMade();
    setSize(WIDTH, HEIGHT);
    getContent().setOnClickCallback(Callback(this, [this] {
        if (auto* adventure = data<UserAdventure>())
            window.onAdventureClick(*adventure);
    }));
}

void AdventureItemClip::fill(UserAdventure& adventure)
{
    Ref<Clip> icon = part<Clip>("icon");
    SpriteUtils::removeAllChilds(icon.get());
    icon->addChild(adventure.getIcon(0.9));
    icon->setFilter(adventure.isDone() || adventure.isRunning() ? nullptr : ButtonClipOver::LOCK_FILTER());
    part("done_icon")->setVisible(adventure.isDone());
    part("new_icon")->setVisible(adventure.isNew() && !adventure.isDone());
    Hint::textHint(&getContent(), adventure.getName());
}

void AdventureNeedItemClip::onMade()
{
    SymbolRow::onMade();
    setSize(SIZE, SIZE);
}

void AdventureNeedItemClip::fill(ItemCount& itemCount)
{
    window.drawNeedItem(getContent(), itemCount);
}

}
