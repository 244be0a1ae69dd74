#include "tests/moments/Moments.h"

#include "customDisplayObjects/ClipCommon.h"
#include "game/canvas/GameFieldCanvas.h"
#include "gui/MapPreloader.h"
#include "localization/Localization.h"
#include "otherutils/Utils.h"
#include "platform/base/Workers.h"
#include "platform/display/Stage.h"
#include "platform/net/Http.h"
#include "resources/MissingArt.h"
#include "social/Social.h"
#include "tests/kit/Screenshot.h"
#include "tests/kit/Sight.h"
#include "tests/moments/Disturbances.h"
#include "tests/tour/PastDays.h"

#include <gmock/gmock.h>

#include <iostream>

namespace quenbrook {

namespace fs = std::filesystem;

namespace {

// Of a phone that shows 30 pictures a second, and of a player whom nobody disturbs.
constexpr double FINE = 1 / 30.0;
constexpr double COARSE = 0.05;
constexpr int DAYS = 3;
constexpr int64_t HOUR = 3600;

std::string setting(const char* name)
{
    const char* value = std::getenv(name);
    return value ? value : "";
}

std::string failures()
{
    const testing::TestResult& result = *testing::UnitTest::GetInstance()->current_test_info()->result();
    std::string all;
    for (int i = 0; i < result.total_part_count(); ++i)
        if (result.GetTestPartResult(i).failed())
            all += std::string(result.GetTestPartResult(i).message()).substr(std::size("Failed")) + "; ";
    return all;
}

}

Moments::Moments() : filmed(setting("QUENBROOK_MOMENT"))
{
    // Threads don't come along into a copy.
    Workers::isInline = true;
    http = nullptr;
    fs::create_directories(folder.path / "device");
    copies = std::make_unique<Copies>(folder.path);
    settings.data = Copies::home() / "server";
    facts.storageFolder = Copies::home() / "device";
    // No address of this machine: it gets no channels, which have threads.
    settings.host = "192.0.2.1";
    settings.isForTesters = true;
    settings.storeKey = facts.keys["storeKey"] = "store";
    settings.networkKey = facts.keys["networkKey"] = "network";
    facts.serverAddress = "http://127.0.0.1:1/";
    facts.actAs(3);
    facts.store = "buy";
    facts.windowWidth = 1600;
    facts.windowHeight = 740;
    facts.isPhoneSet = true;
    facts.isHeadless = filmed.empty();
    if (const std::string wanted = setting("QUENBROOK_MOMENTS"); !wanted.empty())
        share = std::stod(wanted);
    startServer();
}

Moments::~Moments()
{
    calm();
    copies = nullptr;
    if (Ref<Qdmatch3Mobile> ended = std::exchange(application, nullptr))
        ended->dispose();
    Workers::isInline = false;
}

void Moments::startServer()
{
    game = nullptr;
    game = std::make_unique<server::GameServer>(settings,
                                                [this] { return startOfTime + static_cast<int64_t>(now()); });
}

void Moments::startClient()
{
    if (Ref<Qdmatch3Mobile> ended = std::exchange(application, nullptr))
        ended->dispose();
    startOfTime += static_cast<int64_t>(now());
    restart();
    *Display::drawsOnDemand = true;
    auto made = std::make_unique<DirectTransport>(
        [this](const server::Request& request) { return game->answer(request); }, settings.art);
    transport = made.get();
    Http::current().setTransport(std::move(made));
    application = make<Qdmatch3Mobile>(runtime->nativeStage());
    wait(0.1);
}

double Moments::now() const
{
    return static_cast<double>(runtime->clock().microseconds()) * 1e-6;
}

// The player

// Lived once for all tests.
void Moments::liveBefore()
{
    static const TestFolder kept;
    static int64_t midnight = 0;
    if (midnight == 0) {
        startClient();
        ASSERT_TRUE(waitUntil([] { return Game::isLoaded(); }, 100));
        const Value guest = Utils::readAmf("user.amf");
        game = nullptr;
        midnight = PastDays::live(settings, guest, DAYS);
        fs::copy(folder.path, kept.path, fs::copy_options::recursive);
    } else {
        game = nullptr;
        for (const auto& part : fs::directory_iterator(kept.path))
            fs::copy(part, folder.path / part.path().filename(),
                     fs::copy_options::recursive | fs::copy_options::overwrite_existing);
    }
    startOfTime = midnight + 8 * HOUR - static_cast<int64_t>(now());
    startServer();
}

void Moments::comeBack(const std::function<void(const Value& user)>& change)
{
    liveBefore();
    if (change) {
        server::Store store(settings.data);
        const int64_t player = store.somePlayers(1).at(0);
        const Value record = store.loadPlayer(player);
        change(record["user"]);
        store.savePlayer(player, record);
    }
    startClient();
    ASSERT_TRUE(waitUntil([] { return Game::isLoaded() && Game::inArea(); }, 100));
    wait(1);
}

void Moments::reachMap(const std::function<void(const Value& user)>& change)
{
    comeBack(change);
    if (!Social::isLogged())
        tap($("play"));
    wait(3);
    closeWindows();
}

void Moments::enterAsNewcomer()
{
    startClient();
    ASSERT_TRUE(waitUntil([] { return Game::isLoaded() && Game::inArea(); }, 100));
    wait(1);
    tap($("play"));
    wait(3);
}

void Moments::finishQuests(const Value& user)
{
    for (const auto& [name, value] : user["quests"].entries()) {
        if (!name.starts_with("tsk:") || value.toText() == "end")
            continue;
        std::string left = "0";
        for (const char c : value.toText())
            left += c == ':' ? ":0" : "";
        user["quests"].set(name, left);
    }
}

void Moments::forgetLessons(const Value& user)
{
    const Value seen = user["flash"];
    for (const std::string& name : seen.keysByNumber())
        if (name.starts_with("tutor_"))
            seen.remove(name);
}

// His moments

void Moments::wait(double seconds)
{
    for (const double frame = isCalm ? COARSE : FINE; seconds > 1e-6; seconds -= frame) {
        step(frame);
        if (isCopy && !filmed.empty())
            film();
        else if (!isCalm && !isCopy)
            tryMoment();
    }
}

void Moments::film()
{
    const std::string present = place() + (Game::getStage()->touchable() ? "" : " locked");
    if (std::exchange(lastState, present) == present && now() < lastMoment + 3)
        return;
    lastMoment = now();
    char name[32];
    std::snprintf(name, sizeof name, "moment-%06.2f", now() - flowStart);
    std::cout << name << " " << present << std::endl;
    saveScreenshot(name);
}

void Moments::disturb(const std::string& name)
{
    flow = name;
    isCalm = false;
    flowStart = lastChange = lastMoment = now();
    lastState = "";
    chance.seed(std::hash<std::string>()(name));
}

std::string Moments::state()
{
    std::string text = place() + (transport->isIdle() ? "" : " asks");
    if (Game::getStage()->touchable())
        for (const ClipCommon* button : buttons())
            text += " " + describe(button);
    if (GameFieldController* level = GameFieldController::getInstance(); level && level->getCanvas())
        text += std::string(level->isFinished() ? " finished" : "") +
                (level->getCanvas()->isLocked() ? " moving" : "") +
                (level->getCanvas()->getCollectingCount().empty() ? "" : " flying");
    return text;
}

// After each change, and ever more rarely while nothing changes.
void Moments::tryMoment()
{
    const std::string present = state();
    if (std::exchange(lastState, present) != present)
        lastChange = now();
    else if (now() - lastChange < 2 * (lastMoment - lastChange) + 0.1)
        return;
    lastMoment = now();

    const Disturbances disturbances(fingers, runtime->nativeStage(), *transport,
                                    [this](double seconds) { wait(seconds); });
    std::vector<Disturbances::Disturbance> all =
        disturbances.at(Game::getStage()->touchable() ? buttons() : std::vector<const ClipCommon*>());
    char time[16];
    std::snprintf(time, sizeof time, " %.2f ", now() - flowStart);
    if (!filmed.empty()) {
        for (const auto& [name, act] : all)
            if (flow + time + name == filmed)
                throw std::runtime_error("it was: " + goThrough(act));
        return;
    }
    std::shuffle(all.begin(), all.end(), chance);
    all.resize(std::min(all.size(), static_cast<size_t>(share + std::uniform_real_distribution()(chance))));
    // Its files can't be shared.
    game->closeStore();
    for (const auto& [name, act] : all)
        copies->start(flow + time + name, [this, &act = act] { return goThrough(act); });
}

std::string Moments::goThrough(const std::function<void()>& act)
{
    isCopy = true;
    act();
    wait(1);
    isCalm = true;
    goHome();
    EXPECT_THAT(MissingArt::lines(), testing::IsEmpty());
    return failures();
}

}
