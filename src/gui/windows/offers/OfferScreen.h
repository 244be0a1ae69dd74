#pragma once

#include "customDisplayObjects/ClipText.h"
#include "gui/components/ShadeWindow.h"
#include "gui/windows/offers/OfferBuy.h"
#include "gui/windows/offers/OfferCountdown.h"

namespace quenbrook {

class ClipAnim;
class UserOffer;

// Base of the offers that fill the screen: a character and a title come in first, then what is sold.
class OfferScreen : public ShadeWindow {
public:
    Ref<ServerLogsParams> getLogParams() const override;

protected:
    // An animation with a slot for the title. Without one the title is a plain text.
    struct Ribbon {
        const char* name = nullptr;
        const char* slot = nullptr;
        double scale = 2;
    };

    OfferScreen(const char* symbol, UserOffer& offer, const Ribbon& ribbon,
                const Callback<>& onCloseBtn = {});
    ~OfferScreen() override;

    void onMade() override;
    void onStageResize() override;
    void onShow() override;

    // The edges are dark. The base brings in the character, the title and the way out.
    virtual void showParts();
    virtual void showCharacter();

    Ref<UserOffer> offer;
    Ref<Clip> pers = part<Clip>("pers_icon");

private:
    void drawTitle();

    Ribbon ribbon;
    Ref<ClipAnim> ribbonAnim;
    Ref<DisplayObject> title = part("title");
};

// One that sells a pack until its time is over.
class OfferPackScreen : public OfferScreen {
protected:
    // A character's animation. "" and an unknown one leave its place empty.
    struct Character {
        std::string name;
        double scale = 2;
        bool isMirrored = false;
    };

    OfferPackScreen(const char* symbol, UserOffer& offer, UserBankItem& pack, const Ribbon& ribbon,
                    OfferBuy buy);
    ~OfferPackScreen() override;

    void onMade() override;

    void drawCharacter(const Character& character);
    void drawBuyButton(double scale);
    // Only then it can be touched.
    void showBuyButton();

    Ref<UserBankItem> pack;
    Ref<Clip> buyHolder = part<Clip>("btn_buy");

private:
    OfferBuy buy;
    Ref<OfferCountdown> countdown;
};

}
