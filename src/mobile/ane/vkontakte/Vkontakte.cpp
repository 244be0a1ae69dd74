#include "mobile/ane/vkontakte/Vkontakte.h"

namespace quenbrook {

namespace {

constexpr auto CAPTCHA_SHOW_CALLBACK = "captchaShowCallback";
constexpr auto CAPTCHA_HIDE_CALLBACK = "captchaHideCallback";

const PerRun<Ref<Vkontakte>> instance;

}

Ref<Vkontakte> Vkontakte::getInstance()
{
    return instanceOf(instance);
}

void Vkontakte::init(const std::string& appId, AneHandler success, AneHandler error)
{
    if (isConnected())
        ask("init", {appId}, std::move(success), std::move(error), "init");
    else
        success({});
}

void Vkontakte::login(AneHandler success, AneHandler error, const std::vector<std::string>&)
{
    request("login", {}, std::move(success), std::move(error));
}

void Vkontakte::getMe(AneHandler success, AneHandler error)
{
    request("getMe", {}, std::move(success), std::move(error));
}

void Vkontakte::wallPost(const std::string& message, const std::string& image, const std::string& link,
                         const std::string& title, AneHandler success, AneHandler error)
{
    request("wallPost", {message, image, link, title}, std::move(success), std::move(error));
}

void Vkontakte::onNews(const std::string& code, const std::optional<std::string>& level)
{
    if (code == CAPTCHA_SHOW_CALLBACK)
        dispatchEventWith(CAPTCHA_SHOWED);
    else if (code == CAPTCHA_HIDE_CALLBACK)
        dispatchEventWith(CAPTCHA_HIDED);
    else
        SocialAne::onNews(code, level);
}

}
