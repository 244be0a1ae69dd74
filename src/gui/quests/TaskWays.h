#pragma once

namespace quenbrook {

class Collection;
class Item;
class Task;
class UserArea;
class UserMonster;

// What helps the player with a task. Each is none where there is no such help.
struct TaskWays {
    // Makes the item that the task wants.
    static Collection* collection(const Task& task);
    // The item that the task wants, where it can be bought for more than coins.
    static Item* itemToBuy(const Task& task);

    // Whether only a monster brings the task on.
    static bool needsMonster(const Task& task);
    // The first open land where that monster lives, and the monster if it is there now.
    static UserArea* monsterArea(const Task& task);
    static UserMonster* monster(const Task& task);

    // Using the item, or feeding it to the portal, ends the task.
    static bool hasItem(const Task& task);
};

}
