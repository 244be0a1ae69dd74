/*
 * Starts a display on the runtime of the app test, and puts named objects on its stage or in a
 * given container. At the end the listeners are removed before the display is disposed of, so that
 * nothing that happens during disposal calls back into a test whose own members are already
 * destroyed.
 */
#include "tests/kit/ScreenTest.h"

namespace quenbrook {

namespace {

// Works down the whole tree, the object itself included, so listeners on nested containers go too.
void dropListeners(DisplayObject& object)
{
    object.removeEventListeners();
    if (auto* container = dynamic_cast<DisplayObjectContainer*>(&object))
        for (int i = 0; i < container->numChildren(); ++i)
            dropListeners(*container->getChildAt(i));
}

}

ScreenTest::ScreenTest(Facts facts) : AppTest(std::move(facts)), display(make<Display>(*runtime))
{
    display->resize(1000, 600);
    display->start();
}

ScreenTest::~ScreenTest()
{
    // Those of the test point to its variables, which are gone.
    dropListeners(stage());
    display->dispose();
}

Ref<Quad> ScreenTest::addQuad(std::string name, const Rectangle& place, DisplayObjectContainer* parent)
{
    auto quad = make<Quad>(place.width, place.height);
    quad->setName(std::move(name));
    quad->moveTo({place.x, place.y});
    return (parent ? parent : &stage())->addChild(quad);
}

Ref<Sprite> ScreenTest::addSprite(std::string name, Point place, DisplayObjectContainer* parent)
{
    auto sprite = make<Sprite>();
    sprite->setName(std::move(name));
    sprite->moveTo(place);
    return (parent ? parent : &stage())->addChild(sprite);
}

}
