/*
 * Checks the life of a control: entering and leaving the stage, being initialised, getting a look
 * from a theme, drawing and taking its size. Probe writes each of its steps into a diary, together
 * with the reasons for a drawing, and Follower adds the steps that the stage tells its observers.
 * Drawing waits for a frame or a call of validate, so the tests change something, run a frame and
 * compare the lines in their exact order. A take empties the diary and so separates one step from
 * the next.
 */
#include "controls/ControlsFixture.h"
#include "controls/LayoutGroup.h"
#include "controls/Theme.h"
#include "core/ViewLife.h"

namespace korvadia {

using testing::ElementsAre;
using testing::IsEmpty;

// Names in each drawing the parts that were invalid. The diary is held by reference and must
// outlive the probe.
struct Probe : Control {
    explicit Probe(Diary& diary, std::string styleName = {}) : Control(std::move(styleName)), diary(diary) {}
    void set_amount(int amount) { change(_amount, amount, DATA); }
    void initialize() override { diary.write("initialize"); }
    void draw() override {
        std::string marks = "draw";
        if (isInvalid(DATA)) marks += " data";
        if (isInvalid(SIZE)) marks += " size";
        if (isInvalid("own")) marks += " own";
        if (isFirstPass()) marks += " first";
        diary.write(marks);
        // The flag is cleared before the probe marks itself, so this causes one more drawing and
        // not an endless row of them.
        if (std::exchange(marksItself, false)) invalidate(DATA);
        // A content of 0 measures nothing; any other value is used for both width and height.
        if (content) takeSize(content, content);
    }
    Diary& diary;
    int _amount = 0;
    bool marksItself = false;
    double content = 0;
};

struct Follower : ViewLife {
    explicit Follower(Diary& diary) : diary(diary) {}
    void entering(EventSource& view) override { note(view, "mediator"); }
    void entered(EventSource& view) override { note(view, "registered"); }
    void disposing(EventSource& view) override { note(view, "disposing"); }
    void left(EventSource& view) override { note(view, "left"); }
    // The stage tells of other views too; only probes are written down.
    void note(EventSource& view, const char* what) {
        if (dynamic_cast<Probe*>(&view)) diary.write(what);
    }
    Diary& diary;
};

struct ControlTest : ControlsFixture {
    Diary diary;
};

TEST_F(ControlTest, EntersInOrderAndDrawsWhatWasSetBefore) {
    Theme theme(stage);
    theme.set<Probe>([](Probe& probe) { probe.diary.write("look"); });
    Follower follower(diary);
    stage.addLife(&follower);

    auto probe = make<Probe>(diary);
    probe->set_amount(3);
    stage.addChild(probe);
    // The look comes before initialize, so that a control can already build on it.
    EXPECT_THAT(diary.take(), ElementsAre("look", "mediator", "initialize", "registered"));
    frame();
    // On the first drawing everything counts as invalid, even "own", which nobody has marked. The
    // amount set before entering needs no drawing of its own.
    EXPECT_THAT(diary.take(), ElementsAre("draw data size own first"));
    frame();
    EXPECT_THAT(diary.take(), IsEmpty());

    probe->removeFromParent();
    stage.addChild(probe);
    frame();
    // Coming back repeats neither look nor initialize nor drawing; only the observers hear of it.
    EXPECT_THAT(diary.take(), ElementsAre("left", "mediator", "registered"));
    // The follower is a local object and the stage outlives it, so it has to be taken off before
    // the test ends.
    stage.removeLife(&follower);
}

TEST_F(ControlTest, DrawsOnceForManyChangesAndNeverForEqualValues) {
    auto* probe = stage.add<Probe>(diary);
    frame();
    diary.take();

    probe->set_amount(1);
    probe->set_amount(2);
    probe->invalidate("own");
    frame();
    // Two amounts and a flag of its own make one drawing that names both reasons.
    EXPECT_THAT(diary.take(), ElementsAre("draw data own"));
    probe->set_amount(2);
    frame();
    EXPECT_THAT(diary.take(), IsEmpty());

    probe->marksItself = true;
    probe->set_amount(4);
    frame();
    // A control that marks itself while drawing is drawn again within the same frame.
    EXPECT_THAT(diary.take(), ElementsAre("draw data", "draw data"));
}

TEST_F(ControlTest, AControlValidatedOutsideTheTreeGetsItsLookLater) {
    Theme theme(stage);
    theme.set<Probe>([](Probe& probe) { probe.diary.write("look"); });
    auto probe = make<Probe>(diary);
    probe->validate();
    // Outside the stage there is no theme to ask, so the probe is initialised and drawn without a
    // look.
    EXPECT_THAT(diary.take(), ElementsAre("initialize", "draw data size own first"));
    stage.addChild(probe);
    frame();
    // The look may change anything, so all parts are drawn again, but initialize does not repeat
    // and this is no longer the first pass.
    EXPECT_THAT(diary.take(), ElementsAre("look", "draw data size own"));
}

TEST_F(ControlTest, AnExplicitSizeWinsOverTheMeasuredOne) {
    auto* probe = stage.add<Probe>(diary);
    probe->on(RESIZE, &diary, &Diary::onEvent);
    probe->content = 50;
    frame();
    EXPECT_EQ(probe->get_width(), 50);
    probe->set_width(80);
    EXPECT_EQ(probe->get_width(), 80);
    frame();
    EXPECT_EQ(probe->get_width(), 80);
    EXPECT_EQ(probe->get_height(), 50);
    probe->set_width(NOT_SET);
    // The measured 50 lies below the minimum, so the width becomes 60.
    probe->set_minWidth(60);
    frame();
    EXPECT_EQ(probe->get_width(), 60);
    // One resize each for the step to 50 by 50, to a width of 80 and to a width of 60; the frames
    // in between change no size.
    EXPECT_EQ(std::ranges::count(diary.lines, "resize"), 3);
}

TEST_F(ControlTest, TouchesReachBeyondASmallControl) {
    auto* probe = stage.add<Probe>(diary);
    probe->resize(20, 20);
    probe->place(100, 100);
    EXPECT_EQ(stage.hitTest({110, 110}), probe);
    EXPECT_EQ(stage.hitTest({130, 110}), &stage);
    // The touch area grows evenly around the centre at 110: a side of 100 reaches from 60 to 160,
    // which takes in both 155 and 65.
    probe->set_minTouchSize(100, 100);
    EXPECT_EQ(stage.hitTest({155, 110}), probe);
    EXPECT_EQ(stage.hitTest({65, 65}), probe);
}

TEST_F(ControlTest, TheThemeChoosesByClassAndTheFirstToken) {
    struct Special : Probe {
        using Probe::Probe;
    };
    Theme theme(stage), second(stage);
    theme.set<Probe>([](Probe& probe) { probe.diary.write("plain"); });
    theme.set<Probe>("red", [](Probe& probe) { probe.diary.write("red"); });
    theme.set<Probe>("big", [](Probe& probe) { probe.diary.write("big"); });
    theme.setForAll<Probe>([](Probe& probe) { probe.diary.write("all"); });
    theme.set<Probe>("big red", [](Probe& probe) { probe.diary.write("big red"); });
    second.set<Special>([](Special& probe) { probe.diary.write("special"); });

    const auto looks = [&](Ref<Probe> probe) {
        stage.addChild(probe);
        auto lines = diary.take();
        lines.pop_back();  // the last line is the initialisation
        return lines;
    };
    EXPECT_THAT(looks(make<Probe>(diary)), ElementsAre("all", "plain"));
    // The first token that has a row decides: "bold" has none, so "big" wins, and the later "big
    // red" is not reached.
    EXPECT_THAT(looks(make<Probe>(diary, "bold big  big red")), ElementsAre("all", "big"));
    // Where both "big" and "big red" fit at the same place, the row of two tokens wins.
    EXPECT_THAT(looks(make<Probe>(diary, "new big red")), ElementsAre("all", "big red"));
    // Tokens are compared whole, so "bigger" does not find "big".
    EXPECT_THAT(looks(make<Probe>(diary, "bigger")), ElementsAre("all", "plain"));
    // Both themes have their say in the order of their making, and the row for all comes before
    // the chosen one.
    EXPECT_THAT(looks(make<Special>(diary, "red")), ElementsAre("all", "red", "special"));
}

TEST_F(ControlTest, ASubclassKeepsItsBasesLookUnlessItHasARow) {
    struct Child : Probe {
        using Probe::Probe;
    };
    struct Grandchild : Child {
        using Child::Child;
    };
    Theme theme(stage);
    const auto look = [&](const char* styleName) {
        stage.add<Grandchild>(diary, styleName);
        auto lines = diary.take();
        lines.pop_back();
        return lines;
    };
    theme.set<Probe>([](Probe& probe) { probe.diary.write("base"); });
    EXPECT_THAT(look("red"), ElementsAre("base"));
    theme.set<Child>("red", [](Child& probe) { probe.diary.write("red child"); });
    // The row of the nearer class replaces that of the base; the two are not added up.
    EXPECT_THAT(look("red"), ElementsAre("red child"));
    // Child has only a row for "red", so another style falls back to the row of Probe.
    EXPECT_THAT(look("blue"), ElementsAre("base"));
    theme.set<Grandchild>([](Grandchild& probe) { probe.diary.write("own"); });
    // The class counts before the token: the plain row of Grandchild beats the "red" row of Child.
    EXPECT_THAT(look("red"), ElementsAre("own"));
}

TEST_F(ControlTest, StyleTokensAreSetWholeOrOneByOne) {
    Control control("A B");
    control.addStyle("C");
    control.addStyle("B");
    // "B" was already there and is not added twice; the order stays that of adding.
    EXPECT_EQ(control.get_styleName(), "A B C");
    EXPECT_TRUE(control.hasStyle("B"));
    // Upper and lower case are told apart.
    EXPECT_FALSE(control.hasStyle("b"));
}

}  // namespace korvadia
