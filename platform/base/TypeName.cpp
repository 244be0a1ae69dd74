/*
 * Makes type names readable with the C++ ABI's demangler and falls back on the given name when
 * that fails.
 */
#include "platform/base/TypeName.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

namespace quenbrook {

std::string readableTypeName(const char* mangled)
{
    int status = 0;
    std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(mangled, nullptr, nullptr, &status),
                                                std::free);
    return status == 0 ? name.get() : mangled;
}

std::string typeName(const std::type_info& type)
{
    std::string name = readableTypeName(type.name());
    // Without a colon rfind gives npos, and npos + 1 is 0, so the whole name stays.
    return name.substr(name.rfind(':') + 1);
}

}
