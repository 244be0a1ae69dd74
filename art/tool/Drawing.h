#pragma once

#include "art/tool/Geometry.h"

#include <pugixml.hpp>

#include <filesystem>
#include <map>
#include <string>

namespace quenbrook::art {

// One SVG file.
class Drawing {
public:
    explicit Drawing(const std::filesystem::path& file);

    pugi::xml_node root() const { return document.document_element(); }
    const std::filesystem::path& file() const { return path; }
    std::string name() const { return path.stem(); }
    // What people see; exactly the picture where one stretches, repeats or is taken as it is.
    const Rectangle& view() const { return box; }

    // Everything in the file, for references into it.
    const std::string& definitions() const { return allContent; }

private:
    std::filesystem::path path;
    pugi::xml_document document;
    Rectangle box;
    std::string allContent;
};

// What a shape takes over from the groups around it.
using Style = std::map<std::string, std::string>;

Style inherited(Style style, pugi::xml_node element);

// The markup of some shapes under their own transform, with other drawings that they show put in.
// Without its own place, the first shape is drawn where its transform would move it from.
std::string markupOf(const Drawing& drawing, const std::vector<pugi::xml_node>& shapes, const Style& style,
                     bool withoutOwnPlace);

bool has(pugi::xml_node element, const char* attribute);
std::string get(pugi::xml_node element, const char* attribute);
// Fails unless there are so many.
std::vector<double> numbers(pugi::xml_node element, const char* attribute, size_t count);

}
