/*
 * Picks the sound for what happens to pieces on the board, by the type of the combination or of
 * the removed object. Both methods end in playSound, so many blasts of one kind within 200 ms are
 * heard as one.
 */
#include "core/controllers/SoundController.h"

#include "game/combinations/Combination.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectType.h"
#include "platform/tween/DelayedCalls.h"

namespace quenbrook {

void SoundController::playSoundBoom(const Combination& combination)
{
    using Type = CombinationType;
    switch (combination.getType()) {
    case Type::BOMB_ROW:
    case Type::BOMB_COL:
    case Type::BOMB_COL_ROW:
    case Type::BOMB_COL_ROW_9:
        playSound("bomb_linear");
        break;
    // A row or column joined with an X sounds like the X, not like the line.
    case Type::BOMB_X:
    case Type::BOMB_ROW_X:
    case Type::BOMB_COL_X:
    case Type::BOMB_DOUBLE_BOMB_X:
    case Type::BOMB_RAINBOW_X:
    case Type::BOMB_RAINBOW_X_MINI:
        playSound("bomb_crest");
        break;
    case Type::BOMB_9:
    case Type::BOMB_RAINBOW_9:
    case Type::BOMB_RAINBOW_9_MINI:
    case Type::BOMB_X_9:
    case Type::BOMB_DOUBLE_BOMB_9:
        // With the blast, which comes late.
        after(0.5, Callback(this, [this] { playSound("bomb_rad"); }));
        break;
    case Type::BOMB_COLOR:
        playSound("lightning");
        break;
    // Whatever isn't listed above, so a new type sounds like a plain match until it gets a case.
    default:
        playSound("Fishka_match");
    }
}

void SoundController::playSoundGameObjectRemove(const GameObject& gameObject)
{
    // There is no default on purpose of silence: types without a case play nothing.
    switch (gameObject.getType()) {
    case GameObjectType::DROP_DOWN:
        playSound("bottom_fishka");
        break;
    case GameObjectType::STONE:
        playSound("blocking_tile");
        break;
    case GameObjectType::STONE_CELL:
        playSound("Sgoranie_tailov_zemli");
        break;
    }
}

}
