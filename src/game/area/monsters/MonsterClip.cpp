#include "game/area/monsters/MonsterClip.h"

#include "core/Game.h"
#include "core/assets/ResourceManager.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "global/gameEvents/UserDataEvent.h"
#include "gui/components/hint/Hint.h"
#include "otherutils/EventController.h"
#include "otherutils/FileLoader.h"
#include "otherutils/SpriteUtils.h"
#include "otherutils/Utils.h"
#include "platform/tween/DelayedCalls.h"
#include "staticData/monsters/Monster.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double goneAfter = 1;

}

MonsterClip::MonsterClip(Monster& monster) : monster(&monster) {}

MonsterClip::~MonsterClip() = default;

void MonsterClip::onMade()
{
    Clip::onMade();
    setTouchable(false);
    if (!BUILD_MOBILE)
        Hint::headerTextHint(this, monster->getName(), monster->getDescription());
}

void MonsterClip::playIdle()
{
    load(Callback(this, [this] {
        setTouchable(true);
        content->gotoAndPlay("idle");
    }));
}

void MonsterClip::playIn()
{
    setTouchable(false);
    load(Callback(this, [this] {
        playEffect("in");
        content->gotoAndPlay("in", 1);
        content->setOnComplete(Callback(this, &MonsterClip::playIdle));
    }));
}

void MonsterClip::playOut(Callback<> onGone)
{
    setTouchable(false);
    load(Callback(this, [this, onGone] {
        playEffect("out");
        content->gotoAndPlay("out", 1);
        content->setOnComplete(Callback(this, [onGone] { after(goneAfter, onGone); }));
    }));
}

void MonsterClip::playEffect(const char* label)
{
    Ref<ClipAnim> effect = $anim("monster_in_out", {}, label, false);
    if (!effect)
        return;
    effect->setTouchable(false);
    effect->gotoAndPlay(label, 1);
    SpriteUtils::playAndRemove(effect.get(), this, {}, {}, true);
}

// All figures of a kind wait for the same files, whoever asked for them.
void MonsterClip::load(Callback<> onLoaded)
{
    if (!content && Utils::haveAnim(monster->getAnimNames().front()))
        draw();
    if (content)
        return onLoaded();
    Game::getInstance()->once(EVENT_LOADED, Callback(this, [this, onLoaded](Event& event) {
                                  if (event.dataAs<Ref<Monster>>() != monster)
                                      return load(onLoaded);
                                  isLoading = false;
                                  if (!content)
                                      draw();
                                  if (content)
                                      onLoaded();
                              }));
    if (!std::exchange(isLoading, true))
        fetch();
}

void MonsterClip::fetch()
{
    // The files may be there without a newer copy of them.
    // Others wait for them as well, so this goes on without the figure that began it.
    FileLoader::loadMany(monster->getResourcesToLoad()).always(Callback([monster = monster] {
        auto tell = [monster] { Game::getInstance()->dispatchEvent(UserDataEvent(EVENT_LOADED, monster)); };
        Game::getResourceManager()->load(make<ResourceLoader>(
            monster->getResourcesToLoad(),
            ResourceLoaderOptions{.onLoad = Callback(tell), .animNames = monster->getAnimNames()}));
    }));
}

void MonsterClip::draw()
{
    if ((content = monster->getClip()))
        addChild(content);
}

}
