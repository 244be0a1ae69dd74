#pragma once

#include "platform/base/Bytes.h"

#include <optional>
#include <string>
#include <string_view>

namespace quenbrook {

struct FileContent {
    enum class State { Missing, Unreadable, Present };

    State state = State::Missing;
    Bytes bytes;

    bool isPresent() const { return state == State::Present; }
    std::string text() const { return std::string(textOf(bytes)); }
};

// All files below one root. Paths come from servers too: whatever leads out of the root is refused, logged,
// and touches no file.
class Folder {
public:
    // Without a root there are no files.
    Folder(std::string root, bool isWritable) : root(std::move(root)), isWritable(isWritable) {}

    FileContent read(std::string_view path) const;
    bool exists(std::string_view path) const;

    // The old content stays until the new one is safe on the disk. Only this user may read it.
    bool write(std::string_view path, ByteView content) const;
    bool write(std::string_view path, std::string_view text) const { return write(path, bytesOf(text)); }
    bool remove(std::string_view path) const;
    // Keeps a file that can't be understood under another name beside it.
    bool setAside(std::string_view path) const;

    // As the system names it.
    std::optional<std::string> systemPath(std::string_view path) const;

private:
    std::optional<std::string> writablePath(std::string_view path) const;

    std::string root;
    bool isWritable;
};

}
