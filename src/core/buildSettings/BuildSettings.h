#pragma once

#include "core/buildSettings/BuildType.h"
#include "global/mobile/MobileParams.h"

#include <string>
#include <string_view>
#include <vector>

namespace quenbrook {

// What a build brings beside its type.
struct BuildExtensions {
    // Kinds of native extensions that the build asks for.
    std::vector<std::string> aneTypes;
    // None in builds without mobile services.
    Ref<MobileParams> mobileParams;
};

// Describes the build. The one made last is the current one.
class BuildSettings : public Counted {
public:
    explicit BuildSettings(int type = BuildType::WEB_LOCAL, bool local = true,
                           BuildExtensions extensions = {});

    static BuildSettings* current();
    void makeCurrent();

    int getType() const { return type; }
    const BuildExtensions& getExtensions() const { return extensions; }
    const std::string& getVersion() const { return version; }
    void setVersion(std::string value) { version = std::move(value); }

    bool isMobile() const;
    bool isLocal() const;
    bool isAndroid() const { return type == BuildType::MOBILE_ANDROID; }
    bool isIOS() const { return type == BuildType::MOBILE_IOS; }
    bool isLocalParts() const;

    std::string getSocialName() const { return "msrv"; }
    // The platform as the game server calls it.
    std::string getServerSN() const;
    std::string getFullSnName(std::string_view code) const;

protected:
    void onMade() override { makeCurrent(); }

private:
    int type;
    bool local;
    BuildExtensions extensions;
    std::string version;
};

}
