#include "core/Game.h"
#include "customDisplayObjects/Clip.h"
#include "global/logs/Log.h"
#include "gui/components/ClipLoader.h"
#include "staticData/StaticData.h"
#include "staticData/items/ItemType.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr int DEFAULT_ITEM_IMAGE_INDEX = 99999;

}

Ref<Clip> Item::getIcon(double scale, bool boostBack) const
{
    const std::string name = clipName() + (boostBack ? "_icon" : "");
    for (const std::string& symbol : {name, "item_" + std::to_string(iconId)}) {
        if (!$clipData(symbol).isPresent())
            continue;
        Ref<Clip> clip = $clip(symbol);
        clip->setScale(scale);
        return clip;
    }
    return loadIcon(picturePath(name), ITEM_WIDTH, scale);
}

std::string Item::clipName() const
{
    if (this == Game::getStaticData()->getItems()->getSummoningScroll())
        return "item_scroll";
    const int number = getValue();
    if (type == ItemType::ADD_MOVES && (number == 1 || number == 10 || number == 20))
        return "AddMoves" + std::to_string(number);
    if (type == ItemType::ADD_MOVES && number == 5)
        return "AddMoves";
    if (type == ItemType::ADD_TIMES && number == 5)
        return "AddTimes";
    if (type == ItemType::ADD_TIMES && number == 10)
        return "AddTimes10";
    if (type == ItemType::VIP)
        return "item_vip";
    return modelId;
}

std::string Item::picturePath(const std::string& clip) const
{
    const std::string folder = "img/items/";
    if (iconId != 0)
        return folder + "item_" + std::to_string(iconId) + ".png";
    if (modelId == "items_need_monsters")
        return folder + "item_" + std::to_string(DEFAULT_ITEM_IMAGE_INDEX) + ".png";
    if (!modelId.empty())
        return folder + modelId + ".png";
    log("no icon for " + clip);
    return folder + "item_0.png";
}

Ref<Clip> Item::loadIcon(const std::string& path, double width, double scale)
{
    return ClipLoader::ofNeedSize(path, width, width, scale, {.textureCache = *CACHE});
}

}
