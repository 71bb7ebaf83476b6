#pragma once

#include <functional>

#include "core/Inject.h"
#include "core/SignalMap.h"
#include "models/gods/DataGods.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class GodDataSignalMap : public ASignalMap {
public:
    static constexpr EventId<Ref<God>> ACTIVE_GOD_FAVOR_UPDATE{
        "com.dravenholt.korvadia.signal.ACTIVE_GOD_FAVOR_UPDATE"};
    static constexpr EventId<Ref<God>> ACTIVE_GOD_FURY_UPDATE{"com.dravenholt.korvadia.signal.ACTIVE_GOD_FURY_UPDATE"};
};

// The player's favor and fury.
class GodsModel : public Listener, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json deletion) override;
    void reset() override { _gods.clear(); }

    Ref<God> getGod(std::string_view godType) const;  // the empty god if the player has no such god
    int getFavorFor(std::string_view godType) const { return getGod(godType)->get_favor(); }
    Favors getFavorForAllGods() const;
    // a figure for `ApiRequest::provenBy` that proves a spell
    std::function<double()> howOftenCast(std::string_view powerId) const;
    // Brings the favor of all gods up to date, but raises a signal only if that of `godType` has grown.
    void favorTick(double currentTimeMs, std::string_view godType);

    Signal<>& get_updateSignal() { return _updateSignal; }
    Inject<GodDataSignalMap> godDataSignalMap;

private:
    void parse(Json record, bool isUpdate);

    DataGods::Gods _gods;
    Signal<> _updateSignal;
};

}  // namespace korvadia
