/*
 * Gives boosts their sounds through one table that is searched by item. A boost goes from
 * boostStartUse, which starts its aiming loop, through an optional choice of target to boostApply
 * or boostCancelUse, and both of these end the loop. Items that aren't in the table get an entry
 * of empty names, so callers may pass any item.
 */
#include "core/controllers/SoundController.h"

#include "core/Game.h"
#include "staticData/StaticData.h"
#include "staticData/items/Items.h"

#include <algorithm>

namespace quenbrook {

namespace {

// What a boost sounds like from being taken to being used; empty where it is silent.
struct BoostSounds {
    // The getter instead of the item, because items belong to the static data and are only known
    // at run time.
    Item* (Items::*item)() const;
    const char* start = "";
    // Runs while the boost is being aimed.
    const char* loop = "";
    const char* select = "";
    const char* apply = "";
};

constexpr BoostSounds boostSounds[] = {
    {&Items::getBoostOneObjectRemove, "hammer_take", "hammer_take_loop", "", "hammer_use"},
    {&Items::getBoostColumn, "vybor_boosta_vzryvchatka", "boost_vzryvchatka_loop",
     "boost_vzryvchatka_vybor_linii", "activ_boost_vzryvchatka"},
    {&Items::getBoostRow, "vybor_boosta_vzryvchatka", "boost_vzryvchatka_loop",
     "boost_vzryvchatka_vybor_linii", "activ_boost_vzryvchatka"},
    {&Items::getBoostColorRemove, "boost_magnit_take", "boost_magnit_vybor_loop",
     "boost_magnit_podsvechivanie", "boost_magnit_activ"},
    {&Items::getBoostSwapper, "perchatka_mima_vybor", "perchatka_mima_loop", "perchatka_mima_grab",
     "perchatka_mima_drop"},
    {&Items::getBoostFiveObjectsRemove, "boost_fenics_take", "boost_fenics_idle_loop", "",
     "boost_fenics_activ"},
    {&Items::getBoostDestroyAllBombs, "boost_kub_molnii_vybor", "", "", "boost_kub_molnii_active"},
    {&Items::getBoostStartBomb9, "obemnaia_bomba_in"},
    {&Items::getBoostStartColorRemove, "color_bomb_in"},
    {&Items::getBoostShuffle, "boost_sweetok_vybor", "", "", "boost_sweetok_activate"},
};

const BoostSounds& soundsOf(const Item& item)
{
    // Static because a reference to it is returned. Its getter is null, but callers read only the
    // names.
    static const BoostSounds silent = {};
    const Items& items = *Game::getStaticData()->getItems();
    // Compares addresses, not contents: a copy of a boost's item would count as silent.
    auto found = std::ranges::find_if(
        boostSounds, [&](const BoostSounds& boost) { return (items.*boost.item)() == &item; });
    return found == std::end(boostSounds) ? silent : *found;
}

}

void SoundController::playIfAny(const std::string& name)
{
    if (!name.empty())
        playSound(name);
}

void SoundController::boostStartUse(const Item& item)
{
    playIfAny(soundsOf(item).start);
    // An empty name is turned away by playLoopSound itself.
    playLoopSound(soundsOf(item).loop);
}

void SoundController::onBoostSelectGameObject(const Item& item)
{
    playIfAny(soundsOf(item).select);
}

void SoundController::boostCancelUse(const Item& item)
{
    // With an empty name this finds nothing, since no loop is ever kept under one.
    stopLoopSound(soundsOf(item).loop);
}

void SoundController::boostApply(const Item& item)
{
    // The loop ends before the sound of use begins.
    boostCancelUse(item);
    playIfAny(soundsOf(item).apply);
}

}
