#pragma once

#include "customDisplayObjects/Clip.h"

namespace quenbrook {

class ClipAnim;
class Monster;

// A dipling on the map. Its art is fetched when it first shows up.
class MonsterClip : public Clip {
public:
    // Sent on `Game` with the Ref<Monster> whose art is there now.
    static constexpr auto EVENT_LOADED = "loaded";

    explicit MonsterClip(Monster& monster);

    Monster* getMonster() const { return monster.get(); }

    // Only who stands can be touched.
    void playIdle();
    void playIn();
    // Calls back a moment after it has gone.
    void playOut(Callback<> onGone);

protected:
    ~MonsterClip() override;

    void onMade() override;

private:
    void load(Callback<> onLoaded);
    void fetch();
    void draw();
    void playEffect(const char* label);

    Ref<Monster> monster;
    Ref<ClipAnim> content;
    bool isLoading = false;
};

}
