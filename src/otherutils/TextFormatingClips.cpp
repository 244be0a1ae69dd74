/*
 * Builds small clips out of a text field and a picture or a crossing line. Both picture methods
 * start from `textAlone`, which moves the field into a fresh clip, then set the two side by side
 * and level them with `centreUpright`. Sizes are read after the text is set, because the field
 * grows with its text.
 */
#include "otherutils/TextFormating.h"

#include "customDisplayObjects/ClipText.h"
#include "platform/base/Numbers.h"
#include "swfParser/Builders.h"

namespace quenbrook {

namespace {

Ref<Clip> textAlone(const std::string& text, Clip& textClip)
{
    Ref<Clip> clip = make<Clip>();
    // This reference is taken before the field changes parents, so the field stays alive during
    // the move.
    Ref<TextField> field(&textClip.need<TextField>("text"));
    clip->addChild(field);
    clip->setMember("text", field);
    field->setAutoSize(AutoSize::Both);
    field->setText(text + " ");
    field->setY(0);
    return clip;
}

void centreUpright(DisplayObject& text, DisplayObject& image, double imageTopPadding)
{
    // The taller of the two stays at the top and the other moves down by half the difference. An
    // image of 50 beside a text of 30 puts the text at 10; an image of 20 puts itself at 5 plus
    // the padding.
    double difference = image.height() - text.height();
    text.setY(difference > 0 ? nearest(difference / 2) : 0);
    image.setY(imageTopPadding + (difference > 0 ? 0 : nearest(-difference / 2)));
}

}

Ref<Clip> TextFormating::getTextWithImageRight(const std::string& text, Clip& textClip,
                                               Ref<DisplayObject> image, double imageLeftPadding,
                                               double imageTopPadding)
{
    Ref<Clip> clip = textAlone(text, textClip);
    if (!image)
        return clip;
    DisplayObject& field = clip->need("text");
    image->setX(floorOf(field.width()) + imageLeftPadding);
    centreUpright(field, *image, imageTopPadding);
    clip->addChild(image);
    return clip;
}

Ref<Clip> TextFormating::getTextWithImageLeft(const std::string& text, Clip& textClip,
                                              Ref<DisplayObject> image, double imageLeftPadding,
                                              double imageTopPadding)
{
    Ref<Clip> clip = textAlone(text, textClip);
    if (!image)
        return clip;
    DisplayObject& field = clip->need("text");
    field.setX(floorOf(image->width()) + imageLeftPadding);
    centreUpright(field, *image, imageTopPadding);
    clip->addChild(image);
    return clip;
}

Ref<Clip> TextFormating::getStrokeOutText(const std::string& text, const std::string& type)
{
    Ref<Clip> clip = $clip(type);
    TextField& field = clip->need<TextField>("text");
    field.setText(text);
    // The line is stretched to the field's width, so the text has to be set first.
    clip->need("cross").setWidth(field.width());
    return clip;
}

}
