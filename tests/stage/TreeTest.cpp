/*
 * Checks the tree of views: the order in which entering, leaving and disposal are told, what
 * moving and sorting children does, and how sizes and points convert between views. A diary
 * registered with the stage writes each step down with the name of its view, so a test can compare
 * the whole sequence as one string. Other tests compute positions by hand and compare them with
 * what the views report.
 */
#include <string>

#include "core/ViewLife.h"
#include "stage/StageFixture.h"
#include "stage/TurningContainer.h"

namespace korvadia {
namespace {

// Notes what happens to views, by their names.
struct Diary : ViewLife, Listener {
    // Registers with the stage and must leave it again while the stage still exists. In Tree this
    // holds, as members are destroyed before the base class that owns the stage.
    explicit Diary(Stage& stage) : stage(stage) { stage.addLife(this); }
    ~Diary() override { stage.removeLife(this); }

    void entering(EventSource& view) override { write("entering", view); }
    void entered(EventSource& view) override { write("entered", view); }
    void disposing(EventSource& view) override { write("disposing", view); }
    void left(EventSource& view) override { write("left", view); }
    void onEvent(Event& event) { write(event.type, *event.target); }

    void write(std::string_view what, EventSource& view) {
        // Sources are taken to be display objects without a check, so the diary may listen only to
        // those.
        text += std::string(what) + " " + static_cast<DisplayObject&>(view).get_name() + ", ";
    }
    // Hands over the notes and empties them, so that the next comparison sees only what came
    // later.
    std::string take() { return std::exchange(text, {}); }

