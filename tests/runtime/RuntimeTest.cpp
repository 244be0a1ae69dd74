/*
 * Checks the runtime around the loop: errors in listeners, work held back until activation, exit,
 * native input, restarts, addresses handed outside, launch settings and a real window. Most tests
 * queue input or work, call step or play, and compare the words collected in calls with the
 * expected order. NativeWindowTest pushes events into the SDL queue instead, to cover the way from
 * the system to the stage.
 */
#include "platform/base/Dates.h"
#include "platform/base/Random.h"
#include "platform/runtime/LaunchSettings.h"
#include "platform/runtime/ShiftedClock.h"
#include "platform/runtime/Timer.h"
#include "tests/kit/AppTest.h"
#include "tests/kit/TestFolder.h"

#include <SDL.h>

#include <fstream>

namespace quenbrook {
namespace {

class RuntimeTest : public AppTest {
protected:
    auto note(std::string line)
    {
        return Callback([this, line] { calls += line + " "; });
    }
    // Empties calls while returning it, so each check sees only what happened since the one
    // before.
    std::string told() { return std::exchange(calls, {}); }

    NativeStage& stage() { return runtime->nativeStage(); }
    Application& application() { return runtime->application(); }

    std::string calls;
};

TEST_F(RuntimeTest, AnErrorEndsOneListenerAndIsTold)
{
    Ref<Timer> timer = make<Timer>(10);
    int locks = 0;
    // Counts how many are alive. The count returns to 0 only if the exception unwinds the
    // listener's stack and runs the destructor.
    struct Lock {
        explicit Lock(int& count) : count(++count) {}
        ~Lock() { --count; }
        int& count;
    };
    timer->addEventListener(Timer::TIMER, note("first"));
    timer->addEventListener(Timer::TIMER, Callback([&] {
                                Lock lock(locks);
                                throw SecurityError("broken certificate");
                            }));
    timer->addEventListener(Timer::TIMER, note("third"));
    stage().addEventListener(NativeStage::UNCAUGHT_ERROR, Callback([&](UncaughtErrorEvent& event) {
                                 calls += event.isSecurityError ? "security: " : "ordinary: ";
                                 calls += event.message + " ";
                                 event.preventDefault();
                             }));
    timer->start();
    expectError("broken certificate");
    step();
    // The error is reported between first and third: it ends its own listener, and the remaining
    // ones still run.
    EXPECT_EQ(told(), "first security: broken certificate third ");
    EXPECT_EQ(locks, 0);
}

TEST_F(RuntimeTest, GatedWorkWaitsForTheActivation)
{
    stage().addEventListener(NativeStage::ACTIVATE, Callback([&] {
                                 calls += "activate ";
                                 application().whenActive(note("from the listener"));
                             }));
    stage().addEventListener(NativeStage::DEACTIVATE, note("deactivate"));
    application().whenActive(note("at once"));
    // While the application is active the work runs inside the call, without a step.
    EXPECT_EQ(told(), "at once ");

    stage().deactivate();
    // Deactivating twice is told once.
    stage().deactivate();
    step();
    expectError("broken work");
    // From here three pieces wait in order: the broken one, show and hide. None of them runs
    // before the activation.
    application().whenActive(Callback([] { throw std::runtime_error("broken work"); }));
    application().whenActive(Callback([&] {
        calls += "show ";
        application().setActive(false);
    }));
    application().whenActive(note("hide"));
    EXPECT_EQ(told(), "deactivate ");
    stage().activate();
    step();
    // The listener hears of the activation first and puts its own work at the end of the queue.
    // The broken piece does not stop show, but show deactivates again, so hide and the listener's
    // work stay queued.
    EXPECT_EQ(told(), "activate show deactivate ");
    stage().activate();
    step();
    // The second activation queues the listener's work once more, behind what was left over, which
    // is why it appears twice.
    EXPECT_EQ(told(), "activate hide from the listener from the listener ");
}

TEST_F(RuntimeTest, TheEndWaitsForWhatIsUnderWayButNotForever)
{
    // Stays true throughout, so only the time limit can end the wait.
    bool isSending = true;
    application().finishBeforeExit([&] { return isSending; });
    stage().addEventListener(NativeStage::EXITING, note("exiting"));
    application().exit(3);
    // The first code wins: the exit code below is 3.
    application().exit(4);
    EXPECT_EQ(told(), "");
    play(0.5);
    EXPECT_EQ(told(), "exiting ");
    // Listeners are told by 0.5 s, but the loop is still held by the unfinished work; after 1.1 s
    // in all it ends regardless.
    EXPECT_FALSE(runtime->loop().hasEnded());
    play(0.6);
    EXPECT_TRUE(runtime->loop().hasEnded());
    EXPECT_EQ(application().exitCode(), 3);
}

TEST_F(RuntimeTest, NativeEventsComeInTheirOrder)
{
    for (auto type : {NativeStage::POINTER_DOWN, NativeStage::POINTER_UP, NativeStage::MOUSE_UP,
                      NativeStage::RESIZE, NativeStage::ADDED_TO_STAGE})
        stage().addEventListener(type, note(type));
    stage().addEventListener(NativeStage::KEY_DOWN, Callback([&](KeyEvent& event) {
                                 calls += "key" + std::to_string(event.keyCode) + " ";
                             }));
    stage().addEventListener(NativeStage::MOUSE_WHEEL,
                             Callback([&](WheelEvent& event) { EXPECT_EQ(event.delta, -3); }));
    // Joins the same phase as the stage's own events, to show which of them come before other
    // members and which after.
    runtime->loop().join(Phase::NATIVE_EVENTS, note("display"));
    stage().press(1, {5, 5});
    stage().resize(800, 600);
    // The same size again causes no second resize event.
    stage().resize(800, 600);
    stage().pressKey(KeyCode::BACK);
    stage().lift(1, {5, 5});
    // One notch reaches listeners as a delta of -3.
    stage().turnWheel(-1);
    step();
    // Nothing happens on the calls themselves; the step delivers them in the order made. Only
    // mouseUp, which comes from lifting the pointer, is held back until the other members of the
    // phase have run.
    EXPECT_EQ(told(), "addedToStage pointerDown resize key16777238 pointerUp display mouseUp ");
    EXPECT_EQ(stage().width(), 800);
}

TEST_F(RuntimeTest, ASecondRunFindsNothingOfTheFirst)
{
    double first = Random::general().next();
    application().whenActive(note("first run"));
    // Moves the generator on, so that equality with first below can only come from a fresh start
    // of the sequence.
    Random::general().next();
    stage().addEventListener(NativeStage::ENTER_FRAME, note("frame of the first run"));
    runtime->loop().later(note("later"));
    stage().setDisplayState("fullScreenInteractive");
    // Drops first run, which ran at once; the frame listener and the later call are still pending
    // when the runtime restarts.
    told();

    // Changed before restart, because the new runtime is built from these facts.
    facts.language = "ru";
    facts.buildType = 3;
    restart();
    step();
    EXPECT_EQ(told(), "");
    EXPECT_EQ(runtime->facts().language, "ru");
    EXPECT_EQ(stage().displayState(), "normal");
    EXPECT_EQ(Random::general().next(), first);
}

TEST_F(RuntimeTest, OutsideGetsOnlyWebAddressesAndTheConsoleNoQueries)
{
    Outside& outside = runtime->outside();
    EXPECT_TRUE(outside.openInBrowser("https://example.org/help?x=1"));
    for (std::string address : {"file:///etc/passwd", "javascript:alert(1)", "--help", ""})
        EXPECT_FALSE(outside.openInBrowser(address)) << address;
    EXPECT_EQ(outside.openedAddresses().size(), 1u);
    outside.setClipboardText("code");
    EXPECT_EQ(outside.clipboardText(), "code");
    // A query is cut up to the next space, so the comma after f goes with it. The question mark in
    // really? stays, since it belongs to no address.
    EXPECT_EQ(withoutQueries("GET http://a.b/c?ssk=1 and https://d/e?f, really? yes"),
              "GET http://a.b/c and https://d/e really? yes");
}

TEST(LaunchSettings, TheStrongerSourceWins)
{
    RunScope run;
    std::vector<std::string> log;
    run.onLogLine = [&](const std::string& line) { log.push_back(line); };
    TestFolder folder;
    // The word phone stands alone and works as a switch. Only the first equals sign divides a
    // line, so the value of key.resultSalt keeps its own.
    std::ofstream(folder.path / "settings.txt")
        << "# for a phone\nbuild = 3\nlanguage = de\nwindow = 2436x1125\n"
           "phone\ncolour = red\nkey.resultSalt = abc = d\n";
    setenv("QUENBROOK_LANGUAGE", "fr", 1);
    setenv("QUENBROOK_SEED", "7", 1);
    // The storage argument also tells where settings.txt is found. Language is set in the file and
    // the environment, where fr beats de; seed is in the environment and the arguments, where 8
    // beats 7.
    Facts facts = applyLaunchSettings(
        {}, {"--storage=" + folder.path.string(), "--seed=8", "--param.locale=ru", "--now=2027-11-26"});
    // The environment belongs to the whole process, so both variables are removed before later
    // tests run.
    unsetenv("QUENBROOK_LANGUAGE");
    unsetenv("QUENBROOK_SEED");
    EXPECT_EQ(facts.buildType, 3);
    EXPECT_EQ(facts.language, "fr");
    EXPECT_EQ(facts.seed, 8u);
    EXPECT_EQ(facts.windowWidth, 2436);
    EXPECT_TRUE(facts.isPhone());
    EXPECT_EQ(facts.key("resultSalt"), "abc = d");
    EXPECT_EQ(facts.key("googlePlayPublicKey").size(), 392u);
    EXPECT_EQ(facts.parameters["locale"], "ru");
    const ShiftedClock clock(facts.parameters["now"]);
    EXPECT_TRUE(dateText(localDate(clock.wallTime() / 1000, 0)).starts_with("2027.11.26"));
    // An unknown name is an error as an argument, while in the file it only leaves the log line
    // checked at the end. The second one fails for want of the leading dashes.
    for (const char* wrong : {"--colour=red", "language=ru"})
        EXPECT_THROW(applyLaunchSettings({}, {wrong}), std::invalid_argument) << wrong;
    // A day that February lacks, a word, an hour past 23, and a space where T belongs.
    for (const char* wrong : {"2027-02-30", "soon", "2027-11-26T25:00:00", "2027-11-26 12:00"})
        EXPECT_THROW(ShiftedClock{wrong}, std::invalid_argument) << wrong;
    EXPECT_EQ(log, std::vector<std::string>{"unknown launch setting: colour"});
}

TEST(DeviceFacts, APhoneIsKnownByItsScreen)
{
    Facts facts;
    EXPECT_FALSE(facts.isPhone());
    // At 458 dots per inch this screen measures about 5.3 by 2.5 inches.
    facts.screenWidth = 2436;
    facts.screenHeight = 1125;
    facts.dotsPerInch = 458;
    EXPECT_TRUE(facts.isPhone());
    facts.screenWidth = facts.screenHeight = 0;
    EXPECT_FALSE(facts.isPhone()) << "a run without a screen";
}

class NativeWindowTest : public AppTest {
protected:
    NativeWindowTest() : AppTest(factsWithWindow()) {}

