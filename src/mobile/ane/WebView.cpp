/*
 * Keeps one browser for the run and passes calls on to the web view extension. getInstance makes
 * it when first asked, while isInited only looks and makes nothing. Where createContext gives no
 * context, ane stays empty and the calls do nothing.
 */
#include "mobile/ane/WebView.h"

#include "platform/extensions/ExtensionHost.h"
#include "platform/extensions/WebViewExtension.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

constexpr auto EXTENSION_ID = "com.korvani.libs.ane.WebView";
constexpr auto CACHE_FOLDER = "webCache";
constexpr auto BLANK_PAGE = "<!DOCTYPE html><html></html>";
constexpr auto BLANK_ADDRESS = "about:blank";

const PerRun<Ref<WebView>> instance;

}

Ref<WebView> WebView::getInstance()
{
    if (!*instance)
        *instance = make<WebView>();
    return *instance;
}

bool WebView::isInited()
{
    return *instance != nullptr;
}

WebView::WebView() = default;

WebView::~WebView() = default;

void WebView::onMade()
{
    ane = ExtensionHost::current().createContext(EXTENSION_ID);
    if (!ane)
        return;
    // Listens before INIT is called, so that news sent during it is not lost. The status code
    // carries the property's name, the level its value.
    ane->addEventListener(StatusEvent::STATUS, Callback(this, [this](const StatusEvent& event) {
                              dispatchEvent(WebViewEvent(event.code.value_or(""), event.level.value_or("")));
                          }));
    const NativeStage& stage = Runtime::current().nativeStage();
    const std::string cache = Runtime::current().facts().storageFolder + "/" + CACHE_FOLDER;
    ane->call(WebViewExtension::INIT, 0, 0, stage.width(), stage.height(), cache);
}

void WebView::loadURL(const std::string& address)
{
    if (ane)
        ane->call(WebViewExtension::LOAD, address);
}

void WebView::setVisible(bool value)
{
    if (!ane)
        return;
    // Replaces the page before hiding the view, so that it does not go on running unseen.
    if (!value)
        ane->call(WebViewExtension::LOAD_TEXT, BLANK_PAGE, BLANK_ADDRESS);
    ane->call(WebViewExtension::SET_VISIBLE, value);
}

}
