/*
 * Holds the heroes on offer and the time of the next swap, and sends the orders to recruit or
 * swap. Records from the start and from updates pass through the same parser, but only updates
 * send the signal. While the heroes feature is off, both are ignored and the offer stays empty.
 */
#include "models/heroes/HeroesRecruitmentModel.h"

#include "server/FeatureModel.h"
#include "server/api/APIService.h"

namespace korvadia {

Ref<HeroRecruitmentData> HeroRecruitmentData::parse(Json raw) {
    auto offer = make<HeroRecruitmentData>();
    offer->heroOfWar = raw["hero_of_war"].text();
    offer->heroOfWisdom = raw["hero_of_wisdom"].text();
    offer->lastCall = raw["last_call"].integer();
    offer->lastBuy = raw["last_buy"].integer();
    return offer;
}

// Compares contents, because each parsed record makes a new object and comparing Refs would find a
// change every time.
bool HeroRecruitmentData::equals(const HeroRecruitmentData& other) const {
    return heroOfWar == other.heroOfWar && heroOfWisdom == other.heroOfWisdom && lastCall == other.lastCall &&
           lastBuy == other.lastBuy;
}

void HeroesRecruitmentModel::initialize(Json initialData) {
    if (_features->isHeroesEnabled) parseRawData(initialData["heroes_recruitment_model"]);
}

void HeroesRecruitmentModel::update(Json record) {
    if (!_features->isHeroesEnabled) return;
    parseRawData(record);
    _updateSignal.dispatch();
}

// The offer is replaced, not altered, so a Ref from `getRecruitmentData` keeps the values it had.
void HeroesRecruitmentModel::parseRawData(Json raw) {
    _offer = HeroRecruitmentData::parse(raw["hero_recruitment_data"]);
    _nextSwapTimeInSecs = raw["next_swap_time"].integer();
}

void HeroesRecruitmentModel::recruitHero(const std::string& heroType) { give(heroCall("buyHero", heroType)); }

void HeroesRecruitmentModel::swapRecruitableHeroes() { give(heroCall("swapOffer")); }

// The same closure serves success and failure, and it holds its own copy of `onEnd`, which may be
// called after this method has returned.
void HeroesRecruitmentModel::readHeroesRecruitmentModelWithNextTimeSwap(Callable<> onEnd) {
    const auto end = [onEnd] { onEnd(); };
    apiService->doApiCall(
        heroCall("readHeroesRecruitmentModel").inBackground().onSuccess(this, end).onFailure(this, end));
}

}  // namespace korvadia
