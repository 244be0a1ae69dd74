#pragma once

#include <string>
#include <typeinfo>

namespace quenbrook {

// As it is written in the code, with its namespaces.
std::string readableTypeName(const char* mangled);
// "ClipText"
std::string typeName(const std::type_info& type);

}
