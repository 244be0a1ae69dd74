#pragma once

#include "platform/runtime/Facts.h"
#include "platform/runtime/Folder.h"

namespace quenbrook {

// The installed application, read only, and this user's private storage.
class Files {
public:
    explicit Files(const Facts& facts);

    const Folder& application() const { return installed; }
    const Folder& storage() const { return own; }

    // A storage file as a location that loaders take beside those of the application.
    static std::string storageLocation(std::string_view path);
    // The system's path of a location: "swf/x" and "../swf/x" lie in the installed application, what
    // `storageLocation` gave in the storage. A query is cut off.
    std::optional<std::string> pathOf(std::string_view location) const;

    static bool isWebAddress(std::string_view location);

private:
    Folder installed;
    Folder own;
};

}
