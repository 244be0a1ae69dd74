/*
 * Hands text and web addresses to the system, keeping a record of both, and writes console lines
 * with the queries of addresses cut out.
 */
#include "platform/runtime/Outside.h"

#include "platform/runtime/Files.h"

#include <SDL.h>

#include <cstdio>

namespace quenbrook {

void Outside::setClipboardText(const std::string& text)
{
    copied = text;
    if (!isHeadless)
        SDL_SetClipboardText(text.c_str());
}

bool Outside::openInBrowser(const std::string& address)
{
    if (!Files::isWebAddress(address))
        return false;
    opened.push_back(address);
    return isHeadless || SDL_OpenURL(address.c_str()) == 0;
}

void writeToConsole(const std::string& line)
{
    std::fprintf(stderr, "%s\n", withoutQueries(line).c_str());
}

std::string withoutQueries(const std::string& text)
{
    std::string result;
    size_t done = 0;
    for (size_t at = text.find("://"); at != std::string::npos; at = text.find("://", done)) {
        size_t end = text.find_first_of(" \t\n\"'<>", at);
        size_t query = text.find('?', at);
        result += text.substr(done, std::min(query, end) - done);
        done = std::min(end, text.size());
    }
    return result + text.substr(done);
}

}
