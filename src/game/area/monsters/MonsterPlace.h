#pragma once

#include "customDisplayObjects/Clip.h"
#include "platform/base/Promise.h"

#include <optional>

namespace quenbrook {

class AreaContainer;
class MonsterClip;
class UserMonster;

// A spot of a land where a dipling can stand.
class MonsterPlace : public Disposable {
public:
    MonsterPlace(AreaContainer& area, int number, Clip& content);

    Clip& getContent() const { return *content; }
    // None while the spot is empty.
    MonsterClip* getMonsterClip() const { return figure.get(); }
    UserMonster* getUserMonster() const { return userMonster.get(); }

    // Somebody new has come. The lesson about him tells when it is over.
    bool isNeedTutor() const { return tutor.has_value(); }
    void onTutorPass();
    // Resolved without a lesson.
    Promise<> tutorPromise() const;

    void dispose() override;

protected:
    ~MonsterPlace() override;

    void onMade() override;

private:
    void setMonster(UserMonster* visitor);
    void letNextIn();
    void sendAway();
    void onLeft(MonsterClip& left);

    Weak<AreaContainer> area;
    int number;
    Ref<Clip> content;
    Ref<MonsterClip> figure;
    // The figure on its way out, until it has gone.
    Ref<MonsterClip> leaving;
    Ref<UserMonster> userMonster;
    // Comes when the one before has made way.
    Ref<UserMonster> next;
    std::optional<Deferred<>> tutor;
};

}
