#pragma once

#include "ui/Kit.h"

namespace korvadia {

class LinkHeader;
struct TempleVO;

// A temple: where it stands, who holds it, and what it gives him. It hears TRIGGERED with the record of a tapped link.
class TempleBox : public LayoutGroup {
public:
    TempleBox();

    void set_temple(const TempleVO& temple, bool isTempleLinkActive = true);

private:
    LinkHeader* _links;
    LayoutGroup* _powers;
};

}  // namespace korvadia
