/*
 * Measures how many moves a simulated player needs for each level and, with `--tune`, fits the
 * level files to the wanted difficulty. `main` chooses the levels and forks the jobs, `work` sets
 * up the game in each process, and `judge` handles one level. `judge` plays a series of games
 * through `playGames` and reads the fitting number of moves off the sorted results. When that
 * number lies outside the allowed range, `LevelFile` scales the targets and the games are played
 * again.
 */
#include "core/Game.h"
#include "core/Qdmatch3Mobile.h"
#include "global/logs/GlobalSettings.h"
#include "platform/base/Text.h"
#include "platform/display/Stage.h"
#include "platform/runtime/Runtime.h"
#include "server/content/Content.h"
#include "server/levels/LevelText.h"
#include "staticData/levels/Level.h"
#include "tests/board/PlayedLevel.h"
#include "tests/board/SensiblePlayer.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <fstream>

// Plays levels many times and tells how hard they are:
//
//     levelplay [--games=100] [--jobs=4] [--tune] [id …]
//
// With --tune it also writes the number of moves into the levels' files that gives the share of wins that
// their difficulty asks for, and asks for less or more where that number would be no good one.

using namespace quenbrook;

namespace {

// Shares of won games: easy, medium, hard.
constexpr double WANTED[] = {0.93, 0.66, 0.34};
// Tuning changes the targets when the fitting number falls outside these two bounds, and in the
// end clamps the number to them.
constexpr int FEWEST_MOVES = 10;
constexpr int MOST_MOVES = 45;
// Enough for any level that can be won.
constexpr int ENDLESS = 90;
// Of changing the targets.
constexpr int ROUNDS = 6;

struct Options {
    int games = 100;
    int jobs = 4;
    bool tune = false;
    std::vector<int> levels;
};

Options read(int count, char** arguments)
{
    // Whatever is no known option is taken as a level id. A number of games or jobs that cannot be
    // read, or is below 1, becomes 1.
    Options options;
    for (int i = 1; i < count; ++i) {
        const std::string argument = arguments[i];
        if (argument.starts_with("--games="))
            options.games = std::max(1, std::atoi(argument.c_str() + 8));
        else if (argument.starts_with("--jobs="))
            options.jobs = std::max(1, std::atoi(argument.c_str() + 7));
        else if (argument == "--tune")
            options.tune = true;
        else
            options.levels.push_back(std::atoi(argument.c_str()));
    }
    return options;
}

// How many moves it takes to reach all targets; `ENDLESS` when it never happens or a bomb goes off.
int movesToWin(const Value& record, uint64_t seed)
{
    Loop& loop = Loop::current();
    // The jobs are separate processes, so setting the shared generator here does not disturb games
    // played by the others.
    Random::general() = Random(seed);
    SensiblePlayer player(seed);
    auto level = make<PlayedLevel>(Level::ofServer(record), *Game::getStage());
    level->getStats()->setMoves(ENDLESS);
    level->start();
    int moves = 0;
    // Stops as soon as the targets are reached, so that nothing the level does afterwards adds to
    // the count.
    for (int turn = 0; turn < 100000 && !level->isFinished() && !level->isAllTargetsCompleted(); ++turn) {
        if (level->isWaiting()) {
            player.move(*level);
            ++moves;
        }
        loop.step(0.5);
    }
    bool isWon = level->isAllTargetsCompleted();
    level->dispose();
    return isWon ? moves : ENDLESS;
}

// The text of a level, of which tuning changes two lines.
class LevelFile {
public:
    explicit LevelFile(int id) : path("content/levels/" + std::to_string(id) + ".level")
    {
        std::ifstream input(path);
        for (std::string line; std::getline(input, line);)
            lines.push_back(line);
    }

    std::string text() const { return join(lines, "\n") + "\n"; }
    // Parses the current lines, saved or not, so games can be played with new targets before the
    // file is written.
    Value record() const { return server::readLevelText(text()); }
    void save() const { std::ofstream(path) << text(); }

