#pragma once

#include <array>

#include "ui/WidgetTools.h"

namespace korvadia {

class ImageWithText;
struct SpawnSkin;

// The gate with the stones that are in it, and the reward for closing it. With the sixth stone it fills with light, and
// the button that closes it drops from below.
class SpawnMagicStonesDisplay : public Control {
public:
    static constexpr int MAXIMUM_STONE_COUNT = 6;
    static constexpr EventId<> OPEN_INFO{"SpawnHappeningEventMap.OPEN_INFO"};  // bubbles
    static constexpr EventId<> FINISH_HAPPENING{"SpawnHappeningEventMap.FINISH_HAPPENING"};

    void set_skin(const SpawnSkin& skin);  // once, before anything else
    void setEndReward(const std::string& textureName, int amount);
    int get_currentStoneAmount() const { return _collectedStones; }
    void set_currentStoneAmount(int amount);  // stones never leave the gate
    void set_remainingSeconds(int seconds);
    void set_isHintShown(bool isShown) { change(_isHintShown, isShown); }

protected:
    void draw() override;

private:
    AssetLoadedImage* addToGate(const std::string& picture, Point designPlace = {});
    void addClaimGroup();
    void fillPortal();
    void onFilled();
    void onDestroyTapped();
    void onDestroyed();
    void finish();

    double get_fill() const { return _fill; }
    void set_fill(double part);

    const SpawnSkin* _skin = nullptr;
    int _collectedStones = 0;
    bool _isHintShown = true;
    double _fill = 0;  // of the gate, with light

    AssetLoadedScale3Image* _band = nullptr;
    Container* _gate = nullptr;  // round its middle
    Container* _claimGroup = nullptr;
    Container* _light = nullptr;
    AssetLoadedImage *_rewardGlow = nullptr, *_reward = nullptr;
    LayoutGroup* _badge = nullptr;
    ImageWithText* _countdown = nullptr;
    LayoutGroup *_time = nullptr, *_hint = nullptr;
    KorvaButton* _destroyButton = nullptr;
};

}  // namespace korvadia
