/*
 * Keeps the placement of a view and turns it into a matrix, on which sizes, bounds and conversions
 * between coordinates build. The setters of single placement values go through setPlace, which
 * only marks the matrix as old; get_matrix builds it when it is next asked for, so several changes
 * in a row cost one build. Changes of place or look are reported to the stage, if the object is on
 * one, so that a new frame gets drawn.
 */
#include "stage/DisplayObject.h"

#include <algorithm>
#include <cmath>

#include "core/Census.h"
#include "core/ViewLife.h"
#include "stage/Container.h"
#include "stage/Filter.h"
#include "stage/Stage.h"

namespace korvadia {

namespace {

// Scales and skews first, then rotates, and last picks tx and ty so that the pivot lands on (x,
// y). With x = 100, a pivot of (10, 0) and a scale of 2, tx is 100 - 2 * 10 = 80, and the local
// point 10 maps to 80 + 20 = 100.
Matrix placed(double x, double y, Point pivot, double scaleX, double scaleY, Point skew, double rotation) {
    Matrix m{scaleX, 0, 0, scaleY, 0, 0};
    if (skew.x != 0 || skew.y != 0)
        m = {scaleX * std::cos(skew.y), scaleX * std::sin(skew.y), -scaleY * std::sin(skew.x),
             scaleY * std::cos(skew.x)};
    if (rotation != 0) m = Matrix{std::cos(rotation), std::sin(rotation), -std::sin(rotation), std::cos(rotation)} * m;
    m.tx = x - m.a * pivot.x - m.c * pivot.y;
    m.ty = y - m.b * pivot.x - m.d * pivot.y;
    return m;
}

// The scale that gives a size; a mirrored object stays mirrored.
double scaleFor(double size, double sizeAtOne, double old) {
    // A size of 50 where scale 1 gives 100, with an old scale of -2, results in -0.5. Negative
    // sizes count as 0, and even 0 keeps its sign, so a mirrored object is still mirrored when it
    // grows again.
    return std::copysign(std::max(0.0, size) / sizeAtOne, old);
}

}  // namespace

DisplayObject::DisplayObject() { ++Census::views; }
DisplayObject::~DisplayObject() { --Census::views; }

void DisplayObject::setPlace(double& value, double to) {
    if (value == to) return;
    value = to;
    // Marked before the hook runs, so that an onMatrixChanged which asks for the matrix gets the
    // new one.
    _matrixIsOld = true;
    onMatrixChanged();
    changedPlace();
}

void DisplayObject::squeeze(double factor) { setPlace(_squeeze, factor); }
void DisplayObject::set_x(double x) { setPlace(_x, x); }
void DisplayObject::set_y(double y) { setPlace(_y, y); }
void DisplayObject::set_scaleX(double scale) { setPlace(_scaleX, scale); }
void DisplayObject::set_scaleY(double scale) { setPlace(_scaleY, scale); }
void DisplayObject::set_rotation(double radians) { setPlace(_rotation, radians); }

void DisplayObject::set_scale(double scale) {
    set_scaleX(scale);
    set_scaleY(scale);
}

void DisplayObject::set_pivot(double x, double y) {
    setPlace(_pivotX, x);
    setPlace(_pivotY, y);
}

void DisplayObject::set_skew(double x, double y) {
    setPlace(_skewX, x);
    setPlace(_skewY, y);
}

double DisplayObject::get_width() const { return get_matrix().bounds(localBounds()).width; }
double DisplayObject::get_height() const { return get_matrix().bounds(localBounds()).height; }

void DisplayObject::set_width(double width) {
    // Measured at scale 1 instead of the current scale, so that an object scaled to 0 can get a
    // size again. An unrotated box 40 wide that shall be 100 wide gets the scale 2.5. If the box
    // has no width at scale 1, the scale stays as it is.
    const Matrix atOne = placed(0, 0, {}, 1, _scaleY, {_skewX, _skewY}, _rotation);
    const double widthAtOne = atOne.bounds(localBounds()).width;
    if (widthAtOne > 0) set_scaleX(scaleFor(width, widthAtOne, _scaleX));
}

void DisplayObject::set_height(double height) {
    const Matrix atOne = placed(0, 0, {}, _scaleX, 1, {_skewX, _skewY}, _rotation);
    const double heightAtOne = atOne.bounds(localBounds()).height;
    if (heightAtOne > 0) set_scaleY(scaleFor(height, heightAtOne, _scaleY));
}

void DisplayObject::set_alpha(double alpha) {
    if (_alpha == alpha) return;
    _alpha = alpha;
    changedPlace();
}

void DisplayObject::set_visible(bool visible) {
    if (_visible == visible) return;
    _visible = true;  // so that hiding the object counts as a change, too
    changedPlace();
    _visible = visible;
}

void DisplayObject::set_touchable(bool touchable) { _touchable = touchable; }

void DisplayObject::set_blendMode(const BlendMode* mode) {
    if (_blendMode == mode) return;
    _blendMode = mode;
    changedPlace();
}

void DisplayObject::set_filter(Ref<Filter> filter) {
    if (_filter == filter) return;
    _filter = std::move(filter);
    changedPlace();
}

const Matrix& DisplayObject::get_matrix() const {
    if (_matrixIsOld) {
        _matrix = placed(_x, _y, {_pivotX, _pivotY}, _scaleX * _squeeze, _scaleY, {_skewX, _skewY}, _rotation);
        _matrixIsOld = false;
    }
    return _matrix;
}

void DisplayObject::set_matrix(const Matrix& matrix) {
    if (matrix == get_matrix()) return;
    // The matrix is split into scales and skews, with the pivot at the origin. Both scales come
    // out positive or zero; a mirroring goes into the angles instead: a = -1, d = 1 gives a skewY
    // of pi.
    _pivotX = _pivotY = 0;
    _x = matrix.tx;
    _y = matrix.ty;
    _scaleX = std::hypot(matrix.a, matrix.b);
    _scaleY = std::hypot(matrix.c, matrix.d);
    _skewX = std::atan2(-matrix.c, matrix.d);
    _skewY = std::atan2(matrix.b, matrix.a);
    _rotation = 0;
    // Equal skews are a plain rotation: the quarter turn (0, 1, -1, 0) gives pi / 2 for both,
    // which is then kept as the rotation.
    if (std::abs(_skewX - _skewY) < 1e-9) {
        _rotation = _skewX;
        _skewX = _skewY = 0;
    }
    // The given matrix is kept itself, so rounding in the split values doesn't show until a setter
    // has it rebuilt.
    _matrix = matrix;
    _matrixIsOld = false;
    onMatrixChanged();
    changedPlace();
}

Matrix DisplayObject::matrixTo(const DisplayObject* space) const {
    Matrix toRoot;
    // Ends early if `space` is the object or one of its parents. Otherwise the way leads up to the
    // topmost parent and, by the inverse, down into `space`.
    for (const DisplayObject* object = this; object; object = object->_parent) {
        if (object == space) return toRoot;
        toRoot = object->get_matrix() * toRoot;
    }
    return space ? space->matrixTo(nullptr).inverted() * toRoot : toRoot;
}

Rect DisplayObject::boundsIn(const DisplayObject* space) const { return matrixTo(space).bounds(localBounds()); }
Point DisplayObject::toStage(Point local) const { return matrixTo(nullptr) * local; }
Point DisplayObject::toLocal(Point stage) const { return matrixTo(nullptr).inverted() * stage; }

DisplayObject* DisplayObject::hitTest(Point local, bool forTouch) {
    if (forTouch && !(get_visible() && get_touchable())) return nullptr;
    return localBounds().contains(local) ? this : nullptr;
}

DisplayObject* DisplayObject::get_root() {
    DisplayObject* top = this;
    while (top->_parent && top->_parent != _stage) top = top->_parent;
    return top;
}

bool DisplayObject::isVisibleOnStage() const {
    const DisplayObject* object = this;
    while (object && object->_visible) object = object->_parent;
    return _stage && !object;
}

void DisplayObject::removeFromParent(bool dispose) {
    if (_parent)
        _parent->Container::removeChild(this, dispose);
    else if (dispose)
        this->dispose();
}

void DisplayObject::dispose() {
    if (beginDispose()) removeListeners();
}

bool DisplayObject::beginDispose() {
    if (_disposed) return false;
    // Set before the callbacks, so that a dispose() called from one of them finds its work already
    // begun and does nothing.
    _disposed = true;
    Stage::eachLife(&ViewLife::disposing, *this);
    return true;
}

EventSource* DisplayObject::eventParent() const { return _parent; }

void DisplayObject::changed() {
    if (_stage) _stage->noteChange(this);
}

void DisplayObject::pictureChanged() {
    if (_filter) _filter->viewChanged();
}

void DisplayObject::changedPlace() {
    // The parent is reported, not the object: the object's own picture is still right, only the
    // one that contains it is outdated. While the object is invisible, nothing on the screen
    // depends on its place.
    if (_stage && _visible) _stage->noteChange(_parent);
}

}  // namespace korvadia