    // Assigns through the reference from `line`, which replaces the whole line.
    void setMoves(int moves) { line("moves ") = "moves " + std::to_string(moves); }
    // Only what is given as a number. False when nothing is.
    bool scaleTargets(double factor)
    {
        std::string& targets = line("targets ");
        std::string before = targets;
        std::vector<std::string> words = split(targets, " ");
        // With a factor of 1.4, `3:20` becomes `3:28`. Words without a colon or without a positive
        // number behind it stay as they are, and no scaled count falls below 2.
        for (std::string& word : words)
            if (size_t colon = word.find(':'); colon != std::string::npos)
                if (int count = std::atoi(word.c_str() + colon + 1); count > 0)
                    word = word.substr(0, colon + 1) +
                           std::to_string(std::max(2, static_cast<int>(std::lround(count * factor))));
        targets = join(words, " ");
        // Rounding can also leave everything unchanged: 2 * 0.75 is 1.5, which rounds back to 2.
        return targets != before;
    }

private:
    std::string& line(std::string_view beginning)
    {
        // The level must have a line with this beginning. The space at its end keeps longer words
        // with the same start from matching.
        return *std::ranges::find_if(lines, [&](const auto& one) { return one.starts_with(beginning); });
    }

    std::string path;
    std::vector<std::string> lines;
};

std::vector<int> playGames(const Value& record, int games)
{
    std::vector<int> needed;
    // Each series uses the seeds from 1 up, so a second series differs by the changed targets and
    // not by other luck.
    for (int game = 0; game < games; ++game)
        needed.push_back(movesToWin(record, static_cast<uint64_t>(game) + 1));
    // `judge` relies on this order when it picks a result by its position.
    std::ranges::sort(needed);
    return needed;
}

void judge(int id, const Options& options)
{
    LevelFile file(id);
    Ref<Level> level = Level::ofServer(file.record());
    const int difficulty = std::clamp(level->getDifficulty(), 1, 3);
    // The position of the result that just gives the wanted share. For medium and 100 games it is
    // 0.66 * 99, cut to 65, so 66 games are won with that many moves.
    const auto wanted = static_cast<size_t>(WANTED[difficulty - 1] * (options.games - 1));
    std::vector<int> needed = playGames(file.record(), options.games);
    int moves = level->getMoves();

    for (int round = 0; options.tune && round < ROUNDS; ++round) {
        const double fitting = needed[wanted];
        double factor = 1;
        if (fitting < FEWEST_MOVES)
            factor = 1.4;
        else if (fitting > MOST_MOVES)
            factor = fitting < ENDLESS ? (MOST_MOVES - 8) / fitting : 0.75;
        // Ends when the number fits or when scaling no longer changes the targets, as another
        // series would give the same results.
        if (factor == 1 || !file.scaleTargets(factor))
            break;
        needed = playGames(file.record(), options.games);
    }
    if (options.tune)
        moves = std::clamp(needed[wanted], FEWEST_MOVES, MOST_MOVES);
    if (options.tune) {
        file.setMoves(moves);
        file.save();
    }

    // Counted with the final number of moves, so a clamped number shows the share it really gives.
    const auto won = std::ranges::count_if(needed, [moves](int used) { return used <= moves; });
    // What the median won game has left. With 30 moves and 66 wins, `needed[33]` is used; if that
    // is 24, 6 are left.
    const int left = won > 0 ? moves - needed[static_cast<size_t>(won / 2)] : 0;
    std::printf("%d  difficulty %d  moves %2d  won %3d%%  left %2d  fitting %2d\n", id, difficulty, moves,
                static_cast<int>(100 * won / options.games), left, needed[wanted]);
    // Sends each line out at once, so results appear as levels are done.
    std::fflush(stdout);
}

// Of every so many levels one.
void work(const std::vector<int>& levels, const server::Content& content, const Options& options, int job)
{
    Facts facts;
    facts.applicationFolder = "build/assets";
    Runtime runtime(std::make_unique<SteppedClock>(), facts);
    *GlobalSettings::isLog = false;
    Ref<Qdmatch3Mobile> application = make<Qdmatch3Mobile>(runtime.nativeStage());
    runtime.loop().step();
    Game::initStaticData(content.staticData("en"));
    // With four jobs, job 1 takes the levels at 1, 5, 9 and so on. A job numbered beyond the last
    // level gets none.
    for (size_t i = static_cast<size_t>(job); i < levels.size(); i += static_cast<size_t>(options.jobs))
        judge(levels[i], options);
    application->dispose();
}

}

int main(int count, char** arguments)
{
    const Options options = read(count, arguments);
    const server::Content content("content");
    std::vector<int> levels;
    // Without ids on the command line, all levels are taken.
    for (const auto& [id, record] : content.levels())
        if (options.levels.empty() || std::ranges::count(options.levels, id))
            levels.push_back(id);
    for (int job = 0; job < options.jobs; ++job)
        if (fork() == 0) {
            work(levels, content, options, job);
            // Keeps the child from going on with the loop and forking further jobs.
            return 0;
        }
    // Waits until no child is left, so the tool does not end before its jobs.
    while (wait(nullptr) > 0) {
    }
}
