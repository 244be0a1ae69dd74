#pragma once

#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace quenbrook {

struct NetworkInterface {
    std::string name;
    bool isActive = true;
};

struct Insets {
    double left = 0;
    double top = 0;
    double right = 0;
    double bottom = 0;
};

// What is true of this device and this build. Plain data: set at the start, changeable at any time. As it is
// made it describes a quiet machine without a window, as tests want it; `ofThisMachine` gives the real one.
struct Facts {
    static Facts ofThisMachine();

    // 1 web local, 2 web, 3 Android, 4 iOS, 5 local mobile. Independent of the texts below, which the
    // wrappers of extensions look at.
    int buildType = 5;
    std::string version = "1.0.0";
    std::vector<std::string> extensions = {
        "com.korvani.libs.ane.PushNotification", "com.korvani.libs.ane.InAppPurchase",
        "com.korvani.libs.ane.AirFacebook",      "com.korvani.libs.ane.AppsFlyer",
        "com.korvani.libs.ane.AirVkontakte",     "com.korvani.libs.ane.AdMob",
        "com.korvani.libs.ane.AirFirebase",      "com.korvani.libs.ane.AirSupportKRV",
        "com.korvani.libs.ane.AirCustomKRV",     "com.korvani.libs.ane.PlayGames",
        "com.korvani.libs.ane.WebView"};

    std::string manufacturer = "Linux";
    std::string brand = "Linux";
    std::string model = "Desktop";
    std::string system = "Linux";
    std::string systemVersion = "1";
    int androidLevel = 25; // of the system's interface
    std::string language = "en";
    std::string architecture = "x86";
    bool is64Bit = true;
    double totalMemory = 4e9; // bytes

    // In pixels; 0 × 0 is taken from the screen.
    int screenWidth = 1600;
    int screenHeight = 900;
    double dotsPerInch = 0; // unknown
    int windowWidth = 1600;
    int windowHeight = 900;
    bool isFullScreen = false;
    // Where it isn't set, the screen's diagonal decides.
    std::optional<bool> isPhoneSet;
    bool hasMouse = true;
    Insets insets;

    std::vector<NetworkInterface> networkInterfaces = {{"lan0", true}};

    // What the store's stand-in does with who wants to buy: "ask" the player, as a phone does; "buy" or
    // "refuse" unasked; "fail"; be "slow"; take the money and tell "later", at the next start.
    std::string store = "ask";

    // Given by the page or the launcher: `partsurl`, `parts`, `locale`, `ref`, …
    std::map<std::string, std::string> parameters;
    // Keys and ids of outside services. They are never logged.
    std::map<std::string, std::string> keys;

    // None: the game starts its own server.
    std::string serverAddress;
    std::string applicationFolder = ".";
    std::string storageFolder;
    uint64_t seed = 1;
    bool isSilent = true;
    bool isHeadless = true;

    // Makes it a device of the system that this type of build is for.
    void actAs(int type);
    // Makes it one of the phones that the launch setting "device" names.
    void become(const std::string& device);

    bool isWeb() const { return buildType <= 2; }
    bool isPhone() const;
    bool hasNetwork() const;
    // One that isn't set is a harmless text of the right length.
    std::string key(const std::string& name) const;
    // The extension ids as the build's descriptor lists them.
    std::string extensionsXml() const;
};

// Of this process, in bytes.
double privateMemory();

}