    // Static, because it runs while the base class is still being constructed.
    static Facts factsWithWindow()
    {
        Facts facts;
        facts.isHeadless = false;
        facts.windowWidth = 400;
        facts.windowHeight = 300;
        return facts;
    }
};

TEST_F(NativeWindowTest, TellsWhatTheSystemReports)
{
    // Lets the start go by before listeners are added, so its events do not appear in calls.
    step();
    NativeStage& stage = runtime->nativeStage();
    ASSERT_TRUE(stage.window());

    std::string calls;
    auto note = [&](const char* type) {
        // The type is captured by value because it is a parameter of note and gone once note
        // returns; calls and stage outlive the listeners' use here.
        stage.addEventListener(type, Callback([&, type](Event& event) {
                                   calls += type;
                                   if (auto* pointer = dynamic_cast<PointerEvent*>(&event))
                                       calls += std::to_string(pointer->id) + "@" +
                                                std::to_string(std::lround(pointer->point.x));
                                   if (auto* key = dynamic_cast<KeyEvent*>(&event))
                                       calls += std::to_string(key->keyCode);
                                   calls += " ";
                               }));
    };
    for (const char* type : {NativeStage::ACTIVATE, NativeStage::DEACTIVATE, NativeStage::POINTER_DOWN,
                             NativeStage::POINTER_UP, NativeStage::KEY_DOWN})
        note(type);

    auto push = [](Uint32 type, auto fill) {
        SDL_Event event = {};
        event.type = type;
        fill(event);
        // SDL copies the event into its queue, so a local variable will do.
        SDL_PushEvent(&event);
    };
    auto finger = [&](Uint32 type, SDL_FingerID id, float x) {
        push(type, [&](SDL_Event& event) {
            event.tfinger.fingerId = id;
            // SDL gives touch positions as a share of the window: 0.25 of a width of 400 is 100.
            event.tfinger.x = x;
        });
    };
    auto window = [&](Uint8 what) {
        push(SDL_WINDOWEVENT, [&](SDL_Event& event) { event.window.event = what; });
    };
    finger(SDL_FINGERDOWN, 9000, 0.25f);
    finger(SDL_FINGERDOWN, 9001, 0.5f);
    finger(SDL_FINGERUP, 9000, 0.25f);
    // The stage hands out the lowest free number instead of SDL's id: 9000 was 1 and has been
    // lifted, so 9002 becomes 1 while 9001 is still 2.
    finger(SDL_FINGERDOWN, 9002, 0.75f);
    // SDL's code for w is 119, the lower-case letter; the stage reports 87, the upper-case one.
    push(SDL_KEYDOWN, [](SDL_Event& event) { event.key.keysym.sym = SDLK_w; });
    window(SDL_WINDOWEVENT_FOCUS_LOST);
    // Losing focus has already deactivated the stage, so minimising adds no second event.
    window(SDL_WINDOWEVENT_MINIMIZED);
    window(SDL_WINDOWEVENT_RESTORED);
    step();
    EXPECT_EQ(
        calls,
        "pointerDown1@100 pointerDown2@200 pointerUp1@100 pointerDown1@300 keyDown87 deactivate activate ");
}

}
}
