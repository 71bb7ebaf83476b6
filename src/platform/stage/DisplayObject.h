#pragma once

#include <string>

#include "core/Event.h"
#include "core/Ref.h"
#include "stage/Flaw.h"
#include "stage/Geometry.h"
#include "stage/LayoutData.h"

namespace korvadia {

class Container;
class Filter;
class Painter;
class Stage;
class Touches;
struct Wheel;
struct BlendMode;

// Anything on the stage. Positions are in pixels of the parent, y grows downward. A parent owns its children; whoever
// keeps a view beyond that holds a Ref.
class DisplayObject : public Counted, public EventSource {
public:
    static constexpr EventId<> ADDED{"added"};  // bubbles: to every container above
    static constexpr EventId<> ADDED_TO_STAGE{"addedToStage"};
    static constexpr EventId<> REMOVED{"removed"};  // bubbles
    static constexpr EventId<> REMOVED_FROM_STAGE{"removedFromStage"};
    static constexpr EventId<const Touches&> TOUCH{"touch"};  // bubbles
    static constexpr EventId<const Wheel&> WHEEL{"wheel"};    // bubbles until a listener stops it
    static constexpr EventId<> LAYOUT_DATA_CHANGE{"layoutDataChange"};

    DisplayObject();
    ~DisplayObject() override;

    virtual double get_x() const { return _x; }
    virtual void set_x(double x);
    virtual double get_y() const { return _y; }
    virtual void set_y(double y);
    // The size of the box that the object covers in its parent. Setting a size changes the scale in that direction.
    virtual double get_width() const;
    virtual void set_width(double width);
    virtual double get_height() const;
    virtual void set_height(double height);

    double get_scaleX() const { return _scaleX; }
    double get_scaleY() const { return _scaleY; }
    virtual void set_scaleX(double scale);
    virtual void set_scaleY(double scale);
    void set_scale(double scale);
    double get_pivotX() const { return _pivotX; }
    double get_pivotY() const { return _pivotY; }
    void set_pivot(double x, double y);
    double get_skewX() const { return _skewX; }
    double get_skewY() const { return _skewY; }
    void set_skew(double x, double y);  // radians
    double get_rotation() const { return _rotation; }
    void set_rotation(double radians);
    double get_alpha() const { return _alpha; }
    virtual void set_alpha(double alpha);

    virtual bool get_visible() const { return _visible; }
    virtual void set_visible(bool visible);
    virtual bool get_touchable() const { return _touchable; }
    virtual void set_touchable(bool touchable);

    const BlendMode* get_blendMode() const { return _blendMode; }  // none: the parent's
    void set_blendMode(const BlendMode* mode);
    const Ref<Filter>& get_filter() const { return _filter; }
    void set_filter(Ref<Filter> filter);

    const std::string& get_name() const { return _name; }
    void set_name(std::string name) { _name = std::move(name); }

    // Tells the checks of pictures that these flaws are meant, here and in all children.
    void allow(Flaw flaws) { _allowed = _allowed | flaws; }
    Flaw get_allowed() const { return _allowed; }

    void place(double x, double y) {
        set_x(x);
        set_y(y);
    }
    void resize(double width, double height) {
        set_width(width);
        set_height(height);
    }

    int get_rightEdgePosition() const { return static_cast<int>(get_x() + get_width()); }
    int get_bottomEdgePosition() const { return static_cast<int>(get_y() + get_height()); }

    // How the layout above places this object. An object that is not included takes neither room nor gap.
    const Ref<LayoutData>& get_layoutData() const { return _layoutData; }
    void set_layoutData(Ref<LayoutData> data);
    LayoutData& anchor();  // the object's layout data, made if there are none
    bool get_includeInLayout() const { return _includeInLayout; }
    void set_includeInLayout(bool include);

    Container* get_parent() const { return _parent; }
    DisplayObject* get_root();  // the topmost parent, or the object itself; the stage doesn't count
    Stage* get_stage() const { return _stage; }
    bool get_hasVisibleArea() const { return _visible && _alpha > 0 && _scaleX != 0 && _scaleY != 0; }
    bool isVisibleOnStage() const;  // on the stage, with neither the object nor a parent switched invisible
    void removeFromParent(bool dispose = false);

    // Removes all listeners and disposes the children. A second call does nothing.
    virtual void dispose();
    bool isDisposed() const { return _disposed; }

    // The box that the object covers in its own coordinates. A container unites those of its children.
    virtual Rect localBounds() const { return {}; }
    Rect boundsIn(const DisplayObject* space) const;  // none: the stage's coordinates
    const Matrix& get_matrix() const;                 // to the parent's coordinates
    void set_matrix(const Matrix& matrix);
    Matrix matrixTo(const DisplayObject* space) const;
    Point toStage(Point local) const;
    Point toLocal(Point stage) const;

    // The topmost object at this point, which is in the object's own coordinates. With `forTouch` only visible and
    // touchable objects count.
    virtual DisplayObject* hitTest(Point local, bool forTouch = true);

    // Has the next frame drawn. A view that draws itself calls this when its look has changed.
    void changed();

protected:
    virtual void draw(Painter& painter) = 0;
    // Called when the object or a parent has entered, or is about to leave, the stage: after the parents, before the
    // children.
    virtual void onEnterStage() {}
    virtual void onLeaveStage() {}
    virtual void onMatrixChanged() {}
    void squeeze(double factor);  // changes the drawn width, not scaleX
    // Has the layout above run again, as the object's size has changed.
    void layoutChanged();
    EventSource* eventParent() const override;
    bool beginDispose();  // false: the object has been disposed already

private:
    friend class Container;
    friend class Painter;
    friend class Stage;
    friend class WeakView;
    virtual Container* asContainer() { return nullptr; }
    // tells containers and filters that the pictures they keep of the object are outdated
    virtual void pictureChanged();
    void setPlace(double& value, double to);
    void changedPlace();
    void layoutDataChanged();

    double _x = 0, _y = 0, _pivotX = 0, _pivotY = 0, _scaleX = 1, _scaleY = 1, _skewX = 0, _skewY = 0, _rotation = 0;
    double _squeeze = 1;
    double _alpha = 1;
    mutable Matrix _matrix;
    mutable bool _matrixIsOld = false;
    bool _visible = true;
    bool _touchable = true;
    bool _disposed = false;
    Flaw _allowed = Flaw::none;
    const BlendMode* _blendMode = nullptr;
    Container* _parent = nullptr;
    Stage* _stage = nullptr;
    Ref<Filter> _filter;
    std::string _name;
    Ref<LayoutData> _layoutData;
    bool _includeInLayout = true;
    WeakView::Owner _life;
};

}  // namespace korvadia
