#pragma once

#include "platform/base/Geometry.h"
#include "userData/offers/UserOffer.h"

namespace quenbrook {

class DisplayObject;
class GameStats;
class UserMap;

// An offer that also shows before a level, where it tells what the level adds to it, and when the moves run
// out, where it tells what giving up would lose.
class UserOfferWindowAnim : public UserOffer {
public:
    using UserOffer::UserOffer;

    struct LevelData {
        // None for a fight with a monster.
        UserMap* userMap = nullptr;
        // None before the level.
        const GameStats* stats = nullptr;
    };

    // The character. The callback comes once his picture is there, or can't be had.
    virtual Ref<Clip> getPersIcon(Callback<> callBack = {}) const;
    // Its children are popped in one after another, so they begin transparent.
    virtual Ref<Clip> getClipForFailWindow(const LevelData& data) const;
    virtual Ref<Clip> getClipForEnterWindow(const LevelData& data) const;
    virtual std::string getLoseItemsDesc() const;
    virtual std::string getEnterItemsDesc() const;

protected:
    // Mirrored ones keep their box.
    static Ref<Clip> character(const std::string& path, double scale, bool mirrored, Callback<> callBack,
                               Point offset = {});
    // "char_1500.png" of the kind's pictures.
    Ref<Clip> character(int number, double scale, bool mirrored, Callback<> callBack) const;
    // What the level brings, in a panel of the layouts.
    Ref<Clip> enterPanel(const std::string& symbol, Ref<DisplayObject> icon = {}) const;
    static Ref<Clip> losePanel(const std::string& symbol, int count, Ref<DisplayObject> icon = {});
    // An icon for the column.
    static Ref<Clip> iconWith(const std::string& symbol, const Ref<DisplayObject>& picture);
    static Ref<Clip> chest(int number = 3);
};

}
