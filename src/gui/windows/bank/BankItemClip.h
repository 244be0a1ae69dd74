#pragma once

#include "gui/components/Carousel.h"
#include "platform/base/Callback.h"

#include <map>
#include <string>

namespace quenbrook {

class BankWindow;
class ClipText;
class CommonButton;
class Item;
class UserBankItem;

// A card of the bank: a pack, one of the tiles among them, or a charm. It wears one of several faces.
class BankItemClip : public ItemRenderer, public CarouselCard {
public:
    static constexpr double WIDTH = 390;
    static constexpr double HEIGHT = 400;

    explicit BankItemClip(BankWindow& window);
    ~BankItemClip() override;

    Clip& getContent() const override { return *content; }
    void setDistance(double value) override;
    // An advert can be watched now, or can't any more.
    void onAdUpdate();

protected:
    void onMade() override;
    void draw() override;

private:
    // Faces
    void drawNormalItem(UserBankItem& pack);
    void drawDailyOffer(const UserBankItem& pack, const std::string& amount);
    void drawCommunityItem(UserBankItem& pack);
    void drawVipItem(UserBankItem& tile);
    void drawAdItem(UserBankItem& tile);
    void drawBooster(Item& item);

    // The face in the layout `symbol`, made when it is first needed. The others hide.
    Clip& show(const std::string& kind, const std::string& symbol);
    ClipText& text(std::string_view name, const std::string& value);
    // For the tap of a finger on the card, or on its button alone.
    void setButton(Ref<CommonButton> made, bool isWholeCard, Callback<> onTap);
    // Also works once the card shows something else.
    Callback<> picking(UserBankItem& pack);
    void fade();

    BankWindow& window;
    Ref<Clip> content;
    std::map<std::string, Ref<Clip>> faces;
    Ref<Clip> face;
    Ref<CommonButton> btn;
    double distance = 0;
};

}
