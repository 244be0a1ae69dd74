#pragma once

#include "platform/base/Bytes.h"

#include <optional>
#include <string_view>

namespace quenbrook {

class Folder;

// Small named records that only this user can read, such as network tokens. What can't be decrypted counts as
// absent.
class ProtectedStore {
public:
    explicit ProtectedStore(const Folder& storage) : storage(storage) {}

    std::optional<Bytes> read(std::string_view name) const;
    bool write(std::string_view name, ByteView record) const;
    void remove(std::string_view name) const;

private:
    std::optional<Bytes> key(bool isMadeWhenMissing) const;

    const Folder& storage;
};

}
