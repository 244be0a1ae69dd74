#include "gui/windows/community/CommunityEmblemClip.h"

#include "gui/components/ClipLoader.h"
#include "otherutils/SpriteUtils.h"
#include "swfParser/Builders.h"
#include "userData/community/UserCommunity.h"

namespace quenbrook {

namespace {

constexpr double ICON_SCALE = 0.9;

// Into an emptied holder. Other players' emblems may name pictures that there aren't.
Ref<ClipLoader> put(Clip& holder, const std::string& kind, int id, int count, double scale = 1,
                    bool isCentredUpright = true)
{
    SpriteUtils::removeAllChilds(&holder);
    if (id < 0 || id >= count)
        return nullptr;
    auto place = [isCentredUpright](ClipLoader& picture) {
        picture.moveTo({-picture.width() / 2, isCentredUpright ? -picture.height() / 2 : 0});
    };
    Ref<ClipLoader> picture = ClipLoader::of(
        "img/emblems/" + kind + std::to_string(id) + ".png", scale,
        {.onLoad = Callback(&holder, place), .textureCache = Ref(&UserCommunity::EMBLEM_CACHE())});
    holder.addChild(picture);
    return picture;
}

void paint(const Ref<ClipLoader>& picture, int colorId)
{
    if (picture)
        CommunitiesEmblem::applyColorOnClip(*picture, colorId);
}

}

CommunityEmblemClip::CommunityEmblemClip(const CommunitiesEmblem& emblem, double scale)
    : emblem(emblem), content($clip("emblem_icon"))
{
    setScale(scale);
}

CommunityEmblemClip::~CommunityEmblemClip() = default;

void CommunityEmblemClip::onMade()
{
    Clip::onMade();
    addChild(content);
    drawBack(emblem.getBackId());
    drawIcon(emblem.getIconId());
}

void CommunityEmblemClip::update(const CommunitiesEmblem& value)
{
    const CommunitiesEmblem before = std::exchange(emblem, value);
    if (before.getBackId() != emblem.getBackId())
        drawBack(emblem.getBackId());
    else if (before.getBackColorId() != emblem.getBackColorId())
        paint(back, emblem.getBackColorId());
    if (before.getIconId() != emblem.getIconId())
        drawIcon(emblem.getIconId());
    else if (before.getIconColorId() != emblem.getIconColorId())
        paint(icon, emblem.getIconColorId());
}

void CommunityEmblemClip::drawBack(int id)
{
    back = put(content->need<Clip>("back"), "back_", id, CommunitiesEmblem::BACKS);
    paint(back, emblem.getBackColorId());
    put(content->need<Clip>("bah"), "back_down_", id, CommunitiesEmblem::BACKS, 1, false);
}

void CommunityEmblemClip::drawIcon(int id)
{
    icon = put(content->need<Clip>("icon"), "icon_", id, CommunitiesEmblem::ICONS, ICON_SCALE);
    paint(icon, emblem.getIconColorId());
}

}
