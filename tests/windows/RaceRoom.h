#pragma once

#include "core/Game.h"
#include "global/AMF.h"
#include "global/GameTimer.h"
#include "gui/windows/tournament/TournamentWindow.h"
#include "otherutils/TextFormating.h"
#include "social/Social.h"
#include "social/adapters/AbstractAdapter.h"
#include "tests/kit/Sight.h"
#include "tests/kit/WindowTest.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"
#include "userData/community/Community.h"
#include "userData/racing/GlobalRacing.h"

namespace quenbrook {

// The player is "7", who leads community 12 with Rosie, "8", and Barnaby, "9". All lessons are behind them.
class RaceRoom : public WindowTest {
protected:
    explicit RaceRoom(int width = 1600, int height = 900) : WindowTest(width, height)
    {
        Social::setAdapter(
            make<AbstractAdapter>("test", Value::record({{"multi_uid", "7"}, {"multi_auth_key", "k"}})));
        patch({{"level", 20}, {"items", bag({{gems, 50}})}});
        settings({{"tutor_racing", 1}, {"tutor_animal_upgrader", 1}});
        joined();
    }

    static void settings(std::initializer_list<ValueEntry> flash)
    {
        patch({{"flash", Value::record(flash)}});
    }

    // The player's community, which isn't in a race yet.
    static void joined(int role = CommunityParticipant::ROLE_LEADER, int league = 2)
    {
        AMF::read(Value::record(
            {{"user", Value::record({{"cmmnt", Value::record({{"id", "12"}, {"tm", 100}})}})},
             {"global",
              Value::record({{"cmmnt", Value::record({{"id", "12"},
                                                      {"data", Value::record({{"nm", "The Early Buns"},
                                                                              {"img", "1:5:4:2"},
                                                                              {"lid", league},
                                                                              {"lsts:1:1", 3},
                                                                              {"lsts:2:2", 5},
                                                                              {"lsts:2:3", 12},
                                                                              {"p:7", role},
                                                                              {"p:8", 3},
                                                                              {"p:9", 4}})},
                                                      {"users", players()}})}})}}));
    }
    static Value players()
    {
        const auto player = [](const char* uid, const char* name, int level) {
            return Value::record({{"uid", uid}, {"fn", name}, {"ln", "Crumpet"}, {"level", level}});
        };
        return Value::record({{"7", player("7", "Ada", 20)},
                              {"8", player("8", "Rosie", 27)},
                              {"9", player("9", "Barnaby", 14)}});
    }

    // Races to come; the discipline is the fourth.
    static void schedule(int start, int end)
    {
        const Value race = Value::record({{"stime", start}, {"etime", end}, {"type", 4}});
        tell({{"reces", Value::record({{"time", Value::record({{"3", race}})}})}});
    }
    static void tell(std::initializer_list<ValueEntry> global)
    {
        AMF::read(Value::record({{"global", Value::record(global)}}));
    }

    // Five communities run, the player's among them.
    static void race(int end = NOW + 50'000, const std::string& runners = "7:8:9")
    {
        patch({{"cmmnt", Value::record({{"id", "12"}, {"rid", "55"}})}});
        Value data = Value::record({{"typeid", 1}, {"etm", end}, {"cmmnts", 5}});
        static const char* const names[] = {"The Early Buns", "Crumbs", "Rolling Scones", "Flour Power",
                                            "Tarts"};
        for (int i = 0; i < 5; ++i) {
            const std::string cid = std::to_string(12 + i);
            data.set("num:" + std::to_string(i + 1), cid);
            data.set("nm:" + cid, names[i]);
            data.set("img:" + cid, std::to_string(1 + i) + ":5:" + std::to_string(3 + i) + ":2");
            data.set("res:" + cid, 60 - 14 * i);
            data.set("ru:" + cid, i == 0 ? runners : std::to_string(20 + i));
            data.set("au:" + cid, i == 0 ? runners : std::to_string(20 + i));
            data.set("ra:" + cid, std::to_string(20 + i) + ":" + std::to_string(1 + i % 4) + ":1");
        }
        static const char* const targets[] = {"4:3:25", "1:1:3", "3:4:1", "2:0:6", "5:0:300", "4:1:40"};
        for (int slot = 1; slot <= 12; ++slot) {
            const std::string key = "12:" + std::to_string(slot);
            const std::string target = targets[slot % 6];
            data.set("type:" + key, target.substr(0, 1));
            data.set("its:" + key, target.substr(2));
            data.set("time:" + key, 7200);
            data.set("rwrd:" + key, 10 + 5 * (slot % 5));
            data.set("tm:" + key, slot == 3 ? NOW + 1800 : NOW - 10);
            data.set("lv:" + key, slot == 5 ? 25 : 1);
        }
        tell({{"reces", Value::record({{"data", data}})}, {"cmmnt", members({{"lid", 2}})}});
    }
    static Value members(std::initializer_list<ValueEntry> tasks)
    {
        return Value::record({{"id", "12"}, {"tasks", Value::record(tasks)}, {"users", players()}});
    }
    // A task that a member is at, or has been: state 1 is done, -1 given up.
    static Value taskOf(const std::string& uid, int count, int state = 0)
    {
        Value tasks = Value::record({{"tsk:num:" + uid, count}});
        for (int number = 1; number <= count; ++number) {
            const std::string key = uid + ":" + std::to_string(number);
            const int own = number == count ? state : 1;
            tasks.set("tsk:type:" + key, 4);
            tasks.set("tsk:its:" + key, "3:25");
            tasks.set("tsk:time:" + key, 7200);
            tasks.set("tsk:tm:" + key, NOW + 3500);
            tasks.set("tsk:rwrd:" + key, 20);
            tasks.set("tsk:prg:" + key, own == 1 ? 25 : 12);
            tasks.set("tsk:end:" + key, own == 1 ? 1 : 0);
            tasks.set("tsk:rm:" + key, own == -1 ? 1 : 0);
        }
        return Value::record({{"id", "12"}, {"tasks", tasks}, {"users", players()}});
    }

    // As a clock that counts down to it shows it now.
    static std::string timeTo(int moment)
    {
        return TextFormating::getNumericTime(GameTimer::secondsUntil(uint32_t(moment)));
    }
    static RacingCommunity& mine() { return *Game::getUser()->getGlobalRacing()->getMyRacing(); }
    static UserSettings& saved() { return *Game::getUser()->getSettings(); }

    // The race window
    static TournamentWindow& window()
    {
        if (auto* top = dynamic_cast<TournamentWindow*>(topWindow()))
            return *top;
        throw std::runtime_error("the race window isn't open");
    }
    static std::string visiblePage()
    {
        for (const char* name : {"tasks_view", "reward_view", "racing_view", "no_race", "leagues_view",
                                 "help_view", "pets_view"})
            if (window().getContent().need(name).visible())
                return name;
        return "";
    }
    static bool sees(const std::string& text) { return findText(*topWindow(), text) != nullptr; }
    void open()
    {
        GlobalRacing::showRacingWindow();
        play(1);
    }
};

}
