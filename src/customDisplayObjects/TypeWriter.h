#pragma once

#include "platform/base/Promise.h"

#include <string>

namespace quenbrook {

class TextField;

struct TypeWriter {
    // Shows a text letter by letter, the first one at once; `time` is the seconds between two. Without a
    // field it is over at once.
    static Promise<> run(TextField* field, const std::string& text, double time = 0.01);
};

}
