/*
 * Describes the machine the program runs on, or one it is to pass for. ofThisMachine() fills the
 * facts from the Linux system, and become() overwrites part of them with a row of PHONES. The
 * other methods answer from these fields, so they follow such a change at once. privateMemory()
 * stands apart and measures the running process at each call.
 */
#include "platform/runtime/Facts.h"

#include "platform/base/Environment.h"

#include <sys/utsname.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <random>
#include <stdexcept>

namespace quenbrook {

namespace {

// "ru_RU.UTF-8" is "ru".
std::string systemLanguage()
{
    // In the order of precedence that POSIX gives these variables; the first that isn't empty
    // decides.
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"}) {
        std::string value = environment(name);
        if (value.empty())
            continue;
        // Without any of these signs the whole value is taken. "C.UTF-8" is cut to "C" and so
        // becomes "en".
        std::string language = value.substr(0, value.find_first_of("_.@"));
        return language == "C" || language == "POSIX" ? "en" : language;
    }
    return "en";
}

// A row that become() copies. Width and height are in pixels with the longer side first; the build
// type is 3 in the Android rows and 4 in the Apple ones.
struct Phone {
    std::string_view name;
    int buildType;
    const char* brand;
    const char* model;
    const char* system;
    const char* systemVersion;
    int androidLevel;
    double totalMemory;
    int width;
    int height;
    double dotsPerInch;
};

constexpr int NO_LEVEL = -1;

// For each system a common phone and the weakest that the game runs on. iOS tells the model with the system.
const Phone PHONES[] = {
    {"android", 3, "google", "Pixel 2", "Linux", "7.1.2", 25, 4e9, 1920, 1080, 441},
    {"old-android", 3, "samsung", "GT-P5110", "Linux", "4.2.2", 17, 1e9, 1280, 800, 149},
    {"iphone", 4, "Apple", "iPhone", "iPhone OS 12.4 iPhone8,1", "12.4", NO_LEVEL, 2e9, 1334, 750, 326},
    {"notched-iphone", 4, "Apple", "iPhone", "iPhone OS 14.4 iPhone11,8", "14.4", NO_LEVEL, 3e9, 1792, 828,
     326},
    {"old-ipad", 4, "Apple", "iPad", "iPhone OS 9.3.5 iPad2,5", "9.3.5", NO_LEVEL, 5e8, 1024, 768, 163},
};

}

Facts Facts::ofThisMachine()
{
    Facts facts;
    utsname names = {};
    if (uname(&names) == 0) {
        facts.manufacturer = facts.brand = facts.system = names.sysname;
        facts.systemVersion = names.release;
        facts.architecture = names.machine;
    }
    facts.is64Bit = sizeof(void*) == 8;
    facts.language = systemLanguage();
    // Multiplied as doubles, since the product of bytes may not fit a long of 32 bits.
    facts.totalMemory =
        static_cast<double>(sysconf(_SC_PHYS_PAGES)) * static_cast<double>(sysconf(_SC_PAGESIZE));
    // With a size of 0 isPhone() answers false, unless isPhoneSet decides.
    facts.screenWidth = facts.screenHeight = 0;
    std::error_code error;
    // With the error code a failed read gives an empty folder instead of an exception.
    facts.applicationFolder = std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
    facts.storageFolder = userDataFolder();
    facts.seed = std::random_device()();
    facts.isSilent = facts.isHeadless = false;
    return facts;
}

void Facts::actAs(int type)
{
    buildType = type;
    // Types other than 3 and 4 take the present system's name, so `system` must be set before the
    // call for them.
    manufacturer = type == 3 ? "Android Linux" : type == 4 ? "iOS" : system;
}

void Facts::become(const std::string& device)
{
    const auto phone = std::ranges::find(PHONES, device, &Phone::name);
    // Thrown before the first change, so an unknown name leaves the facts as they were.
    if (phone == std::end(PHONES))
        throw std::invalid_argument("unknown device: " + device);
    // Comes before `system` is replaced, which doesn't matter as long as the rows have type 3 or
    // 4.
    actAs(phone->buildType);
    brand = phone->brand;
    model = phone->model;
    system = phone->system;
    systemVersion = phone->systemVersion;
    androidLevel = phone->androidLevel;
    totalMemory = phone->totalMemory;
    windowWidth = screenWidth = phone->width;
    windowHeight = screenHeight = phone->height;
    dotsPerInch = phone->dotsPerInch;
}

bool Facts::isPhone() const
{
    if (isPhoneSet)
        return *isPhoneSet;
    const double usual = 72;
    if (screenWidth <= 0 || screenHeight <= 0)
        return false;
    // The diagonal in inches: 1920 by 1080 at 441 dots is about 5, a phone; 1280 by 800 at 149 is
    // about 10, none.
    return std::hypot(screenWidth, screenHeight) / (dotsPerInch > 0 ? dotsPerInch : usual) < 7;
}

bool Facts::hasNetwork() const
{
    return std::any_of(networkInterfaces.begin(), networkInterfaces.end(),
                       [](const NetworkInterface& entry) { return entry.isActive; });
}

std::string Facts::key(const std::string& name) const
{
    // An entry counts as it is, even an empty one; the lengths below matter just for names without
    // an entry.
    if (auto found = keys.find(name); found != keys.end())
        return found->second;
    size_t length = 10;
    if (name == "resultSalt" || name == "appsflyerDevKey")
        length = 22;
    if (name == "googlePlayPublicKey")
        length = 392;
    return std::string(length, '0');
}

std::string Facts::extensionsXml() const
{
    std::string result = "<extensions>";
    for (const std::string& id : extensions)
        result += "<extensionID>" + id + "</extensionID>";
    return result + "</extensions>";
}

double privateMemory()
{
    // The file counts in pages, and `total` is read merely to get past it. If it can't be opened,
    // the zeros stay and the result is 0.
    std::ifstream pages("/proc/self/statm");
    double total = 0, resident = 0, shared = 0;
    pages >> total >> resident >> shared;
    // In bytes: 5000 resident and 2000 shared pages of 4096 give 12288000.
    return (resident - shared) * static_cast<double>(sysconf(_SC_PAGESIZE));
}

}
