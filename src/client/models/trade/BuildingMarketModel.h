#pragma once

#include <map>

#include "models/trade/FilterData.h"
#include "models/trade/MarketOfferData.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class BuildingsModel;
class FeatureModel;
class MarketSignalMap;
class OverlayFrameSignalMap;

// The marketplace between players: the offers of others that pass the player's filters, and his own offers.
class BuildingMarketModel : public ReadingModel {
public:
    using Filters = std::vector<Ref<FilterData>>;

    void postConstruct();
    void reset();

    void fetchOffersByOthers(int offset = 0);
    void fetchOwnOffers(int offset, bool allTowns);
    void createOffer(const MarketOfferData& offer);
    void acceptOffer(const AcceptOfferData& acceptance);
    void deleteOffers(const std::vector<int>& offerIds);

    // The filters are kept until the overlay frame closes.
    Filters get_activeFilters() const;
    void set_activeFilters(const Filters& filters);
    void removeFilter(const FilterData& filter);

    bool isMarketLevelHighEnoughForGoldTrading(int marketLevel) const;
    bool canTradeForGold() const;  // whether the active town can trade for gold

private:
    void removeGoldFilterIfMarketTooLowLevel();
    std::string getFilterTypeByResourceType(std::string_view filterType) const;
    const FilterData* filterOf(std::string_view type) const;

    std::map<std::string, Ref<FilterData>, std::less<>> _activeFilters;  // by the filters' types

    Inject<BuildingsModel> _buildings;
    Inject<FeatureModel> _features;
    Inject<MarketSignalMap> _signals;
    Inject<OverlayFrameSignalMap> _frame;
};

}  // namespace korvadia
