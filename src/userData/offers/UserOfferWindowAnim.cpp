#include "userData/offers/UserOfferWindowAnim.h"

#include "customDisplayObjects/ClipText.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "swfParser/Builders.h"

#include <algorithm>

namespace quenbrook {

Ref<Clip> UserOfferWindowAnim::getPersIcon(Callback<> callBack) const
{
    return character("img/fire_dragon.png", 2.5, true, std::move(callBack));
}

Ref<Clip> UserOfferWindowAnim::getClipForFailWindow(const LevelData&) const
{
    return make<Clip>();
}

Ref<Clip> UserOfferWindowAnim::getClipForEnterWindow(const LevelData&) const
{
    return make<Clip>();
}

std::string UserOfferWindowAnim::getLoseItemsDesc() const
{
    return $("tutor_rollback_desc");
}

std::string UserOfferWindowAnim::getEnterItemsDesc() const
{
    return $("tutor_rollback_desc");
}

// For the kinds

Ref<Clip> UserOfferWindowAnim::character(const std::string& path, double scale, bool mirrored,
                                         Callback<> callBack, Point offset)
{
    Ref<Clip> clip = make<Clip>();
    ClipLoader* picture = clip->addChild(ClipLoader::of(path, scale)).get();
    picture->moveTo(offset);
    picture->whenSettled().then(Callback(picture, [picture, mirrored, callBack = std::move(callBack)] {
        if (mirrored) {
            picture->setX(picture->x() + picture->width());
            picture->setScaleX(-picture->scaleX());
        }
        callBack();
    }));
    return clip;
}

Ref<Clip> UserOfferWindowAnim::character(int number, double scale, bool mirrored, Callback<> callBack) const
{
    // Small ones stand on the same ground, in the middle of their place.
    constexpr Point place{454, 700}, drawn{250, 400};
    const Point free{(place.x - drawn.x * scale) / 2, place.y - drawn.y * scale};
    return character(folder() + "char_" + std::to_string(number) + ".png", scale, mirrored,
                     std::move(callBack), {std::max(0.0, free.x), std::max(0.0, free.y)});
}

Ref<Clip> UserOfferWindowAnim::enterPanel(const std::string& symbol, Ref<DisplayObject> icon) const
{
    Ref<Clip> clip = make<Clip>();
    Ref<Clip> panel = clip->addChild($clip(symbol));
    ClipText& text = panel->need<ClipText>("text");
    text.editFormat([](TextFormat& format) { format.verticalAlign = VerticalAlign::Top; });
    text.setShrinkingText(getEnterItemsDesc());
    if (icon)
        panel->need<Clip>("icon").addChild(icon);
    return clip;
}

Ref<Clip> UserOfferWindowAnim::losePanel(const std::string& symbol, int count, Ref<DisplayObject> icon)
{
    Ref<Clip> clip = make<Clip>();
    Ref<Clip> panel = clip->addChild($clip(symbol));
    panel->setAlpha(0);
    panel->need<ClipText>("count").setShrinkingText("x" + std::to_string(count));
    if (icon)
        panel->need<Clip>("icon").addChild(icon);
    return clip;
}

Ref<Clip> UserOfferWindowAnim::iconWith(const std::string& symbol, const Ref<DisplayObject>& picture)
{
    Ref<Clip> clip = $clip(symbol);
    clip->need<Clip>("icon").addChild(picture);
    return clip;
}

Ref<Clip> UserOfferWindowAnim::chest(int number)
{
    Ref<Clip> clip = $anim("chest_" + std::to_string(number) + "_1", {}, "idle");
    clip->setScale(0.75);
    return clip;
}

}
