// Specials that go off because something hit them, or all at once.

#include "game/cells/GameFieldMatrix.h"
#include "game/combinations/CombinationBuilder.h"
#include "game/combinations/CombinationType.h"
#include "game/gameObjects/GameObjectBucket.h"
#include "game/gameObjects/GameObjectCheescake.h"
#include "game/gameObjects/GameObjectPlateWithChoco.h"
#include "game/gameObjects/GameObjectPlateWithChocoRect.h"
#include "game/gameObjects/GameObjectRainbowBomb.h"
#include "game/gameObjects/GameTopObjectCage.h"
#include "otherutils/Utils.h"
#include "staticData/levels/Level.h"

namespace quenbrook {

namespace {

// What one special reaches, before pieces already hit elsewhere are taken out, and the type under
// which they are hit.
struct Blast {
    GameObjects pieces;
    int type;
};

// None for a piece that is no special. A colour bomb takes any colour of the level.
std::optional<Blast> blastOf(const GameFieldMatrix& matrix, const GameObject& piece)
{
    // The position is read unchecked, so such a bomb must be on the board.
    if (auto* bomb = dynamic_cast<const GameObjectColorLineBomb*>(&piece))
        return Blast{bomb->getDestroyObjects(matrix, *bomb->getPosition()), bomb->getCombinationType()};
    if (!dynamic_cast<const GameObjectRainbowBomb*>(&piece))
        return std::nullopt;
    // The colour is drawn anew on each call. Call this once per bomb and keep the result, or the
    // pieces may belong to different colours.
    const int color = matrix.getLevel().getAvailableColors().getRandom();
    return Blast{CombinationBuilder::getAllObjectsByColor(matrix, color), CombinationType::BOMB_COLOR};
}

// These lose a part with each hit.
bool isHitAgain(const GameObject& piece)
{
    return isAny<GameObjectPlateWithChoco, GameObjectPlateWithChocoRect, GameObjectBucket>(piece);
}

// Gives each bomb its own combination while a piece goes to the first bomb that reaches it. If
// bombs A and B both reach piece P, A's list is P and A, and B's list is B alone.
Combinations destroyBombs(const GameFieldMatrix& matrix, const GameObjects& bombs)
{
    Combinations result;
    // Starting with all the bombs keeps each of them out of the lists of the others.
    GameObjects claimed = bombs;
    for (const Ref<GameObject>& bomb : bombs) {
        // Unwrapped without a test: bombsOf picks only the two kinds for which blastOf gives a
        // blast. A kind added there has to be added to blastOf too.
        const Blast blast = *blastOf(matrix, *bomb);
        GameObjects pieces;
        for (const Ref<GameObject>& piece : blast.pieces)
            if (!Utils::contains(claimed, piece)) {
                claimed.push_back(piece);
                pieces.push_back(piece);
            }
        // The loop above skips the bomb as already claimed, so it is put into its own list here.
        pieces.push_back(bomb);
        result.push_back(make<Combination>(std::move(pieces), bomb, blast.type));
    }
    // The bombs are excluded because they have just gone off. Other specials hit by them, such as
    // those bombsOf left out, can still go off here.
    const Combinations chained = CombinationBuilder::checkBombs(matrix, result, bombs);
    result.insert(result.end(), chained.begin(), chained.end());
    return result;
}

GameObjects bombsOf(const GameFieldMatrix& matrix, bool withCheesecakes)
{
    GameObjects bombs;
    for (const Ref<GameCell>& cell : matrix.getCells()) {
        Ref<GameObject> piece(cell->getObject());
        if (isAny<GameObjectColorLineBomb, GameObjectRainbowBomb>(piece.get()) &&
            (withCheesecakes || !isAny<GameObjectCheescake>(piece.get())))
            bombs.push_back(std::move(piece));
    }
    return bombs;
}

}

Combinations CombinationBuilder::getBoostDestroyAllBombs(const GameFieldMatrix& matrix)
{
    return destroyBombs(matrix, bombsOf(matrix, false));
}

Combinations CombinationBuilder::getAllBombsCombination(const GameFieldMatrix& matrix)
{
    return destroyBombs(matrix, bombsOf(matrix, true));
}

// Works through a growing queue: each special in it adds the pieces it hits, and specials among
// those get their turn later. Other pieces than those hit again enter the queue once, so two bombs
// that reach each other go off once each.
Combinations CombinationBuilder::checkBombs(const GameFieldMatrix& matrix, const Combinations& combinations,
                                            const GameObjects& excludeObjects)
{
    // Combinations whose type turns pieces into bombs add nothing here, so their pieces do not go
    // off at this point.
    GameObjects collected;
    for (const Ref<Combination>& combination : combinations)
        if (!CombinationType::turnsPiecesIntoBombs(combination->getType()))
            for (const Ref<GameObject>& piece : combination->getObjects())
                if (!Utils::contains(collected, piece))
                    collected.push_back(piece);

    Combinations result;
    // It grows while it is walked.
    for (size_t i = 0; i < collected.size(); ++i) {
        // A copy and not a reference, since the push_back below can move the storage of collected.
        const Ref<GameObject> bomb = collected[i];
        const GameCell* cell = matrix.getCellOnPosition(bomb->getPosition());
        const bool isCaged = cell && dynamic_cast<GameTopObjectCage*>(cell->getTopObject());
        // A caged or excluded special does not go off, but it stays in collected, so later blasts
        // do not list it again.
        if (isCaged || Utils::contains(excludeObjects, bomb))
            continue;
        const std::optional<Blast> blast = blastOf(matrix, *bomb);
        if (!blast)
            continue;
        // The bomb is missing from this list because it is already in collected, through the
        // combination that hit it; here it is only the main piece.
        GameObjects pieces;
        for (const Ref<GameObject>& piece : blast->pieces)
            if (isHitAgain(*piece) || !Utils::contains(collected, piece)) {
                collected.push_back(piece);
                pieces.push_back(piece);
            }
        // A blast that reaches nothing new gives no combination.
        if (!pieces.empty())
            result.push_back(make<Combination>(std::move(pieces), bomb, blast->type));
    }
    return result;
}

}
