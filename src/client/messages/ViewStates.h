#pragma once

#include "messages/NavigationObject.h"

namespace korvadia {

// Where one can go: `make<NavigationChain>(ViewStates::MAP)`.
struct ViewStates {
    static Ref<NavigationTarget> mainNavigator() { return make<NavigationTarget>("main"); }
    static Ref<NavigationTarget> townOverview() { return make<NavigationTarget>("TownOverview"); }
    static Ref<NavigationTarget> mapView() { return make<NavigationTarget>("UIMapView"); }
    static Ref<NavigationTarget> loadingScreen() { return make<NavigationTarget>("LoadingScreen"); }

    static constexpr NavigationStep CITY[] = {mainNavigator, townOverview};
    static constexpr NavigationStep MAP[] = {mainNavigator, mapView};
    static constexpr NavigationStep LOADING[] = {mainNavigator, loadingScreen};
};

}  // namespace korvadia
