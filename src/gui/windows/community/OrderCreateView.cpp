/*
 * Lets a player found a community or edit his own with the same form. onSelect decides which of
 * the two it is and loads the fields from the player's community or from a temporary one. Emblem
 * and language are picked on other pages of the window and kept here as members, while names, type
 * and level stay in their controls. onCreate gathers both kinds into a Community and hands it to
 * the window. The main button follows the state: its label and price depend on the mode, its lock
 * on the two texts.
 */
#include "gui/windows/community/OrderCreateView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "customDisplayObjects/CustomTextInput.h"
#include "global/GameChecks.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "gui/windows/InfoWindow.h"
#include "gui/windows/community/CommunityEmblemClip.h"
#include "gui/windows/community/CommunitySlider.h"
#include "gui/windows/community/OrderWindow.h"
#include "otherutils/SpriteUtils.h"
#include "staticData/StaticData.h"
#include "staticData/community/CommunitiesData.h"
#include "staticData/items/Item.h"
#include "userData/UserData.h"
#include "userData/community/UserCommunity.h"

#include <algorithm>

namespace quenbrook {

namespace {

constexpr int LONGEST_NAME = 30;
constexpr int LONGEST_DESCRIPTION = 80;
constexpr double EMBLEM_SCALE = 0.7;
constexpr double MAIN_BUTTON_WIDTH = 480;

// None where a new community is free.
ItemCount* initPrice()
{
    // A price with a count of 0 is treated like a missing one, so callers need to test only the
    // pointer.
    ItemCount* price = Game::getStaticData()->getCommunityesData()->getInitPrice();
    return price && price->getCount() > 0 ? price : nullptr;
}

bool isBlank(const std::string& text)
{
    // True for an empty text as well, since nothing but spaces, tabs and line breaks is found in
    // it.
    return text.find_first_not_of(" \t\r\n") == std::string::npos;
}

}

OrderCreateView::OrderCreateView(Ref<Clip> container, OrderWindow& window)
    : OrderWindowLayout(std::move(container)), window(&window)
{
}

OrderCreateView::~OrderCreateView() = default;

void OrderCreateView::onMade()
{
    OrderWindowLayout::onMade();
    const std::pair<const char*, const char*> labels[] = {
        {"txt_name", "community_comm_name"}, {"txt_desc", "community_description"},
        {"txt_emblem", "community_emblem"},  {"txt_language", "community_language"},
        {"txt_type", "community_type"},      {"txt_min_level", "community_min_level"},
    };
    for (const auto& [name, key] : labels)
        part<ClipText>(name)->setShrinkingText($(key));
    nameInput = drawInput("txt_name_input", LONGEST_NAME, false);
    descInput = drawInput("txt_desc_input", LONGEST_DESCRIPTION, true);

    std::vector<CommunitySlider::Field> types;
    // The key of a field is the type's id, so getSelectedKey can be stored in the community
    // without a conversion.
    for (int type : {Community::TYPE_EVERYONE, Community::TYPE_REQUEST, Community::TYPE_INVITE})
        types.push_back({type, $(Community::typeKey(type))});
    typeSlider = make<CommunitySlider>(*part<Clip>("type"), std::move(types));
    levelSlider = make<CommunitySlider>(*part<Clip>("level"), CommunitySlider::levels());
}

Ref<CustomTextInput> OrderCreateView::drawInput(const char* name, int longest, bool isMultiline)
{
    Ref<CustomTextInput> input = make<CustomTextInput>(*part<ClipText>(name), isMultiline);
    input->setMaxChars(longest);
    // Typing in either field rechecks both, because the main button needs the two of them filled.
    input->addEventListener(Control::CHANGE, Callback(this, &OrderCreateView::checkBtn));
    return input;
}

void OrderCreateView::onSelect()
{
    // Null for a player without a community, and from here on that is what tells founding from
    // editing. Selecting the page loads everything anew, so texts and choices that were not saved
    // are replaced.
    edited = Ref(Game::getUser()->getUserCommunity()->getCommunity());
    const Ref<Community> shown = edited ? edited : Community::getTempCommunity();
    nameInput->setText(shown->getName());
    descInput->setText(shown->getDescription());
    typeSlider->setSelectedKey(shown->getTypeId());
    levelSlider->setSelectedKey(shown->getMinLevel());
    emblem = shown->getEmblem();
    language = shown->getLanguage();
    drawEmblem();
    drawLanguage();
    // Comes last: it needs edited for the label, and the filled inputs for the lock.
    drawMainButton();
}

void OrderCreateView::drawEmblem()
{
    putButton("btn_change_emblem", "edit", CommonButtonType::GREEN, [this] {
        auto choose = [this](const CommunitiesEmblem& chosen) {
            emblem = chosen;
            drawEmblem();
        };
        // The emblem is read at the click, so the page opens with the latest choice even if it was
        // changed several times.
        window->showEmblemView(emblem, Callback(this, choose));
    });
    Clip& holder = *part<Clip>("emblem_icon");
    // Redrawn after a choice, the holder would otherwise pile up one emblem on another.
    SpriteUtils::removeAllChilds(&holder);
    holder.addChild(make<CommunityEmblemClip>(emblem, EMBLEM_SCALE));
}

void OrderCreateView::drawLanguage()
{
    putButton("btn_change_language", "language_" + language, CommonButtonType::GREEN, [this] {
        auto choose = [this](const std::string& chosen) {
            language = chosen;
            drawLanguage();
        };
        window->showLanguageView(language, Callback(this, choose));
    });
}

// The main button

void OrderCreateView::drawMainButton()
{
    // Made anew at each selection, because the player may have founded or left a community since,
    // which changes label and price.
    mainBtn = newMainButton();
    mainBtn->setWidth(MAIN_BUTTON_WIDTH);
    mainBtn->alignContentByWidth();
    Clip& holder = *part<Clip>("main_button");
    SpriteUtils::removeAllChilds(&holder);
    holder.addChild(mainBtn);
    checkBtn();
}

Ref<CommonButton> OrderCreateView::newMainButton()
{
    const auto onClick = Callback(this, &OrderCreateView::onCreate);
    const ItemCount* price = initPrice();
    // Saving changes costs nothing here, whatever the founding price. With a price of 500 a new
    // community gets "create_for" with 500 and the item's picture; without one it gets plain
    // "create".
    if (edited || !price)
        return CommonButton::text($(edited ? "save" : "create"), CommonButtonType::GREEN, onClick);
    return CommonButton::ofItemCount($("create_for", price->getCount()), price->getItem(),
                                     CommonButtonType::GREEN, onClick);
}

bool OrderCreateView::isFilled() const
{
    return !isBlank(nameInput->text()) && !isBlank(descInput->text());
}

void OrderCreateView::checkBtn()
{
    // The inputs exist before the button does, and a change of their text may call this in
    // between.
    if (!mainBtn)
        return;
    if (isFilled())
        mainBtn->unlock();
    else
        mainBtn->lock(Locked::GREY);
}

void OrderCreateView::onCreate()
{
    // The same test as for the lock, repeated so that a blank field cannot reach the window, and
    // with a message that says why.
    if (!isFilled()) {
        InfoWindow::ofOk($("attention"), $("community_empty_field"));
        return;
    }
    ItemCount* price = initPrice();
    // Only founding is paid for, so an edit skips the check. If the check fails, the form stays as
    // it is.
    if (!edited && price && !Game::getChecks()->price(*price))
        return;
    // An edit is written to a copy, so the player's own community is not altered by this page.
    const Ref<Community> community = edited ? edited->copy() : Community::getTempCommunity();
    community->setName(nameInput->text());
    community->setDescription(descInput->text());
    community->setTypeId(typeSlider->getSelectedKey());
    community->setMinLevel(levelSlider->getSelectedKey());
    community->setEmblem(emblem);
    community->setLanguage(language);
    if (edited)
        window->updateCommunity(*community);
    else
        window->createCommunity(*community);
}

}
