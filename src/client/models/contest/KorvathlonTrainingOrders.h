#pragma once

#include "core/Callable.h"
#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

// Units of one kind that train the athlete. Moments are the server's, in seconds.
struct TrainingOrderData : Counted {
    static Ref<TrainingOrderData> parse(Json raw);

    int id = 0;
    int count = 0;
    int unitsLeft = 0;
    std::string unitType;
    double createdAt = 0;
    double toBeCompletedAt = 0;
};

class KorvathlonTrainingOrders : public BaseUpdatableModel<TrainingOrderData> {
public:
    static constexpr int DEFAULT_OPENED_SLOTS = 2, SLOTS = 4;  // the player must buy the others

    void initialize(Json initialData) override { BaseUpdatableModel::initialize(initialData["training_orders"]); }

    // by id, which is the order in which they fill the slots
    std::vector<Ref<TrainingOrderData>> getTrainingOrdersVector() const;
    bool isAnyOverdue(double serverTimeMs) const;   // looks only at orders that have a slot
    void getTrainingOrders(Callable<> onEnd = {});  // in the background; `onEnd` is called even after a failure

private:
    void onInit(Json orders);
};

}  // namespace korvadia
