#pragma once

#include "ui/Kit.h"

namespace korvadia {

class ImageWithText;
class ProgressBarWithText;
struct AUnitVo;

// The room that the chosen land units need against that of the chosen ships, and how many boats of each size they fill.
class TransportLoad : public LayoutGroup {
public:
    // `mayMarch`: the units may also go by land. Then the bar is dimmed and no boats are counted until a ship is
    // chosen.
    explicit TransportLoad(bool mayMarch = false);

    void show(const std::vector<Ref<AUnitVo>>& chosen, int bonusOfEachBoat);

private:
    const bool _mayMarch;
    ProgressBarWithText* _bar;
    LayoutGroup* _boats;
    ImageWithText *_smallBoats, *_bigBoats;
};

}  // namespace korvadia
