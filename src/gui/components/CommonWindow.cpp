#include "gui/components/CommonWindow.h"

#include "controllers/OffersController.h"
#include "core/Game.h"
#include "core/GameLoad.h"
#include "core/buildSettings/BuildFlags.h"
#include "core/controllers/SoundController.h"
#include "customDisplayObjects/ClipImage.h"
#include "global/AMF.h"
#include "global/logs/ServerLogsParams.h"
#include "gui/components/ScreenBlur.h"
#include "gui/containers/MainContainer.h"
#include "gui/containers/WindowContainer.h"
#include "otherutils/EventController.h"
#include "otherutils/NextFrame.h"
#include "platform/base/IdentityMap.h"
#include "platform/base/Numbers.h"
#include "platform/base/TypeName.h"
#include "platform/display/Display.h"
#include "platform/display/Quad.h"
#include "platform/display/TouchProcessor.h"
#include "platform/runtime/Application.h"
#include "platform/tween/DelayedCalls.h"
#include "platform/tween/Ease.h"
#include "platform/tween/Tween.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

#include <algorithm>
#include <deque>

namespace quenbrook {

namespace {

PerLoad<std::deque<Ref<CommonWindow>>> waiting;
PerLoad<std::deque<Ref<CommonWindow>>> postponed;
// Contents that fill the screen, also when it is turned, with what must fit.
PerRun<IdentityMap<DisplayObject, Point>> filling;
// Of the back, which is a small picture: this share of it lies outside the stage.
constexpr double SOFT_EDGE = 0.08;
// Seconds that the player waits for a window's pictures before he may do something else.
constexpr double PATIENCE = 3;

WindowContainer* layer()
{
    return Game::getMainContainer()->getWindowContainer();
}

double scaleFor(Point size)
{
    const Stage& stage = *Game::getStage();
    return std::min(stage.stageWidth() / size.x, stage.stageHeight() / size.y);
}

void tell(const char* event, Ref<CommonWindow> window = {})
{
    Game::getInstance()->dispatchEvent(CommonWindowEvent(event, std::move(window)));
}

// Until the window can take them itself: nobody presses what will lie below it.
TouchLock takeTouches()
{
    Display::current().touches().letGo();
    return Game::touchLock();
}

// Phones have a larger one.
Ref<Clip> withItsCloseButton(Ref<Clip> content)
{
    auto drop = [](DisplayObject* part) {
        if (part)
            part->removeFromParent(true);
    };
    Ref<DisplayObject> large(content->find("btn_close_mobile"));
    if (BUILD_PHONE && large) {
        drop(content->find("btn_close"));
        content->setMember("btn_close", large);
    } else {
        drop(large.get());
    }
    if (!BUILD_PHONE)
        drop(content->find("btn_close.back"));
    return content;
}

}

CommonWindow::CommonWindow(Ref<Clip> content, CommonWindowOptions options)
    : content(withItsCloseButton(std::move(content))), options(std::move(options))
{
}

CommonWindow::~CommonWindow() = default;

void CommonWindow::onMade()
{
    Clip::onMade();
    // Open, waiting or still loading its pictures, it tells of this load's player.
    GameLoad::current().atEnd(Callback(this, [this] {
        if (layer())
            layer()->closeAll();
        dispose();
        showing.release();
    }));
    CommonWindowParameters& params = options.params;
    if (params.contentWidth == 0)
        params.contentWidth = static_cast<int>(content->width() / content->scaleX());
    if (params.contentHeight == 0)
        params.contentHeight = static_cast<int>(content->height() / content->scaleY());
    if (auto* close = content->find<Clip>("btn_close"))
        close->setOnClickCallback(Callback(this, [this] { onBtnClose(); }));
    EventController::addEventListener(Game::getStage(), Stage::RESIZE,
                                      Callback(this, [this] { onStageResize(); }));

    back = $clip("win_back");
    // It must catch what falls beside the window, whatever the picture shows there.
    if (auto* picture = back->numChildren() > 0 ? dynamic_cast<ClipImage*>(back->getChildAt(0)) : nullptr)
        picture->setPixelMaskAvailable(false);
    back->setAlpha(0);
    lockLayer = make<Clip>();
    lockLayer->addChild(make<Quad>(1, 1));
    lockLayer->setAlpha(0);
    lockLayer->setTouchable(false);
    center();
}

void CommonWindow::onBtnClose()
{
    options.onCloseBtn();
    hide();
}

// Where it lies

CommonWindow::Placement CommonWindow::showContentParams() const
{
    const MainContainer& screen = *Game::getMainContainer();
    const Stage& stage = *Game::getStage();
    // What fitted the screen also fits the turned one. A hair's breadth doesn't matter.
    const double fit = scaleFor({double(options.params.contentWidth), double(options.params.contentHeight)});
    const Point* whole = filling->find(*content);
    const double wanted = whole ? scaleFor(*whole) : options.params.contentScale;
    const double scale = fit < wanted * 0.99 ? fit : wanted;
    auto middle = [scale](int outer, int inner, double screenScale, int margin, double offset) {
        return nearest((outer - inner * scale * screenScale) / 2) + margin * scale - offset;
    };
    return {middle(stage.stageWidth(), options.params.contentWidth, screen.scaleX(),
                   options.params.marginLeft, screen.x()),
            middle(stage.stageHeight(), options.params.contentHeight, screen.scaleY(),
                   options.params.marginTop, screen.y()),
            scale};
}

CommonWindow::Placement CommonWindow::hideContentParams() const
{
    return {Game::getStage()->stageWidth() / 2.0, Game::getStage()->stageHeight() / 2.0, 0};
}

double CommonWindow::scaleToFit(const Clip& content, double margin)
{
    const Point size{content.width(), content.height() + margin};
    filling->set(const_cast<Clip&>(content), size);
    return scaleFor(size);
}

void CommonWindow::placeContent(const Placement& placement)
{
    content->moveTo({placement.x, placement.y});
    content->setScale(placement.scale);
}

void CommonWindow::center()
{
    placeContent(showContentParams());
    const double width = Game::getStage()->stageWidth();
    const double height = Game::getStage()->stageHeight();
    lockLayer->setWidth(width);
    lockLayer->setHeight(height);
    back->setWidth(width * (1 + 2 * SOFT_EDGE));
    back->setHeight(height * (1 + 2 * SOFT_EDGE));
    back->moveTo({-width * SOFT_EDGE, -height * SOFT_EDGE});
}

void CommonWindow::onStageResize()
{
    center();
    if (isNeedBlur() && isShown())
        ScreenBlur::show();
}

void CommonWindow::lockWindow()
{
    lockLayer->setTouchable(true);
}

void CommonWindow::unlockWindow()
{
    lockLayer->setTouchable(false);
}

void CommonWindow::setOnWindowClick(Callback<> callback)
{
    lockLayer->setOnClickCallback(Callback([callback] { callback(); }));
}

// Showing

void CommonWindow::show(bool inQueue, double tweenTime, bool sound)
{
    Application::current().whenActive(Callback([self = Ref(this), inQueue, tweenTime, sound] {
        if (inQueue && Game::inGame())
            postponed->push_back(self);
        else if (inQueue && layer() && !layer()->isEmpty())
            waiting->push_back(self);
        else
            self->realShow(tweenTime, sound);
    }));
}

void CommonWindow::takePlace()
{
    layer()->addChild(*this);
    setVisible(false);
    showing = takeTouches();
    auto giveBack = [this] {
        if (!visible())
            showing.release();
    };
    after(PATIENCE, Callback(this, giveBack));
    // One that stands meanwhile covers the screen itself.
    EventController::addEventListener(Game::getInstance(), CommonWindowEvent::SHOW_FINISH,
                                      Callback(this, [giveBack](Event&) { giveBack(); }));
}

void CommonWindow::checkQueue()
{
    while (!waiting->empty() && layer() && layer()->isEmpty()) {
        Ref<CommonWindow> next = waiting->front();
        waiting->pop_front();
        // At once: `show` may wait, and whoever comes here meanwhile would open another one.
        if (!next->isClosed)
            return next->realShow(SHOW_TIME, true);
    }
}

int CommonWindow::queueLength()
{
    return static_cast<int>(waiting->size());
}

void CommonWindow::postpone()
{
    std::ranges::move(std::exchange(*waiting, {}), std::back_inserter(*postponed));
}

void CommonWindow::resume()
{
    std::ranges::move(std::exchange(*postponed, {}), std::back_inserter(*waiting));
    checkQueue();
}

void CommonWindow::realShow(double tweenTime, bool sound)
{
    // Another copy of the game plays, or this one is too old: nothing may cover the message.
    if (*AMF::wasSskError || isDisposed())
        return;
    // While the game loads, the loading screen tells what there is to tell.
    if (!layer() || layer()->isDisposed() || GameLoad::current().isDisposed())
        return;
    // What came while it loaded stays above it.
    if (parent() != layer())
        layer()->addChild(Ref(this));
    if (sound)
        Game::getSoundController()->openCommonWindow();
    setVisible(true);
    // What was pressed before a busy screen still counts.
    showing = isOverlay() ? Game::touchLock() : takeTouches();
    NextFrame::call(1, Callback(this, [this, tweenTime] {
                        if (isNeedBlur())
                            ScreenBlur::show();
                        NextFrame::call(2, Callback(this, [this, tweenTime] { addParts(tweenTime); }));
                    }));
}

void CommonWindow::addParts(double tweenTime)
{
    tell(CommonWindowEvent::SHOW_START, Ref(this));
    onStageResize();
    addChild(back);
    addChild(content);
    addChild(lockLayer);
    double darkness = options.needBack ? backAlpha() : 0;
    Placement end = showContentParams();
    if (tweenTime <= 0) {
        back->setAlpha(darkness);
        placeContent(end);
        return onShown();
    }
    Placement start = hideContentParams();
    placeContent(start);
    tween(back, tweenTime).alpha(0, darkness).ease(backOut()).start();
    tween(content, tweenTime)
        .x(start.x, end.x)
        .y(start.y, end.y)
        .scale(start.scale, end.scale)
        .ease(backOut())
        .delay(0.1)
        .onComplete(Callback(this, &CommonWindow::onShown))
        .start();
}

void CommonWindow::onShown()
{
    center();
    showing.release();
    onShow();
    NextFrame::call(2, Callback(this, [this] { tell(CommonWindowEvent::SHOW_FINISH, Ref(this)); }));
}

// Hiding

void CommonWindow::hide(bool sound)
{
    if (std::exchange(isClosed, true))
        return;
    onHide();
    realHide(sound);
}

void CommonWindow::realHide(bool sound)
{
    Application::current().whenActive(Callback([self = Ref(this), sound] {
        self->onCompleteHideTween();
        if (self->isNeedBlur() && !layer()->isBlurWindowOnStage())
            ScreenBlur::hide();
        if (layer()->isEmpty() && waiting->empty())
            tell(CommonWindowEvent::HIDE_ALL);
        if (sound)
            Game::getSoundController()->closeCommonWindow();
        OffersController::resetIdleTime();
        if (UserData* user = Game::getUser())
            user->checkDrop(self->getWindowNameForReward());
    }));
}

void CommonWindow::onCompleteHideTween()
{
    Ref<CommonWindow> self(this);
    Callback<> onClosed = std::move(onCloseCallback);
    showing.release();
    removeFromParent(true);
    tell(CommonWindowEvent::HIDE, self);
    checkQueue();
    onClosed();
}

// Names

std::string CommonWindow::getClassName() const
{
    return typeName(typeid(*this));
}

Ref<ServerLogsParams> CommonWindow::getLogParams() const
{
    return ServerLogsParams::ofWindow(*this);
}

}
