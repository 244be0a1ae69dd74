#include "userData/Player.h"

#include "core/Game.h"
#include "customDisplayObjects/Clip.h"
#include "global/logs/Log.h"
#include "gui/components/ClipLoader.h"
#include "platform/base/Run.h"
#include "platform/controls/TextureCache.h"
#include "platform/display/Quad.h"
#include "platform/tween/DelayedCalls.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int CACHED_PICTURES = 100;
PerRun<Ref<TextureCache>> pictures{[] { return make<TextureCache>(CACHED_PICTURES); }};

// Large enough for the square, whatever its shape.
double coveringScale(double side, double width, double height)
{
    // The larger ratio leaves no gap: for side 50 and a picture of 100 by 200, 0.5 beats 0.25 and
    // gives 50 by 100. An empty size gives 1, not a division by zero.
    return width > 0 && height > 0 ? std::max(side / width, side / height) : 1;
}

void load(Clip& avatar, const std::string& url, const Player::AvatarOptions& options)
{
    Ref<Clip> standIn = $clip("default_avatar");
    standIn->setScale(coveringScale(options.width, standIn->width(), standIn->height()));
    avatar.addChild(standIn);
    if (url.empty())
        return;
    auto show = [&avatar, standIn, options](ClipLoader& loader) {
        standIn->removeFromParent(true);
        bool isFailed = loader.width() == 0;
        if (isFailed)
            return;
        loader.setScale(coveringScale(options.width, loader.width(), loader.height()));
        // Cuts off what the covering scale pushes beyond the square.
        avatar.setMask(make<Quad>(options.width, options.width));
        options.onComplete(loader);
    };
    avatar.addChild(ClipLoader::of(
        url, 1, {.onLoad = Callback(&avatar, show), .textureCache = Ref(&Player::avatarCache())}));
}

}

// `ava` wins over `avatar`, and a missing text becomes empty.
Player::Player(const Value& record)
    : uid(record["uid"].text().value_or("")),
      fname(record["fn"].text().value_or("")),
      lname(record["ln"].text().value_or("")),
      avatar(record["ava"].text().value_or(record["avatar"].text().value_or(""))),
      level(record["level"].toInt()),
      alreadyInvited(record["inv"].toInt() != 0)
{
}

bool Player::isMe() const
{
    return uid == Game::getUser()->getUid();
}

Ref<Clip> Player::getAvatar(AvatarOptions options) const
{
    return avatarOf(avatar, std::move(options));
}

TextureCache& Player::avatarCache()
{
    return **pictures;
}

Ref<Clip> Player::avatarOf(const std::string& url, AvatarOptions options)
{
    Ref<Clip> avatar = make<Clip>();
    // A cached picture skips the delay, so its clip is filled before it is returned.
    double delay = avatarCache().hasTexture(url) ? 0 : options.loadDelay;
    // The bare pointer keeps the closure from owning the clip.
    auto fill = [avatar = avatar.get(), url, options = std::move(options)] {
        // A failure costs one avatar, not the list that asked for it.
        try {
            load(*avatar, url, options);
        } catch (const std::exception& error) {
            log(std::string("Error on getting friend avatar ") + error.what());
        }
    };
    if (delay > 0)
        after(delay, Callback(avatar.get(), fill));
    else
        fill();
    return avatar;
}

}
