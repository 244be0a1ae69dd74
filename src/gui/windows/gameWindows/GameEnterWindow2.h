#pragma once

#include "gui/components/ShadeWindow.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "userData/maps/UserMap.h"
#include "userData/monsters/UserMonster.h"

namespace quenbrook {

class ClipAnim;
class EnterBoosts;
class EnterModes;
class EnterPhenomen;
class FindItemsContainer;
class MapMode;
class UserQuestTask;

// Stands before a level: what it costs, how hard it is, what can be found, and what to take along. It shows
// once the server has told the difficulty.
class GameEnterWindow2 : public ShadeWindow {
public:
    static Ref<GameEnterWindow2> ofUserMap(UserMap& userMap, MapMode* mode, UserQuestTask* task);
    static Ref<GameEnterWindow2> ofMonster(UserMonster& userMonster, UserQuestTask* task);
    // For which the last one was opened, or none. The requests of its level tell it.
    static UserQuestTask* getTask();

    // One of the two is none. The mode is what a quest wants there, or none.
    GameEnterWindow2(Ref<UserMap> userMap, Ref<UserMonster> userMonster, Ref<MapMode> needMode);

    DisplayObject* getPlayButton() const;
    EnterBoosts& getBoosts() const { return *boosts; }

    std::string getClassName() const override { return "GameEnterWindow"; }
    Ref<ServerLogsParams> getLogParams() const override;

protected:
    ~GameEnterWindow2() override;

    void onMade() override;
    void onStageResize() override;
    void realShow(double tweenTime, bool sound) override;
    void onShow() override;
    void realHide(bool sound) override;

private:
    // Drawing
    void drawTitle();
    void drawFinds();
    // Resolved once its character is there, or can't be had.
    Promise<> drawOffer();
    void arrangeTitle();
    int findsInView() const;

    // Before it shows
    void prepare();
    Promise<> loadPicture();
    Promise<> askDifficulty();
    void applyDifficulty();

    // The way in
    void dropTitle();
    void popCenter();
    void popPlayButton();

    void onShowFind();
    void onPlay();
    std::vector<Item*> takeBuffs() const;
    // What an offer or the task sets on the place for this level, or none.
    MapMode* forcedMode() const;
    int offerId() const;

    Ref<UserMap> userMap;
    Ref<UserMonster> userMonster;
    Ref<MapMode> needMode;
    int difficulty = 1;

    Ref<Clip> title = part<Clip>("title");
    Ref<Clip> topBack = part<Clip>("top_back");
    Ref<Clip> center = part<Clip>("center");
    Ref<Clip> findHolder = part<Clip>("btn_find_container");
    Ref<Clip> findsHolder = part<Clip>("find_items_container");
    Ref<ButtonClipOver> playButton = part<ButtonClipOver>("btn_play");
    Ref<DisplayObject> closeButton = part("btn_close");
    // What the level adds to an offer of the player, and who tells it.
    Ref<Clip> offerPanel = part<Clip>("offer_helper");
    Ref<Clip> offerCharacter = part<Clip>("pers_icon");
    Ref<EnterBoosts> boosts;
    Ref<EnterModes> modes;
    Ref<EnterPhenomen> phenomen;
    Ref<FindItemsContainer> finds;
    Ref<ClipAnim> sparks;
};

}
