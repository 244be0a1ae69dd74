#include "platform/extensions/WebViewExtension.h"

#include "platform/display/Overlay.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

WebViewExtension::WebViewExtension(ExtensionContext& context) : NativeExtension(context) {}

WebViewExtension::~WebViewExtension()
{
    if (page)
        page->removeFromParent(true);
}

Value WebViewExtension::call(std::string_view function, const ExtensionArguments& arguments)
{
    if (function == INIT)
        page = make<OverlayLabel>("", Runtime::current().nativeStage().height() / 30.0);
    else if (function == LOAD)
        open(arguments.at(0).toText());
    else if (function == LOAD_TEXT)
        open(arguments.at(1).toText());
    else if (function == SET_VISIBLE)
        setVisible(arguments.at(0).isSet());
    return {};
}

void WebViewExtension::open(const std::string& address)
{
    page->setText("A page would show here: " + withoutQueries(address));
    context.send("url", address);
}

void WebViewExtension::setVisible(bool value)
{
    if (value)
        Overlay::current().addChild(page);
    else
        page->removeFromParent();
}

}
