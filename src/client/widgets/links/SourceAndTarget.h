#pragma once

#include "widgets/links/ArrowHeader.h"
#include "widgets/links/LinkHeader.h"

namespace korvadia {

// Who did what to whom, on paper: two headers with links, and an arrow between them. A side that nobody is named on
// takes no room, and neither does the arrow then.
class SourceAndTarget : public LayoutGroup {
public:
    SourceAndTarget();

    void set_source(LinkHeader::Records links) { show(*_source, std::move(links)); }
    void set_target(LinkHeader::Records links) { show(*_target, std::move(links)); }
    void set_iconTextureId(std::string id) { _arrow->set_iconTextureId(std::move(id)); }

    // One side alone.
    static Ref<LinkHeader> makeSide(const char* picture = "");

private:
    void show(LinkHeader& side, LinkHeader::Records links);

    LinkHeader* _source;
    ArrowHeader* _arrow;
    LinkHeader* _target;
};

}  // namespace korvadia
