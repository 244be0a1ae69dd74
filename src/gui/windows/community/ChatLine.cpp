#include "gui/windows/community/ChatLine.h"

#include "core/Game.h"
#include "global/GameTimer.h"
#include "gui/windows/community/PageParts.h"
#include "localization/Localization.h"
#include "otherutils/TextFormating.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"
#include "userData/community/UserMessage.h"

namespace quenbrook {

namespace {

constexpr uint32_t MINUTE = 60;

const CommunityParticipant* find(const std::string& uid)
{
    const Community* community = Game::getUser()->getUserCommunity()->getCommunity();
    return community ? community->getPartisipants()->getPartyById(uid) : nullptr;
}

std::string nameOf(const std::string& uid)
{
    if (uid.empty() || !Game::getUser()->getUserCommunity()->getCommunity())
        return "";
    const CommunityParticipant* player = find(uid);
    return player ? getShownName(*player->getUser()) : getNumberAsName(uid);
}

}

ChatLine::ChatLine(const UserMessage& message) : isSystem(message.getSenderId().empty())
{
    if (isSystem) {
        sender = $("chat_sender_system");
        text = $(message.getText(), nameOf(message.getUid1()), nameOf(message.getUid2()));
        return;
    }
    sender = nameOf(message.getSenderId());
    text = message.getText();
    if (const CommunityParticipant* player = find(message.getSenderId()))
        role = player->getRoleString();
}

std::string getAgeText(uint32_t time)
{
    const uint32_t now = GameTimer::get();
    if (time > now || now - time < MINUTE)
        return $("chat_just_one");
    return TextFormating::getCharNumericTime(int(now - time), false) + " " + $("chat_ago");
}

}
