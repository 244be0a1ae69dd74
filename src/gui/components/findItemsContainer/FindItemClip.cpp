#include "gui/components/findItemsContainer/FindItemClip.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/hint/Hint.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "staticData/items/Item.h"
#include "staticData/quests/Quests.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {

FindItemClip::FindItemClip(double iconScale, Look look) : iconScale(iconScale), look(std::move(look)) {}

FindItemClip::~FindItemClip() = default;

void FindItemClip::onMade()
{
    ItemRenderer::onMade();
    content = addChild($clip(look.clip));
    setSize(look.width, look.height > 0 ? look.height : content->height());
}

void FindItemClip::draw()
{
    const auto* itemCount = data<ItemCount>();
    if (isInvalid(DATA) && itemCount)
        showItem(*itemCount->getItem(), itemCount->getCount());
}

void FindItemClip::showItem(const Item& item, int count)
{
    const bool isAlbum = item.getType() == "coll_album";
    auto& icon = content->need<Clip>("icon");
    SpriteUtils::removeAllChilds(&icon);
    icon.addChild(item.getIcon(iconScale));
    content->need<ClipText>("count").setShrinkingText(count > 0 && !isAlbum ? "x" + std::to_string(count)
                                                                            : "");
    Hint::headerTextHint(&icon, item.getName(), item.getDescription());

    SpriteUtils::removeFromParent(shine.get());
    shine = isAlbum ? $anim("col_loot", {}, "idle", false) : nullptr;
    if (shine) {
        shine->moveTo({icon.x(), icon.y()});
        content->addChildAt(shine, 0);
    }
    markQuest(item);
}

void FindItemClip::markQuest(const Item& item)
{
    SpriteUtils::removeFromParent(questMark.get());
    questMark = nullptr;
    const Quest* quest = Game::getUser()->getQuests()->hasItemInActiveTasks(item);
    if (!quest)
        return;
    questMark = content->addChild($clip("quest_item_icon"));
    questMark->moveTo(look.questMark);
    questMark->setScale(look.questMarkScale);
    Hint::textHint(questMark.get(), $("questMarkHint", quest->getName()));
}

}
