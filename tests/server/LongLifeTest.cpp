#include "tests/server/Regular.h"
#include "tests/server/ServerTest.h"

#include "platform/data/Amf3.h"

#include <cstdlib>
#include <fstream>

namespace quenbrook::server {
namespace {

constexpr size_t COMFORTABLE_RECORD = 64 << 10;

struct Habits {
    const char* name;
    int winsOnFirstDay, winsInFirstWeek, wins;
    double skill;
};

// A Regular's life from the first start on. QUENBROOK_LIFE_DAYS=100 lets him live for long; what he saw is in
// build/scenes/long-life-NAME.txt afterwards.
class LongLifeTest : public ServerTest, public testing::WithParamInterface<Habits> {
protected:
    LongLifeTest()
    {
        // A Monday.
        now = 1'798'416'000;
        client.start();
        player.skill = GetParam().skill;
    }

    ~LongLifeTest() override
    {
        const std::filesystem::path scenes = std::string(PROJECT_ROOT) + "/build/scenes";
        std::filesystem::create_directories(scenes);
        std::ofstream out(scenes / ("long-life-" + std::string(GetParam().name) + ".txt"));
        player.chronicle.write(out);
    }

    size_t recordSize() const
    {
        return Amf3::encode(Store(settings.data).loadPlayer(std::stoll(client.player))).size();
    }

    Content content{settings.content};
    TestClient client = newClient();
    Regular player{client, content, settings.resultSalt, now};
};

int daysWanted()
{
    const char* wanted = std::getenv("QUENBROOK_LIFE_DAYS");
    return wanted ? std::atoi(wanted) : 5;
}

TEST_P(LongLifeTest, EachDayHasSomethingToDo)
{
    const Habits& habits = GetParam();
    for (int day = 1; day <= daysWanted() && !HasFailure(); ++day) {
        SCOPED_TRACE(day);
        const int before = player.wins;
        player.liveDay(day == 1 ? habits.winsOnFirstDay : day < 8 ? habits.winsInFirstWeek : habits.wins);
        EXPECT_GT(player.wins, before);
        EXPECT_LT(recordSize(), COMFORTABLE_RECORD);
        if (day % 7 == 0 || day == daysWanted())
            player.chronicle.closeWeek(day, recordSize());
    }
}

INSTANTIATE_TEST_SUITE_P(Players, LongLifeTest,
                         testing::Values(Habits{"regular", 34, 25, 18, 1}, Habits{"casual", 15, 6, 6, 1},
                                         Habits{"clumsy", 34, 25, 18, 0.75}),
                         [](const auto& info) { return std::string(info.param.name); });

}
}
