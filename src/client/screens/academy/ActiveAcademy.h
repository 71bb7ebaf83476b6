/*
 * Gives the academy's mediators one place to ask about the active town's research orders and
 * building levels. Nothing is kept between calls: the active town's id is looked up each time, so
 * the answers follow a change of town without further work.
 */
#pragma once

#include "models/academy/BuildingAcademyModel.h"
#include "models/academy/ResearchesModel.h"
#include "models/buildings/BuildingsModel.h"
#include "models/town/TownModel.h"

namespace korvadia {

struct AcademyScreenIds {
    static constexpr const char *LIST = "researchScreen", *DETAIL = "researchDetailScreen",
                                *QUEUE = "researchQueueScreen";
};

// What the academy's mediators ask about the active town.
struct ActiveAcademy {
    std::vector<Ref<IOrder>> orders() const {
        return model->getIOrderListFromResearchOrders(
            researchOrders->getResearchOrdersForTown(towns->get_activeTownId()));
    }
    int levelOf(std::string_view building) const {
        return buildings->getBuildingLevelFor(towns->get_activeTownId(), building);
    }
    // Takes the order at the back: of A, B and C it cancels C. An empty queue is left alone.
    void cancelLastOrder() const {
        if (const auto running = orders(); !running.empty()) model->cancelOrder(*running.back());
    }

    Inject<ActiveTownChangedSignal> townChanged;
    Inject<BuildingAcademyModel> model;
    Inject<BuildingsModel> buildings;
    Inject<ResearchOrderModel> researchOrders;
    Inject<TownModel> towns;
};

}  // namespace korvadia
