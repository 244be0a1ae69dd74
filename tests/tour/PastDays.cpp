/*
 * Lives through a number of game days before a test, with a server, an HTTP door and a client in
 * one process. All of them are built around a clock that starts on MONDAY instead of the real
 * time. After the last day the tutorials are marked as seen in the store, and the clock's time is
 * returned.
 */
#include "tests/tour/PastDays.h"

#include "server/GameServer.h"
#include "server/http/HttpServer.h"
#include "tests/server/Regular.h"

namespace quenbrook {

namespace {

// They have come in these days.
void rememberLessons(const server::Settings& settings, int64_t id, const server::Content& content)
{
    server::Store store(settings.data);
    const Value record = store.loadPlayer(id);
    // seen shares its content with record, so saving record below saves these marks too.
    const Value seen = record["user"]["flash"];
    for (const char* lesson : {"tutor_change_mode", "tutor_pvp", "tutor_energy", "tutor_wheel",
                               "tutor_driada", "tutor_racing", "tutor_animal_upgrader"})
        seen.set(lesson, 1);
    // An entry with id 3 is marked as monster_3 in the first catalogue and as phenom_3 in the
    // second.
    for (const char* catalogue : {"mnstrs", "phenoms"})
        for (const Value& one : content.entries(catalogue))
            seen.set((catalogue[0] == 'm' ? "monster_" : "phenom_") + one["id"].toText(), 1);
    store.savePlayer(id, record);
}

}

int64_t PastDays::live(const server::Settings& settings, const Value& guest, int days)
{
    std::atomic<int64_t> now = MONDAY;
    server::GameServer past(settings, [&now] { return now.load(); });
    server::HttpServer door([&past](const server::Request& request) { return past.answer(request); },
                            settings.art);
    server::TestClient client(door.start("127.0.0.1", 0), settings.signingKey);
    client.guestId = guest["muid"].toText();
    client.guestKey = guest["mauth_key"].toText();
    client.start();
    const server::Content content(settings.content);
    server::Regular regular(client, content, settings.resultSalt, now);
    // Ten days pass 34 once, 25 six times and 18 three times.
    for (int day = 1; day <= days; ++day)
        regular.liveDay(day == 1 ? 34 : day < 8 ? 25 : 18);
    rememberLessons(settings, std::stoll(client.player), content);
    return now;
}

}
