#pragma once

#include "platform/skeleton/ArmatureFactory.h"

namespace quenbrook {

// The few pictures, the face and the armature that the gallery shows, made by code.
class GalleryArt {
public:
    GalleryArt();

    // 64 × 64, half transparent at its rim.
    Ref<Texture> gem(int rgb) const;
    // 60 × 60 with corners of 20.
    Ref<Texture> panel;
    // 32 × 32, made to lie side by side.
    Ref<Texture> tile;
    // 120 × 80: hills, opaque.
    Ref<Texture> view;
    // A soft dot for particles.
    Ref<Texture> spark;

    // A gem that hops and turns, under "hop".
    Ref<Armature> hopper();

private:
    ArmatureFactory factory;
};

}
