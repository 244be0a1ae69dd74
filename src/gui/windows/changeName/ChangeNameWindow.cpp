/*
 * Lets the player edit his name and picture, and carries either change outward in the same order:
 * to the server through Queries, into the local personal data, then to the rest of the game as an
 * event. The name takes this path when its field loses focus, the picture when the avatar window
 * calls back. Two symbols can serve as content, so parts that one of them may lack are looked up
 * leniently.
 */
#include "gui/windows/changeName/ChangeNameWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "global/gameEvents/UserDataEvent.h"
#include "global/mobile/Mobile.h"
#include "global/mobile/social/MobileSocialConnector.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/changeName/ChooseAvatarWindow.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/UserPersonalData.h"

namespace quenbrook {

namespace {

constexpr int LONGEST_NAME = 30;
constexpr double AVATAR_WIDTH = 160;

// Call this after the personal data is updated, because listeners that read it during the event
// would otherwise get the old name or picture.
void tellOthers()
{
    Game::getInstance()->dispatchEvent(UserDataEvent(UserDataEvent::UPDATE_USER_NAME_AND_AVATAR));
}

}

Ref<ChangeNameWindow> ChangeNameWindow::of()
{
    // Callers have to expect null here; nothing is built or shown in that case.
    if (!BUILD_MOBILE && Social::loadSocialData())
        return nullptr;
    Ref<Clip> content = $clip(BUILD_MOBILE ? "user_name_content" : "user_name_content_soc");
    const double scale = BUILD_PHONE ? scaleToFit(*content, 50) : 0.5;
    auto window = make<ChangeNameWindow>(content, CommonWindowOptions{.params = {.contentScale = scale}});
    window->show();
    return window;
}

void ChangeNameWindow::onMade()
{
    CommonWindow::onMade();
    drawTexts();
    drawAvatar();
    CommonButton::text(
        $("btn_change"), CommonButtonType::GREEN,
        Callback(this, [this] { ChooseAvatarWindow::of(Callback(this, &ChangeNameWindow::onAvatarChosen)); }))
        ->replaceClip(getContent(), "btn_change_avatar");
    getContent().need("btn_change_avatar").setScale(1.28);
    // A layout without this button is accepted, and then nothing is wired.
    if (auto* connect = getContent().find<Clip>("btn_connect"))
        connect->setOnClickCallback(
            Callback(this, [] { Mobile::getSocialConnector()->showMobileChooseWindow(); }));

    inputName = make<CustomTextInput>(getContent().need<ClipText>("user_name"), false,
                                      Callback(this, &ChangeNameWindow::onFocusIn),
                                      Callback(this, &ChangeNameWindow::onFocusOut));
    inputName->setMaxChars(LONGEST_NAME);
    // Filling in the saved name does not count as a click, so userClicked is still false and the
    // first focus clears the field.
    inputName->setText(Game::getUser()->getFirstNameOnServer());
}

void ChangeNameWindow::drawTexts()
{
    // One table serves both layouts: an entry whose field is absent is skipped.
    const std::pair<const char*, std::string> texts[] = {{"title", $("user_name_title")},
                                                         {"desc", $("user_name_desc")},
                                                         {"user_name_title", $("user_name_label")},
                                                         {"desc2", $("save_progress_desc")},
                                                         {"uid", "UID: "},
                                                         {"txt_uid", Game::getUser()->getUid()}};
    for (const auto& [name, text] : texts)
        if (auto* field = getContent().find<ClipText>(name))
            field->setShrinkingText(text);
}

void ChangeNameWindow::drawAvatar()
{
    auto& holder = getContent().need<Clip>("ava.ava");
    // This runs again after a new choice, and without the removal the new picture would be stacked
    // on the old one.
    SpriteUtils::removeAllChilds(&holder);
    holder.addChild(Game::getUser()->getAvatar(AVATAR_WIDTH));
}

// The name

void ChangeNameWindow::onFocusIn()
{
    // The exchange yields the old flag and sets it in one step. The first focus sees false and
    // clears the saved name; later ones see true and keep what was typed.
    if (!std::exchange(userClicked, true))
        inputName->setText("");
}

void ChangeNameWindow::onFocusOut()
{
    const std::string name = inputName->text();
    // A field that was entered and left blank saves nothing, so the stored name stays.
    if (name.empty())
        return;
    Queries::saveUserName(name);
    Game::getUser()->getPersonalData()->setFirstNameOnServer(name);
    tellOthers();
}

// A name that is still being typed is saved, too.
void ChangeNameWindow::onHide()
{
    inputName->clearFocus();
}

// The picture

void ChangeNameWindow::onAvatarChosen(const std::string& address)
{
    Queries::saveAvatar(address);
    // The address has to be stored before drawAvatar, which asks the user data for the picture.
    Game::getUser()->getPersonalData()->setAvatarUrl(address);
    drawAvatar();
    tellOthers();
}

}
