#pragma once

#include "customDisplayObjects/ClipCommon.h"

#include <map>
#include <stdexcept>
#include <typeinfo>

namespace quenbrook {

// What every symbol of the layouts becomes. The named parts of the layout are its members; code may add
// its own and replace them.
class Clip : public ClipCommon {
public:
    // A path leads through members of members: "title.text". `find` gives none when the member is missing or
    // of another kind, `need` raises an error that names clip and member. `part` is `need` for those who keep
    // what they find.
    template <typename T = DisplayObject>
    T* find(std::string_view path) const
    {
        return dynamic_cast<T*>(findMember(path));
    }
    template <typename T = DisplayObject>
    T& need(std::string_view path) const
    {
        if (T* found = find<T>(path))
            return *found;
        throw missing(path, typeid(T));
    }
    template <typename T = DisplayObject>
    Ref<T> part(std::string_view path) const
    {
        return Ref<T>(&need<T>(path));
    }

    // A member isn't necessarily a child.
    void setMember(std::string_view name, Ref<DisplayObject> member);
    bool hasMember(std::string_view name) const { return members.contains(name); }

    // The layout's symbol that it was built of, for messages.
    void setSymbol(std::string name) { symbol = std::move(name); }

    void dispose() override;

private:
    DisplayObject* findMember(std::string_view path) const;
    std::runtime_error missing(std::string_view path, const std::type_info& kind) const;

    std::string symbol;
    std::map<std::string, Ref<DisplayObject>, std::less<>> members;
};

}
