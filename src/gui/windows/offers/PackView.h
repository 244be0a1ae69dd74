#pragma once

#include "platform/base/Ref.h"

#include <string>

namespace quenbrook {

class Clip;
class ClipText;
class CommonButton;
class Item;
class UserBankItem;

// How the windows of offers show what a pack of the bank gives and costs.
struct PackView {
    // The amount with its bonus and the word for it: `money` and `money_name` of the panel.
    static void showMoney(Clip& panel, const UserBankItem& pack);
    // An open chest full of coins or gems.
    static void showHeap(Clip& holder, const UserBankItem& pack, double scale);
    // The first things of a bundle in the slots `item_0` and on, the currencies before the others.
    static void showBundle(Clip& panel, const UserBankItem& pack, bool needHints = false);
    static void showItem(Clip& slot, Ref<Clip> icon, int count);
    static void addHint(Clip& slot, const Item& item);

    // With the network's money beside it, where that has a picture.
    static void showPrice(ClipText& text, Clip& icon, const std::string& price, double iconScale = 1);
    // Around the origin of the holder.
    static void addButton(Clip& holder, Ref<CommonButton> button, double scale);
};

}
