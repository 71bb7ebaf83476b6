#pragma once

#include "ui/WidgetTools.h"

namespace korvadia {

class ImageWithText;
struct SpawnSkin;

// The gate with the collected stones, and the reward for closing it. With the sixth stone the gate fills with light,
// and a button to close it drops down from it.
class SpawnMagicStonesDisplay : public Control {
public:
    static constexpr int MAXIMUM_STONE_COUNT = 6;
    static constexpr EventId<> OPEN_INFO{"SpawnHappeningEventMap.OPEN_INFO"};  // bubbles
    static constexpr EventId<> DESTROY_TAPPED{"SpawnMagicStonesDisplay.DestroyTapped"};
    static constexpr EventId<> FINISH_HAPPENING{"SpawnHappeningEventMap.FINISH_HAPPENING"};

    void set_skin(const SpawnSkin& skin);  // call it once, before all other functions
    void setEndReward(const std::string& textureName, int amount);
    int get_currentStoneAmount() const { return _collectedStones; }
    void set_currentStoneAmount(int amount);  // the number never falls
    void set_remainingSeconds(int seconds);
    bool isInRuins() const { return _isInRuins; }  // the gate is destroyed, but FINISH_HAPPENING is still to come
    void destroy();                                // raises FINISH_HAPPENING after the animation, if there is one
    void set_isHintShown(bool isShown) { change(_isHintShown, isShown); }

protected:
    void draw() override;

private:
    AssetLoadedImage* addToGate(const std::string& picture, Point designPlace = {});
    void addClaimGroup();
    void fillPortal();
    void onFilled();
    void onDestroyed();
    void finish();

    double get_fill() const { return _fill; }
    void set_fill(double part);

    const SpawnSkin* _skin = nullptr;
    int _collectedStones = 0;
    bool _isHintShown = true, _isInRuins = false;
    double _fill = 0;  // how much of the gate is filled with light, from 0 to 1

    AssetLoadedScale3Image* _band = nullptr;
    Container* _gate = nullptr;  // its origin is the gate's middle
    Container* _claimGroup = nullptr;
    Container* _light = nullptr;
    AssetLoadedImage *_rewardGlow = nullptr, *_reward = nullptr;
    LayoutGroup* _badge = nullptr;
    ImageWithText* _countdown = nullptr;
    LayoutGroup *_time = nullptr, *_hint = nullptr;
    KorvaButton* _destroyButton = nullptr;
};

}  // namespace korvadia
