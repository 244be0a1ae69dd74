#include "server/actions/Actions.h"
#include "server/actions/Call.h"

namespace quenbrook::server {

void saveProfile(Call& call)
{
    for (const char* name : {"sex", "birthday", "avatar"})
        if (call.has(name))
            call.player.keep(name, call.text(name));
    const Variables form = readForm(textOf(call.request.body));
    for (const char* name : {"fn", "ln"})
        if (const auto found = form.find(name); found != form.end())
            call.player.keep(name, found->second);
}

void saveSettings(Call& call)
{
    for (const auto& [name, value] : readForm(textOf(call.request.body)))
        call.player.keep("flash", name, value);
}

}
