#include "platform/base/Counted.h"

#include "platform/base/Ref.h"
#include "platform/base/TypeName.h"

#include <unordered_map>

namespace quenbrook {

namespace {

// Never destroyed: objects of the longest life still count themselves out at the program's end.
std::unordered_map<std::string, size_t>& livingTable()
{
    static auto* table = new std::unordered_map<std::string, size_t>;
    return *table;
}

}

size_t LivingObjects::count()
{
    size_t sum = 0;
    for (const auto& [name, number] : livingTable())
        sum += number;
    return sum;
}

std::map<std::string, size_t> LivingObjects::byClass()
{
    std::map<std::string, size_t> result;
    for (const auto& [name, number] : livingTable())
        if (number > 0)
            result[readableTypeName(name.c_str())] = number;
    return result;
}

size_t* Making::livingCounter(const char* className)
{
    return &livingTable()[className];
}

Counted::~Counted()
{
    if (living)
        --*living;
    if (!weak)
        return;
    weak->object = nullptr;
    if (--weak->holders == 0)
        delete weak;
}

void Counted::release() const
{
    if (--references > 0)
        return;
    // Nobody finds the object any more while its parts end one by one.
    if (weak)
        weak->object = nullptr;
    // The destructor may hand out and drop references once more.
    references = 1u << 30;
    delete this;
}

WeakBlock* Counted::weakBlock() const
{
    if (!weak)
        weak = new WeakBlock{const_cast<Counted*>(this), 1};
    return weak;
}

}
