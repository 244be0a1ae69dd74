#include "tests/moments/Disturbances.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipCommon.h"
#include "platform/display/Stage.h"
#include "platform/runtime/NativeStage.h"
#include "social/Queries.h"
#include "tests/kit/Fingers.h"
#include "tests/moments/DirectTransport.h"

namespace quenbrook {

namespace {

// How long a quick finger is down, and how soon it comes again.
constexpr double TAP = 0.06;
constexpr double AGAIN = 0.08;
// Somebody presses and looks up.
constexpr double LONG_TAP = 1.2;

// Many have no name.
std::string nameOf(const ClipCommon& button)
{
    const Point place = Fingers::middleOf(button);
    return button.name() + "(" + std::to_string(int(place.x)) + "," + std::to_string(int(place.y)) + ")";
}

}

Disturbances::Disturbances(Fingers& fingers, NativeStage& device, DirectTransport& connection,
                           std::function<void(double)> wait)
    : fingers(fingers), device(device), connection(connection), wait(std::move(wait))
{
}

std::vector<Disturbances::Disturbance> Disturbances::at(const std::vector<const ClipCommon*>& buttons) const
{
    std::vector<Disturbance> all;
    addTouches(all, buttons);
    addDevice(all);
    addConnection(all);
    return all;
}

void Disturbances::addTouches(std::vector<Disturbance>& all,
                              const std::vector<const ClipCommon*>& buttons) const
{
    for (size_t i = 0; i < buttons.size(); ++i) {
        const std::string name = nameOf(*buttons[i]);
        const Point place = Fingers::middleOf(*buttons[i]);
        all.push_back({"tap " + name, [=, this] { touch(place); }});
        all.push_back({"tap twice " + name, [=, this] { touchTwice(place); }});
        all.push_back({"hold " + name, [=, this] {
                           fingers.press(place);
                           wait(LONG_TAP);
                           fingers.release();
                       }});
        if (buttons.size() == 1)
            continue;
        // With each of the others in turn.
        const size_t other = (i + 1 + all.size() % (buttons.size() - 1)) % buttons.size();
        const Point second = Fingers::middleOf(*buttons[other]);
        all.push_back(
            {"tap " + name + " and " + nameOf(*buttons[other]), [=, this] { touchBoth(place, second); }});
    }
    if (!buttons.empty())
        all.push_back({"drag", [this] { drag(); }});
}

void Disturbances::addDevice(std::vector<Disturbance>& all) const
{
    all.push_back({"nothing", [] {}});
    all.push_back({"back key", [this] { pressBack(1); }});
    all.push_back({"back key twice", [this] { pressBack(2); }});
    all.push_back({"turned device", [this] { turnDevice(); }});
    all.push_back({"short pause", [this] { pause(1); }});
    all.push_back({"long pause", [this] { pause(600); }});
}

void Disturbances::addConnection(std::vector<Disturbance>& all) const
{
    const std::pair<const char*, NetFault> faults[] = {{"lost request", NetFault::LOST_REQUEST},
                                                       {"lost reply", NetFault::LOST_REPLY},
                                                       {"refused request", NetFault::REFUSED},
                                                       {"late reply", NetFault::LATE}};
    for (const auto& [name, fault] : faults)
        all.push_back({name, [this, fault = fault] { connection.fault = fault; }});
    // It goes out by itself at any moment.
    all.push_back({"lost heartbeat", [this] {
                       connection.fault = NetFault::LOST_REQUEST;
                       Queries::online();
                   }});
}

void Disturbances::touch(Point place) const
{
    fingers.press(place);
    wait(TAP);
    fingers.release();
}

void Disturbances::touchTwice(Point place) const
{
    touch(place);
    wait(AGAIN);
    touch(place);
}

void Disturbances::touchBoth(Point one, Point other) const
{
    fingers.press(one, 1);
    fingers.press(other, 2);
    wait(TAP);
    fingers.release(1);
    fingers.release(2);
}

void Disturbances::drag() const
{
    fingers.press(*Game::getStage());
    for (int i = 0; i < 5; ++i) {
        wait(TAP);
        fingers.moveBy({-60, 10});
    }
    fingers.release();
}

void Disturbances::pressBack(int times) const
{
    for (; times > 0; --times) {
        device.pressKey(KeyCode::BACK);
        wait(AGAIN);
    }
}

void Disturbances::turnDevice() const
{
    const int width = device.width(), height = device.height();
    device.resize(height, width);
    wait(1);
    device.resize(width, height);
}

void Disturbances::pause(double seconds) const
{
    device.deactivate();
    wait(seconds);
    device.activate();
}

}
