#pragma once

#include "ui/Kit.h"

namespace korvadia {

class LinkHeader;
struct TempleVO;

// A temple: its place, its owner, and its effect. A tap on a link raises TRIGGERED with the link's record.
class TempleBox : public LayoutGroup {
public:
    TempleBox();

    void set_temple(const TempleVO& temple, bool isTempleLinkActive = true);

private:
    LinkHeader* _links;
    LayoutGroup* _powers;
};

}  // namespace korvadia
