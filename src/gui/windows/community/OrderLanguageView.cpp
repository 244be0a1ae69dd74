/*
 * Lets the player choose one language from a grid and reports its code. drawList makes one
 * Language for each code in the static data, marks the one already selected and gives every row
 * the same callback. A click on a row runs through onChoose, which leaves the page before it
 * passes the code on. The page puts its own container into the holder when it is constructed and
 * takes it out again in dispose.
 */
#include "gui/windows/community/OrderLanguageView.h"

#include "core/Game.h"
#include "customDisplayObjects/ClipText.h"
#include "gui/components/PageArrows.h"
#include "gui/components/SymbolRow.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButtonType.h"
#include "platform/controls/List.h"
#include "platform/display/Filter.h"
#include "staticData/StaticData.h"
#include "staticData/community/CommunitiesData.h"

namespace quenbrook {

namespace {

constexpr double WIDTH = 1250;
constexpr double HEIGHT = 515;
constexpr double GAP = 40;
constexpr int COLUMNS = 3;
constexpr int ROWS_IN_VIEW = 4;
constexpr double ROW_HEIGHT = 100;

// What one cell shows. It is constant, so another selection needs new objects and not a change in
// place.
struct Language : Counted {
    Language(std::string code, bool isSelected) : code(std::move(code)), isSelected(isSelected) {}
    const std::string code;
    const bool isSelected;
};

class OrderLanguageItem : public SymbolRow<Language> {
public:
    explicit OrderLanguageItem(Callback<const std::string&> onChoose)
        : SymbolRow("language_scroll_item"), onChoose(std::move(onChoose))
    {
    }

private:
    void onMade() override
    {
        SymbolRow::onMade();
        getContent().setButtonMode(true);
        getContent().setOnClickCallback(Callback(this, [this] {
            // A click that belongs to scrolling the list is no choice.
            if (data<Language>() && !owner()->isScrolling())
                onChoose(data<Language>()->code);
        }));
    }
    void fill(Language& language) override
    {
        selected->setVisible(language.isSelected);
        // Beside the check mark.
        text->setX(language.isSelected ? 70 : 20);
        text->setWidth(language.isSelected ? 270 : 320);
        text->setShrinkingText($("language_" + language.code));
        // The selected language is greyed and deaf to touches, so onChoose isn't reached with the
        // code that is already set. The filter and the touch are set in both cases, so that
        // refilling a row undoes the former state.
        getContent().setFilter(language.isSelected ? ButtonClipOver::LOCK_FILTER() : nullptr);
        getContent().setTouchable(!language.isSelected);
    }

    Callback<const std::string&> onChoose;
    Ref<DisplayObject> selected = part("selected");
    Ref<ClipText> text = part<ClipText>("text");
};

}

// The container is made here and not handed in as on the other pages, which is why dispose has to
// remove it.
OrderLanguageView::OrderLanguageView(Clip& holder, std::string selectedLang, OnSave onSave, Callback<> onBack)
    : OrderWindowLayout(holder.addChild($clip("language_content"))),
      selectedLang(std::move(selectedLang)),
      onSave(std::move(onSave)),
      onBack(std::move(onBack))
{
}

OrderLanguageView::~OrderLanguageView() = default;

void OrderLanguageView::dispose()
{
    // Done before the base class disposes, while the container can still be reached.
    getContainer().removeFromParent(true);
    OrderWindowLayout::dispose();
}

void OrderLanguageView::onMade()
{
    OrderWindowLayout::onMade();
    part<ClipText>("txt_language_desc")->setShrinkingText($("community_language_desc"));
    putButton("btn_back", "back", CommonButtonType::GREEN, [this] { onBack(); });
    drawList();
}

void OrderLanguageView::drawList()
{
    std::vector<Ref<Language>> languages;
    for (const std::string& code : Game::getStaticData()->getCommunityesData()->getLanguages())
        languages.push_back(make<Language>(code, code == selectedLang));

    Layout layout = Layout::tiledRows(COLUMNS);
    layout.horizontalGap = GAP;
    // Each page begins with a row and ends with a whole one.
    layout.verticalGap = HEIGHT / ROWS_IN_VIEW - ROW_HEIGHT;
    layout.horizontalAlign = HorizontalAlign::Center;
    layout.isVirtual = false;
    // The rows get a copy of this callback; it leads back to the page.
    const OnSave choose = Callback(this, &OrderLanguageView::onChoose);
    list = make<List>(layout, [choose]() -> Ref<ItemRenderer> { return make<OrderLanguageItem>(choose); });
    list->setSize(WIDTH, HEIGHT);
    list->setHorizontalScrolling(ScrollPolicy::Off);
    list->setSnapToPages(true);
    list->setSnapToPixels(true);
    list->setData(languages);
    part<Clip>("scroll_container")->addChild(list);
    arrows = make<PageArrows>(*list, *part<ButtonClipOver>("btn_up"), *part<ButtonClipOver>("btn_down"),
                              Locked::GREY);
}

// The way back ends this page.
void OrderLanguageView::onChoose(const std::string& language)
{
    // The reference points into the data of the clicked row, which may go away with the page in
    // onBack, so the code is copied first.
    const std::string chosen = language;
    onBack();
    onSave(chosen);
}

}
