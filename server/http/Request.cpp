/*
 * Reads queries and form bodies into variables and computes the signature over them. Both readers
 * share one loop over the pairs and differ only in the decoder they pass to it.
 */
#include "server/http/Request.h"

#include "platform/base/Text.h"
#include "platform/data/Digest.h"

#include <algorithm>

namespace quenbrook::server {

namespace {

// A pair is split at its first "=" and decoded afterwards, so an encoded "&" or "=" stays part of
// its value. "a=1&b&a=2" leaves only a as "2": b has no "=" and is skipped, and the later a
// replaces the earlier.
Variables readPairs(std::string_view text, std::string (*decode)(std::string_view))
{
    Variables variables;
    while (!text.empty()) {
        const std::string_view pair = text.substr(0, text.find('&'));
        text.remove_prefix(std::min(pair.size() + 1, text.size()));
        const size_t equals = pair.find('=');
        if (equals != std::string_view::npos)
            variables[decode(pair.substr(0, equals))] = decode(pair.substr(equals + 1));
    }
    return variables;
}

std::string decodeForm(std::string_view text)
{
    // Blanks are put in before decoding, so that a "+" sent as "%2B" survives.
    return decodeUri(replaceAll(text, "+", " "));
}

}

std::string Request::variable(std::string_view name) const
{
    const auto found = query.find(std::string(name));
    return found == query.end() ? "" : found->second;
}

Variables readQuery(std::string_view text)
{
    return readPairs(text, unescape);
}

Variables readForm(std::string_view text)
{
    return readPairs(text, decodeForm);
}

std::string signatureOf(const Variables& query, std::string_view key)
{
    // Whole pairs are sorted, not names: "t2=" comes before "t=".
    std::vector<std::string> pairs;
    for (const auto& [name, value] : query)
        if (name != "sig")
            pairs.push_back(name + "=" + value);
    std::ranges::sort(pairs, [](const auto& a, const auto& b) { return compareUnits(a, b) < 0; });
    return Digest::md5OfUnits(join(pairs, "") + std::string(key));
}

}
