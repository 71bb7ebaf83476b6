#pragma once

#include "core/Callable.h"
#include "models/heroes/HeroOrders.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class FeatureModel;

// The heroes that the player can recruit now: at most one for each kind of coin.
struct HeroRecruitmentData : Counted {
    static Ref<HeroRecruitmentData> parse(Json raw);

    bool get_hasNoHeroToRecruit() const { return heroOfWar.empty() && heroOfWisdom.empty(); }
    bool offers(std::string_view heroType) const { return heroType == heroOfWar || heroType == heroOfWisdom; }
    bool equals(const HeroRecruitmentData& other) const;

    std::string heroOfWar, heroOfWisdom;  // the heroes' types; empty if there is no offer
    int lastCall = 0;                     // when the offer last changed, in seconds
    int lastBuy = 0;
};

class HeroesRecruitmentModel : public HeroOrders, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override { parseRawData({}); }

    Ref<HeroRecruitmentData> getRecruitmentData() const { return _offer; }
    int get_nextSwapTimeInSecs() const { return _nextSwapTimeInSecs; }

    void recruitHero(const std::string& heroType);
    void swapRecruitableHeroes();
    // Reads the offer in the background. `onEnd` is called even after a failure.
    void readHeroesRecruitmentModelWithNextTimeSwap(Callable<> onEnd = {});

    Signal<>& get_updateSignal() { return _updateSignal; }

private:
    void parseRawData(Json raw);

    Inject<FeatureModel> _features;
    Ref<HeroRecruitmentData> _offer = make<HeroRecruitmentData>();
    int _nextSwapTimeInSecs = 0;
    Signal<> _updateSignal;
};

}  // namespace korvadia
