#include "gui/components/ShadeWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/system/MobileUtils.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "platform/base/IdentityMap.h"
#include "platform/base/Numbers.h"
#include "platform/display/Stage.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Play.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

// In the content's units.
constexpr double SIDE_WIDTH = 200;
constexpr double TOP_HEIGHT = 300;

// Before a clip popped up first.
PerRun<IdentityMap<DisplayObject, double>> wasScale;

Callback<double> setAlphas(std::vector<Ref<DisplayObject>> clips)
{
    std::vector<double> most;
    for (const Ref<DisplayObject>& clip : clips)
        most.push_back(clip->alpha());
    return Callback([clips = std::move(clips), most = std::move(most)](double part) {
        for (size_t i = 0; i < clips.size(); ++i)
            clips[i]->setAlpha(part * most[i]);
    });
}

}

ShadeWindow::ShadeWindow(Ref<Clip> content, ShadeWindowOptions options)
    : CommonWindow(std::move(content), {.params = options.params, .onCloseBtn = options.onCloseBtn}),
      shadeLeft($clip("left_shade")),
      shadeRight($clip("right_shade")),
      shadeTop($clip("top_shade")),
      shadeBottom($clip("bottom_shade")),
      contentScale(options.params.contentScale),
      needButtons(options.needButtons),
      needShowAnim(options.needShowAnim)
{
}

ShadeWindow::~ShadeWindow() = default;

void ShadeWindow::onMade()
{
    for (const Ref<Clip>& shade : {shadeLeft, shadeRight, shadeTop, shadeBottom}) {
        shade->setTouchable(false);
        shade->setAlpha(0);
        getContent().addChildAt(shade, 0);
    }
    if (needButtons)
        addButtons();
    CommonWindow::onMade();
}

void ShadeWindow::addButtons()
{
    constexpr double SCALE = 1.37;
    auto add = [this](double scaleX, auto onClick) {
        Ref<ButtonClipOver> button(dynamic_cast<ButtonClipOver*>($clip("btn_navi").get()));
        button->setScaleX(scaleX);
        button->setScaleY(SCALE);
        button->setOnClickCallback(Callback(this, onClick));
        return getContent().addChild(button);
    };
    buttonLeft = add(-SCALE, [this] { onNaviLeft(); });
    buttonRight = add(SCALE, [this] { onNaviRight(); });
}

void ShadeWindow::putSideShadesBelow(const DisplayObject& part)
{
    for (const Ref<Clip>& shade : {shadeLeft, shadeRight})
        getContent().setChildIndex(*shade, getContent().getChildIndex(&part) - 1);
}

// Layout

Point ShadeWindow::contentArea() const
{
    const Stage& stage = *Game::getStage();
    const double height = stage.stageHeight() - Mobile::getUtils()->getSafeArea().top;
    return {double(cut(stage.stageWidth() / contentScale)), double(cut(height / contentScale))};
}

CommonWindow::Placement ShadeWindow::showContentParams() const
{
    return {0, Mobile::getUtils()->getSafeArea().top, contentScale};
}

CommonWindow::Placement ShadeWindow::hideContentParams() const
{
    return needShowAnim ? CommonWindow::hideContentParams() : showContentParams();
}

void ShadeWindow::onStageResize()
{
    CommonWindow::onStageResize();
    const Point area = contentArea();
    for (const char* name : {"title", "txt_desc"})
        if (auto* centred = getContent().find(name))
            centred->setX((area.x - centred->width()) / 2);
    const MobileUtils& device = *Mobile::getUtils();
    if (auto* close = getContent().find("btn_close")) {
        const double notch =
            device.isIPhoneXVariant()
                ? (device.getIphoneSafeAreaRight() / device.getContainerScale() + 15) / contentScale
                : 0;
        close->setX(area.x - 70 - notch);
    }
    // Its dark corner is for the screen's.
    if (auto* corner = getContent().find("btn_close.back"))
        corner->setAlpha(device.getSafeArea().top > 0 ? 0 : 1);

    auto place = [](Clip& shade, const Rectangle& bounds) {
        shade.moveTo({bounds.x, bounds.y});
        shade.setWidth(bounds.width);
        shade.setHeight(bounds.height);
    };
    const double notch = device.getSafeArea().top / contentScale;
    place(*shadeLeft, {0, -notch, SIDE_WIDTH, area.y + notch});
    place(*shadeRight, {area.x - SIDE_WIDTH, -notch, SIDE_WIDTH, area.y + notch});
    place(*shadeTop, {0, -notch, area.x, TOP_HEIGHT + notch});
    place(*shadeBottom, {0, area.y - TOP_HEIGHT, area.x, TOP_HEIGHT});
}

