/*
 * Declares the model that requests a town's public data, and the signal that carries the finished
 * CityInfoVo to its listeners.
 */
#pragma once

#include "models/cities/CityInfoVo.h"
#include "models/cities/TownTargetModel.h"

namespace korvadia {

class AlliancePactsModel;
class PremiumFeaturesModel;
class TownModel;

class CityInfoSignal : public Signal<Ref<CityInfoVo>> {};

class CityInfoModel : public TownTargetModel {
public:
    void updateCityInfoData(int townId);
    // Needs the raw answer, not the parsed CityInfoVo, because it reads `ally` and `player` from
    // it.
    std::string_view getRelationStatus(Json result, int townId) const;

    Signal<> refusedSignal;  // the town no longer exists

private:
    void onUpdateCityInfoDataSuccess(Json result, int townId);
    void onUpdateCityInfoDataFailed(AError& error);

    Inject<AlliancePactsModel> _pacts;
    Inject<CityInfoSignal> _cityInfo;
    Inject<PremiumFeaturesModel> _premium;
    Inject<TownModel> _towns;
};

}  // namespace korvadia
