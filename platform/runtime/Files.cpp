/*
 * Turns a location text into a system path in one of two folders, and leaves it to those folders
 * to refuse what leads out of them.
 */
#include "platform/runtime/Files.h"

namespace quenbrook {

namespace {

constexpr std::string_view STORAGE = "storage:";
constexpr std::string_view BESIDE = "../swf/";

}

Files::Files(const Facts& facts) : installed(facts.applicationFolder, false), own(facts.storageFolder, true)
{
}

std::string Files::storageLocation(std::string_view path)
{
    return std::string(STORAGE) + std::string(path);
}

std::optional<std::string> Files::pathOf(std::string_view location) const
{
    location = location.substr(0, location.find('?'));
    // "../swf/a.png?v=2" has lost its query by now and becomes "swf/a.png" of the application. Any
    // further ".." stays in the text, and the folder refuses it.
    if (location.starts_with(STORAGE))
        return own.systemPath(location.substr(STORAGE.size()));
    // The only way upward that is allowed.
    if (location.starts_with(BESIDE))
        location.remove_prefix(3);
    return installed.systemPath(location);
}

bool Files::isWebAddress(std::string_view location)
{
    return location.starts_with("http://") || location.starts_with("https://");
}

}