void ShadeWindow::setSideShades(double width)
{
    shadeLeft->setWidth(width);
    shadeRight->setX(contentArea().x - width);
    shadeRight->setWidth(width);
}

void ShadeWindow::arrangeOkBtn(DisplayObject& button, bool isMirror, bool forceNormal) const
{
    const Point area = contentArea();
    const double margin = BUILD_MOBILE && !forceNormal ? 150 : 100;
    double side = margin;
    if (const MobileUtils& device = *Mobile::getUtils(); device.isIPhoneXVariant())
        side = cut((isMirror ? device.getIphoneSafeAreaLeft() : device.getIphoneSafeAreaRight()) /
                   device.getContainerScale() / contentScale);
    button.setX(isMirror ? button.width() / 2 + side : area.x - button.width() / 2 - side);
    const double below = Mobile::getUtils()->getSafeArea().bottom / contentScale;
    button.setY(area.y - button.height() / 2 - std::max(margin, below));
}

// Entrances

Promise<> ShadeWindow::showShades()
{
    return showAlphaArray({shadeLeft, shadeRight, shadeTop, shadeBottom}, isShadeAnimNeeded() ? 0.25 : 0);
}

Promise<> ShadeWindow::showPers(DisplayObject* clip, Point from)
{
    Ref<DisplayObject> pers(clip ? clip : &getContent().need("pers_icon"));
    Point place{pers->x(), pers->y()}, shown = place;
    auto enter = [pers, from, place, shown, scale = pers->scale()](double part) mutable {
        // A turned phone gives a new place meanwhile.
        if (const Point now{pers->x(), pers->y()}; now != shown)
            place = now;
        shown = place + from * (1 - part);
        pers->moveTo(shown);
        pers->setAlpha(part);
        pers->setScale(0.78 + (scale - 0.78) * part);
    };
    return play(this, tween(0.66).onUpdate(Callback(this, enter)).ease(circOut));
}

Promise<> ShadeWindow::showAlpha(DisplayObject* clip, double time, double alpha)
{
    return play(this, tween(clip ? *clip : getContent().need("txt_desc"), time).alpha(alpha));
}

Promise<> ShadeWindow::showAlphaArray(Objects clips, double time)
{
    auto show = [clips = std::move(clips)](double part) {
        for (const Ref<DisplayObject>& clip : clips)
            clip->setAlpha(part);
    };
    return play(this, tween(time).onUpdate(Callback(this, show)));
}

Promise<> ShadeWindow::hideAlphaArray(Objects clips, double time)
{
    return play(this, tween(time).from(1).to(0).onUpdate(setAlphas(std::move(clips))));
}

Promise<> ShadeWindow::showClip(DisplayObject& clip)
{
    if (!wasScale->has(clip))
        wasScale->set(clip, clip.scale());
    Timeline popping;
    popping.append(tween(clip, 0.5).scale(0, 1.2).alpha(0, 1).ease(sineOut));
    popping.append(tween(clip, 0.3).scale(*wasScale->find(clip)).ease(backOut(5)));
    return play(this, popping);
}

Promise<> ShadeWindow::bumpItems(Objects clips)
{
    constexpr double STEP = 0.1;
    double begin = 0;
    for (const Ref<DisplayObject>& clip : clips) {
        const double x = clip->scaleX(), y = clip->scaleY();
        Timeline bump;
        bump.append(tween(clip, 0.16).alpha(0, 1).scaleX(0.7 * x, 1.2 * x).scaleY(0.2 * y, 1.4 * y));
        bump.append(tween(clip, 0.16).scaleY(0.9 * y));
        bump.append(tween(clip, 0.23).scaleX(x).scaleY(y));
        bump.delay(begin).owner(clip.get()).play();
        begin += STEP;
    }
    return play(this, tween(begin));
}

}
