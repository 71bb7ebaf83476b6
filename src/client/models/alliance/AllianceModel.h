#pragma once

#include <string>

#include "models/alliance/PlayerAllianceRightsVo.h"
#include "server/sync/BaseModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class AlliancePactsModel;

// The player's alliance is another, or its partners or enemies are.
class UpdateAllianceInformationSignal : public Signal<> {};

// The alliance that the player belongs to.
class AllianceModel : public BaseModel, public UpdatableModel {
public:
    static constexpr int NO_ALLIANCE = -1;
    static int allianceIdOf(Json player) { return player["alliance_id"].integer(NO_ALLIANCE); }

    void initialize(Json initialData) override;
    void update(Json player) override;
    void deleteModel(Json) override {}
    void reset() override;

    bool get_isInAlliance() const { return _allianceId > 0; }
    int get_allianceId() const { return _allianceId; }  // 0 outside a world
    const std::string& get_allianceName() const { return _allianceName; }
    const PlayerAllianceRightsVo& get_rights() const { return _rights; }

private:
    void read(Json player);

    Inject<AlliancePactsModel> _pacts;
    Inject<UpdateAllianceInformationSignal> _updateInformation;

    int _allianceId = 0;
    std::string _allianceName;
    PlayerAllianceRightsVo _rights;
};

}  // namespace korvadia
