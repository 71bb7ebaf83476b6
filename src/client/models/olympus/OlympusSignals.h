#pragma once

#include "messages/NavigationObject.h"

namespace korvadia {

// Asks for the window of a temple: its id, and whether back leads to the Olympus window instead of the map, or to the
// page that has named it.
class OlympusTempleInfoOpenSignal : public Signal<int, bool, Ref<NavigationChain>> {
public:
    void dispatch(int templeId, bool isFromOlympus, const Ref<NavigationChain>& page = {}) {
        Signal::dispatch(templeId, isFromOlympus, page);
    }
};
// A notice about Olympus has come.
class OlympusMassNotificationHandledSignal : public Signal<> {};

}  // namespace korvadia
