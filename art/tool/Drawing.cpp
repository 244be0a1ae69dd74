/*
 * Loads an SVG file and turns chosen shapes of it into markup that stands alone. The constructor
 * keeps the parsed document, its view box and the printed content of the root. To make markup,
 * shapes are copied into a new page under a group that carries the inherited style, so the drawing
 * itself stays unchanged. Images in the copy are then replaced by the drawings they name, level by
 * level, with ids made distinct.
 */
#include "art/tool/Drawing.h"

#include "art/tool/Fault.h"

#include <sstream>

namespace quenbrook::art {

namespace {

// These belong to the element that has them: a group's opacity or transform acts on the group as a
// whole and would act twice if its children took it over.
bool isPassedOn(const std::string& name)
{
    for (const char* own : {"id", "transform", "opacity", "display", "viewBox", "width", "height", "x", "y",
                            "clip-path", "mask", "filter", "xmlns"})
        if (name == own)
            return false;
    return !name.starts_with("data-");
}

std::string print(pugi::xml_node node)
{
    // Raw output adds no indentation or line breaks, which could become visible text.
    std::ostringstream out;
    node.print(out, "", pugi::format_raw | pugi::format_no_declaration);
    return out.str();
}

void removeIds(pugi::xml_node node)
{
    node.remove_attribute("id");
    for (pugi::xml_node child : node.children())
        removeIds(child);
}

// Ids of a drawing that is put into another one must not meet the other's.
void prefixIds(pugi::xml_node node, const std::string& prefix)
{
    // With the prefix e1-, id="a" becomes e1-a, href="#a" becomes #e1-a and url(#a) becomes
    // url(#e1-a). A link to another file has no leading # and stays, so that embedImages can still
    // follow it.
    for (pugi::xml_attribute attribute : node.attributes()) {
        std::string name = attribute.name(), value = attribute.value();
        if (name == "id")
            attribute.set_value((prefix + value).c_str());
        else if ((name == "href" || name == "xlink:href") && value.starts_with("#"))
            attribute.set_value(("#" + prefix + value.substr(1)).c_str());
        else if (size_t at = value.find("url(#"); at != std::string::npos)
            attribute.set_value(value.insert(at + 5, prefix).c_str());
    }
    for (pugi::xml_node child : node.children())
        prefixIds(child, prefix);
}

// The number is shared by the whole recursion, so no two embedded drawings get the same prefix.
// Depth grows only on entering another file, not on going down to child elements; without its
// limit, a file that shows itself would never end.
void embedImages(pugi::xml_node node, const std::filesystem::path& folder, int& number, int depth = 0)
{
    if (depth > 8)
        throw Fault("drawings show each other in a circle");
    for (pugi::xml_node child = node.first_child(); child;) {
        // Taken now, because the child is removed below.
        pugi::xml_node next = child.next_sibling();
        if (std::string(child.name()) != "image") {
            embedImages(child, folder, number, depth);
            child = next;
            continue;
        }
        const std::filesystem::path file = folder / get(child, "href");
        pugi::xml_document other;
        if (!other.load_file(file.c_str()))
            throw Fault("it shows " + file.lexically_normal().string() + ", which can't be read");
        pugi::xml_node root = other.document_element();
        // Comes before the root's own images are embedded, so that each id gets a single prefix.
        // Those images are looked up from the folder of the file that shows them.
        prefixIds(root, "e" + std::to_string(++number) + "-");
        embedImages(root, file.parent_path(), number, depth + 1);

        pugi::xml_node place = node.insert_child_before("g", child);
        for (const char* kept : {"transform", "opacity"})
            if (has(child, kept))
                place.append_attribute(kept) = get(child, kept).c_str();
        pugi::xml_node inner = place.append_copy(root);
        // The image's place and size replace those of the embedded root, which go even when the
        // image gives none.
        for (const char* size : {"x", "y", "width", "height"}) {
            inner.remove_attribute(size);
            if (has(child, size))
                inner.append_attribute(size) = get(child, size).c_str();
        }
        node.remove_child(child);
        child = next;
    }
}

}

bool has(pugi::xml_node element, const char* attribute)
{
    // An attribute that is present with empty text still counts.
    return !element.attribute(attribute).empty();
}

std::string get(pugi::xml_node element, const char* attribute)
{
    return element.attribute(attribute).value();
}

std::vector<double> numbers(pugi::xml_node element, const char* attribute, size_t count)
{
    // A missing attribute reads as empty text and so as no numbers at all.
    const std::vector<double> values = readNumbers(get(element, attribute));
    if (values.size() != count)
        throw Fault(std::string(attribute) + "=\"" + get(element, attribute) + "\" should be " +
                    (count == 1 ? "a number" : std::to_string(count) + " numbers"));
    return values;
}

Drawing::Drawing(const std::filesystem::path& file) : path(file)
{
    // Keeps white space that is the only content of an element, such as a lone space in a text.
    pugi::xml_parse_result read =
        document.load_file(file.c_str(), pugi::parse_default | pugi::parse_ws_pcdata_single);
    if (!read)
        throw Fault(std::string("it is no XML: ") + read.description());
    const std::vector<double> view = numbers(root(), "viewBox", 4);
    box = {view[0], view[1], view[2], view[3]};
    for (pugi::xml_node child : root().children())
        if (std::string(child.name()) != "image")
            allContent += print(child);
}

Style inherited(Style style, pugi::xml_node element)
{
    // The element's own value replaces the one from further out, so groups must be applied from
    // the outside in.
    for (pugi::xml_attribute attribute : element.attributes())
        if (isPassedOn(attribute.name()))
            style[attribute.name()] = attribute.value();
    return style;
}

std::string markupOf(const Drawing& drawing, const std::vector<pugi::xml_node>& shapes, const Style& style,
                     bool withoutOwnPlace)
{
    pugi::xml_document page;
    pugi::xml_node group = page.append_child("g");
    for (const auto& [name, value] : style)
        group.append_attribute(name.c_str()) = value.c_str();
    for (pugi::xml_node shape : shapes) {
        pugi::xml_node copy = group.append_copy(shape);
        if (!withoutOwnPlace)
            continue;
        copy.remove_attribute("transform");
        copy.remove_attribute("opacity");
        copy.remove_attribute("display");
    }
    // Must come before embedding: the embedded drawings need their prefixed ids, as their
    // references point to them.
    removeIds(group);
    int number = 0;
    embedImages(group, drawing.file().parent_path(), number);
    return print(group);
}

}
