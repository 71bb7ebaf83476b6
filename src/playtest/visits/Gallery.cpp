/*
 * Queues a visit for each page of the gallery and for each notice. Both are laid over the world
 * "empire" inside a container that closes itself on the back key, which is why these visits end
 * with the step "back".
 */
#include <climits>

#include "core/Text.h"
#include "playtest/Visit.h"
#include "playtest/gallery/GalleryScreen.h"
#include "playtest/gallery/Notices.h"
#include "shell/ApplicationRoot.h"
#include "ui/frames/StageShade.h"

namespace korvadia {

namespace {

// Covers the world until the back key is pressed.
class Showcase : public Container {
public:
    Showcase() {
        add<StageShade>(1);
        // With INT_MAX as its priority this listener hears the key ahead of those with a lower
        // one, and can keep it from them.
        Window::current().keyUp.add(this, &Showcase::onKeyUp, INT_MAX);
    }
    static Showcase& over(PracticeGame& game) { return *game.get<ApplicationRoot>().dialogContainer->add<Showcase>(); }

private:
    // Other keys pass through untouched. Back is stopped at once, so that it closes the showcase
    // without also moving the game beneath it.
    void onKeyUp(KeyEvent& event) {
        if (event.code != Key::Back) return;
        event.stopAtOnce();
        removeFromParent(true);
    }
};

}  // namespace

void visitGallery(Visits& visits) {
    for (auto& page : GalleryPage::all()) {
        // Holds the page by reference until the visit runs, so GalleryPage::all() must hand out a
        // collection that outlives the visits. The same goes for the notices below.
        const auto go = [&page](PracticeGame& game) {
            auto* const gallery = Showcase::over(game).add<GalleryScreen>(game.get_injector());
            gallery->resize(game.get_stage().get_stageWidth(), game.get_stage().get_stageHeight());
            gallery->show(page);
        };
        visits.push_back(
            {.name = std::string("GalleryScreen.") + page.name, .world = "empire", .go = go, .back = "back"});
    }
    for (auto& notice : Notice::all()) {
        const auto go = [&notice](PracticeGame& game) { Showcase::over(game).add<NoticeLayer>(notice); };
        visits.push_back(
            {.name = "NoticeLayer." + replaceAll(notice.name, " ", "-"), .world = "empire", .go = go, .back = "back"});
    }
}

}  // namespace korvadia
