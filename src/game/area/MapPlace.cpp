#include "game/area/MapPlace.h"

#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "game/area/AreaContainer.h"
#include "gui/components/hint/Hint.h"
#include "otherutils/SpriteUtils.h"
#include "platform/display/Filter.h"
#include "platform/tween/Tween.h"
#include "staticData/phenomenons/Phenomen.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double comeDelay = 1;
constexpr double leaveDelay = 0.75;
constexpr double guestTime = 0.5;

Ref<ClipAnim> animAtRandom(const char* name)
{
    Ref<ClipAnim> anim = $anim(name, {}, ClipAnim::DEFAULT_ANIM, false);
    if (anim)
        anim->gotoRandomFrame();
    return anim;
}

}

MapPlace::MapPlace(UserMap& userMap, Clip& clip)
    : userMap(&userMap), clip(&clip), anchor(&clip.need<Clip>("phenom"))
{
}

MapPlace::~MapPlace() = default;

void MapPlace::onMade()
{
    Disposable::onMade();
    anchor->setTouchable(false);
    if (!BUILD_MOBILE)
        AreaContainer::listenToPointer(*clip, Callback(this, [this] {
            AreaContainer::setEnabled(AreaContainer::getFilterContent(*clip), userMap->isEnabled());
        }));
    update();
}

void MapPlace::update()
{
    if (!BUILD_MOBILE)
        Hint::mapHint(clip.get(), *userMap);
    // Beginners can't enter every open place yet.
    AreaContainer::setEnabled(AreaContainer::getFilterContent(*clip),
                              userMap->isEnabled() && clip->touchable());
    if (!userMap->isEnabled())
        return showLocked();
    if (Ref<ClipAnim> old = std::exchange(fog, nullptr))
        old->removeFromParent(true);
    Phenomen* guest = userMap->getPhenomenon();
    if (shownGuest == guest)
        return;
    shownGuest = Ref(guest);
    if (guest)
        showGuest(*guest);
    else
        sendGuestAway();
}

void MapPlace::showLocked()
{
    if (!fog && (fog = animAtRandom("fog"))) {
        fog->setTouchable(false);
        fog->moveTo({clip->width() / 2, clip->height() / 2});
    }
    if (fog)
        clip->addChild(fog);
}

void MapPlace::showGuest(Phenomen& guest)
{
    SpriteUtils::removeAllChilds(anchor.get());
    guestHolder = anchor->addChild(make<Clip>());
    if (Ref<ClipAnim> glow = animAtRandom("phenom_back"))
        guestHolder->addChild(glow);
    if (Ref<ClipAnim> figure = guest.getAnim())
        guestHolder->addChild(figure);
    tween(guestHolder, guestTime).delay(comeDelay).ease(backOut()).scale(0, 1).alpha(0, 1).start();
    guest.onPhenomCome();
}

void MapPlace::sendGuestAway()
{
    Ref<Clip> leaving = std::exchange(guestHolder, nullptr);
    if (!leaving)
        return;
    if (Ref<ClipAnim> burst = $anim("particle_stars_ligh", {}, "idle", false))
        SpriteUtils::playAndRemove(burst.get(), clip.get(), {anchor->x(), anchor->y()});
    tween(leaving, guestTime)
        .delay(leaveDelay)
        .ease(backOut())
        .scale(0)
        .alpha(0)
        .onComplete(Callback(leaving.get(), [gone = leaving.get()] { gone->removeFromParent(true); }))
        .start();
}

}
