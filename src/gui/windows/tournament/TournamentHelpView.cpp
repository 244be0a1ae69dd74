#include "gui/windows/tournament/TournamentHelpView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "userData/UserData.h"
#include "userData/UserSettings.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int MAX_PAGE = 5;
constexpr int BAKER = 7;

}

TournamentHelpView::TournamentHelpView(Ref<Clip> container) : OrderWindowLayout(std::move(container)) {}

TournamentHelpView::~TournamentHelpView() = default;

void TournamentHelpView::onMade()
{
    OrderWindowLayout::onMade();
    left = part<ButtonClipOver>("btn_left");
    right = part<ButtonClipOver>("btn_right");
    left->setOnClickCallback(Callback(this, [this] { selectPage(curPage - 1); }));
    right->setOnClickCallback(Callback(this, [this] { selectPage(curPage + 1); }));
}

void TournamentHelpView::onSelect()
{
    const Ref<Clip> pers = part<Clip>("pers");
    if (pers->numChildren() == 0)
        pers->addChild(Settings::getPersonMovie(BAKER, 2, true));
    selectPage(1);
    UserSettings& settings = *Game::getUser()->getSettings();
    if (!settings.wasTutor(UserSettings::Tutor::RACING))
        settings.setTutor(UserSettings::Tutor::RACING);
}

void TournamentHelpView::selectPage(int page)
{
    curPage = std::clamp(page, 1, MAX_PAGE);
    const std::string number = std::to_string(curPage);
    part<ClipText>("txt_title")->setShrinkingText($("tutor_racing_title_" + number));
    part<ClipText>("txt_text")->setShrinkingText($("tutor_racing_text_" + number));
    part<ClipText>("txt_page")->setShrinkingText(number + "/" + std::to_string(MAX_PAGE));
    left->setEnabled(curPage > 1, Locked::GREY);
    right->setEnabled(curPage < MAX_PAGE, Locked::GREY);
}

}
