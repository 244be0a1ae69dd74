#pragma once

#include "mobile/ane/SocialAne.h"

namespace quenbrook {

class Vkontakte : public SocialAne {
public:
    // The network shows a captcha, and takes it away.
    static constexpr auto CAPTCHA_SHOWED = "captchaShowed";
    static constexpr auto CAPTCHA_HIDED = "captchaHided";

    static Ref<Vkontakte> getInstance();

    Vkontakte() : SocialAne("Vkontakte", "com.korvani.libs.ane.AirVkontakte", false, "opengraph") {}

    // Without the extension there is nothing to wait for.
    void init(const std::string& appId, AneHandler success, AneHandler error);
    void login(AneHandler success, AneHandler error, const std::vector<std::string>& = {}) override;
    // The player as the network describes him.
    void getMe(AneHandler success, AneHandler error);
    void wallPost(const std::string& message, const std::string& image, const std::string& link,
                  const std::string& title, AneHandler success, AneHandler error);

protected:
    void onNews(const std::string& code, const std::optional<std::string>& level) override;
};

}
