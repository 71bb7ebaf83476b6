/*
 * Declares a screen that is fed from outside: set_choice may hand in an earlier selection, show
 * brings data and circumstances, and foundCitySignal carries the chosen counts back out. The
 * screen reads no models for the town itself, so whatever depends on the active town has to come
 * in through Circumstances with each call of show.
 */
#pragma once

#include <optional>

#include "models/units/Units.h"
#include "server/GameWorldModel.h"
#include "widgets/holder/ActionScreen.h"

namespace korvadia {

// Forward declarations are enough here, since the class holds only pointers to these types and
// takes the data by reference.
class ImageWithText;
class TransportLoad;
class TravelTimes;
class UnitSelectionContainer;
struct FoundCityData;

// Sends a colony ship and its escort to a free place, or lists what is still missing for that. Its data are the
// FoundCityData.
class FoundCityScreen : public ActionScreen {
public:
    static constexpr const char *SCREEN_ID = "FOUND_CITY", *ISLAND_INFORMATION = "IslandInformationDetailScreen",
                                *COLONIZING_INFORMATION = "ConqueringInformationDetailScreen";

    // What the active town and the world's rules contribute.
    struct Circumstances {
        int townId = 0;
        bool isBerthResearched = false, isFoundationResearched = false;
        int townAcademyLevel = 0, townDocksLevel = 0;
        std::optional<TownFoundationBuildingRequirements> townFoundationBuildingRequirements;
        double gameWorldSpeed = 1;
    };

    // The town id belongs to the counts: they are only restored while the same town is active.
    struct Choice {
        int townId = 0;
        UnitCounts units;
    };

    FoundCityScreen();

    Choice get_choice() const;
    void set_choice(Choice choice) { _earlierChoice = std::move(choice); }  // takes effect with the next data
    void show(Ref<FoundCityData> data, const Circumstances& circumstances);

    Signal<const UnitCounts&> foundCitySignal;

private:
    void addFoundation();
    void addLink(const std::string& text, const char* screenId);
    void addRequirements();
    void addHeadline(const std::string& subject);
    class Requirement;

    void setPaddings() override;
    void refreshData() override;
    void refreshRequirements(const FoundCityData& data);
    void showFoundationElements(bool canFound);
    void showUnits(const std::vector<Ref<AUnitVo>>& units);
    void onFooterValueChanged();
    void unitsSelectorClick(Ref<Counted>, Event& event);
    void onBottomButtonTriggered() override;

    Circumstances _town;
    Choice _earlierChoice;

    // Created by the initialiser, so the column is ready when the constructor fills it. The
    // pointers below it are set in addFoundation and must not be used earlier.
    LayoutGroup* _foundation = _parts->add<LayoutGroup>(column({.gap = scaled(16), .across = Align::stretch}));
    ImageWithText* _colonizingTime;
    UnitSelectionContainer* _units;
    TransportLoad* _load;
    TravelTimes* _times;

    LayoutGroup* _requirements = _parts->add<LayoutGroup>(column({.gap = scaled(16), .across = Align::stretch}));
    Requirement *_colonyShip, *_citySlot, *_academy, *_harbour, *_research;
};

}  // namespace korvadia
