#include "gui/windows/community/CommunityModeChooseWindow.h"

#include "controllers/LegendsController.h"
#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipAnim.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "global/controllers/NotifyController.h"
#include "gui/components/ClipLoader.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/containers/MainContainer.h"
#include "gui/hud/NotifyBadge.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/community/OrderWindow.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/display/Quad.h"
#include "staticData/StaticData.h"
#include "staticData/community/CommunitiesData.h"
#include "staticData/leagues/PVPLeague.h"
#include "swfParser/Builders.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"
#include "userData/pvp/UserPVPData.h"
#include "userData/racing/GlobalRacing.h"

namespace quenbrook {

namespace {

// The light of an entry is cut off there, in the content's units from its middle.
constexpr Rectangle RAYS[] = {
    {-154, 0, 608, 700}, {-304, 0, 608, 700}, {-304, 0, 608, 700}, {-304, 0, 458, 700}};
constexpr double ORDER_SCALE = 0.8;
constexpr double DRAGON_SCALE = 3;
constexpr double LEGENDS_SCALE = 0.6;
constexpr double HIGHLIGHTED = 1.2;

void centre(ClipLoader& picture)
{
    picture.moveTo({-picture.width() / 2, -picture.height() / 2});
}

bool hasNews(int entry)
{
    switch (entry) {
    case 0:
        return NotifyController::needPVPNotify();
    case 1:
        return NotifyController::needOrderNotify();
    case 2:
        return NotifyController::needTournamentNotify() || NotifyController::needPetNotify();
    default:
        return false;
    }
}

}

Ref<CommunityModeChooseWindow> CommunityModeChooseWindow::of()
{
    auto window = make<CommunityModeChooseWindow>();
    window->show();
    return window;
}

CommunityModeChooseWindow::CommunityModeChooseWindow()
    : CommonWindow($clip("community_mode_choose_content"), {.params = {.contentScale = 0.6}}),
      communityLevel(Game::getStaticData()->getCommunityesData()->getMinLevel())
{
}

CommunityModeChooseWindow::~CommunityModeChooseWindow() = default;

void CommunityModeChooseWindow::onMade()
{
    CommonWindow::onMade();
    part("frame")->setTouchable(false);
    part<ClipText>("txt_title")->setShrinkingText($("community_mode_choose_title"));
    SpriteUtils::setBlendModeInAllImages(*part("glow"), BlendMode::Add);
    for (int entry = 0; entry < BOOKMARKS_COUNT; ++entry)
        drawEntry(entry);
}

Ref<Clip> CommunityModeChooseWindow::partOf(const char* kind, int entry) const
{
    return Ref(getContent().find<Clip>(kind + std::to_string(entry)));
}

bool CommunityModeChooseWindow::isOpen(int entry) const
{
    return entry == BOOKMARK_ADVENTURE || entry == BOOKMARK_LEGENDS ||
           Game::getUser()->getLevel() >= communityLevel;
}

void CommunityModeChooseWindow::drawEntry(int entry)
{
    drawRays(entry);
    drawPicture(entry);
    drawButton(entry);
    drawBadge(entry);
    if (DisplayObject* lock = getContent().find("lock_" + std::to_string(entry)))
        lock->setVisible(!isOpen(entry));
    if (!isOpen(entry))
        return;
    const Ref<Clip> picture = partOf("img_", entry);
    picture->setButtonMode(true);
    picture->setOnClickCallback(Callback(this, [this, entry] { onClick(entry); }));
    if (BUILD_MOBILE)
        return;
    for (const Ref<Clip>& hovered : {picture, partOf("btn_", entry)}) {
        hovered->setOnOverCallback(Callback(this, [this, entry] { highlight(entry); }));
        hovered->setOnOutCallback(Callback(this, [this] { highlight(-1); }));
    }
}

void CommunityModeChooseWindow::drawPicture(int entry)
{
    const Ref<Clip> holder = partOf("img_", entry);
    const auto onLoad = Callback(holder.get(), centre);
    if (!isOpen(entry))
        holder->setAlpha(0.5);
    if (entry == BOOKMARK_ADVENTURE)
        holder->addChild(
            Settings::getPVPSwordImage(Game::getUser()->getPVP()->getLeague()->getId(), 1, onLoad));
    if (entry == BOOKMARK_ORDER)
        holder->addChild(ClipLoader::of("img/pvp/icon_menu_order.png", ORDER_SCALE, {.onLoad = onLoad}));
    if (entry == BOOKMARK_LEGENDS)
        holder->addChild(ClipLoader::of("img/legends.png", LEGENDS_SCALE, {.onLoad = onLoad}));
    if (entry != BOOKMARK_TOURNAMENT)
        return;
    if (const Ref<ClipAnim> dragon = $anim("com_dragon_1", {}, "idle")) {
        dragon->setScale(DRAGON_SCALE);
        holder->addChild(dragon);
    }
}

void CommunityModeChooseWindow::drawRays(int entry)
{
    for (const char* kind : {"back_ray_", "top_ray_"}) {
        const Ref<Clip> holder = partOf(kind, entry);
        holder->setTouchable(false);
        const Ref<ClipAnim> light = $anim("com_light_c", {}, "idle");
        if (light)
            holder->addChild(light);
        const Rectangle& room = RAYS[entry];
        const Ref<Quad> mask = make<Quad>(room.width, room.height);
        mask->moveTo({room.x, room.y});
        holder->setMask(mask);
    }
    partOf("top_ray_", entry)->setAlpha(0.5);
    highlight(-1);
}

void CommunityModeChooseWindow::drawButton(int entry)
{
    constexpr const char* labels[] = {"adventure", "order", "tournament", "legends"};
    const std::string label = isOpen(entry) ? $(labels[entry]) : $("from_level", communityLevel);
    const Ref<CommonButton> button =
        CommonButton::text(label, CommonButtonType::GREEN, Callback(this, [this, entry] { onClick(entry); }));
    button->replaceClip(getContent(), "btn_" + std::to_string(entry));
    if (!isOpen(entry))
        button->lock(Locked::GREY);
}

void CommunityModeChooseWindow::drawBadge(int entry)
{
    const Ref<Clip> holder = partOf("notify_", entry);
    if (!holder)
        return;
    holder->setTouchable(false);
    holder->addChild(make<NotifyBadge>())->setShown(hasNews(entry));
}

void CommunityModeChooseWindow::highlight(int highlighted)
{
    for (int entry = 0; entry < BOOKMARKS_COUNT; ++entry) {
        partOf("back_ray_", entry)->setVisible(BUILD_MOBILE || entry == highlighted);
        partOf("top_ray_", entry)->setVisible(!BUILD_MOBILE && entry == highlighted);
        partOf("img_", entry)->setScale(entry == highlighted ? HIGHLIGHTED : 1);
    }
}

// Where they lead

void CommunityModeChooseWindow::onClick(int entry)
{
    if (entry == BOOKMARK_TOURNAMENT)
        return playRace();
    hide();
    if (entry == BOOKMARK_ADVENTURE)
        Game::getMainContainer()->toPVP({});
    else if (entry == BOOKMARK_ORDER)
        OrderWindow::of();
    else
        Game::getLegendsController()->showWindow();
}

void CommunityModeChooseWindow::playRace()
{
    if (!Game::getUser()->getUserCommunity()->getCommunity()) {
        InfoWindow::ofOk($("attention"), $("tournament_no_community_desc"), $("got_it"));
        return;
    }
    hide();
    GlobalRacing::showRacingWindow();
}

}
