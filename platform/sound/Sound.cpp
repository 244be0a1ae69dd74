/*
 * Takes over the whole file, which outputs then read in place.
 */
#include "platform/sound/Sound.h"

namespace quenbrook {

Sound::Sound(std::string name, Bytes file) : ownName(std::move(name)), content(std::move(file)) {}

Sound::~Sound() = default;

}
