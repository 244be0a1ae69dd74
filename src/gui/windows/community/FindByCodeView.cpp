#include "gui/windows/community/FindByCodeView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "customDisplayObjects/CustomTextInput.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/community/PageParts.h"
#include "gui/windows/community/PlayerSlot.h"
#include "localization/Localization.h"
#include "otherutils/ClipboardExt.h"
#include "social/Queries.h"
#include "userData/Player.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"

namespace quenbrook {

namespace {

constexpr int LONGEST_CODE = 20;

}

FindByCodeView::FindByCodeView(Ref<Clip> container) : OrderWindowLayout(std::move(container)) {}

FindByCodeView::~FindByCodeView() = default;

void FindByCodeView::onMade()
{
    OrderWindowLayout::onMade();
    const std::pair<const char*, const char*> texts[] = {{"txt_your_friend_code", "your_friend_code"},
                                                         {"txt_enter_friend_code", "enter_friend_code"},
                                                         {"txt_not_found", "not_found"}};
    for (const auto& [name, key] : texts)
        getContainer().need<ClipText>(name).setShrinkingText($(key));
    putButton("btn_find", "find", CommonButtonType::GREEN, [this] { find(); });
    putButton("btn_invite", "btn_invite", CommonButtonType::GREEN, [this] { invite(); });
    getContainer().need<Clip>("btn_clipboard").setOnDownCallback(Callback(this, &FindByCodeView::copyCode));
    drawInput();
    reset();
}

void FindByCodeView::show()
{
    OrderWindowLayout::show();
    wasFocused = false;
    drawCode();
    if (Game::getUser()->getFriendCode().empty())
        Queries::communityGenerateFriendCode(Callback(this, &FindByCodeView::drawCode));
}

// The own code

void FindByCodeView::drawCode()
{
    getContainer().need<ClipText>("txt_code").setShrinkingText(Game::getUser()->getFriendCode());
}

void FindByCodeView::copyCode()
{
    ButtonClipOver::onSomeTouch(getContainer().need("btn_clipboard"));
    ClipboardExt::setToClipboard(Game::getUser()->getFriendCode());
}

// A friend's code

void FindByCodeView::drawInput()
{
    input =
        make<CustomTextInput>(getContainer().need<ClipText>("txt_code_input"), false, Callback(this, [this] {
                                  if (!std::exchange(wasFocused, true))
                                      input->setText("");
                              }));
    input->setMaxChars(LONGEST_CODE);
}

void FindByCodeView::reset()
{
    input->setText("");
    getContainer().need<ClipText>("txt_code_input").setText($("enter_code"));
    wasFocused = false;
    searchedCode.clear();
    player = nullptr;
    drawPlayer();
}

void FindByCodeView::find()
{
    const std::string code = input->text();
    if (code.empty() || code == searchedCode)
        return;
    searchedCode = code;
    Queries::communityFindUidByCode(code, Callback(this, [this, code](const Value& reply) {
                                        const Value found = reply["users"][code];
                                        player = found.isPresent() ? make<Player>(found) : nullptr;
                                        drawPlayer();
                                    }));
}

void FindByCodeView::drawPlayer()
{
    PlayerSlot::draw(getContainer().need<Clip>("player"), player.get(), false);
    for (const char* part : {"txt_not_found", "icon_not_found"})
        getContainer().need(part).setVisible(!player);
    auto& button = getContainer().need<CommonButton>("btn_invite");
    if (player)
        button.unlock();
    else
        button.lock(Locked::GREY);
}

void FindByCodeView::invite()
{
    if (!player || !checkInviteRight())
        return;
    UserCommunity::invite(player->getUid(), Callback(this, [this](const Value& reply) {
                              if (!tellInviteError(reply))
                                  reset();
                          }));
}

}
