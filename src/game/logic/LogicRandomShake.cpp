#include "game/logic/LogicRandomShake.h"

#include "game/canvas/GameFieldCanvas.h"
#include "platform/base/Random.h"

namespace quenbrook {

namespace {

constexpr int MAX_PASSES = 100;

}

LogicOperationResult LogicRandomShake::run()
{
    const GameFieldMatrix& matrix = *gameField.getMatrix();
    std::vector<GameCell*> cells;
    GameObjects pieces;
    for (const Ref<GameCell>& cell : matrix.getCells()) {
        if (!cell->getObject() || !cell->getObject()->canBeShaked(*cell))
            continue;
        cells.push_back(cell.get());
        pieces.push_back(Ref(cell->getObject()));
    }

    auto isPlayable = [&] { return matrix.findCandidate() && matrix.findCombinations().empty(); };
    for (int pass = 0; pass < MAX_PASSES && (std::exchange(forced, false) || !isPlayable()); ++pass) {
        Random::current().shuffle(pieces);
        for (size_t i = 0; i < cells.size(); ++i) {
            cells[i]->moveObject(pieces[i]);
            pieces[i]->setPosition(cells[i]->getPosition());
        }
    }
    for (size_t i = 0; i < cells.size(); ++i)
        movedInfo.addMoved(*pieces[i], *matrix.getCenterCell(), *cells[i]);
    return result = LogicOperationResult::SUCCESS;
}

}
