#pragma once

#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "controls/Events.h"
#include "stage/Container.h"

namespace korvadia {

struct Touch;
class Value;

inline constexpr double NOT_SET = std::numeric_limits<double>::quiet_NaN();

// Base of everything that a screen is made of. The constructor makes the control's parts; `initialize` is for what
// needs the stage or the theme. A setter hands its value to a part, or stores it and marks what changed; `draw` follows
// the marks once before the next frame.
class Control : public Container {
public:
    static constexpr EventId<> INITIALIZED{"initialized"};

    // What has changed since the last pass. A class may add marks of its own, each named by a text.
    using Marks = unsigned;
    static constexpr Marks DATA = 1, SIZE = 2, STYLES = 4, LAYOUT = 8, STATE = 16, SELECTED = 32, SKIN = 64, ALL = ~0u;

    explicit Control(std::string styleName = {});
    ~Control() override;

    // Tokens separated by blanks, from which the theme takes the look when the control first enters the tree.
    const std::string& get_styleName() const { return _styleName; }
    void set_styleName(std::string tokens);
    void addStyle(std::string_view token);
    bool hasStyle(std::string_view token) const { return findStyle(token) != std::string::npos; }

    bool get_isEnabled() const { return _isEnabled; }
    virtual void set_isEnabled(bool isEnabled) { change(_isEnabled, isEnabled, STATE); }

    void set_visible(bool visible) override;

    // The present size. A size that is set wins over the measured one; NOT_SET measures again.
    double get_width() const override { return _width.real; }
    void set_width(double width) override { setExtent(_width, width); }
    double get_height() const override { return _height.real; }
    void set_height(double height) override { setExtent(_height, height); }
    double get_explicitWidth() const { return _width.wanted; }
    double get_explicitHeight() const { return _height.wanted; }
    // The size that a layout or the owner has set; NOT_SET: the control measures itself.
    double get_givenWidth() const { return _width.given(); }
    double get_givenHeight() const { return _height.given(); }
    double get_minWidth() const { return _width.least; }
    void set_minWidth(double width) { change(_width.least, width, SIZE); }
    double get_minHeight() const { return _height.least; }
    void set_minHeight(double height) { change(_height.least, height, SIZE); }
    double get_maxWidth() const { return _width.most; }
    void set_maxWidth(double width) { change(_width.most, width, SIZE); }
    double get_maxHeight() const { return _height.most; }
    void set_maxHeight(double height) { change(_height.most, height, SIZE); }

    // Where the control takes touches: in its own rectangle instead of its parts, in another rectangle, or in at least
    // this size round its centre.
    void set_isQuickHitArea(bool quick) { _isQuickHitArea = quick; }
    void set_hitArea(std::optional<Rect> area) { _hitArea = area; }
    void set_minTouchSize(double width, double height) { _minTouch = {width, height}; }

    bool isInitialized() const { return _isInitialized; }
    void invalidate(Marks marks = ALL);
    void invalidate(std::string_view ownMark);
    // Brings the control up to date now, so that its size can be read. Does nothing if nothing has changed.
    virtual void validate();

    // Sets a property by its name. An unknown name is a complaint. A class adds its properties in an override:
    //     value.to("titleText", name, this, &MyScreen::set_titleText);
    virtual void setProperty(std::string_view name, const Value& value);

    // Called by a layout. This size stands above the control's own until the owner sets another. Empty: the control's
    // own size.
    void stretchWidth(std::optional<double> width) { stretch(_width, width); }
    void stretchHeight(std::optional<double> height) { stretch(_height, height); }

    // Called when another control has taken the touch, for instance to scroll: whatever the touch began here is over.
    virtual void touchTaken(int touchId) { (void)touchId; }

    Rect localBounds() const override { return {0, 0, _width.real, _height.real}; }
    DisplayObject* hitTest(Point local, bool forTouch = true) override;

protected:
    using Container::draw;
    virtual void initialize() {}
    virtual void draw() {}

    // For `draw`: what had changed when this pass began. In the first pass everything has.
    bool isInvalid(Marks marks) const { return _drawn & marks; }
    bool isInvalid(std::string_view ownMark) const;
    bool isFirstPass() const { return _isFirstPass; }

    // Sets the measured size, without marking anything. A size that was set by the owner stays.
    void takeSize(double width, double height);

    // All that most setters do: stores a new value and marks what it changes. False: the value is the old one.
    template <class T>
    bool change(T& field, std::type_identity_t<T> value, Marks marks = DATA) {
        if (field == value) return false;
        field = std::move(value);
        invalidate(marks);
        return true;
    }
    template <class T>
    bool change(T& field, std::type_identity_t<T> value, std::string_view ownMark) {
        if (field == value) return false;
        field = std::move(value);
        invalidate(ownMark);
        return true;
    }

    // Takes a touch for this control: the touched control and all those around it hear `touchTaken`, except this one.
    // With `within`, only those inside that view do: the touch is no tap there, but whoever lies round it can take it.
    void takeTouch(const Touch& touch, const DisplayObject* within = nullptr);

    // Keeps a flag true for as long as this object lives.
    struct While {
        explicit While(bool& flag) : flag(flag) { flag = true; }
        ~While() { flag = false; }
        bool& flag;
    };

    void onEnterStage() override;
    bool isTouchedAt(Point local) const;

private:
    friend class Theme;
    friend class ValidationQueue;

    struct Extent {
        double real = 0;
        double wanted = NOT_SET;     // by the owner
        double stretched = NOT_SET;  // by a layout
        double measured = 0;
        double least = 0;
        double most = std::numeric_limits<double>::infinity();
        double given() const { return stretched == stretched ? stretched : wanted; }
        double resolved() const;
    };
    std::size_t findStyle(std::string_view token) const;
    void setExtent(Extent& extent, double size);
    void stretch(Extent& extent, std::optional<double> size);
    bool settle();
    void initializeOnce();
    void enqueue();
    bool isMarked() const { return _marks || !_ownMarks.empty(); }

    Extent _width, _height;
    std::string _styleName;
    std::vector<std::string> _ownMarks, _ownDrawn;
    Marks _marks = ALL, _drawn = 0;
    unsigned _themes = 0;  // the themes that have given the control its look, a bit each
    bool _isEnabled = true;
    bool _isInitialized = false;
    bool _isBroken = false;  // an error has ended `initialize`: the control is neither drawn nor touched
    bool _isDrawing = false;
    bool _isFirstPass = true;
    bool _isQueued = false;
    bool _isQuickHitArea = false;
    std::optional<Rect> _hitArea;
    Point _minTouch;
};

}  // namespace korvadia
