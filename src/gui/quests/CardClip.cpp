#include "gui/quests/CardClip.h"

#include "core/Game.h"
#include "staticData/mapMods/MapMode.h"
#include "staticData/quests/Quest.h"
#include "userData/UserData.h"
#include "userData/quests/UserQuests.h"

namespace quenbrook {

CardClip::CardClip(const Map& map, const MapMode& mode, double scale, bool shadow) : card(mode.getCard(scale))
{
    if (&mode == MapMode::ALL_PHENOMS->get())
        return;
    const UserQuest* userQuest = Game::getUser()->getQuests()->getQuestForMapMode(map, mode);
    const bool isMain = userQuest && userQuest->getQuest()->isMainQuest();
    card->need("card1").setVisible(!userQuest);
    card->need("card2").setVisible(userQuest && !isMain);
    card->need("card3").setVisible(isMain);
    card->need("shadow").setVisible(shadow);
}

void CardClip::onMade()
{
    Clip::onMade();
    addChild(card);
}

}
