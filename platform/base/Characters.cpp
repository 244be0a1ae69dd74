/*
 * Reads and writes single UTF-8 characters through utf8proc, putting the replacement character in
 * place of what is invalid.
 */
#include "platform/base/Characters.h"

#include <utf8proc.h>

namespace quenbrook {

Character firstCharacter(std::string_view text)
{
    utf8proc_int32_t code = 0;
    auto bytes = reinterpret_cast<const utf8proc_uint8_t*>(text.data());
    utf8proc_ssize_t size = utf8proc_iterate(bytes, static_cast<utf8proc_ssize_t>(text.size()), &code);
    // A size of 1 lets a caller step over the broken byte and go on.
    if (size <= 0)
        return {REPLACEMENT_CHARACTER, 1, false};
    return {static_cast<char32_t>(code), static_cast<size_t>(size), true};
}

void appendCharacter(std::string& text, char32_t code)
{
    // This must precede the encoding, because utf8proc would encode half a surrogate pair.
    if (!isCharacter(code))
        code = REPLACEMENT_CHARACTER;
    utf8proc_uint8_t bytes[4];
    utf8proc_ssize_t size = utf8proc_encode_char(static_cast<utf8proc_int32_t>(code), bytes);
    text.append(reinterpret_cast<const char*>(bytes), static_cast<size_t>(size));
}

bool isCharacter(char32_t code)
{
    return code < 0xD800 || (code > 0xDFFF && code <= 0x10FFFF);
}

}
