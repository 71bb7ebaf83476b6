// Scrolling through a long thread costs no more than through a short one, and neither does a long post.

#include <iostream>

#include "Painted.h"
#include "Report.h"
#include "core/JsonValue.h"
#include "core/Loop.h"
#include "models/forum/AllianceForumNavigation.h"
#include "models/forum/AllianceForumPageLoader.h"
#include "playtest/Script.h"
#include "screens/forum/AllianceForumPostList.h"

using namespace korvadia;

namespace {

// Starts a practice game for one measurement, opens an empty thread in it and feeds the list of
// posts from a service that makes them up in memory. frameOf brings the list to the place of
// interest and returns the time of scrolling there. Whatever it changes runs in the game's turn
// and is followed by a rest, as the next step relies on the result.
constexpr int LONG_POST = 3;

// All posts are on one page.
struct OnePage : IPageLoadingService {
    OnePage(int posts, std::size_t longest) : posts(posts), longest(longest) {}
    void loadPageForIndex(int) override {
        JsonValue rows = JsonValue::array();
        for (int i = 0; i < posts; ++i) {
            // At least one sentence of 85 characters, then more until the limit is reached. Limits
            // of 0, 120, 240 and 360 give one, two, three and five sentences, so that rows differ
            // in height; 70,000 gives 824.
            std::string text;
            do text += "Nestor of Pylos has sailed to <a href=\"city_detail,961\">Ithaca</a> with forty ships.\n";
            while (text.size() < (i == LONG_POST ? longest : 120 * (i % 4)));
            rows.append(JsonValue::object().set("post_id", i + 1).set("player_id", 1).set("post_text_parsed", text));
        }
        const JsonValue answer =
            JsonValue::object()
                .set("pager", JsonValue::object().set("page", 1).set("page_size", posts).set("total", posts))
                .set("posts", rows);
        // The answer comes only after this call has returned, like one from a server. The kept Ref
        // holds the service alive until then.
        Loop::current().post([kept = Ref<OnePage>(this), answer] {
            kept->onPageLoadedSignal.dispatch(AllianceForumThreadPage(answer, AllianceForumThreadDetailData()));
        });
    }
    int posts;
    std::size_t longest;
};

double frameOf(int posts, std::size_t longest = 0) {
    PracticeGameSettings settings;
    settings.assets = KORVADIA_SOURCE "/build/assets";
    settings.world = "empire";
    settings.language = "en";
    PracticeGame game{settings};
    Script script{game, std::cerr};
    script.runAll("enter\n rest");
    const auto thread = make<AllianceForumThreadDetailData>();
    game.inTurn([&] {
        game.get<NavigationSignal>().dispatch(AllianceForumNavigationFactory::createThreadNavigationChain(thread, {}));
    });
    script.player.rest();
    auto* const list = script.player.look().find<AllianceForumPostList>();
    PageLoader loader(make<OnePage>(posts, longest), ILoadingDataFactory::of<AllianceForumPostDetailData>(), posts);
    game.inTurn([&] { list->showPosts(loader); });
    script.player.rest();
    // For 70,000 characters the length must be at least 35, or else a short post would be
    // measured. Without a long post the limit is 0.
    if (list->get_dataProvider()->getLength(LONG_POST) < int(longest / 2000))
        throw std::runtime_error("It is not long");
    // Without a long post it begins in the middle of the thread, at 1,000 of 2,000.
    game.inTurn([&] { list->beginAt(longest ? LONG_POST : posts / 2); });
    script.player.rest();
    return bench::scrolledMs(game, *list);
}

}  // namespace

int main() {
    bench::Report report("Forum: a frame of scrolling through a thread");
    const double few = frameOf(20);
    report.beside("2,000 posts beside 20", frameOf(2000), "ms", few, 1.5);
    report.beside("a post of 70,000 characters beside short ones", frameOf(20, 70'000), "ms", few, 1.5);
    return report.status();
}
