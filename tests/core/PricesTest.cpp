/*
 * Checks how prices are laid out by TextFormating: beside a picture on either side, and crossed
 * out. The rows are made from clips of the game's art, so the fixture has to start the game and
 * load the art first.
 */
#include "customDisplayObjects/Clip.h"
#include "otherutils/TextFormating.h"
#include "platform/display/Quad.h"
#include "platform/display/TextField.h"
#include "swfParser/Builders.h"
#include "tests/kit/GameTest.h"

#include <cmath>

namespace quenbrook {
namespace {

class Prices : public GameTest {
protected:
    Prices()
    {
        startGame();
        loadArt();
    }

    static double middle(const DisplayObject& object) { return object.y() + object.height() / 2; }
};

TEST_F(Prices, StandBesideTheirPictures)
{
    // A flat picture and a tall one, as the centring must hold whichever of the two, text or
    // picture, is higher.
    for (double height : {10, 200}) {
        Ref<Quad> right = make<Quad>(50, height), left = make<Quad>(50, height);
        Ref<Clip> row = TextFormating::getTextWithImageRight("1,000", *$clip("button_cross_text"), right);
        DisplayObject& text = row->need("text");
        // The picture starts 20 beyond the text's width, which is rounded down first.
        EXPECT_EQ(right->x(), std::floor(text.width()) + 20);
        EXPECT_NEAR(middle(*right), middle(text), 1) << height;

        row = TextFormating::getTextWithImageLeft("1,000", *$clip("button_cross_text"), left);
        EXPECT_EQ(left->x(), 0);
        // The picture is 50 wide and the gap 5, so the text starts at 55.
        EXPECT_EQ(row->need("text").x(), 55);
        EXPECT_NEAR(middle(*left), middle(row->need("text")), 1) << height;
    }
}

TEST_F(Prices, OldOnesAreCrossedOut)
{
    Ref<Clip> price = TextFormating::getStrokeOutText("$199.99");
    EXPECT_EQ(price->need<TextField>("text").text(), "$199.99");
    // The cross is fitted to the text's width; the tolerance allows for rounding.
    EXPECT_NEAR(price->need("cross").width(), price->need("text").width(), 0.01);
}

}
}
