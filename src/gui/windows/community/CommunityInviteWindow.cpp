#include "gui/windows/community/CommunityInviteWindow.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/community/CommunityEmblemClip.h"
#include "gui/windows/community/PageParts.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "swfParser/Builders.h"
#include "userData/Player.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"

namespace quenbrook {

namespace {

constexpr double AVATAR_WIDTH = 160;
constexpr double EMBLEM_SCALE = 1.4;
constexpr double BUTTON_SCALE = 1.28;

}

Ref<CommunityInviteWindow> CommunityInviteWindow::of(const Player& player)
{
    Ref<CommunityInviteWindow> window = make<CommunityInviteWindow>(player);
    window->show();
    return window;
}

CommunityInviteWindow::CommunityInviteWindow(const Player& player)
    : CommonWindow($clip("community_invite_content"), {.params = {.contentScale = 0.6}}), player(&player)
{
}

CommunityInviteWindow::~CommunityInviteWindow() = default;

void CommunityInviteWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("txt_title")->setShrinkingText($("community_invite_title"));
    part<ClipText>("txt_desc")->setShrinkingText($("community_invite_desc"));
    drawPlayer();
    if (const Community* mine = Game::getUser()->getUserCommunity()->getCommunity())
        part<Clip>("emblem")->addChild(make<CommunityEmblemClip>(mine->getEmblem(), EMBLEM_SCALE));

    Ref<CommonButton> button = CommonButton::text($("btn_invite"), CommonButtonType::GREEN,
                                                  Callback(this, &CommunityInviteWindow::invite));
    button->replaceClip(getContent(), "btn");
    button->setScale(BUTTON_SCALE);
}

void CommunityInviteWindow::drawPlayer()
{
    showName(*part<ClipText>("txt_name"), getShownName(*player));
    part<ClipText>("txt_level")->setShrinkingText(std::to_string(player->getLevel()));
    for (const char* name : {"txt_level", "level_back"})
        part(name)->setVisible(player->getLevel() >= 1);
    Ref<Clip> avatar = part<Clip>("avatar.ava");
    SpriteUtils::removeAllChilds(avatar.get());
    avatar->addChild(player->getAvatar({.width = AVATAR_WIDTH}));
}

void CommunityInviteWindow::invite()
{
    UserCommunity::invite(player->getUid(), Callback(this, &CommunityInviteWindow::onInvited));
}

void CommunityInviteWindow::onInvited(const Value& reply)
{
    hide();
    const int error = reply["users"][player->getUid()]["cmmnt"]["error"].toInt();
    if (error != 0)
        InfoWindow::ofOk($("attention"), $("invite_error_" + std::to_string(error)));
}

}
