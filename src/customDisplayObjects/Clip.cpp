/*
 * Keeps the named parts of a clip and finds them by dotted paths. findMember serves the typed
 * lookups of the header, and missing builds the error for need and also reports it to MissingArt.
 */
#include "customDisplayObjects/Clip.h"

#include "platform/base/TypeName.h"
#include "resources/MissingArt.h"

namespace quenbrook {

// An empty reference removes the name. After dispose nothing is taken in, so a disposed clip holds
// on to no parts.
void Clip::setMember(std::string_view name, Ref<DisplayObject> member)
{
    if (isDisposed())
        return;
    if (member)
        members.insert_or_assign(std::string(name), std::move(member));
    else if (auto found = members.find(name); found != members.end())
        members.erase(found);
}

DisplayObject* Clip::findMember(std::string_view path) const
{
    // "title.text" looks up "title" here and leaves "text" to that member, which must itself be a
    // Clip.
    size_t end = path.find('.');
    auto found = members.find(path.substr(0, end));
    if (found == members.end())
        return nullptr;
    if (end == std::string_view::npos)
        return found->second.get();
    auto* holder = dynamic_cast<Clip*>(found->second.get());
    return holder ? holder->findMember(path.substr(end + 1)) : nullptr;
}

std::runtime_error Clip::missing(std::string_view path, const std::type_info& kind) const
{
    std::string line = (symbol.empty() ? "clip \"" + toString() : "symbol \"" + symbol) + "\" has no \"" +
                       std::string(path) + "\" that is a " + typeName(kind);
    MissingArt::report(line);
    return std::runtime_error(line);
}

void Clip::dispose()
{
    ClipCommon::dispose();
    members.clear();
}

}
