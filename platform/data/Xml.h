#pragma once

#include "platform/base/Value.h"

#include <memory>
#include <string>
#include <vector>

namespace quenbrook {

// An element of an XML document, which lives as long as one of its elements is held. Asking a missing
// element gives what is empty, so that `page.child("info")["face"]` needs no tests on the way.
class XmlElement {
public:
    // A missing one.
    XmlElement() = default;
    // The outermost element; missing when the text is no XML. Document types and their entities are ignored.
    static XmlElement parse(std::string_view text);

    bool exists() const { return node != nullptr; }
    // Without the prefix of its name space.
    std::string name() const;
    std::string nameSpace() const;
    // The value of an attribute, or none.
    Value operator[](const char* attribute) const;
    // What stands directly in it, without its inner elements.
    std::string text() const;

    // The first inner element of this name.
    XmlElement child(std::string_view name) const;
    // All inner elements, or those of this name.
    std::vector<XmlElement> children(std::string_view name = {}) const;

    // The element as XML again.
    std::string toText() const;

private:
    struct Document;

    XmlElement(std::shared_ptr<const Document> document, void* node);

    std::shared_ptr<const Document> document;
    void* node = nullptr;
};

}
