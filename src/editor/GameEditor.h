#pragma once

namespace quenbrook {

class GameStats;

// Makes levels and tries them. Not on phones.
class GameEditor {
public:
    // Over the whole display, with the score of the last try.
    static void init(GameStats* lastStats);
};

}
