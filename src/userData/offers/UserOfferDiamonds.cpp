#include "userData/offers/UserOfferDiamonds.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "game/GameStats.h"
#include "gui/components/ClipLoader.h"
#include "localization/Localization.h"
#include "platform/base/Random.h"
#include "staticData/items/Items.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/offers/UserOffers.h"

namespace quenbrook {

namespace {

constexpr int PLAIN_ID = 1500;

// Which pictures the steps wear, by their number.
const std::vector<int>& picturesFor(int steps)
{
    static const std::vector<int> few{1, 5}, three{1, 3, 5}, four{1, 2, 4, 5}, five{1, 2, 3, 4, 5};
    return steps == 3 ? three : steps == 4 ? four : steps == 5 ? five : few;
}

}

bool UserOfferDiamonds::isDiamond()
{
    if (!Game::getUser())
        return false;
    auto* offer =
        dynamic_cast<UserOfferDiamonds*>(Game::getUser()->getOffers()->getByType(UserOfferType::DIAMONDS));
    return offer && offer->isAvailable() && offer->checkIfDiamond();
}

bool UserOfferDiamonds::checkIfDiamond() const
{
    auto step = steps.find(getCurrentStep());
    return step != steps.end() && Random::current().next() >= 1 - step->second.chance;
}

void UserOfferDiamonds::update(const Value& offers)
{
    UserOfferWindowAnim::update(offers);
    const OfferFields fields(offers, getId());
    fields.take("stg", totalSteps);
    have.update(fields, "ith");
    for (int number = 1; number <= totalSteps; ++number) {
        Step& step = steps[number];
        if (fields.has("rwrd", number))
            step.reward = Items::parseItemCount(fields.at("rwrd", number));
        if (fields.has("pr", number))
            step.chance = fields.at("pr", number).toReal();
        if (fields.has("itn", number))
            step.need = fields.at("itn", number).toInt();
    }
}

const ItemCounts* UserOfferDiamonds::getReward(int step) const
{
    auto found = steps.find(step);
    return found == steps.end() || found->second.reward.empty() ? nullptr : &found->second.reward;
}

int UserOfferDiamonds::getDiamondsNeedForStep(int step) const
{
    auto found = steps.find(step);
    return found == steps.end() ? 0 : found->second.need;
}

int UserOfferDiamonds::getStepByDiamonds(int diamonds) const
{
    for (int step = 1; step < totalSteps; ++step)
        if (getDiamondsNeedForStep(step) > diamonds)
            return step;
    return totalSteps;
}

int UserOfferDiamonds::checkOldRewards() const
{
    const int current = getCurrentStep();
    if (canGetReward())
        return current;
    for (int step = current - 1; step > 0; --step)
        if (getReward(step))
            return step;
    return 0;
}

bool UserOfferDiamonds::canGetReward() const
{
    return getReward(totalSteps) && getDiamondsHave() >= getDiamondsNeed();
}

// Pictures

int UserOfferDiamonds::pictureOf(int step) const
{
    const std::vector<int>& pictures = picturesFor(totalSteps);
    return step <= static_cast<int>(pictures.size()) ? pictures[step - 1] : 0;
}

Ref<Clip> UserOfferDiamonds::getIcon() const
{
    return iconWith("offer_icon_dm", ClipLoader::ofNeedSize(folder() + "diamond_icon_4.png", 150, 116, 0.51));
}

Ref<Clip> UserOfferDiamonds::getCounter() const
{
    Ref<Clip> counter = $clip("offer_diamonds_counter");
    counter->need<ClipText>("txt_count")
        .setShrinkingText(std::to_string(getDiamondsHave()) + "/" + std::to_string(getDiamondsNeed()));
    return counter;
}

Ref<Clip> UserOfferDiamonds::getDelimiter(int step) const
{
    constexpr double lastHigher = 40;
    Ref<Clip> delimiter = $clip("offer_diamonds_delimiter");
    delimiter->need<ClipText>("txt_need_count")
        .setShrinkingText(std::to_string(getDiamondsNeedForStep(step)));
    const int picture = pictureOf(step);
    if (picture == 0)
        return delimiter;
    const double raised = step == totalSteps ? lastHigher : 0;
    auto centre = [raised](ClipLoader& loader) {
        loader.moveTo({-loader.width() / 2, -loader.height() / 2 - raised});
    };
    delimiter->need<Clip>("icon").addChild(
        ClipLoader::of(folder() + "diamond_icon_" + std::to_string(picture) + ".png", 1,
                       {.onLoad = Callback(delimiter.get(), centre)}));
    return delimiter;
}

Ref<Clip> UserOfferDiamonds::getPersIcon(Callback<> callBack) const
{
    return character(getId(), 2.5, getId() != PLAIN_ID, std::move(callBack));
}

std::string UserOfferDiamonds::getEnterItemsDesc() const
{
    return $("tutor_diamonds_enter_desc");
}

Ref<Clip> UserOfferDiamonds::getClipForFailWindow(const LevelData& data) const
{
    return losePanel("offer_diamonds_lose_items", data.stats->getCollectedDiamonds());
}

Ref<Clip> UserOfferDiamonds::getClipForEnterWindow(const LevelData&) const
{
    return enterPanel("offer_diamonds_enter_items");
}

}
