#pragma once

#include "models/agora/AgoraSignalMap.h"
#include "models/units/UnitsCollection.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class CelebrationsModel;
class SoundSignal;

// Culture, celebrations, and the troops in and of the active town. AgoraSignalMap tells of every answer.
class BuildingAgoraModel : public ReadingModel {
public:
    using Groups = std::vector<Ref<SupportUnitsCollection>>;

    void reset();

    void loadAgoraData();
    void startCelebration(const std::string& celebrationType);

    void loadDefenseData();
    void loadOutsideData();
    void sendBack(const SupportUnitsCollection& group);
    void sendBackPart(const SupportUnitsCollection& group);  // sends back the `count` of each unit
    // first all units, then the player's own, then those of each supporter
    const Groups& get_defendingUnits() const { return _defendingUnits; }
    const Groups& get_outsideUnits() const { return _outsideUnits; }

    void simulateAttack(Ref<Simulation> simulation);

    Inject<AgoraSignalMap> agoraSignalMap;

private:
    void sendHome(ApiRequest request);
    void onAgoraDataLoaded(Json culture);
    void onCelebrationStarted(Json result, const std::string& celebrationType);
    void onDefenseDataLoaded(Json result);
    void onOutsideDataLoaded(Json result);
    void onSendBackSuccess(Json result, int townId);
    void onSimulateSuccess(Json result, Ref<Simulation> simulation);

    Groups _defendingUnits, _outsideUnits;

    Inject<CelebrationsModel> _celebrations;
    Inject<SoundSignal> _sound;
};

}  // namespace korvadia
