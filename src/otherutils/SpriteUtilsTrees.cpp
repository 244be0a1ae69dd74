// Texts, images, placeholders and animations anywhere below an object.

#include "customDisplayObjects/Clip.h"
#include "customDisplayObjects/ClipAnim.h"
#include "localization/Localization.h"
#include "otherutils/SpriteUtils.h"
#include "platform/base/Text.h"
#include "platform/display/TextField.h"
#include "resources/MissingArt.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

// Calls `visit` for each object of a kind, depth first. A text field counts as one thing, whatever it is
// made of.
template <typename T>
void forEach(DisplayObject& object, const std::function<void(T&)>& visit)
{
    if (auto* wanted = dynamic_cast<T*>(&object))
        return visit(*wanted);
    auto* container = dynamic_cast<DisplayObjectContainer*>(&object);
    if (!container || dynamic_cast<TextField*>(&object))
        return;
    for (int i = 0; i < container->numChildren(); ++i)
        forEach<T>(*container->getChildAt(i), visit);
}

void forEachAnim(DisplayObject* source, void (ClipAnim::*change)())
{
    if (auto* anim = dynamic_cast<ClipAnim*>(source))
        (anim->*change)();
    if (auto* container = dynamic_cast<DisplayObjectContainer*>(source))
        for (int i = 0; i < container->numChildren(); ++i)
            forEachAnim(container->getChildAt(i), change);
}

void fillPlaceholder(DisplayObjectContainer& placeholder, const std::string& symbol)
{
    std::vector<std::string> parts = split(symbol, "$scale_");
    if (!$clipData(parts[0]).isPresent())
        return MissingArt::report("placeholder " + placeholder.name() + ": " + parts[0] + " not found!");
    Ref<Clip> clip = $clip(parts[0]);
    if (!clip)
        return;
    if (parts.size() > 1)
        clip->setScale(Value(parts[1]).toReal() / 100);
    placeholder.addChild(clip);
}

void replacePlaceholder(DisplayObject& placeholder, std::string armature)
{
    bool touchable = !armature.ends_with("_d");
    if (!touchable)
        armature.resize(armature.size() - 2);
    Ref<ClipAnim> anim = $anim(armature, {}, ClipAnim::DEFAULT_ANIM, false);
    if (!anim)
        return;
    anim->setTouchable(touchable);
    anim->moveTo({placeholder.x(), placeholder.y()});
    anim->setName(placeholder.name());
    placeholder.parent()->addChildAt(anim, placeholder.parent()->getChildIndex(&placeholder));
    if (auto* clip = dynamic_cast<Clip*>(placeholder.parent()))
        if (clip->find(placeholder.name()) == &placeholder)
            clip->setMember(placeholder.name(), anim);
    placeholder.removeFromParent(true);
}

}

void SpriteUtils::applyAutoScaleToAllTexts(DisplayObjectContainer& topConteiner)
{
    forEach<TextField>(topConteiner, [](TextField& text) { text.setAutoScale(true); });
}

void SpriteUtils::moveTextFieldsOnTop(DisplayObjectContainer& topConteiner, bool touchable, bool batchable)
{
    std::vector<Ref<TextField>> nested;
    forEach<TextField>(topConteiner, [&](TextField& text) {
        if (text.parent() != &topConteiner)
            nested.push_back(Ref(&text));
    });
    for (const Ref<TextField>& text : nested) {
        double scale = 1;
        for (const DisplayObject* object = text.get(); object != &topConteiner; object = object->parent())
            scale *= object->scale();
        Point place = text->getTransformationMatrix(&topConteiner).apply(Point());
        text->setBatchable(batchable);
        text->setScale(scale);
        text->moveTo(place);
        topConteiner.addChild(text);
        if (!touchable)
            text->setTouchable(false);
    }
}

void SpriteUtils::applyAllLabels(DisplayObjectContainer& displayObject)
{
    forEach<TextField>(displayObject, [](TextField& text) {
        if (text.name().find("label") != std::string::npos)
            text.setText($(text.name()));
    });
}

void SpriteUtils::setSmoothingInAllImages(DisplayObject& displayObject, Smoothing smoothing)
{
    forEach<Image>(displayObject, [=](Image& image) { image.setSmoothing(smoothing); });
}

void SpriteUtils::setBlendModeInAllImages(DisplayObject& displayObject, BlendMode blendMode)
{
    forEach<Image>(displayObject, [=](Image& image) { image.setBlendMode(blendMode); });
}

void SpriteUtils::updateDFTextAlpha(TextField* textField, double alpha)
{
    if (!textField)
        return;
    textField->setAlpha(alpha);
    if (textField->style())
        textField->editStyle([=](TextStyle& style) { style.outerAlphaStart = style.outerAlphaEnd = alpha; });
}

void SpriteUtils::loadClips(DisplayObjectContainer& item)
{
    for (int i = 0; i < item.numChildren(); ++i) {
        auto* child = dynamic_cast<DisplayObjectContainer*>(item.getChildAt(i));
        if (!child)
            continue;
        if (child->name().starts_with("$clip_"))
            fillPlaceholder(*child, child->name().substr(std::string_view("$clip_").size()));
        else
            loadClips(*child);
    }
}

void SpriteUtils::applyAnims(DisplayObjectContainer& source)
{
    for (int i = 0; i < source.numChildren(); ++i) {
        DisplayObject* child = source.getChildAt(i);
        if (child->name().starts_with("anim_"))
            replacePlaceholder(*child, child->name().substr(std::string_view("anim_").size()));
        else if (auto* container = dynamic_cast<DisplayObjectContainer*>(child))
            applyAnims(*container);
    }
}

void SpriteUtils::pause(DisplayObject* source)
{
    forEachAnim(source, &ClipAnim::stopAnimation);
}

void SpriteUtils::resume(DisplayObject* source)
{
    forEachAnim(source, &ClipAnim::playAnimation);
}

}
