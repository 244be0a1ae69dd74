#pragma once

#include "customDisplayObjects/Clip.h"
#include "game/LevelStart.h"
#include "otherutils/IFinalizable.h"

namespace quenbrook {

class BoostsPanel;
class ClipLoader;
class GameFieldController;
class PVPFightController;
class PVPProgressPanel;
class TargetsPanel;
class TextField;

// The screen of a level: the board between its panels, on a blurred picture of the place. It is used for one
// level and takes the level's controller with it.
class GameContainer : public Clip, public IFinalizable {
public:
    explicit GameContainer(LevelStart start);

    // Builds the screen. The level begins when the start ribbon has gone.
    void startGame();
    void startGamePVP(PVPFightController& fight);
    void startGameAnimation();
    void free() override;

    void onStageResize();
    // In levels of testers only.
    void setScoreText(int score);

    GameFieldController* getController() const { return controller.get(); }
    TargetsPanel* getTargetsPanel() const { return targetsPanel.get(); }
    BoostsPanel* getBoostsPanel() const { return boostsPanel.get(); }
    PVPProgressPanel* getPvpProgressPanel() const { return pvpProgressPanel.get(); }
    Clip* getContent() const { return content.get(); }
    bool isPVP() const { return pvp; }
    // Where the level was started, or none.
    UserMap* getUserMap() const { return start.userMap.get(); }
    // Whom the level is played for, or none.
    UserMonster* getUserMonster() const { return start.userMonster.get(); }

    // Of the series of levels that holds the place, 0 without one.
    int getOfferId() const { return offerId; }
    void setOfferId(int value) { offerId = value; }
    // What the level gives extra if it is won at this try.
    const ItemCounts& getOneTryEventItems() const { return oneTryEventItems; }
    void setOneTryEventItems(ItemCounts value) { oneTryEventItems = std::move(value); }

protected:
    ~GameContainer() override;

private:
    void addBack();
    void onMapPicture(ClipLoader& picture);
    void addPanels();
    void parkPanels();
    void scaleBack();
    void placeBoard();

    void placeCanvas();
    void slidePanelsIn();
    void dropBoardIn();
    void showStartRibbon();
    void onRibbonClosed();
    void turnUpsideDown();
    void endIntro();

    LevelStart start;
    bool pvp = false;
    // Up to the end of the start ribbon, for which touches wait.
    bool isIntro = false;
    int offerId = 0;
    ItemCounts oneTryEventItems;

    Ref<GameFieldController> controller;
    Ref<Clip> back;
    Ref<Clip> content;
    Ref<BoostsPanel> boostsPanel;
    Ref<TargetsPanel> targetsPanel;
    Ref<PVPProgressPanel> pvpProgressPanel;
    Ref<TextField> scoreTextField;
    TweenHandle boostsSlide;
    TweenHandle targetsSlide;
};

}
