#pragma once

#include "models/gifts/LoginBonusModels.h"

namespace korvadia {

// The daily gift: hands every call to the model for this world's kind of gift. Outside a world there is no gift.
class LoginBonusFacade : public Listener, public IStaticLoginBonusModel, public IUpdatableLoginBonusModel {
public:
    void initialize(Json initialData = {});
    void reset() { _isBound = _hasMysteryBox = false; }

    void read() override {
        if (_isBound) state().read();
    }

    void claimGift(const Gift& gift, const GiftOption& option) override { state().claimGift(gift, option); }
    void openBox() override { state().openBox(); }
    void useMysteryBoxReward() override { state().useMysteryBoxReward(); }
    void stashMysteryBoxReward() override { state().stashMysteryBoxReward(); }
    void trashMysteryBoxReward() override { state().trashMysteryBoxReward(); }

    const std::vector<Ref<Gift>>& get_giftsList() const override { return ladder().get_giftsList(); }
    const std::string& get_descriptionText() const override { return ladder().get_descriptionText(); }
    bool get_isGiftAvailable() const override { return _isBound && state().get_isGiftAvailable(); }
    int get_giftId() const override { return state().get_giftId(); }
    int get_currentLevel() const override { return state().get_currentLevel(); }
    bool get_isOpen() const override { return state().get_isOpen(); }
    Ref<StashablePower> get_currentReward() const override { return state().get_currentReward(); }

    // These signals belong to the model for this world's kind of gift, so listeners must be added again in each world.
    Signal<>& get_updateSignal() override { return state().get_updateSignal(); }
    Signal<bool>& get_claimGiftResponseSignal() override { return state().get_claimGiftResponseSignal(); }
    Signal<Ref<StashablePower>>& get_openMysteryGiftResponseSignal() override {
        return state().get_openMysteryGiftResponseSignal();
    }

private:
    IStaticLoginBonusModel& ladder() const;
    IUpdatableLoginBonusModel& state() const;

    Inject<DailyLoginBonusModel> _mysteryBox;
    Inject<FeatureModel> _features;
    Inject<GiftsModel> _gifts;
    Inject<StaticDailyLoginBonusModel> _mysteryBoxLadder;
    bool _isBound = false;
    bool _hasMysteryBox = false;
};

}  // namespace korvadia
