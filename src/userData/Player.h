#pragma once

#include "platform/base/Callback.h"
#include "platform/base/Value.h"

#include <optional>
#include <string>

namespace quenbrook {

class Clip;
class ClipLoader;
class TextureCache;

// Somebody who plays, as lists and ratings show them.
class Player : public Counted {
public:
    explicit Player(const Value& record);

    bool isMe() const;
    const std::string& getUid() const { return uid; }
    int getLevel() const { return level; }
    const std::string& getName() const { return fname; }
    const std::string& getLastName() const { return lname; }
    std::string getFullName() const { return fname + " " + lname; }
    bool isAlreadyInvited() const { return alreadyInvited; }

    struct AvatarOptions {
        double width = 50;
        // Seconds before a picture that isn't there yet is loaded.
        double loadDelay = 0;
        Callback<ClipLoader&> onComplete = {};
    };
    Ref<Clip> getAvatar(AvatarOptions options) const;
    // A square picture of anybody, with a stand-in until it has loaded.
    static Ref<Clip> avatarOf(const std::string& url, AvatarOptions options);
    // Shared by all pictures of people.
    static TextureCache& avatarCache();

private:
    std::string uid;
    std::string fname;
    std::string lname;
    std::string avatar;
    int level;
    bool alreadyInvited;
};

}
