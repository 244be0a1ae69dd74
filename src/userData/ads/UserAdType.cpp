#include "userData/ads/UserAdType.h"

namespace quenbrook {

const UserAdType UserAdType::AD_MAP_START(1, "map_start", Kind::REWARD, true);
const UserAdType UserAdType::AD_ADD_MOVES(2, "add_moves", Kind::REWARD, true);
const UserAdType UserAdType::AD_CHEST(3, "chest", Kind::REWARD, true);
const UserAdType UserAdType::AD_OFFER(4, "offer", Kind::REWARD, true);
const UserAdType UserAdType::AD_HELP(5, "help", Kind::REWARD);
const UserAdType UserAdType::AD_ENERGY(6, "energy", Kind::REWARD, true);
const UserAdType UserAdType::AD_PVP_ADD_MOVES(7, "pvp_add_moves", Kind::REWARD, true);
const UserAdType UserAdType::AD_ADD_PVP_COINS(8, "add_pvp_coins", Kind::REWARD);
const UserAdType UserAdType::AD_PVP_ADD_BOOST(9, "pvp_add_boost", Kind::REWARD, true);
const UserAdType UserAdType::AD_MONSTER_START(10, "monster_start", Kind::REWARD, true);
const UserAdType UserAdType::AD_MONSTER_ADD_MOVES(11, "monster_add_moves", Kind::REWARD, true);
const UserAdType UserAdType::AD_DOUBLE_REWARD(12, "double_reward", Kind::REWARD);
const UserAdType UserAdType::AD_DAILY(13, "daily", Kind::REWARD);
const UserAdType UserAdType::AD_CARDS_SILVER(14, "cards_silver", Kind::REWARD, true);
const UserAdType UserAdType::AD_CARDS_GOLD(15, "cards_gold", Kind::REWARD, true);
const UserAdType UserAdType::AD_DOUBLE_REWARD_QUEST(16, "double_reward_quest", Kind::REWARD);
const UserAdType UserAdType::AD_OFFER2(17, "offer2", Kind::REWARD, true);
const UserAdType UserAdType::AD_DOUBLE_REWARD_MONSTER(18, "double_reward_monster", Kind::REWARD);
const UserAdType UserAdType::AD_BANK_MONEY2(19, "bank_money2", Kind::REWARD, true);
const UserAdType UserAdType::AD_FORTUNE_TICKET(20, "fortune_ticket", Kind::REWARD, true);

const UserAdType UserAdType::ENTER_GAME(101, "enter_game", Kind::INTERSTITIAL);
const UserAdType UserAdType::LOSE_LEVEL(102, "lose level", Kind::INTERSTITIAL);
const UserAdType UserAdType::WIN_LEVEL(103, "win level", Kind::INTERSTITIAL);
const UserAdType UserAdType::FINISH_LEVEL(104, "finish level", Kind::INTERSTITIAL);
const UserAdType UserAdType::CHANGE_AREA(105, "change area", Kind::INTERSTITIAL);
const UserAdType UserAdType::LOSE_LEVEL_PVP(106, "pvp lose level", Kind::INTERSTITIAL);
const UserAdType UserAdType::WIN_LEVEL_PVP(107, "pvp win level", Kind::INTERSTITIAL);
const UserAdType UserAdType::FINISH_LEVEL_PVP(108, "pvp finish level", Kind::INTERSTITIAL);

const UserAdType* UserAdType::getById(int id)
{
    static const UserAdType* const ALL[] = {&AD_MAP_START,
                                            &AD_ADD_MOVES,
                                            &AD_CHEST,
                                            &AD_OFFER,
                                            &AD_HELP,
                                            &AD_ENERGY,
                                            &AD_PVP_ADD_MOVES,
                                            &AD_ADD_PVP_COINS,
                                            &AD_PVP_ADD_BOOST,
                                            &AD_MONSTER_START,
                                            &AD_MONSTER_ADD_MOVES,
                                            &AD_DOUBLE_REWARD,
                                            &AD_DAILY,
                                            &AD_CARDS_SILVER,
                                            &AD_CARDS_GOLD,
                                            &AD_DOUBLE_REWARD_QUEST,
                                            &AD_OFFER2,
                                            &AD_DOUBLE_REWARD_MONSTER,
                                            &AD_BANK_MONEY2,
                                            &AD_FORTUNE_TICKET,
                                            &ENTER_GAME,
                                            &LOSE_LEVEL,
                                            &WIN_LEVEL,
                                            &FINISH_LEVEL,
                                            &CHANGE_AREA,
                                            &LOSE_LEVEL_PVP,
                                            &WIN_LEVEL_PVP,
                                            &FINISH_LEVEL_PVP};
    for (const UserAdType* type : ALL)
        if (type->id == id)
            return type;
    return nullptr;
}

}
