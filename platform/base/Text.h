#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace quenbrook {

// All texts are UTF-8.

std::vector<std::string> split(std::string_view text, std::string_view separator);
std::string join(const std::vector<std::string>& parts, std::string_view separator);
std::string replaceAll(std::string_view text, std::string_view what, std::string_view by);

// Letter case and characters, by code points, whatever the system's language.
std::string upper(std::string_view text);
std::string lower(std::string_view text);
std::vector<std::string> characters(std::string_view text);
// The first characters, `count` at most.
std::string cut(std::string_view text, size_t count);

std::string twoDigits(int number);

// Query values: "ü Ж" is "%FC%20%u0416". No ordinary decoder reads it.
std::string escape(std::string_view text);
std::string unescape(std::string_view text);

// Shared texts. A whole address keeps its reserved characters, a component of one does not.
std::string encodeUri(std::string_view text);
std::string encodeUriComponent(std::string_view text);
// Broken sequences stay as they are.
std::string decodeUri(std::string_view text);

// Character and entity references decoded, up to the first tag. What is no markup, such as "salt & pepper",
// comes back unchanged.
std::string decodeMarkup(std::string_view text);

// UTF-16 units, in which the server counts and sorts.
std::u16string unitsOf(std::string_view text);
std::string textOfUnits(std::u16string_view units);
// Below 0 when `a` comes first, 0 when both are the same.
int compareUnits(std::string_view a, std::string_view b);

}
