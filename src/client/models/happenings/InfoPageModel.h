#pragma once

#include <map>

#include "core/Injector.h"
#include "models/happenings/BaseInfoPage.h"
#include "server/sync/BaseModel.h"

namespace korvadia {

class HappeningModel;

// Makes the info pages by their types. A feature enters its pages as it enters its events: see DataHappeningsFactory.
class DataInfoPageFactory {
public:
    static constexpr std::string_view KORVATHLON_WELCOME = "korvathlon_welcome";
    static constexpr std::string_view KORVATHLON_END_INTERSTITIAL = "korvathlon_end_interstitial";

    void add(std::string_view type, ClassOf<BaseInfoPage> kind) { _kinds.emplace(type, kind); }

    // Makes a page with its fields injected; null if the game doesn't know the type.
    Ref<BaseInfoPage> createInfoPage(std::string_view type) const {
        const auto found = _kinds.find(type);
        return found == _kinds.end() ? nullptr : _injector->make(found->second);
    }

    void injected(Injector& injector) { _injector = &injector; }

private:
    std::map<std::string, ClassOf<BaseInfoPage>, std::less<>> _kinds;
    Injector* _injector = nullptr;
};

// The info pages of all events, even of events that have ended.
class InfoPageModel : public BaseModel {
public:
    void initialize(Json initialData);
    void reset() { _activeInfoPages.clear(); }
    bool announce();

private:
    std::vector<Ref<BaseInfoPage>> _activeInfoPages;
    Inject<DataInfoPageFactory> _factory;
    Inject<HappeningModel> _happenings;
};

}  // namespace korvadia
