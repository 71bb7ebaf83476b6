#pragma once

#include "core/Signal.h"
#include "models/wonders/WonderDataVo.h"

namespace korvadia {

class AmountSelection;

// What a layout knows of the screen that shows it.
class IWonderLayouter {
public:
    virtual ~IWonderLayouter() = default;

    virtual Ref<WonderDataVo> get_wonderData() const = 0;
    virtual void onChooseWonderButtonTriggered() = 0;
    // By the screen's one button, until the next offer; without a label there is none. An obstacle disables it, and is
    // told above it.
    virtual void offerAction(const std::string& label, const std::string& obstacle, Callable<> action) = 0;
    virtual void offerAmount(AmountSelection& tile, int most) = 0;

    Signal<const ResourcesVo&> sendResourceSignal;
    Signal<> startExpandingSignal, decreaseBuildTimeSignal;
    Signal<int> cooldownEndedSignal;  // the site has changed by itself, at this moment
};

}  // namespace korvadia
