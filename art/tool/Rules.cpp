/*
 * Walks an SVG tree downwards from the given element and throws a Fault at the first breach of the
 * rules for layouts or armatures. Both walks share the check of attributes and animation names,
 * each with its own list; taken names and texts matter only in layouts, bones only in armatures.
 */
#include "art/tool/Rules.h"

#include "art/tool/Drawing.h"
#include "art/tool/Fault.h"
#include "art/tool/Sources.h"

#include <set>

namespace quenbrook::art {

namespace {

// A new attribute has to be entered here or below, or checkAttributes refuses the drawings that
// use it.
const std::set<std::string> IN_LAYOUTS = {"data-name",      "data-kind",    "data-use",  "data-size",
                                          "data-anim",      "data-scale9",  "data-tile", "data-box",
                                          "data-multiline", "data-leading", "data-off",  "data-empty"};
const std::set<std::string> IN_ARMATURES = {"data-name", "data-pivot", "data-blend",  "data-hidden",
                                            "data-anim", "data-empty", "data-picture"};

// What every container has of its own.
const std::set<std::string> TAKEN = {
    "x",     "y",    "width", "height", "scale",   "scaleX",   "scaleY", "alpha",  "name",      "parent",
    "stage", "root", "mask",  "filter", "visible", "rotation", "pivotX", "pivotY", "touchable", "bounds"};

// Only names that begin with "data-" are compared, so ordinary SVG attributes pass.
void checkAttributes(pugi::xml_node element, const std::set<std::string>& known)
{
    for (pugi::xml_attribute attribute : element.attributes())
        if (const std::string name = attribute.name(); name.starts_with("data-") && !known.contains(name))
            throw Fault("the attribute " + name + " is unknown");
    if (const std::string animation = get(element, "data-anim");
        !animation.empty() && !isAnimation(animation))
        throw Fault("there is no animation \"" + animation + "\"");
}

void checkBone(pugi::xml_node element)
{
    const std::string name = get(element, "data-name");
    for (const char* attribute : {"clip-path", "mask", "filter", "style"})
        if (has(element, attribute))
            throw Fault(name + ": " + attribute + " belongs on a group inside the bone");
    // A bone stands directly in the svg element or in another named one; a nameless group between
    // two bones is refused.
    const std::string place = element.parent().name();
    if (place != "svg" && !has(element.parent(), "data-name"))
        throw Fault("the bone \"" + name + "\" stands in a group that is none");
}

}

void checkLayout(pugi::xml_node element)
{
    checkAttributes(element, IN_LAYOUTS);
    if (TAKEN.contains(get(element, "data-name")))
        throw Fault("code can't reach a child called \"" + get(element, "data-name") + "\"");
    if (element.name() == std::string("text") && !has(element, "data-box"))
        throw Fault(std::string("the text \"") + element.child_value() + "\" has no data-box");
    for (pugi::xml_node child : element.children())
        checkLayout(child);
}

// Goes on below nameless elements too, which is how a bone inside a plain group is found.
void checkArmature(pugi::xml_node element)
{
    checkAttributes(element, IN_ARMATURES);
    if (has(element, "data-name"))
        checkBone(element);
    for (pugi::xml_node child : element.children())
        checkArmature(child);
}

}
