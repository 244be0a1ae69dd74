/*
 * Carries wheel turns from the surrounding web page to the native stage. `init` registers
 * `onScroll` with the page and then runs the script, whose listener calls it while the pointer is
 * over the client and stops the page's own scrolling. The listener isn't passive, because
 * `preventDefault` has no effect in a passive one.
 */
#include "otherutils/WheelFix.h"

#include "platform/extensions/PageBridge.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

// What pages report for one notch.
constexpr double notch = 120;

// Marked copies of an event have been passed on already.
constexpr auto script = R"js((function () {
    var type = navigator.userAgent.indexOf("Firefox") >= 0 ? "DOMMouseScroll" : "mousewheel";
    window.addEventListener(type, function (event) {
        var client = document.getElementById("flash");
        if (event.isClone || !client || !client.matches(":hover"))
            return;
        if (window.chrome && flash().onScroll)
            flash().onScroll(event.wheelDeltaY);
        event.preventDefault();
    }, {passive: false});
})())js";

void onScroll(const PageBridge::Arguments& arguments)
{
    NativeStage& stage = Runtime::current().nativeStage();
    if (!arguments.empty() && stage.displayState() == "normal")
        stage.turnWheel(arguments[0].toReal() / notch);
}

}

void WheelFix::init()
{
    PageBridge& page = PageBridge::current();
    if (!page.isAvailable())
        return;
    page.addCallback("onScroll", Callback(onScroll));
    page.evaluate(script);
}

}
