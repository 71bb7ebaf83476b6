#pragma once

#include "models/alliance/MemberVO.h"
#include "widgets/towns/PlaceRow.h"

namespace korvadia {

// A member's points and towns, and whether the member is online, was active today or is away, if the viewer may see
// that.
class MemberFigures : public LayoutGroup {
public:
    MemberFigures();

    void show(const MemberVO& member);

private:
    Figure* _points = add<Figure>("filter_points_icon");
    Figure* _towns = add<Figure>("city_info_city");
    Label* _activity = add<Label>("", "BEIGE_TEXT");
};

}  // namespace korvadia
