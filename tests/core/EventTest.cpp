#include "core/Event.h"

#include <gtest/gtest.h>

#include <string>

namespace korvadia {
namespace {

constexpr EventId<int> MARCHED{"marched"};

struct Post : EventSource {
    explicit Post(Post* above = nullptr) : above(above) {}
    EventSource* eventParent() const override { return above; }
    Post* above;
};

struct Scout : Listener {
    void report(int men, Event& event) {
        heard += std::to_string(men) + (event.current == event.target ? "here " : "above ");
        if (men == 2) event.stop();
        if (men == 3) event.stopAtOnce();
    }
    void shout() { heard += "! "; }
    std::string heard;
};

TEST(Event, TellsTheTargetThenItsParentsUntilStopped) {
    Post hill, camp(&hill);
    Scout scout;
    for (Post* post : {&camp, &hill}) {
        post->on(MARCHED, &scout, &Scout::report);
        post->on(MARCHED, &scout, &Scout::shout);
    }
    const struct {
        int men;
        const char* heard;
    } cases[] = {{1, "1here ! 1above ! "}, {2, "2here ! "}, {3, "3here "}};
    for (auto& [men, heard] : cases) {
        scout.heard.clear();
        camp.bubble(MARCHED, men);
        EXPECT_EQ(scout.heard, heard);
    }
    scout.heard.clear();
    camp.raise(MARCHED, 1);
    EXPECT_EQ(scout.heard, "1here ! ");
    camp.raise(EventId<>{"marched"});  // another event
    EXPECT_EQ(scout.heard, "1here ! ");
    camp.on(EventId<>{"marched"}, &scout, &Scout::shout);
    camp.raise(EventId<>{"marched"});
    EXPECT_EQ(scout.heard, "1here ! ! ");
    camp.off(EventId<>{"marched"}, &scout, &Scout::shout);
    EXPECT_TRUE(camp.hasListener("marched"));
    EXPECT_FALSE(camp.hasListener("fled"));
}

struct Frame : Post {
    EventSource& sourceOf(std::string_view type) override {
        if (type == MARCHED.name) return list;
        return *this;
    }
    Post list;
};

TEST(Event, CanBeHeardFromAPart) {
    Frame frame;
    Scout scout;
    frame.on(MARCHED, &scout, &Scout::shout);
    frame.raise(MARCHED, 1);
    EXPECT_EQ(scout.heard, "");
    frame.list.raise(MARCHED, 1);
    EXPECT_EQ(scout.heard, "! ");
    frame.off(MARCHED, &scout, &Scout::shout);
    EXPECT_FALSE(frame.list.hasListener(MARCHED.name));
}

}  // namespace
}  // namespace korvadia
