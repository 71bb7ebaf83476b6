#pragma once

#include "core/Signal.h"
#include "models/wonders/WonderDataVo.h"

namespace korvadia {

class AmountSelection;

// The screen, as a wonder's layout sees it.
class IWonderLayouter {
public:
    virtual ~IWonderLayouter() = default;

    virtual Ref<WonderDataVo> get_wonderData() const = 0;
    virtual void onChooseWonderButtonTriggered() = 0;
    // Sets the label and action of the screen's main button. An empty label hides the button. An obstacle disables it,
    // and is shown above it.
    virtual void offerAction(const std::string& label, const std::string& obstacle, Callable<> action) = 0;
    virtual void offerAmount(AmountSelection& tile, int most) = 0;

    Signal<const ResourcesVo&> sendResourceSignal;
    Signal<> startExpandingSignal, decreaseBuildTimeSignal;
    Signal<int> cooldownEndedSignal;  // a countdown of the site has ended, at this time in seconds
};

}  // namespace korvadia
