#pragma once

#include "platform/base/Bytes.h"
#include "platform/base/Ref.h"

#include <memory>
#include <string>

namespace quenbrook {

// A sound file. Its content tells the format, whatever its name says.
class Sound : public Counted {
public:
    Sound(std::string name, Bytes file);
    ~Sound() override;

    const std::string& name() const { return ownName; }
    const Bytes& file() const { return content; }
    // Long ones, music, are decoded while they play.
    bool isStreamed() const { return content.size() >= STREAMED_SIZE; }

    // What an output made of the file, kept with the sound.
    struct Decoded {
        virtual ~Decoded() = default;
    };
    std::unique_ptr<Decoded> decoded;

private:
    static constexpr size_t STREAMED_SIZE = 200'000;

    std::string ownName;
    Bytes content;
};

}
