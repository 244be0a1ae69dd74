#pragma once

#include "platform/base/Disposable.h"

#include <string>

namespace quenbrook {

class Armature;
class ParticleSystem;
class Slot;

// Sends out particles from a bone, each looking like the picture in the bone's slot.
class ClipParticle : public Disposable {
public:
    // The configuration has the bone's name, without "_2" and the like at its end.
    ClipParticle(Ref<Armature> host, Slot& slot, const std::string& boneName);

    const std::string& getName() const { return name; }
    ParticleSystem* getParticleSystem() const { return particleSystem.get(); }

    void dispose() override;

protected:
    void onMade() override;

private:
    void onFrame();

    // Keeps the slot.
    Ref<Armature> host;
    Slot& slot;
    std::string name;
    Ref<ParticleSystem> particleSystem;
};

}
