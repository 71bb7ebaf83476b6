// Scrolling through a long conversation costs no more than through a short one.

#include <iostream>

#include "Painted.h"
#include "Report.h"
#include "models/mail/MessageNavigationTarget.h"
#include "models/mail/MessagesModel.h"
#include "playtest/Script.h"
#include "ui/lists/BaseList.h"

using namespace korvadia;

namespace {

// Fills the messages view of a practice game with a conversation made up in memory and times the
// scrolling of its list. frameOf opens the view first and lets it rest, then dispatches the
// conversation as if a server had sent it. main does this for a short and a long one and compares
// the two times.
Ref<Conversation> conversationOf(int length) {
    JsonValue posts = JsonValue::array();
    for (int i = 0; i < length; ++i) {
        std::string text =
            "[player=Nestor]941[/player] of [ally=Argonauts]7[/ally] has sailed to [town=Pylos]961[/town].";
        // Posts have one to four lines, so that rows differ in height: post 7 gets three more, for
        // the islands 1 to 3.
        for (int more = 0; more < i % 4; ++more)
            text += "\nThen to [island=Delos]" + std::to_string(more + 1) + "[/island].";
        // Two writers alternate, and each post is a minute older than the one before it: post 2
        // lies 120 seconds back.
        posts.append(JsonValue::object()
                         .set("name", i % 2 ? "Nestor" : "Kyniska")
                         .set("poster_id", 941 + i % 2)
                         .set("text", text)
                         .set("created_at", 1700000000 - 60 * i));
    }
    return make<Conversation>(JsonValue::object().set("posts", posts), "Nestor");
}

double frameOf(int length) {
    PracticeGameSettings settings;
    settings.assets = KORVADIA_SOURCE "/build/assets";
    settings.world = "empire";
    settings.language = "en";
    PracticeGame game{settings};
    Script script{game, std::cerr};
    script.runAll("enter\n rest");
    game.inTurn([&] { game.get<NavigationSignal>().dispatch(MessageNavigationTarget::chain({}, {})); });
    script.player.rest();
    game.inTurn([&] {
        game.get<CommunicationSignalMap>().dispatch(CommunicationSignalMap::ON_UPDATE_MESSAGE_DATA_SUCCESS,
                                                    conversationOf(length));
    });
    script.player.rest();
    auto* const list = script.player.look().find<BaseList>();
    // A list that is absent or only partly filled would scroll quickly and prove nothing.
    if (!list || list->get_dataProvider()->get_length() < length) throw std::runtime_error("They are not listed");
    return bench::scrolledMs(game, *list);
}

}  // namespace

int main() {
    bench::Report report("Mail: a conversation of 1,000 posts beside one of 20");
    const double few = frameOf(20);
    report.beside("a frame of scrolling", frameOf(1000), "ms", few, 1.5);
    return report.status();
}
