#include "core/controllers/ResourcesList.h"
#include "customDisplayObjects/ClipText.h"
#include "global/GameChecks.h"
#include "gui/components/commonButton/ButtonClipOver.h"
#include "gui/components/commonButton/CommonButton.h"
#include "platform/display/Quad.h"
#include "platform/display/Stage.h"
#include "resources/MissingArt.h"
#include "swfParser/Builders.h"
#include "tests/kit/Fingers.h"
#include "tests/kit/GameTest.h"

namespace quenbrook {
namespace {

class Buttons : public GameTest {
protected:
    Buttons()
    {
        startGame();
        loadArt();
        startPlayer();
        // Above the loading screen.
        layer = Game::getStage()->addChild(make<Sprite>());
    }

    Ref<Clip> picture(double width, double height)
    {
        Ref<Clip> clip = make<Clip>();
        Ref<Quad> quad = clip->addChild(make<Quad>(width, height));
        quad->moveTo({-width / 2, -height / 2});
        return clip;
    }

    Ref<ButtonClipOver> layoutButton(Point place)
    {
        Ref<ButtonClipOver> button = layer->addChild(make<ButtonClipOver>());
        button->addChild(make<Quad>(100, 50));
        button->moveTo(place);
        return button;
    }

    void tap(const DisplayObject& object)
    {
        fingers.press(object);
        step();
        fingers.release();
        step();
    }

    Fingers fingers;
    Ref<Sprite> layer;
    int clicks = 0;
};

TEST_F(Buttons, FitTheirContent)
{
    Ref<CommonButton> button = layer->addChild(CommonButton::text("Ok", "btn_green"));
    EXPECT_NEAR(button->getBounds(button.get()).width, 250, 1);
    double height = button->height();
    button->setHeight(10);
    EXPECT_EQ(button->height(), height);

    button->setIcon(picture(50, 50));
    double withIcon = button->getContent()->width() + 20;
    EXPECT_NEAR(button->getBounds(button.get()).width, withIcon, 1);
    button->setText("Much longer");
    EXPECT_GT(button->getBounds(button.get()).width, withIcon + 50);

    button->setWidth(120);
    button->alignContentByWidth();
    EXPECT_LE(button->getContent()->width(), 120);
    EXPECT_TRUE(MissingArt::lines().empty());
}

TEST_F(Buttons, TakeThePlaceOfAPlaceholder)
{
    Ref<Clip> layout = layer->addChild(make<Clip>());
    layout->addChild(make<Quad>(10, 10));
    Ref<Quad> placeholder = layout->addChild(make<Quad>(300, 10));
    placeholder->moveTo({20, 30});
    layout->setMember("btn_ok", placeholder);
    layout->addChild(make<Quad>(10, 10));

    Ref<CommonButton> button = CommonButton::text("Ok", "btn_blue");
    button->replaceClip(*layout, "btn_ok");
    EXPECT_EQ(layout->find("btn_ok"), button.get());
    EXPECT_EQ(layout->getChildIndex(button.get()), 1);
    EXPECT_NEAR(button->getBounds(button.get()).width, 300, 1);
    EXPECT_EQ(button->y(), 30);
    EXPECT_TRUE(placeholder->isDisposed());
}

TEST_F(Buttons, ClickOnlyWhenUnlocked)
{
    Ref<CommonButton> button =
        layer->addChild(CommonButton::text("Ok", "btn_green", Callback([this] { ++clicks; })));
    tap(*button);
    EXPECT_EQ(clicks, 1);
    button->lock(Locked::GREY);
    tap(*button);
    EXPECT_EQ(clicks, 1);
    button->unlock();
    tap(*button);
    EXPECT_EQ(clicks, 2);

    Ref<ButtonClipOver> arrow = layoutButton({400, 200});
    arrow->setOnClickCallback(Callback([this] { ++clicks; }));
    arrow->setEnabled(false, Locked::GREY);
    tap(*arrow);
    EXPECT_EQ(clicks, 2);
    arrow->setEnabled(true, Locked::GREY);
    tap(*arrow);
    EXPECT_EQ(clicks, 3);
}

TEST_F(Buttons, ADearClickWantsASecondTap)
{
    Ref<ButtonClipOver> button = layoutButton({400, 200});
    button->setOnClickCallback(Callback([this] { ++clicks; }));
    button->setDoubleConfirm(true);
    tap(*button);
    EXPECT_EQ(clicks, 0);
    play(3.1);
    tap(*button);
    EXPECT_EQ(clicks, 0) << "the first tap is forgotten after 3 s";
    play(1);
    tap(*button);
    EXPECT_EQ(clicks, 1);
}

TEST_F(Buttons, ASquashLeavesTheScaleAsItWas)
{
    Ref<Quad> icon = layer->addChild(make<Quad>(10, 10));
    icon->setScaleX(0.7);
    ButtonClipOver::onSomeTouch(*icon);
    play(0.1);
    EXPECT_NE(icon->scaleX(), 0.7);
    ButtonClipOver::onSomeTouch(*icon);
    play(0.25);
    EXPECT_EQ(icon->scaleX(), 0.7);
    EXPECT_EQ(icon->scaleY(), 1);
}

}
}
