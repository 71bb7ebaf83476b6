#pragma once

#include "models/villages/AttackSpotData.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

class AttackSpotModel : public Listener, public UpdatableModel {
public:
    void initialize(Json initialData) override;
    void update(Json record) override { set(AttackSpotData::parse(record)); }
    void deleteModel(Json) override { set(nullptr); }
    void reset() override { _camp = nullptr; }

    Ref<AttackSpotData> get_attackSpotData() const { return _camp; }  // none: he has no camp
    Signal<>& get_updateSignal() { return _updateSignal; }

private:
    void set(Ref<AttackSpotData> camp);

    Ref<AttackSpotData> _camp;
    Signal<> _updateSignal;
};

}  // namespace korvadia
