#include "tests/kit/Sight.h"

#include "customDisplayObjects/ClipCommon.h"

namespace quenbrook {

bool isShown(const DisplayObject& object)
{
    for (const DisplayObject* part = &object; part; part = part->parent())
        if (!part->visible() || part->alpha() == 0)
            return false;
    return true;
}

TextField* findText(DisplayObject& object, const std::string& text)
{
    if (auto* field = dynamic_cast<TextField*>(&object); field && field->text() == text && isShown(*field))
        return field;
    if (auto* container = dynamic_cast<DisplayObjectContainer*>(&object))
        for (int i = container->numChildren() - 1; i >= 0; --i)
            if (TextField* found = findText(*container->getChildAt(i), text))
                return found;
    return nullptr;
}

bool reaches(const DisplayObject* hit, const DisplayObject& object)
{
    for (const DisplayObject* part = hit; part && part->parent(); part = part->parent()) {
        if (part == &object)
            return true;
        auto* clip = dynamic_cast<const ClipCommon*>(part);
        if (clip && clip->getOnClickCallback())
            return object.isIn(*clip);
    }
    return false;
}

std::string describe(const DisplayObject* object)
{
    std::string path;
    for (; object && object->parent(); object = object->parent())
        path = (object->name().empty() ? "?" : object->name()) + (path.empty() ? "" : ".") + path;
    return path.empty() ? "nothing" : path;
}

}
