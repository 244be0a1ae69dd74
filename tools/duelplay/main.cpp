/*
 * Plays each course of levels with a simulated player and collects the runs as JSON. `main` starts
 * one process per course; in it, `work` tries seed after seed, `playRun` takes the player through
 * the course, and `play` handles a single level. The number of moves left passes from level to
 * level through a reference. Each process writes a part file of its own, and the parent joins the
 * parts once all processes have ended.
 */
#include "core/Game.h"
#include "core/Qdmatch3Mobile.h"
#include "global/logs/GlobalSettings.h"
#include "platform/display/Stage.h"
#include "platform/runtime/Runtime.h"
#include "server/content/Content.h"
#include "staticData/levels/Level.h"
#include "tests/board/PlayedLevel.h"
#include "tests/board/SensiblePlayer.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <fstream>
#include <optional>
#include <sstream>

// Plays the courses of duels and writes the runs that new players meet into content/replies/duels.json:
//
//     duelplay [--runs=20]

using namespace quenbrook;

namespace {

// As many as the longest duel has.
constexpr int MOVES = 60;
// The index of a course selects its seeds and its part file, and index + 1 is its key in the
// result. Each id must exist in the content, as `at` throws otherwise.
const std::vector<std::vector<int>> COURSES = {
    {10101, 10501, 20601, 30401, 40501, 10602}, {30401, 40501, 50601, 40401, 20501, 80601},
    {60401, 30501, 80601, 10101, 60501, 30601}, {70401, 60501, 40601, 20501, 30401, 60602},
    {40401, 20501, 30601, 60401, 10501, 70601}, {20601, 80501, 10101, 70401, 30501, 50601}};

std::string join(const std::vector<int>& numbers)
{
    std::ostringstream text;
    for (size_t i = 0; i < numbers.size(); ++i)
        text << (i > 0 ? "," : "") << numbers[i];
    return "[" + text.str() + "]";
}

// The totals after each move, or none when the level was lost with moves left.
std::optional<std::vector<int>> play(const Value& record, SensiblePlayer& player, int& moves)
{
    Loop& loop = Loop::current();
    auto level = make<PlayedLevel>(Level::ofServer(record), *Game::getStage());
    // `moves` goes both ways: it comes in as what the course has left and goes out as what this
    // level did not use.
    level->getStats()->setMoves(moves);
    level->start();
    // Moves are made only when the board is waiting; the other turns just let time pass. The limit
    // ends a level that would never finish.
    for (int turn = 0; turn < 100000 && !level->isFinished(); ++turn) {
        if (level->isWaiting())
            player.move(*level);
        loop.step(0.5);
    }
    const int left = level->getStats()->getMovesLeft();
    // Running out of moves is a regular end of a run. Ending with moves left and targets open is
    // not, and such a run is thrown away.
    const bool isStuck = left > 0 && !level->isAllTargetsCompleted();
    std::vector<int> totals;
    for (const Value& total : level->getStats()->getServerStats()["scoreByMoves"].values())
        totals.push_back(total.toInt());
    level->dispose();
    moves = left;
    return isStuck ? std::nullopt : std::optional(totals);
}

std::string playRun(const server::Content& content, const std::vector<int>& course, uint64_t seed)
{
    // The board's randomness and the player's taste both start from the seed, so the same seed
    // repeats the same run.
    Random::general() = Random(seed);
    SensiblePlayer player(seed);
    // The moves are shared by the whole course: if the first level takes 25, the second starts
    // with 35.
    int moves = MOVES, total = 0, mult = 0;
    std::string levels;
    for (int id : course) {
        // Once the moves are used up, the remaining levels are not played and appear as empty
        // lists.
        const auto played =
            moves > 0 ? play(content.levels().at(id), player, moves) : std::optional(std::vector<int>());
        if (!played)
            return {};
        // Only played levels raise the multiplier. Levels ending with 500 and 700 points give 500
        // * 1 + 700 * 2 = 1900.
        total += played->empty() ? 0 : played->back() * ++mult;
        levels += (levels.empty() ? "" : ",") + join(*played);
    }
    return "{\"score\": " + std::to_string(total) + ", \"scs\": [" + levels + "]}";
}

std::string partOf(size_t course)
{
    // One file per course, so that processes running side by side do not mix their output.
    return "build/duels-" + std::to_string(course) + ".json";
}

void work(const server::Content& content, size_t course, int runs)
{
    Facts facts;
    facts.applicationFolder = "build/assets";
    Runtime runtime(std::make_unique<SteppedClock>(), facts);
    *GlobalSettings::isLog = false;
    Ref<Qdmatch3Mobile> application = make<Qdmatch3Mobile>(runtime.nativeStage());
    runtime.loop().step();
    Game::initStaticData(content.staticData("en"));
    std::ofstream part(partOf(course));
    int done = 0;
    // Course 2 starts at seed 201. A seed whose run comes back empty is skipped and does not count
    // towards `runs`.
    for (uint64_t seed = 100 * course + 1; done < runs; ++seed)
        if (const std::string run = playRun(content, COURSES[course], seed); !run.empty())
            part << (done++ > 0 ? ",\n" : "") << run << std::flush;
    part.close();
    application->dispose();
}

}

int main(int count, char** arguments)
{
    const std::string option = count > 1 ? arguments[1] : "";
    const int runs = option.starts_with("--runs=") ? std::max(1, std::atoi(option.c_str() + 7)) : 20;
    // Loaded before the forks, so each child starts with its own copy in memory and need not read
    // it again.
    const server::Content content("content");
    for (size_t course = 0; course < COURSES.size(); ++course)
        if (fork() == 0) {
            work(content, course, runs);
            // Ends the child here; without it the child would go on with the loop and fork
            // children of its own.
            return 0;
        }
    // `wait` returns -1 when no child is left, and only then are the part files complete.
    while (wait(nullptr) > 0) {
    }
    std::ofstream file("content/replies/duels.json");
    for (size_t course = 0; course < COURSES.size(); ++course)
        file << (course == 0 ? "{\n" : ",\n") << "\"" << course + 1
             << "\": {\"levels\": " << join(COURSES[course]) << ", \"runs\": [\n"
             << std::ifstream(partOf(course)).rdbuf() << "]}";
    file << "\n}\n";
}
