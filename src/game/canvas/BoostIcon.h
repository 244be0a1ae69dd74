#pragma once

namespace quenbrook {

class GameFieldCanvas;
class Item;
class Sprite;

// The icon of a boost on the panel beside the board, or none.
Sprite* getBoostIcon(const GameFieldCanvas& canvas, const Item& boost);

}
