#include "otherutils/SpriteUtils.h"

#include "platform/base/Numbers.h"
#include "platform/display/Filter.h"
#include "platform/display/RenderTexture.h"
#include "platform/display/Renderer.h"
#include "platform/display/Stage.h"
#include "platform/display/TextField.h"

namespace quenbrook {

// ---- Removing and finding

void SpriteUtils::removeFromParent(DisplayObject* movie, bool dispose)
{
    if (movie)
        movie->removeFromParent(dispose);
}

void SpriteUtils::removeAllChilds(DisplayObjectContainer* movie, bool dispose)
{
    while (movie && movie->numChildren() > 0)
        movie->removeChildAt(0, dispose);
}

std::vector<Ref<DisplayObject>> SpriteUtils::getAllChildrens(DisplayObjectContainer& container)
{
    std::vector<Ref<DisplayObject>> found;
    for (int i = 0; i < container.numChildren(); ++i) {
        DisplayObject* child = container.getChildAt(i);
        if (auto* inner = dynamic_cast<DisplayObjectContainer*>(child))
            std::ranges::copy(getAllChildrens(*inner), std::back_inserter(found));
        else
            found.push_back(Ref(child));
    }
    return found;
}

DisplayObject* SpriteUtils::getDisplayObject(DisplayObject* displayObject, std::string_view path)
{
    size_t end = path.find('.');
    auto* container = dynamic_cast<DisplayObjectContainer*>(displayObject);
    DisplayObject* child = container ? container->getChildByName(path.substr(0, end)) : nullptr;
    return !child || end == std::string_view::npos ? child : getDisplayObject(child, path.substr(end + 1));
}

TextField* SpriteUtils::getTextField(DisplayObject* displayObject, std::string_view path)
{
    return dynamic_cast<TextField*>(getDisplayObject(displayObject, path));
}

Sprite* SpriteUtils::getSprite(DisplayObject* displayObject, std::string_view path)
{
    DisplayObject* found = getDisplayObject(displayObject, path);
    return dynamic_cast<TextField*>(found) ? nullptr : dynamic_cast<Sprite*>(found);
}

// ---- Places

void SpriteUtils::alignCenterWidth(DisplayObject* movie, DisplayObject* parent)
{
    if (movie && !parent)
        parent = movie->parent();
    if (!movie || !parent)
        return;
    auto* stage = dynamic_cast<Stage*>(parent);
    int reference = stage ? stage->stageWidth() : cut(parent->width() / parent->scaleX());
    movie->setX(nearest((reference - movie->width()) / 2));
}

void SpriteUtils::alignCenterHeight(DisplayObject* movie, DisplayObject* parent)
{
    if (movie && !parent)
        parent = movie->parent();
    if (!movie || !parent)
        return;
    auto* stage = dynamic_cast<Stage*>(parent);
    int reference = stage ? stage->stageHeight() : cut(parent->height() / parent->scaleY());
    movie->setY(nearest((reference - movie->height()) / 2));
}

void SpriteUtils::normalizeCoords(DisplayObject& displayObject)
{
    displayObject.moveTo({double(nearest(displayObject.x())), double(nearest(displayObject.y()))});
    if (auto* container = dynamic_cast<DisplayObjectContainer*>(&displayObject))
        for (int i = 0; i < container->numChildren(); ++i)
            normalizeCoords(*container->getChildAt(i));
}

Point SpriteUtils::translateCoords(const DisplayObject& source, const DisplayObject& target, Point point)
{
    return target.globalToLocal(source.localToGlobal(point));
}

void SpriteUtils::changeParent(DisplayObject& object, DisplayObjectContainer& parent)
{
    const Matrix place = object.getTransformationMatrix(&parent);
    parent.addChild(object);
    object.setTransformationMatrix(place);
}

bool SpriteUtils::isFlippedHorizontally(const DisplayObject& obj)
{
    return obj.transformationMatrix().a == -std::abs(obj.scaleX());
}

double SpriteUtils::getGlobalScale(const DisplayObject* di)
{
    double scale = 1;
    for (; di && !dynamic_cast<const Stage*>(di); di = di->parent())
        scale *= di->scale();
    return scale;
}

Rectangle SpriteUtils::getRectangleFromDisplayObject(const DisplayObject* di)
{
    if (!di)
        return {};
    Rectangle own = di->getBounds(di);
    Point topLeft = di->localToGlobal({own.x, own.y});
    Point size = di->localToGlobal({own.right(), own.bottom()}) - topLeft;
    return {topLeft.x, topLeft.y, size.x, size.y};
}

// ---- Pictures

void SpriteUtils::cropImage(Image* image, double left, double right, double top, double bottom)
{
    if (!image)
        return;
    double width = image->width(), height = image->height();
    double from = left / width, to = (width - right) / width;
    double upper = top / height, lower = (height - bottom) / height;
    image->setTexCoords(0, {from, upper});
    image->setTexCoords(1, {to, upper});
    image->setTexCoords(2, {from, lower});
    image->setTexCoords(3, {to, lower});
    image->setWidth(width - left - right);
    image->setHeight(height - top - bottom);
}

Pixels SpriteUtils::drawToBitmap(DisplayObject& displayObject, std::optional<Rectangle> bounds)
{
    Renderer* renderer = Renderer::current();
    if (!renderer)
        return {};
    Rectangle area = bounds.value_or(displayObject.getBounds(&displayObject));
    Ref<RenderTexture> picture = RenderTexture::ofSize(cut(area.width), cut(area.height));
    renderer->drawInto(picture->sheet(), {1, 0, 0, 1, -area.x, -area.y},
                       [&] { displayObject.render(*renderer); });
    return renderer->readPixels(picture->sheet());
}

Ref<Image> SpriteUtils::getBlurred(DisplayObjectContainer& picture, double blur)
{
    const double width = picture.width(), height = picture.height();
    if (width <= 0 || height <= 0)
        return nullptr;
    Ref<Quad> light = picture.addChild(make<Quad>(width, height, 0xFFFFFF));
    light->setAlpha(0.1);
    light->setBlendMode(BlendMode::Add);
    picture.setFilter(make<BlurFilter>(blur, blur));
    Ref<RenderTexture> texture = RenderTexture::ofSize(width, height);
    texture->draw(picture);
    picture.setFilter(nullptr);
    light->removeFromParent(true);
    return make<Image>(texture);
}

Ref<Image> SpriteUtils::getImageFromDisplayObject(DisplayObject* di)
{
    if (!di)
        return nullptr;
    Snapshot snapshot = takeSnapshot(*di);
    auto image = make<Image>(snapshot.texture);
    image->moveTo(di->localToGlobal({0, 0}) + snapshot.corner);
    return image;
}

}
