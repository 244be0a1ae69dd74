/*
 * Lets the player put an emblem together from a back, an icon and a colour for each, with a large
 * preview. Colour taps and carousel turns go through setters passed as member pointers, so one
 * function serves both rows and another both carousels. After a change refreshEmblem brings the
 * preview and the colour marks in line with the emblem.
 */
#include "gui/windows/community/OrderEmblemView.h"

#include "customDisplayObjects/ClipText.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/community/CommunityEmblemClip.h"
#include "gui/windows/community/EmblemCarousel.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

constexpr double BUTTON_SCALE = 1.1;
constexpr double PREVIEW_SCALE = 2;
constexpr double TURN_TIME = 0.8;

}

// The page adds its own clip to the holder and works on a copy of the emblem, so the caller's one
// stays unchanged.
OrderEmblemView::OrderEmblemView(Clip& holder, const CommunitiesEmblem& emblem, OnSave onSave,
                                 Callback<> onBack)
    : OrderWindowLayout(holder.addChild($clip("emblem_content"))),
      emblem(emblem),
      onSave(std::move(onSave)),
      onBack(std::move(onBack))
{
}

OrderEmblemView::~OrderEmblemView() = default;

void OrderEmblemView::dispose()
{
    // The counterpart of the constructor, which added this clip to the holder.
    getContainer().removeFromParent(true);
    OrderWindowLayout::dispose();
}

void OrderEmblemView::onMade()
{
    OrderWindowLayout::onMade();
    part<ClipText>("tfEmblem")->setShrinkingText($("community_emblem"));
    part<ClipText>("desc")->setShrinkingText($("community_emblem_desc"));
    drawButtons();
    drawColors("back_colors", &CommunitiesEmblem::setBackColorId);
    drawColors("emblem_colors", &CommunitiesEmblem::setIconColorId);
    emblemClip = part<Clip>("emblem")->addChild(make<CommunityEmblemClip>(emblem, PREVIEW_SCALE));
    backs = newCarousel("back", CommunitiesEmblem::BACKS, &CommunitiesEmblem::setBackId);
    icons = newCarousel("icon", CommunitiesEmblem::ICONS, &CommunitiesEmblem::setIconId);
    // Needs the preview and both carousels, so it comes after all three.
    turnToParts();
}

void OrderEmblemView::drawButtons()
{
    // The way back ends this page.
    putButton("btn_back", "back", CommonButtonType::ORANGE, [this] { onBack(); }).setScale(BUTTON_SCALE);
    auto save = [this] {
        onBack();
        onSave(emblem);
    };
    putButton("btn_save", "save", CommonButtonType::GREEN, save).setScale(BUTTON_SCALE);
    auto surprise = [this] {
        emblem.random();
        // Random parts come from no tap, so the carousels have to be turned to them.
        turnToParts();
    };
    putButton("btn_rnd", "community_edit_random", CommonButtonType::ORANGE, surprise).setScale(BUTTON_SCALE);
}

void OrderEmblemView::drawColors(const std::string& row, SetPart setColor)
{
    // The mark lies over a colour and would otherwise take the taps meant for it.
    part(row + ".check")->setTouchable(false);
    for (int id = 0; id < static_cast<int>(CommunitiesEmblem::COLORS.size()); ++id) {
        Ref<Clip> color = part<Clip>(row + ".col_" + std::to_string(id));
        // The first child is the part that is tinted, with the same id that a tap on it will set.
        CommunitiesEmblem::applyColorOnClip(*color->getChildAt(0), id);
        color->setOnClickCallback(Callback(this, [this, id, setColor] {
            (emblem.*setColor)(id);
            refreshEmblem();
        }));
    }
}

Ref<EmblemCarousel> OrderEmblemView::newCarousel(const char* kind, int count, SetPart setId)
{
    auto choose = [this, setId](int id) {
        (emblem.*setId)(id);
        refreshEmblem();
    };
    return make<EmblemCarousel>(part<Clip>(kind), kind, count, Callback(this, choose));
}

void OrderEmblemView::turnToParts()
{
    backs->show(emblem.getBackId(), TURN_TIME);
    icons->show(emblem.getIconId(), TURN_TIME);
    // Called here as well, since a random emblem may differ only in its colours, which the
    // carousels do not show.
    refreshEmblem();
}

void OrderEmblemView::refreshEmblem()
{
    emblemClip->update(emblem);
    auto check = [this](const std::string& row, int color) {
        // A colour without a clip in this row leaves the mark where it was. Colour 3 of the backs
        // is looked up as "back_colors.col_3".
        if (const auto* chosen = getContainer().find(row + ".col_" + std::to_string(color)))
            part(row + ".check")->setX(chosen->x());
    };
    check("back_colors", emblem.getBackColorId());
    check("emblem_colors", emblem.getIconColorId());
}

}
