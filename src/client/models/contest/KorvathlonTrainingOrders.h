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
    static constexpr int DEFAULT_OPENED_SLOTS = 2, SLOTS = 4;  // others must be bought

    void initialize(Json initialData) override { BaseUpdatableModel::initialize(initialData["training_orders"]); }

    std::vector<Ref<TrainingOrderData>> getTrainingOrdersVector() const;  // by id: so they fill the slots
    bool isAnyOverdue(double serverTimeMs) const;                         // of those that have a slot
    void getTrainingOrders(Callable<> onEnd = {});  // in the background; the end is told however it comes

private:
    void onInit(Json orders);
};

}  // namespace korvadia
