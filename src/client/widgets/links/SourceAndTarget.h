#pragma once

#include "widgets/links/ArrowHeader.h"
#include "widgets/links/LinkHeader.h"

namespace korvadia {

// Shows on paper who did what to whom: two headers with links, and an arrow between them. A side without names takes no
// room, and then there is no arrow.
class SourceAndTarget : public LayoutGroup {
public:
    SourceAndTarget();

    void set_source(LinkHeader::Records links) { show(*_source, std::move(links)); }
    void set_target(LinkHeader::Records links) { show(*_target, std::move(links)); }
    void set_iconTextureId(std::string id) { _arrow->set_iconTextureId(std::move(id)); }

    // Makes one of the two headers alone.
    static Ref<LinkHeader> makeSide(const char* picture = "");

private:
    void show(LinkHeader& side, LinkHeader::Records links);

    LinkHeader* _source;
    ArrowHeader* _arrow;
    LinkHeader* _target;
};

}  // namespace korvadia
