#include "gui/windows/community/CommunityPayWindow.h"

#include "customDisplayObjects/ClipText.h"
#include "gui/components/GiftRow.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/community/PageParts.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "swfParser/Builders.h"
#include "userData/Player.h"

namespace quenbrook {

namespace {

constexpr double AVATAR_WIDTH = 160;
constexpr double BUTTON_WIDTH = 300;

}

Ref<CommunityPayWindow> CommunityPayWindow::of(const ItemCounts& items, const Value& payer)
{
    Ref<CommunityPayWindow> window = make<CommunityPayWindow>(items, payer);
    window->show();
    return window;
}

CommunityPayWindow::CommunityPayWindow(ItemCounts items, const Value& payer)
    : CommonWindow($clip("community_pay_info"), {.params = {.contentScale = 0.5}}),
      items(std::move(items)),
      payer(make<Player>(payer))
{
}

CommunityPayWindow::~CommunityPayWindow() = default;

void CommunityPayWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("txt_desc")->setShrinkingText($("community_pay_desc"));
    showName(*part<ClipText>("user_name"), getShownName(*payer));
    Ref<Clip> avatar = part<Clip>("ava.ava");
    SpriteUtils::removeAllChilds(avatar.get());
    avatar->addChild(payer->getAvatar({.width = AVATAR_WIDTH}));
    part("btn_info")->setTouchable(false);
    drawGiftRow(*part<Clip>("container"), items);

    Ref<CommonButton> button =
        CommonButton::text($("receive"), CommonButtonType::GREEN_2, Callback(this, [this] { hide(); }));
    button->setWidth(BUTTON_WIDTH);
    button->alignContentByWidth();
    part<Clip>("receive")->addChild(button);
}

}
