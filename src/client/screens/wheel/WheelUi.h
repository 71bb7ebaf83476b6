#pragma once

#include <array>

#include "models/wheel/WheelHappeningModels.h"
#include "screens/wheel/SwipeSpeed.h"
#include "ui/Kit.h"

namespace korvadia {

class ItemImage;
class Timeline;

// A wheel of prizes with their chances. The player turns it with a finger, and a quick swipe makes it spin. `land`
// tells which slot has won: that slot comes to rest at the top, and its prize moves into the middle.
class WheelUi : public LayoutGroup {
public:
    WheelUi();
    ~WheelUi() override;

    void show(const CalendarSpotVo& door, const WheelCollectionModel& shards);
    void set_isLocked(bool isLocked) { _isLocked = isLocked; }  // a locked wheel can't be turned

    bool isSpinning() const { return _isSpinning; }
    void land(int position);
    void stop();  // stops the wheel where it is

    double get_wheelRotation() const { return _rotation; }  // radians, clockwise
    void set_wheelRotation(double rotation) { change(_rotation, rotation, INVALIDATION_FLAG_ROTATION); }
    // the distance of the won prize from the middle
    double get_collectableDistance() const { return _collectableDistance; }
    void set_collectableDistance(double distance) {
        change(_collectableDistance, distance, INVALIDATION_FLAG_ROTATION);
    }

    Signal<> spinSignal;    // the wheel has begun to spin
    Signal<> landedSignal;  // the won prize has reached the middle
    Signal<> onWheelClick;  // the player taps the prize in the middle

protected:
    void draw() override;
    void onLeaveStage() override;

private:
    static constexpr std::string_view INVALIDATION_FLAG_ROTATION = "rotation";
    class Frames;
    struct Slot {
        ItemImage* item;
        Label* chance;
    };
    struct Shard {
        int position;  // the slot's number
        AssetLoadedImage* marker;
    };

    void addShards(const std::vector<int>& positions);
    void onTouch(const Touches& touches);
    void onFrame(double seconds);
    void endTouch();
    void spin(double speed);
    void onLanded();
    double angleOf(Point touched) const;
    void placeAt(DisplayObject& view, double angle, double distance) const;

    DisplayObject* _wheel;
    std::vector<Shard> _shards;
    std::array<Slot, CalendarSpotVo::NUM_OF_SLOTS> _slots;
    Button* _claim;

    double _rotation = 0, _collectableDistance = 0;
    int _won = -1;  // the slot whose prize is in the middle or on its way there; -1: none
    bool _isLocked = true, _isSpinning = false;
    double _speed = 0;  // the speed of the spin

    struct {
        int id = -1;
        double angle = 0, rotation = 0;  // the finger's angle and the wheel's rotation when the touch began
    } _finger;
    SwipeSpeed _swipe;
    Ref<Frames> _frames;
    Ref<Timeline> _landing;
};

}  // namespace korvadia
