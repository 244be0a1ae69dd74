#pragma once

#include "platform/base/Callback.h"
#include "platform/display/DisplayObject.h"
#include "platform/display/Image.h"

#include <string>
#include <vector>

namespace quenbrook {

class Armature;
class ClipAnim;
class Sprite;
class TextField;

// What screens do with display objects. Where an object is given by pointer, none is ignored.
class SpriteUtils {
public:
    // Removing and finding
    static void removeFromParent(DisplayObject* movie, bool dispose = true);
    static void removeAllChilds(DisplayObjectContainer* movie, bool dispose = true);
    // Everything below that holds no children of its own.
    static std::vector<Ref<DisplayObject>> getAllChildrens(DisplayObjectContainer& container);
    // Follows names of children: "panel.title".
    static DisplayObject* getDisplayObject(DisplayObject* displayObject, std::string_view path);
    static TextField* getTextField(DisplayObject* displayObject, std::string_view path);
    static Sprite* getSprite(DisplayObject* displayObject, std::string_view path);

    // Places. Centring goes by the parent, or by the stage for what lies on it.
    static void alignCenterWidth(DisplayObject* movie, DisplayObject* parent = nullptr);
    static void alignCenterHeight(DisplayObject* movie, DisplayObject* parent = nullptr);
    // Whole numbers for the object and everything below it.
    static void normalizeCoords(DisplayObject& displayObject);
    static Point translateCoords(const DisplayObject& source, const DisplayObject& target, Point point = {});
    // Keeps its place, size and turn on the screen.
    static void changeParent(DisplayObject& object, DisplayObjectContainer& parent);
    static bool isFlippedHorizontally(const DisplayObject& obj);
    // Of the object and all around it, without the stage.
    static double getGlobalScale(const DisplayObject* di);
    static Rectangle getRectangleFromDisplayObject(const DisplayObject* di);

    // Texts and images below an object
    static void applyAutoScaleToAllTexts(DisplayObjectContainer& topConteiner);
    // Lifts nested texts above everything else in the container, so that they are drawn together.
    static void moveTextFieldsOnTop(DisplayObjectContainer& topConteiner, bool touchable = false,
                                    bool batchable = false);
    // Fields with "label" in their name show the localized text of that name.
    static void applyAllLabels(DisplayObjectContainer& displayObject);
    static void setSmoothingInAllImages(DisplayObject& displayObject, Smoothing smoothing);
    static void setBlendModeInAllImages(DisplayObject& displayObject, BlendMode blendMode);
    // With the outline or glow around the letters.
    static void updateDFTextAlpha(TextField* textField, double alpha);

    // Placeholders: "$clip_NAME" or "$clip_NAME$scale_PERCENT" gets a symbol as its child, "anim_NAME" gives
    // way to an animation, which "_d" at the end makes untouchable. What is missing leaves the placeholder.
    static void loadClips(DisplayObjectContainer& item);
    static void applyAnims(DisplayObjectContainer& source);

    // Animations
    // Plays what the clip was set to, then removes it. Answers the clip.
    static ClipAnim* playAndRemove(ClipAnim* movie, DisplayObjectContainer* container, Point position,
                                   Callback<ClipAnim&> onComplete = {}, bool bottom = false);
    // Halts and resumes all animations of an object.
    static void pause(DisplayObject* source);
    static void resume(DisplayObject* source);
    static void setOnAnimCompleteCallback(Armature& armature, Callback<> callback);
    // Seconds
    static void setClipUntouchable(DisplayObject& clip, double time = 1);

    // Zooms out and back; the object ends at scale 1. One that is zooming already goes on as it is.
    static void zoomSprite(DisplayObject& sprite, double zoomTo, double zoomDuration = 0.3,
                           bool changePos = true);
    static void startLoopZoom(DisplayObject& sprite, double zoomTo, double zoomDuration,
                              bool changePos = true);
    static void startLoopPauseZoom(DisplayObject& sprite, double zoomTo, double zoomDuration,
                                   double zoomPause, bool changePos = true);
    // The zoom that runs comes to its end.
    static void stopLoopZoom(const DisplayObject& sprite);
    static void stopAllLoopZooms();

    // Endless pulses of the scale and of a halo
    static void setBlink(DisplayObject* clip, double fromScaleDiff = 0);
    static void freeBlink(DisplayObject* clip);
    static void blinkSpriteStart(DisplayObject& sprite, double duration, int color, double startAlpha = 1,
                                 double finishAlpha = 0, double blur = 6, double strength = 10);
    static void blinkSpriteStop(DisplayObject* sprite);

    static void shake(DisplayObject* item, int repeatCount);

    // Puts an image in the object's place that touches rub out.
    static Ref<Image> makeErasable(DisplayObject& object, double eraseSize, Callback<> eraseCallback = {});
    // Cuts margins off, in the image's units at its present size.
    static void cropImage(Image* image, double left, double right, double top, double bottom);
    // What it looks like in its own space, within its bounds unless told otherwise; empty without a window.
    static Pixels drawToBitmap(DisplayObject& displayObject, std::optional<Rectangle> bounds = {});
    // Drawn once, blurred and a little brighter; none while the picture has no size.
    static Ref<Image> getBlurred(DisplayObjectContainer& picture, double blur);
    // A picture of the object, to lie on the stage where the object is.
    static Ref<Image> getImageFromDisplayObject(DisplayObject* di);
};

}
