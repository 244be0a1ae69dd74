#pragma once

#include "platform/base/Event.h"

namespace quenbrook {

// The player's data changed. Sent and heard on `Game`; a comment names what travels as `data`.
class UserDataEvent : public Event {
public:
    using Event::Event;

    // A reply is about to change it. Who keeps an earlier one applies that first.
    static constexpr auto CHANGING = "user data changing";
    static constexpr auto UPDATED = "user data updated";
    static constexpr auto UPDATE_USER_NAME_AND_AVATAR = "update user name and avatar";
    static constexpr auto UPDATE_BUFFS = "user buff updated";
    static constexpr auto QUESTS_UPDATED = "user quests updated";
    static constexpr auto QUEST_UPDATED = "user quest updated";     // Ref<UserQuest>
    static constexpr auto UPDATE_OFFERS = "update offers";          // Ref<UserOffer> or none
    static constexpr auto MONSTER_UPDATED = "user_monster_updated"; // Ref<UserMonster>
    static constexpr auto MONSTERS_UPDATED = "user monsters updated";
    static constexpr auto AREA_UPDATED = "user area updated";     // Ref<UserArea>
    static constexpr auto MAP_UPDATED = "user map updated";       // Ref<UserMap>
    static constexpr auto COLLECTION_FULL = "collection is full"; // Ref<Collection>
    static constexpr auto RELOGIN = "relogin";
    static constexpr auto ITEM_BOUGHT = "item bought"; // Ref<Item>
    static constexpr auto LEVEL_UP = "levelup";
    static constexpr auto ADVENTURES_UPDATE = "adventures_updated";
    static constexpr auto SUPPORT_UPDATED = "update some support"; // int, or none once seen

    static constexpr auto UPDATE_COMMUNITY = "community update";
    static constexpr auto NEW_MESSAGE = "new message";
    static constexpr auto NEW_COMMUNITY_REQUEST = "new community request";
    static constexpr auto NEW_COMMUNITY_INVITE = "new community invite";
    static constexpr auto NEW_COMMUNITY_NOTICE = "new community notice";
    static constexpr auto RACING_UPDATE = "racing update";                    // Ref<RacingCommunity> or none
    static constexpr auto RACING_ADDED_COMMUNITY = "new community in racing"; // Ref<RacingCommunity>
    static constexpr auto UPDATE_ANIMAL = "update animal";
};

}
