#pragma once

#include <string>

namespace quenbrook {

class Value;

class Queries {
public:
    static void onQueryError(const Value& reply);
    static void logOnServer(const std::string& text);
    static void sendLog();
    static void online();
};

}
