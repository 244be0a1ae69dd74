#pragma once

#include <string>

namespace quenbrook {

struct ClipboardExt {
    // With the next release of the pointer: systems let a program copy only in answer to the user.
    static void setToClipboard(const std::string& text);
};

}
