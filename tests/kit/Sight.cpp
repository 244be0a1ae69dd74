/*
 * Answers questions about the display tree as somebody at the screen would. Visibility and touches
 * are settled by walking up through the parents, texts by walking down through the children. An
 * object counts as hidden when it or something around it is invisible or has an alpha of exactly
 * 0.
 */
#include "tests/kit/Sight.h"

#include "customDisplayObjects/ClipCommon.h"
#include "platform/display/TextLayout.h"

#include <algorithm>
#include <iterator>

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
    // Children are searched from last to first, since later ones lie above earlier ones. A hidden
    // field with the right text doesn't end the search.
    if (auto* container = dynamic_cast<DisplayObjectContainer*>(&object))
        for (int i = container->numChildren() - 1; i >= 0; --i)
            if (TextField* found = findText(*container->getChildAt(i), text))
                return found;
    return nullptr;
}

std::vector<std::string> cutTexts(const DisplayObject& object)
{
    std::vector<std::string> cut;
    // Cuts off the whole branch, but what is around the first object isn't looked at.
    if (!object.visible() || object.alpha() == 0)
        return cut;
    if (auto* field = dynamic_cast<const TextField*>(&object)) {
        const auto characters = field->markup() ? markedCharacters(field->text(), 0, field->format().size)
                                                : plainCharacters(field->text(), 0);
        const auto isSeen = [](const TextCharacter& character) {
            return character.code > U' ' && character.code != 0xA0;
        };
        // Spaces and control characters have nothing to show and aren't counted: "Hello you" wants
        // 8 letters, so a layout that has placed only 5 is reported.
        const auto wanted = std::ranges::count_if(characters, isSeen);
        if (static_cast<ptrdiff_t>(field->layout().letters().size()) < wanted)
            cut.push_back(describe(&object) + ": " + field->text());
    }
    if (auto* container = dynamic_cast<const DisplayObjectContainer*>(&object))
        for (int i = 0; i < container->numChildren(); ++i)
            std::ranges::move(cutTexts(*container->getChildAt(i)), std::back_inserter(cut));
    return cut;
}

bool reaches(const DisplayObject* hit, const DisplayObject& object)
{
    // The loop ends before the root, so a hit on the bare stage reaches nothing.
    for (const DisplayObject* part = hit; part && part->parent(); part = part->parent()) {
        if (part == &object)
            return true;
        auto* clip = dynamic_cast<const ClipCommon*>(part);
        // The nearest clip with a click callback takes the touch. A label inside it counts as
        // reached, but an outer button around it doesn't.
        if (clip && clip->getOnClickCallback())
            return object.isIn(*clip);
    }
    return false;
}

std::string describe(const DisplayObject* object)
{
    std::string path;
    // Built from the object upwards without the root, with "?" for a missing name, as in
    // "shop.?.btn_ok".
    for (; object && object->parent(); object = object->parent())
        path = (object->name().empty() ? "?" : object->name()) + (path.empty() ? "" : ".") + path;
    return path.empty() ? "nothing" : path;
}

}
