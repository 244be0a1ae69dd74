/*
 * Lays a half-transparent backdrop and a frame over the game and loads a page into the shared
 * WebView. onMade does the building and loading, show() makes everything visible, and hide() calls
 * the callback, hides it all and takes off the listeners. The variable current holds the open
 * window, so it lives until hide() even if nobody else keeps it.
 */
#include "mobile/ane/WebWindow.h"

#include "core/Game.h"
#include "mobile/ane/WebView.h"
#include "platform/display/Stage.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double SHADE = 0.5;

const PerRun<Ref<WebWindow>> current;

}

WebWindow* WebWindow::getInstance()
{
    return current->get();
}

WebWindow::WebWindow(Ref<Clip> content, std::string link, Callback<> onCloseCallback)
    : onCloseCallback(std::move(onCloseCallback)), content(std::move(content)), link(std::move(link))
{
}

// A closed window may be shown again as long as somebody holds it.
WebWindow::~WebWindow()
{
    // hide() only makes them invisible; here they leave the stage. They may be empty if onMade
    // never ran.
    for (const Ref<Clip>& part : {shade, content})
        if (part)
            part->removeFromParent(true);
}

void WebWindow::onMade()
{
    // Comes before loadURL, because hiding the former window puts a blank page into the same
    // WebView and would wipe out the new one.
    if (const Ref<WebWindow> former = *current)
        former->hide();
    *current = Ref(this);
    shade = $clip("win_back");
    shade->setAlpha(SHADE);
    if (!content)
        content = make<Clip>();
    Stage& stage = *Game::getStage();
    stage.addChild(shade);
    stage.addChild(content);
    webView = WebView::getInstance();
    webView->loadURL(link);
    if (auto* button = content->find<Clip>("btn_close")) {
        button->setOnClickCallback(Callback(this, &WebWindow::hide));
        addCloseBtnToTop();
    }
    stage.addEventListener(Stage::RESIZE, Callback(this, &WebWindow::onStageResize));
    webView->addEventListener(WebViewEvent::PROPERTY_CHANGE, Callback(this, &WebWindow::onPropertyChange));
    center();
}

void WebWindow::show()
{
    webView->setVisible(true);
    shade->setVisible(true);
    content->setVisible(true);
    center();
}

void WebWindow::hide()
{
    // Clearing current below may drop the last other reference, and the window must outlive its
    // own method.
    const Ref<WebWindow> keep(this);
    onCloseCallback();
    webView->setVisible(false);
    shade->setVisible(false);
    content->setVisible(false);
    Game::getStage()->removeEventListener(Stage::RESIZE, Callback(this, &WebWindow::onStageResize));
    webView->removeEventListener(WebViewEvent::PROPERTY_CHANGE, Callback(this, &WebWindow::onPropertyChange));
    // A former window that is hidden late must not clear the entry of its successor.
    if (*current == this)
        *current = nullptr;
}

void WebWindow::center()
{
    const Stage& stage = *Game::getStage();
    // Half of what is left over: a stage of 1000 and a content of 600 give 200. Wider content gets
    // a negative x.
    content->setX((stage.stageWidth() - content->width()) / 2);
    content->setY((stage.stageHeight() - content->height()) / 2);
    shade->setWidth(stage.stageWidth());
    shade->setHeight(stage.stageHeight());
}

void WebWindow::addCloseBtnToTop()
{
    if (auto* button = content->find("btn_close"))
        content->setChildIndex(*button, content->numChildren() - 1);
}

void WebWindow::onPropertyChange(const WebViewEvent& event)
{
    if (event.property == WebViewEvent::URL_PROPERTY)
        onURLChange(event.value);
}

}
