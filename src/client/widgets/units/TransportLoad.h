#pragma once

#include "ui/Kit.h"

namespace korvadia {

class ImageWithText;
class ProgressBarWithText;
struct AUnitVo;

// The room that the chosen land units need against that of the chosen ships, and how many boats of each size they fill.
class TransportLoad : public LayoutGroup {
public:
    TransportLoad();

    void show(const std::vector<Ref<AUnitVo>>& chosen, int bonusOfEachBoat);

private:
    ProgressBarWithText* _bar;
    ImageWithText *_smallBoats, *_bigBoats;
};

}  // namespace korvadia
