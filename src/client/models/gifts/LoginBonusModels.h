#pragma once

#include "models/gifts/Gift.h"
#include "server/api/ApiRequest.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class DailyLoginBonusAvailableSignal;
class FeatureModel;

// The ladder of gifts, with one step for each day.
class IStaticLoginBonusModel {
public:
    virtual ~IStaticLoginBonusModel() = default;
    virtual const std::vector<Ref<Gift>>& get_giftsList() const = 0;
    virtual const std::string& get_descriptionText() const = 0;
};

// The player's place on the ladder, and today's gift.
class IUpdatableLoginBonusModel {
public:
    virtual ~IUpdatableLoginBonusModel() = default;
    virtual void read() = 0;  // asks for today's gift

    // These orders end with the claim response signal, which carries whether the gift was claimed.
    virtual void claimGift(const Gift& gift, const GiftOption& option) = 0;
    virtual void openBox() {}
    virtual void useMysteryBoxReward() {}
    virtual void stashMysteryBoxReward() {}
    virtual void trashMysteryBoxReward() {}

    virtual bool get_isGiftAvailable() const = 0;
    virtual int get_giftId() const = 0;
    virtual int get_currentLevel() const = 0;  // today's step of the ladder, from 0
    virtual bool get_isOpen() const = 0;
    virtual Ref<StashablePower> get_currentReward() const = 0;  // the content of the opened box

    virtual Signal<>& get_updateSignal() = 0;
    virtual Signal<bool>& get_claimGiftResponseSignal() = 0;
    virtual Signal<Ref<StashablePower>>& get_openMysteryGiftResponseSignal() = 0;
};

// Base of the models for the two kinds of gift: keeps the player's record.
class BaseLoginBonusModel : public BaseModel, public UpdatableModel, public IUpdatableLoginBonusModel {
public:
    void update(Json record) override;
    void deleteModel(Json deletion) override;
    void reset() override { _today = {}; }

    int get_giftId() const override { return _today.id; }
    int get_currentLevel() const override { return _today.level; }
    bool get_isOpen() const override { return _today.isOpen; }
    Ref<StashablePower> get_currentReward() const override { return _today.reward; }

    Signal<>& get_updateSignal() override { return _updateSignal; }
    Signal<bool>& get_claimGiftResponseSignal() override { return _claimResponse; }
    Signal<Ref<StashablePower>>& get_openMysteryGiftResponseSignal() override { return _openResponse; }

protected:
    virtual void parseData(Json record) = 0;
    ApiRequest claimOf(std::string_view apiClass, const Gift& gift, const GiftOption& option) const;
    void order(ApiRequest request);
    void onOrderFail(AError& error);

    struct Today {
        int id = 0;
        int level = 0;
        bool isOpen = false;
        Ref<StashablePower> reward;
    } _today;
    Signal<> _updateSignal;
    Signal<bool> _claimResponse;
    Signal<Ref<StashablePower>> _openResponse;
    Inject<DailyLoginBonusAvailableSignal> _available;
    Inject<FeatureModel> _features;
};

// The gift of worlds without the mystery box: one record brings the ladder and today's choices.
class GiftsModel : public BaseLoginBonusModel, public IStaticLoginBonusModel {
public:
    void initialize(Json initialData) override { take(initialData["daily_login_gift"]); }
    void reset() override;
    void read() override;
    void claimGift(const Gift& gift, const GiftOption& option) override;

    const std::vector<Ref<Gift>>& get_giftsList() const override { return _giftsList; }
    const std::string& get_descriptionText() const override { return _descriptionText; }
    bool get_isGiftAvailable() const override { return !_giftsList.empty(); }
    Ref<Gift> get_currentGift() const;  // after the ladder's end: its last day

private:
    void parseData(Json record) override;
    void take(Json record);
    void onRead(Json record);
    void onClaimed();

    int _claims = 0;
    std::vector<Ref<Gift>> _giftsList;
    std::string _descriptionText;
};

// The ladder of worlds with the mystery box.
class StaticDailyLoginBonusModel : public Listener, public StaticDataModel, public IStaticLoginBonusModel {
public:
    void initialize(Json initialData) override;
    void reset() override { initialize({}); }

    const std::vector<Ref<Gift>>& get_giftsList() const override { return _giftsList; }
    const std::string& get_descriptionText() const override { return _descriptionText; }

private:
    Inject<FeatureModel> _features;
    std::vector<Ref<Gift>> _giftsList;
    std::string _descriptionText;
};

// The player's gift in worlds with the mystery box.
class DailyLoginBonusModel : public BaseLoginBonusModel {
public:
    void initialize(Json initialData) override;
    void reset() override;
    void read() override;
    void claimGift(const Gift& gift, const GiftOption& option) override;
    void openBox() override;
    void useMysteryBoxReward() override { claimReward("useReward"); }
    void stashMysteryBoxReward() override { claimReward("stashReward"); }
    void trashMysteryBoxReward() override { claimReward("trashReward"); }

    bool get_isGiftAvailable() const override { return _isGiftAvailable; }

private:
    void parseData(Json record) override;
    void claimReward(std::string_view method);

    bool _isGiftAvailable = false;
};

}  // namespace korvadia
