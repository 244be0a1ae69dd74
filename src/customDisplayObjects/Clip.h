#pragma once

#include "customDisplayObjects/ClipCommon.h"

#include <map>
#include <stdexcept>

namespace quenbrook {

// What every symbol of the layouts becomes. The named parts of the layout are its members; code may add
// its own and replace them.
class Clip : public ClipCommon {
public:
    // A path leads through members of members: "title.text". `find` gives none when the member is missing or
    // of another kind, `need` raises an error that names clip and member.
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
        throw missing(path);
    }

    // A member isn't necessarily a child.
    void setMember(std::string_view name, Ref<DisplayObject> member);
    bool hasMember(std::string_view name) const { return members.contains(name); }

    void dispose() override;

private:
    DisplayObject* findMember(std::string_view path) const;
    std::runtime_error missing(std::string_view path) const;

    std::map<std::string, Ref<DisplayObject>, std::less<>> members;
};

}
