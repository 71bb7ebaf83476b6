/*
 * Queues toasts and records which texts become completely visible, and in what order. shownIn()
 * moves time on frame by frame and notes a text whenever the notification returns to full opacity
 * after having been less than opaque. That state lives in isBetween and carries over from one call
 * to the next, so a toast still standing at the start of a call is not reported twice.
 */
#include "client/ui/ThemeFixture.h"
#include "controls/TextRenderer.h"
#include "ui/notices/UIToast.h"
#include "ui/notices/UIToastNotification.h"

namespace korvadia {
namespace {

using testing::ElementsAre;

class Toasts : public ThemeFixture {
protected:
    // The texts that are completely visible, one after the other.
    std::vector<std::string> shownIn(double seconds) {
        std::vector<std::string> shown;
        for (int i = 0; i < seconds * 50; ++i) {
            frame(0.02);
            if (toasts->get_alpha() < 1) isBetween = true;
            // The exchange clears the flag, so a toast counts once however many frames it stays.
            if (toasts->get_alpha() == 1 && std::exchange(isBetween, false)) shown.push_back(text());
        }
        return shown;
    }
    std::string text() const {
        // The card is the second child; a cast to a reference throws if that ever changes.
        auto& card = dynamic_cast<UIToast&>(*toasts->childAt(1));
        for (int i = 0; i < card.numChildren(); ++i)
            if (auto* label = dynamic_cast<TextRenderer*>(card.childAt(i))) return label->get_text();
        return "?";
    }
    UIToastNotification* toasts = stage.add<UIToastNotification>();
    // Starts as true so that the very first toast counts, even if no fading frame was seen before
    // it.
    bool isBetween = true;
};

TEST_F(Toasts, FollowEachOtherWithoutRepeating) {
    // The later "one" and "two" repeat toasts that are showing or waiting and are dropped, so five
    // calls give three toasts.
    for (const char* text : {"one", "two", "one", "two", "three"}) toasts->setToastData({text, false, 1000});
    EXPECT_THAT(shownIn(1.25), ElementsAre("one"));
    EXPECT_THAT(shownIn(6), ElementsAre("two", "three"));
    EXPECT_FALSE(toasts->get_visible());
    // With the queue empty, the same text is welcome again.
    toasts->setToastData({"one", true, 1000});
    EXPECT_THAT(shownIn(2), ElementsAre("one"));
}

TEST_F(Toasts, GoByATap) {
    // This duration outlasts the time watched, so only the tap can make room for "two".
    toasts->setToastData({"one", false, 60000});
    toasts->setToastData({"two", false, 60000});
    EXPECT_THAT(shownIn(1), ElementsAre("one"));
    tap(*toasts->childAt(1));
    EXPECT_THAT(shownIn(1), ElementsAre("two"));
}

}  // namespace
}  // namespace korvadia
