#pragma once

#include "core/Timer.h"
#include "server/sync/IDeactivatable.h"
#include "stage/Container.h"

namespace korvadia {

class AssetLoadedMovieclip;

// A figure that stands in the town while an event runs, and opens the event's page. It is hidden until its time. The
// town advances the figure's animation, and passes taps on to it; while the town is covered the animation rests.
class TownFigure : public Container, public IDeactivatable {
public:
    static constexpr EventId<> TAPPED{"townFigureTapped"};

    // A figure that is no longer due leaves after half a second. It can return at any time.
    void set_activationState(bool isDue);
    void activate() override;
    void deactivate() override { _isCovered = true; }
    bool get_isSeen() const { return _clip && !_isCovered; }
    void stepClip(const Rect& seen);

protected:
    void showClip(const std::string& textureName, double framesPerSecond, double scale, bool isLooping = true);
    virtual void appear() = 0;
    virtual void leave() { end(); }
    void end();  // ends the figure's leaving

    AssetLoadedMovieclip* _clip = nullptr;

private:
    void follow();
    void onLeaveDue();

    bool _isDue = false, _isLeaving = false, _isCovered = false;
    double _step = 0;  // the share of the present frame's time that has passed
    Timer _delay{this, &TownFigure::onLeaveDue};
};

}  // namespace korvadia
