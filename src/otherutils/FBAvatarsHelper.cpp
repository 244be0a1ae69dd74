#include "otherutils/FBAvatarsHelper.h"

#include "global/logs/Log.h"
#include "platform/data/Base64.h"
#include "platform/display/PictureDecoder.h"
#include "platform/extensions/PageBridge.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

using Loading = Deferred<Ref<Texture>>;

PerRun<bool> needLoadByJS;
// The place in the list is the request's id. Answered ones leave a gap.
PerRun<std::vector<std::optional<Loading>>> loadings;

constexpr auto script = R"js(function loadFlashImage(url, id) {
    var request = new XMLHttpRequest();
    request.open("GET", url);
    request.responseType = "blob";
    request.onload = function () {
        var reader = new FileReader();
        reader.onloadend = function () {
            if (flash().onLoadFlashImage)
                flash().onLoadFlashImage(reader.result, id);
        };
        reader.readAsDataURL(request.response);
    };
    request.send();
})js";

void onLoadFlashImage(const PageBridge::Arguments& arguments)
{
    constexpr std::string_view marker = "base64,";
    size_t id = arguments.size() > 1 ? arguments[1].toUint() : loadings->size();
    if (id >= loadings->size() || !(*loadings)[id])
        return;
    Loading loading = *std::exchange((*loadings)[id], std::nullopt);
    if (arguments[0].kind() != Value::Kind::Text)
        return loading.resolve();
    std::string text = arguments[0].toText();
    size_t begin = text.find(marker);
    auto show = [loading](std::optional<Picture>& picture) {
        loading.resolve(picture ? Texture::fromPixels(std::move(picture->pixels)) : nullptr);
    };
    PictureDecoder::decodeLater(
        Base64::decode(begin == std::string::npos ? text : text.substr(begin + marker.size()))
            .value_or(Bytes()),
        Callback(show));
}

}

void FBAvatarsHelper::init(const std::map<std::string, std::string>& params)
{
    PageBridge& page = PageBridge::current();
    auto given = params.find("fb_avatar_js");
    *needLoadByJS = page.isAvailable() && given != params.end() && Value(given->second).toInt() > 0;
    if (!*needLoadByJS)
        return;
    log("[FBAvatarsHelper] enabled");
    page.evaluate(script);
    page.addCallback("onLoadFlashImage", Callback(onLoadFlashImage));
}

Promise<Ref<Texture>> FBAvatarsHelper::loadFlashImage(const std::string& url)
{
    std::string host = Runtime::current().facts().key("avatarHost");
    if (!*needLoadByJS || host.empty() || url.find(host) == std::string::npos)
        return Promise<Ref<Texture>>::resolved();
    loadings->emplace_back(Loading());
    Promise<Ref<Texture>> promise = loadings->back()->promise();
    PageBridge::current().call("loadFlashImage", {url, loadings->size() - 1});
    return promise;
}

}
