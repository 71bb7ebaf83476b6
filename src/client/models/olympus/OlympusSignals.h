#pragma once

#include "messages/NavigationObject.h"

namespace korvadia {

// Opens the window of a temple. It carries the temple's id, whether "Back" leads to the Olympus window instead of the
// map, and the page to which "Back" leads if a page has linked the temple.
class OlympusTempleInfoOpenSignal : public Signal<int, bool, Ref<NavigationChain>> {
public:
    void dispatch(int templeId, bool isFromOlympus, const Ref<NavigationChain>& page = {}) {
        Signal::dispatch(templeId, isFromOlympus, page);
    }
};
// A notice about Olympus has come.
class OlympusMassNotificationHandledSignal : public Signal<> {};

}  // namespace korvadia
