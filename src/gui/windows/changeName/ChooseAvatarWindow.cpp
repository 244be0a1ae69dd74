/*
 * Shows a scrolling row of pictures with a larger preview and hands the chosen address to the
 * caller's callback. A click on a cell only changes the preview and the remembered address. The
 * save button passes that address on and closes the window; closing it otherwise leaves the caller
 * uninformed.
 */
#include "gui/windows/changeName/ChooseAvatarWindow.h"

#include "core/Game.h"
#include "core/buildSettings/BuildFlags.h"
#include "customDisplayObjects/ClipText.h"
#include "global/Settings.h"
#include "gui/components/PageArrows.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButton.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/controls/List.h"
#include "userData/UserData.h"
#include "userData/UserPersonalData.h"

namespace quenbrook {

namespace {

constexpr double PICTURE_WIDTH = 160;
constexpr double CELL_WIDTH = 176;
constexpr double CELL_HEIGHT = 195;
constexpr double GAP = 20;
constexpr int IN_VIEW = 4;

using Picture = ChooseAvatarWindow::Picture;

void showPicture(Clip& holder, const std::string& address)
{
    // A holder can be filled repeatedly, by a cell that gets other data or by the preview at a new
    // pick, so the former picture has to go first.
    SpriteUtils::removeAllChilds(&holder);
    holder.addChild(Player::avatarOf(address, {.width = PICTURE_WIDTH}));
}

class ChooseAvatarScrollItem : public SymbolRow<Picture> {
public:
    explicit ChooseAvatarScrollItem(Callback<const std::string&> onPick)
        : SymbolRow("user_ava_item"), onPick(std::move(onPick))
    {
    }

private:
    void onMade() override
    {
        SymbolRow::onMade();
        // The fixed size has to match the constants from which drawList works out the view and
        // page widths.
        setSize(CELL_WIDTH, CELL_HEIGHT);
        getContent().setButtonMode(true);
        getContent().setOnClickCallback(Callback(this, [this] {
            // A cell without data ignores clicks, and so does one that is touched while the list
            // is moving, so that dragging the row does not pick a picture.
            if (data<Picture>() && !owner()->isScrolling())
                onPick(data<Picture>()->address);
        }));
    }
    void fill(Picture& picture) override { showPicture(*part<Clip>("ava"), picture.address); }

    Callback<const std::string&> onPick;
};

// The network's photo comes first if there is one, then the game's own, numbered from 1. With a
// photo and a count of 3 the row has four entries.
std::vector<Ref<Picture>> allPictures()
{
    std::vector<Ref<Picture>> pictures;
    const Profile* profile = Game::getUser()->getSocialProfile();
    if (profile && !profile->photo.empty())
        pictures.push_back(make<Picture>(profile->photo));
    for (int number = 1; number <= *Settings::AVATARS_COUNT; ++number)
        pictures.push_back(make<Picture>(Settings::getAvaUrl(number)));
    return pictures;
}

}

Ref<ChooseAvatarWindow> ChooseAvatarWindow::of(OnSave onSave)
{
    Ref<Clip> content = $clip("ava_choose_content");
    const double scale = BUILD_PHONE ? scaleToFit(*content, 50) : 0.5;
    auto window = make<ChooseAvatarWindow>(content, CommonWindowOptions{.params = {.contentScale = scale}},
                                           std::move(onSave));
    window->show();
    return window;
}

ChooseAvatarWindow::ChooseAvatarWindow(Ref<Clip> content, CommonWindowOptions options, OnSave onSave)
    : CommonWindow(std::move(content), std::move(options)), onSave(std::move(onSave))
{
}

ChooseAvatarWindow::~ChooseAvatarWindow() = default;

void ChooseAvatarWindow::onMade()
{
    CommonWindow::onMade();
    part<ClipText>("title")->setShrinkingText($("choose_avatar_title"));
    part<ClipText>("desc")->setShrinkingText($("choose_avatar_desc"));
    // Starting with the current picture fills both preview and selection, so saving without a pick
    // returns the present address.
    onAvatarClick(Game::getUser()->getPersonalData()->getAvatarUrl());
    Ref<CommonButton> button =
        CommonButton::text($("save"), CommonButtonType::GREEN, Callback(this, &ChooseAvatarWindow::save));
    button->replaceClip(getContent(), "btn_save");
    button->setScale(1.5);

    drawList();
}

void ChooseAvatarWindow::drawList()
{
    const Callback<const std::string&> onPick = Callback(this, &ChooseAvatarWindow::onAvatarClick);
    // The factory keeps its own copy of onPick, since it can be called for new cells after this
    // method has returned.
    list = make<List>(Layout::row(GAP),
                      [onPick]() -> Ref<ItemRenderer> { return make<ChooseAvatarScrollItem>(onPick); });
    // Four cells with three gaps take 4 * 176 + 3 * 20 = 764. The view is 4 * 196 - 10 = 774 wide,
    // and the fifth cell starts at 784, just outside it. A page is the full 784, so each page
    // begins at the left edge of a cell.
    list->setSize(IN_VIEW * (CELL_WIDTH + GAP) - 10, CELL_HEIGHT);
    list->setPageWidth(IN_VIEW * (CELL_WIDTH + GAP));
    list->setVerticalScrolling(ScrollPolicy::Off);
    list->setSnapToPages(true);
    list->setData(allPictures());
    part<Clip>("list")->addChild(list);
    arrows = make<PageArrows>(*list, *part<ButtonClipOver>("btn_left"), *part<ButtonClipOver>("btn_right"),
                              Locked::GREY);
}

void ChooseAvatarWindow::onAvatarClick(const std::string& address)
{
    selected = address;
    showPicture(*part<Clip>("ava.ava"), address);
}

void ChooseAvatarWindow::save()
{
    // The callback gets the address before the window starts to close.
    onSave(selected);
    hide();
}

}
