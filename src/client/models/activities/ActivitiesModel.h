/*
 * Passes the arrival of a bubble on as an event, which carries the ActivitiesVO held here and not
 * the bubble itself.
 */
#pragma once

#include "core/Inject.h"
#include "models/activities/ActivitiesSignalMap.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

// Tells that an answer contained a "menu_bubble".
class ActivitiesModel : public Listener, public UpdatableModel {
public:
    void initialize(Json) override {}
    void update(Json bubble) override { onActivitiesLoaded(bubble); }
    void deleteModel(Json) override {}
    // Puts a new object in place instead of clearing the old one, so a listener that kept the
    // earlier Ref still holds the earlier object.
    void reset() override { _activitiesVO = make<ActivitiesVO>(); }

    void onActivitiesLoaded(Json bubble) {
        if (bubble) _signals->dispatch(ActivitiesSignalMap::ON_ALL_TOWN_ACTIVITIES_UPDATED, _activitiesVO);
    }

private:
    Ref<ActivitiesVO> _activitiesVO = make<ActivitiesVO>();
    Inject<ActivitiesSignalMap> _signals;
};

}  // namespace korvadia
