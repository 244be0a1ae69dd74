#include "platform/data/Xml.h"

#include <pugixml.hpp>

#include <sstream>

namespace quenbrook {

namespace {

pugi::xml_node nodeOf(void* node)
{
    return pugi::xml_node(static_cast<pugi::xml_node_struct*>(node));
}

std::string_view withoutPrefix(std::string_view name)
{
    return name.substr(name.find(':') + 1);
}

}

struct XmlElement::Document {
    pugi::xml_document content;
};

XmlElement::XmlElement(std::shared_ptr<const Document> document, void* node)
    : document(std::move(document)), node(node)
{
}

XmlElement XmlElement::parse(std::string_view text)
{
    auto document = std::make_shared<Document>();
    if (!document->content.load_buffer(text.data(), text.size()))
        return {};
    pugi::xml_node root = document->content.document_element();
    return {std::move(document), root.internal_object()};
}

std::string XmlElement::name() const
{
    return std::string(withoutPrefix(nodeOf(node).name()));
}

std::string XmlElement::nameSpace() const
{
    std::string_view name = nodeOf(node).name();
    size_t colon = name.find(':');
    std::string attribute = colon == name.npos ? "xmlns" : "xmlns:" + std::string(name.substr(0, colon));
    for (pugi::xml_node scope = nodeOf(node); scope; scope = scope.parent())
        if (pugi::xml_attribute found = scope.attribute(attribute.c_str()))
            return found.value();
    return {};
}

Value XmlElement::operator[](const char* attribute) const
{
    pugi::xml_attribute found = nodeOf(node).attribute(attribute);
    return found ? Value(found.value()) : Value();
}

std::string XmlElement::text() const
{
    std::string result;
    for (pugi::xml_node part : nodeOf(node).children())
        if (part.type() == pugi::node_pcdata || part.type() == pugi::node_cdata)
            result += part.value();
    return result;
}

XmlElement XmlElement::child(std::string_view name) const
{
    for (pugi::xml_node inner : nodeOf(node).children())
        if (inner.type() == pugi::node_element && withoutPrefix(inner.name()) == name)
            return {document, inner.internal_object()};
    return {};
}

std::vector<XmlElement> XmlElement::children(std::string_view name) const
{
    std::vector<XmlElement> result;
    for (pugi::xml_node inner : nodeOf(node).children())
        if (inner.type() == pugi::node_element && (name.empty() || withoutPrefix(inner.name()) == name))
            result.push_back({document, inner.internal_object()});
    return result;
}

std::string XmlElement::toText() const
{
    std::ostringstream out;
    nodeOf(node).print(out, "", pugi::format_raw);
    return out.str();
}

}
