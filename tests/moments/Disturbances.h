#pragma once

#include "platform/base/Geometry.h"

#include <functional>
#include <string>
#include <vector>

namespace quenbrook {

class ClipCommon;
class DirectTransport;
class Fingers;
class NativeStage;

// What an impatient player, his phone or its connection can do at a moment.
class Disturbances {
public:
    struct Disturbance {
        std::string name;
        std::function<void()> act;
    };

    Disturbances(Fingers& fingers, NativeStage& device, DirectTransport& connection,
                 std::function<void(double)> wait);

    // `buttons` are those that a finger would reach.
    std::vector<Disturbance> at(const std::vector<const ClipCommon*>& buttons) const;

private:
    void addTouches(std::vector<Disturbance>& all, const std::vector<const ClipCommon*>& buttons) const;
    void addDevice(std::vector<Disturbance>& all) const;
    void addConnection(std::vector<Disturbance>& all) const;

    void touch(Point place) const;
    void touchTwice(Point place) const;
    void touchBoth(Point one, Point other) const;
    void drag() const;
    void pressBack(int times) const;
    void turnDevice() const;
    void pause(double seconds) const;

    Fingers& fingers;
    NativeStage& device;
    DirectTransport& connection;
    std::function<void(double)> wait;
};

}