    Stage& stage;
    std::string text;
};

struct Named : Container {
    explicit Named(std::string name) { set_name(std::move(name)); }
};

// A view that makes its child when it comes onto the stage, as controls do.
struct LateParent : Named {
    using Named::Named;
    void onEnterStage() override {
        // The check keeps a view that comes onto the stage again from making a second child.
        if (numChildren() == 0) add<Named>("late");
    }
};

struct Tree : StageFixture {
    Diary diary{stage};
};

TEST_F(Tree, TellsParentsBeforeChildren) {
    auto outer = make<Named>("outer");
    auto* inner = outer->add<LateParent>("inner");
    for (DisplayObject* view : {static_cast<DisplayObject*>(outer.get()), static_cast<DisplayObject*>(inner)}) {
        view->on(DisplayObject::ADDED_TO_STAGE, &diary, &Diary::onEvent);
        view->on(DisplayObject::REMOVED_FROM_STAGE, &diary, &Diary::onEvent);
    }
    stage.addChild(outer);
    // onEnterStage() runs between "entering inner" and its addedToStage, so the late child has
    // fully entered before inner's listeners are told. The late child has no listener, hence no
    // addedToStage of its own.
    EXPECT_EQ(diary.take(),
              "entering outer, addedToStage outer, entering inner, entering late, entered late, addedToStage inner, "
              "entered inner, entered outer, ");

    outer->removeFromParent(true);
    // Each phase goes through the whole tree, parents first, before the next begins: leaving,
    // disposing, left.
    EXPECT_EQ(diary.take(),
              "removedFromStage outer, removedFromStage inner, disposing outer, disposing inner, disposing late, "
              "left outer, left inner, left late, ");
    EXPECT_EQ(inner->get_stage(), nullptr);
    // Disposing a second time tells nothing.
    outer->dispose();
    EXPECT_EQ(diary.take(), "");
}

TEST_F(Tree, MovesAChildWithoutEvents) {
    auto* one = stage.add<Named>("one");
    stage.add<Named>("two");
    stage.add<Named>("three");
    diary.take();
    stage.addChild(one);
    // Adding a child that is already there moves it to the end, index 2 of three.
    EXPECT_EQ(stage.childIndex(one), 2);
    stage.addChildAt(one, 1);
    EXPECT_EQ(stage.childIndex(one), 1);
    EXPECT_EQ(diary.take(), "");

    auto* other = stage.add<Named>("other");
    other->addChild(one);
    // Four children were on the stage; moving one into another leaves three.
    EXPECT_EQ(stage.numChildren(), 3);
    EXPECT_EQ(one->get_parent(), other);
    // other is now the parent of one, so this would close a circle.
    EXPECT_THROW(one->addChild(other), std::invalid_argument);
}

TEST_F(Tree, TellsTheWholePathOfAnAddedView) {
    auto* outer = stage.add<Named>("outer");
    auto* inner = outer->add<Named>("inner");
    stage.on(DisplayObject::ADDED, &diary, &Diary::onEvent);
    diary.take();
    inner->add<Named>("deep");
    // The listener is on the stage, but the event's target is the view that was added, and it is
    // told before that view enters.
    EXPECT_EQ(diary.take(), "added deep, entering deep, entered deep, ");
}

struct Leaver : Listener {
    explicit Leaver(DisplayObject* view) : view(view) {}
    void leave() { view->removeFromParent(true); }
    DisplayObject* view;
};

TEST_F(Tree, KeepsAViewThatLeavesDuringItsOwnEvent) {
    auto* view = stage.add<Named>("view");
    auto* child = view->add<Quad>(10, 10);
    Leaver leaver(view);
    // The listener removes and disposes of the parent of the very object whose event is being
    // sent.
    child->on(DisplayObject::TOUCH, &leaver, &Leaver::leave);
    stage.touch(0, TouchPhase::began, {5, 5}, 1);
    EXPECT_EQ(view->get_stage(), nullptr);
    EXPECT_EQ(stage.numChildren(), 0);
    // Has no expectation of its own: the end of a touch whose object is gone must simply pass.
    stage.touch(0, TouchPhase::ended, {5, 5}, 2);
}

TEST_F(Tree, ScalesToASizeAndStaysMirrored) {
    auto* quad = stage.add<Quad>(20, 10);
    quad->set_scaleX(-1);
    quad->set_x(50);
    quad->set_width(40);
    // A width of 40 for a quad of 20 needs a scale of 2, and the sign is kept. Mirrored at 50, it
    // reaches left to 10.
    EXPECT_EQ(quad->get_scaleX(), -2);
    EXPECT_EQ(quad->get_scaleY(), 1);
    EXPECT_EQ(quad->boundsIn(&stage), (Rect{10, 0, 40, 10}));
    quad->set_width(0);
    EXPECT_EQ(stage.hitTest({49, 5}), &stage);
    quad->set_width(20);
    // The way through a width of 0 must not lose the mirroring.
    EXPECT_EQ(quad->get_scaleX(), -1);
}

TEST_F(Tree, TurnsACardOver) {
    auto* card = stage.add<TurningContainer>();
    card->set_pivot(20, 0);
    card->place(20, 0);
    card->add<Quad>(40, 30);
    auto* button = card->add<Quad>(10, 30);  // in the left part
    card->set_rotationY(M_PI / 3);
    // The cosine of 60 degrees is 0.5, so 40 shrinks to 20 around the pivot at 20 and begins at
    // 10.
    EXPECT_NEAR(card->get_width(), 20, 1e-9);
    EXPECT_NEAR(card->boundsIn(&stage).x, 10, 1e-9);
    EXPECT_FALSE(card->showsBack());
    card->set_rotationY(card->get_rotationY() + M_PI);
    // 60 and 180 degrees make 240, which is kept as -120, within half a turn.
    EXPECT_LE(card->get_rotationY(), M_PI);
    EXPECT_TRUE(card->showsBack());
    card->set_rotationY(M_PI);
    // Turned over, the left part from 0 to 10 appears at 30 to 40.
    EXPECT_EQ(stage.hitTest({35, 5}), button);
}

TEST_F(Tree, ConvertsBetweenAnyTwoViews) {
    auto* left = stage.add<Container>();
    left->place(10, 20);
    left->set_scale(2);
    left->set_rotation(M_PI / 2);
    auto* quad = left->add<Quad>(4, 6);
    quad->set_pivot(1, 0);
    auto* right = stage.add<Container>();
    right->place(-5, 0);
    const Rect box = quad->boundsIn(right);
    // The pivot puts the quad at -1 to 3 and 0 to 6. Doubled and turned by a quarter, x comes from
    // -2y and y from 2x: -12 to 0 and -2 to 6. Then left's place is added, and right's -5 is taken
    // off.
    EXPECT_NEAR(box.x, 10 + 5 - 12, 1e-9);
    EXPECT_NEAR(box.y, 20 - 2, 1e-9);
    EXPECT_NEAR(box.width, 12, 1e-9);
    EXPECT_NEAR(box.height, 8, 1e-9);
    const Point back = quad->toLocal(quad->toStage({3, 4}));
    EXPECT_NEAR(back.x, 3, 1e-9);
    EXPECT_NEAR(back.y, 4, 1e-9);
}

TEST_F(Tree, DisposesWhatIsInsideAndNothingElse) {
    auto* outer = stage.add<Named>("outer");
    auto* inner = outer->add<Named>("inner");
    const Ref<DisplayObject> taken = outer->add<Named>("taken");
    for (DisplayObject* view : {static_cast<DisplayObject*>(outer), static_cast<DisplayObject*>(inner), taken.get()})
        view->on(DisplayObject::ADDED, &diary, &Diary::onEvent);
    // Taken out before its parent is disposed of, this view keeps its listeners and stays usable.
    taken->removeFromParent();
    outer->dispose();
    EXPECT_TRUE(inner->isDisposed());
    EXPECT_FALSE(inner->hasListener("added"));
    EXPECT_FALSE(taken->isDisposed());
    EXPECT_TRUE(taken->hasListener("added"));
}

TEST_F(Tree, SortsWithoutShufflingEquals) {
    for (const char* name : {"b1", "a1", "b2", "a2"}) stage.add<Named>(name);
    // Compares first letters only, so a1 and a2 are equal and must keep the order in which they
    // were added.
    stage.sortChildren([](auto& a, auto& b) { return a.get_name()[0] < b.get_name()[0]; });
    std::string order;
    for (int i = 0; i < stage.numChildren(); ++i) order += stage.childAt(i)->get_name() + " ";
    EXPECT_EQ(order, "a1 a2 b1 b2 ");
}

}  // namespace
}  // namespace korvadia
