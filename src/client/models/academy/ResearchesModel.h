/*
 * Declares the models for completed and for running researches, and the records they hold.
 * ResearchesModel overrides the update methods so that it can announce changes through
 * ResearchesUpdateSignal, whereas ResearchOrderModel leaves storing to TimableModel and adds
 * queries by town. A ResearchOrder serves both as an order for display, through ISimpleOrder, and
 * as something with an end time, through ITimable.
 */
#pragma once

#include <set>

#include "models/town/Orders.h"
#include "models/town/TownUpdateData.h"
#include "server/time/TimableModel.h"

namespace korvadia {

class ResearchesUpdateSignal : public Signal<const ResearchUpdateData&> {};

// The researches that a town has completed.
struct TownResearches : Counted {
    static Ref<TownResearches> parse(Json raw);
    // std::less<> lets isResearchedInTown search with a string_view without making a string.
    std::set<std::string, std::less<>> researched;
};

class ResearchesModel : public BaseUpdatableModel<TownResearches> {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json deletion) override;

    bool isResearchedInTown(std::string_view researchType, int townId) const;
    // the flags of ResearchUpdateData for what `record` will change
    int getResearchUpdate(Json record) const;
    ResearchesUpdateSignal& get_updateSignal() { return *_researchesUpdated; }

private:
    Inject<ResearchesUpdateSignal> _researchesUpdated;
};

// A research that is under way in a town.
struct ResearchOrder : Counted, ISimpleOrder, ITimable {
    static Ref<ResearchOrder> parse(Json raw);

    int get_id() const override { return id; }
    // A research has no number of pieces, so this is constant.
    int get_itemsLeft() const override { return 0; }
    std::string get_itemType() const override { return itemType; }
    int get_createdAtUTC() const override { return createdAtUTC; }
    int get_completedAtUTC() const override { return completedAtUTC; }
    // Made from the id alone, without the special cases of DataResearches: "booty" gives
    // "research_booty" even in a world with battlepoint villages.
    std::string get_textureId() const { return "research_" + itemType; }

    // The factor is a double because the product doesn't fit a 32-bit int: 3,000,000 seconds are
    // already 3,000,000,000 milliseconds, above the limit of 2,147,483,647.
    double get_timestampInMs() const override { return completedAtUTC * 1000.0; }
    int get_timableId() const override { return id; }
    std::string_view get_notificationType() const override { return "ResearchOrder"; }

    int id = 0;
    int townId = 0;
    std::string itemType;  // the research
    // Both times are in seconds.
    int createdAtUTC = 0;
    int completedAtUTC = 0;
};

class ResearchOrderModel : public TimableModel<ResearchOrder> {
public:
    ResearchOrderModel() : TimableModel("research_orders") {}
    using TimableModel::get;
    std::vector<Ref<ResearchOrder>> getResearchOrdersForTown(int townId) const;  // the earliest end first
    int getNumberOfRunningResearchesForTown(int townId) const;
};

}  // namespace korvadia
