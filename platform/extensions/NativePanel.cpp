/*
 * Draws a question and its answers as a card over a shaded window, and hands the index of the
 * clicked button to a callback. The drawing is made anew from the stored text and choices whenever
 * the stage changes its size, so no measure has to be kept between two drawings. A click takes the
 * panel away before the answer goes out.
 */
#include "platform/extensions/NativePanel.h"

#include "platform/runtime/Runtime.h"

namespace quenbrook {

namespace {

constexpr int SHADE_COLOR = 0x101820, CARD_COLOR = 0xF6F2E8, TEXT_COLOR = 0x2B2B33;

}

NativePanel::NativePanel(std::string text, std::vector<std::string> choices, Callback<int> onChoice)
    : text(std::move(text)), choices(std::move(choices)), onChoice(std::move(onChoice))
{
}

void NativePanel::onMade()
{
    OverlayControl::onMade();
    Runtime::current().nativeStage().addEventListener(NativeStage::RESIZE,
                                                      Callback(this, &NativePanel::draw));
    draw();
}

void NativePanel::draw()
{
    removeChildren(true);
    const double width = Runtime::current().nativeStage().width();
    const double height = Runtime::current().nativeStage().height();
    const double unit = std::min(width, height) / 20;
    addChild(make<Quad>(width, height, SHADE_COLOR))->setAlpha(0.7);

    const double buttonHeight = 1.8 * unit, textHeight = 5 * unit;
    const double step = buttonHeight + 0.5 * unit;
    // In a window of 800 by 600 the unit is 30, a button is 54 high and a step 69, so two choices
    // make a card of 540 by 348.
    const Point card{std::min(width, 18 * unit), textHeight + double(choices.size()) * step + 2 * unit};
    Ref<Sprite> content = addChild(make<Sprite>());
    // A card higher than the window shrinks to fit: with ten choices it needs 900, so a height of
    // 600 gives a scale of 2/3. The position below counts with the scaled size.
    content->setScale(std::min(1.0, height / card.y));
    content->moveTo({(width - card.x * content->scale()) / 2, (height - card.y * content->scale()) / 2});
    content->addChild(make<Quad>(card.x, card.y, CARD_COLOR));

    TextFormat format;
    format.size = unit;
    format.color = TEXT_COLOR;
    const double room = card.x - 2 * unit;
    Ref<TextField> question = content->addChild(make<TextField>(room, textHeight, text, format));
    question->setAutoScale(true);
    question->moveTo({unit, unit});
    for (size_t i = 0; i < choices.size(); ++i) {
        auto onClick = Callback(this, [this, i] { choose(int(i)); });
        content->addChild(make<OverlayButton>(room, buttonHeight, choices[i], onClick))
            ->moveTo({unit, textHeight + 1.5 * unit + double(i) * step});
    }
}

void NativePanel::choose(int choice)
{
    // Moved into a local first, because the removal may end the panel and its field with it.
    Callback<int> answer = std::exchange(onChoice, {});
    removeFromParent(true);
    answer(choice);
}

}
