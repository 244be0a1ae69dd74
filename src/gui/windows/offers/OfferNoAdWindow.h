#pragma once

#include "gui/windows/offers/OfferScreen.h"

namespace quenbrook {

class UserOfferNA;

// Packs that send the adverts away with them.
class OfferNoAdWindow : public OfferScreen {
public:
    // `onClose` is called once it is gone, however that came.
    static void of(UserOffer& offer, Callback<> onClose = {});

    explicit OfferNoAdWindow(UserOfferNA& offer);
    ~OfferNoAdWindow() override;

protected:
    void onMade() override;
    void onStageResize() override;

private:
    void drawMoney(Clip& panel, UserBankItem& pack);
    void drawBundle(Clip& panel, UserBankItem& pack);
    void addPrice(Clip& panel, UserBankItem& pack, const std::string& buttonType);
    void choose(UserBankItem& pack);

    std::vector<Ref<UserBankItem>> packs;
    Ref<Clip> panels = part<Clip>("cont");
};

}
