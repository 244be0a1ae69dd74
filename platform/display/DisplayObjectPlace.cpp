/*
 * Turns the plain properties into a matrix and back, and chains matrices to get from one object's
 * space to another's. Setters pass through write, which refuses bad numbers, and then mark how
 * much of the matrix is stale; updateMatrix catches up when the matrix is next asked for. Each
 * change also counts for the picture and drops the kept boxes of the containers above. Bounds,
 * sizes and global points all rest on getTransformationMatrix.
 */
#include "platform/base/Run.h"
#include "platform/display/DisplayObjectContainer.h"
#include "platform/display/PictureChanges.h"

#include <cmath>

namespace quenbrook {

// Where an object stands: its place among others, its measures, and the ways between their spaces.

bool DisplayObject::write(double& property, double value, const char* called)
{
    // An equal value ends here, so that repeated writes cost no new picture. NaN equals nothing
    // and goes on to the check below.
    if (value == property)
        return false;
    if (!std::isfinite(value)) {
        logLine("\"" + label + "\" keeps its " + called + ": the new one is not a number");
        return false;
    }
    property = value;
    return true;
}

void DisplayObject::markChanged()
{
    PictureChanges::count();
    // The climb may stop at the first container without the mark: no kept box there or above
    // depends on this object. forgetBox clears the mark, so further changes before the next
    // measuring stop at once.
    for (DisplayObjectContainer* above = holder; above && above->isMeasured; above = above->holder)
        above->forgetBox();
}

void DisplayObject::markMoved()
{
    // The larger of the two wins, so that a move after a rotation doesn't downgrade All to Offset
    // and lose the rotation.
    stale = std::max(stale, Stale::Offset);
    markChanged();
}

void DisplayObject::markReshaped()
{
    stale = Stale::All;
    markChanged();
}

void DisplayObject::setX(double value)
{
    if (write(place.x, value, "x"))
        markMoved();
}

void DisplayObject::setY(double value)
{
    if (write(place.y, value, "y"))
        markMoved();
}

void DisplayObject::moveTo(Point point)
{
    setX(point.x);
    setY(point.y);
}

void DisplayObject::setPivotX(double value)
{
    if (write(pivot.x, value, "pivotX"))
        markMoved();
}

void DisplayObject::setPivotY(double value)
{
    if (write(pivot.y, value, "pivotY"))
        markMoved();
}

void DisplayObject::setScaleX(double value)
{
    if (write(scaling.x, value, "scaleX"))
        markReshaped();
}

void DisplayObject::setScaleY(double value)
{
    if (write(scaling.y, value, "scaleY"))
        markReshaped();
}

void DisplayObject::setScale(double value)
{
    setScaleX(value);
    setScaleY(value);
}

void DisplayObject::setRotation(double value)
{
    if (write(turn, value, "rotation"))
        markReshaped();
}

void DisplayObject::setSkewX(double value)
{
    if (write(skew.x, value, "skewX"))
        markReshaped();
}

void DisplayObject::setSkewY(double value)
{
    if (write(skew.y, value, "skewY"))
        markReshaped();
}

void DisplayObject::updateMatrix() const
{
    // After a mere move a to d still hold, and the sines and cosines are saved.
    if (stale == Stale::All) {
        double cosX = 1, sinX = 0;
        if (double angle = turn + skew.x; angle != 0) {
            cosX = std::cos(angle);
            sinX = std::sin(angle);
        }
        double cosY = cosX, sinY = sinX;
        if (skew.x != skew.y) {
            cosY = std::cos(turn + skew.y);
            sinY = std::sin(turn + skew.y);
        }
        matrix.a = scaling.x * cosY;
        matrix.b = scaling.x * sinY;
        matrix.c = scaling.y * -sinX;
        matrix.d = scaling.y * cosX;
    }
    // Places the pivot, not the origin, at x and y: with x 100, pivot 10 and scale 2, tx is 80,
    // and the pivot lands on 80 + 10 * 2 = 100.
    matrix.tx = place.x - pivot.x * matrix.a - pivot.y * matrix.c;
    matrix.ty = place.y - pivot.x * matrix.b - pivot.y * matrix.d;
    stale = Stale::Nothing;
}

void DisplayObject::setTransformationMatrix(const Matrix& value)
{
    const auto& [a, b, c, d, tx, ty] = value;
    // One NaN or infinity among the six spoils the sum, so a single test covers them all.
    if (!std::isfinite(a + b + c + d + tx + ty))
        return logLine("\"" + label + "\" keeps its matrix: the new one is not a number");
    // The given matrix is kept as it is, not rebuilt from the parts found below. It lasts until a
    // setter marks it stale; a move still keeps its a to d.
    matrix = value;
    stale = Stale::Nothing;
    markChanged();

    // The pivot stays, so x and y become the spot where the matrix puts it.
    place = value.apply(pivot);
    turn = 0;
    skew = {};
    scaling = {a, d};
    if (b == 0 && c == 0)
        return;
    // Mirrored objects are so by their x scale. An axis without length takes the other's direction.
    double side = value.determinant() < 0 ? -1 : 1;
    // For a 0, b 2, c -3, d 0 the determinant is 6, the scales are 2 and 3, and both skews are a
    // quarter turn; being equal they become the rotation.
    scaling = {side * std::hypot(a, b), std::hypot(c, d)};
    skew = {std::atan2(-c, d), std::atan2(side * b, side * a)};
    if (scaling.x == 0)
        skew.y = skew.x;
    if (scaling.y == 0)
        skew.x = skew.y;
    if (std::abs(skew.x - skew.y) < 1e-9) {
        turn = skew.x;
        skew = {};
    }
}

double DisplayObject::width() const
{
    return getBounds(holder).width;
}

double DisplayObject::height() const
{
    return getBounds(holder).height;
}

void DisplayObject::setWidth(double value)
{
    if (!std::isfinite(value))
        return logLine("\"" + label + "\" keeps its width: the new one is not a number");
    // A scale of 0 still knows its sign, so that a mirrored object stays mirrored.
    if (scaleX() == 0)
        setScaleX(std::copysign(1, scaleX()));
    // An object 50 wide at scale 0.5 that shall be 200 wide gets 200 / 50 * 0.5 = 2. One without
    // extent keeps its scale, as nothing could be divided.
    if (double present = width(); present > 0)
        setScaleX(value / present * scaleX());
}

void DisplayObject::setHeight(double value)
{
    if (!std::isfinite(value))
        return logLine("\"" + label + "\" keeps its height: the new one is not a number");
    if (scaleY() == 0)
        setScaleY(std::copysign(1, scaleY()));
    if (double present = height(); present > 0)
        setScaleY(value / present * scaleY());
}

Rectangle DisplayObject::getBounds(const DisplayObject* space) const
{
    Point origin = getTransformationMatrix(space).apply(Point());
    return {origin.x, origin.y, 0, 0};
}

void DisplayObject::alignPivot(HorizontalAlign horizontal, VerticalAlign vertical)
{
    Rectangle box = getBounds(this);
    // The alignments count 0, 1, 2, so a box 80 wide adds 0, 40 or 80. It is measured in the
    // object's own space, which the pivot doesn't shift.
    setPivotX(box.x + box.width * static_cast<int>(horizontal) / 2);
    setPivotY(box.y + box.height * static_cast<int>(vertical) / 2);
}

Point DisplayObject::localToGlobal(Point point) const
{
    return getTransformationMatrix(&base()).apply(point);
}

Point DisplayObject::globalToLocal(Point point) const
{
    return getTransformationMatrix(&base()).inverted().apply(point);
}

Matrix DisplayObject::getTransformationMatrix(const DisplayObject* space) const
{
    // Also answers for an object without a parent when the space is null: its own matrix leads to
    // the space around it.
    if (space == holder)
        return transformationMatrix();
    if (space == this)
        return {};
    const DisplayObject* common = commonAncestor(space);
    Matrix place = matrixUpTo(common);
    // Goes up to the common ancestor, then down into the other space by the inverse. A null space
    // makes the common ancestor null too, so it isn't dereferenced.
    return space == common ? place : place.then(space->matrixUpTo(common).inverted());
}

Matrix DisplayObject::matrixUpTo(const DisplayObject* ancestor) const
{
    Matrix result;
    // The object's own matrix applies first, then each parent's outwards; the order matters, since
    // matrices don't commute.
    for (const DisplayObject* object = this; object != ancestor; object = object->holder)
        result = result.then(object->transformationMatrix());
    return result;
}

// None when both lie in different trees: these count as standing side by side.
const DisplayObject* DisplayObject::commonAncestor(const DisplayObject* other) const
{
    auto depthOf = [](const DisplayObject* object) {
        int depth = 0;
        for (; object; object = object->holder)
            ++depth;
        return depth;
    };
    const DisplayObject* own = this;
    int ownDepth = depthOf(own), otherDepth = depthOf(other);
    // The deeper one climbs to the other's level, then both go up in step. In different trees they
    // meet at null, past both tops.
    for (; ownDepth > otherDepth; --ownDepth)
        own = own->holder;
    for (; otherDepth > ownDepth; --otherDepth)
        other = other->holder;
    while (own != other) {
        own = own->holder;
        other = other->holder;
    }
    return own;
}

}
