/*
 * Registers visits that each open one letter of a practice world. `visitMail` only stores a name,
 * a world and a function made by `toMail`. The search for the letter runs when that function is
 * called, so a world without the letter is noticed then and not while the list is built.
 */
#include "models/mail/MessageNavigationTarget.h"
#include "playtest/Visit.h"
#include "practice/Sayings.h"

namespace korvadia {

namespace {

// Opens the letter with this English subject. Settlers write in the world's language, while the servers' letters are
// stored in English.
auto toMail(const std::string& subject) {
    // The subject is captured by copy because the function outlives the call that made it.
    return [subject](PracticeGame& game) {
        const auto header = make<ConversationHeader>();
        game.servers.visit(game.settings.language + "1", [&](practice::World& world) {
            const std::string said = practice::saidIn(world, subject);
            // The loop doesn't stop at a match, so with several letters of the same subject the
            // last one in the table is opened.
            for (const auto& [id, mail] : world.table("conversations"))
                if (const auto written = practice::text(mail, "subject"); written == said || written == subject)
                    header->id = static_cast<int>(id);
        });
        // An id still at zero means that no row matched.
        if (!header->id) throw Miss("The world has no mail about " + subject);
        game.get<NavigationSignal>().dispatch(
            MessageNavigationTarget::chain(header, make<NavigationChain>(ViewStates::COMMUNICATION_TAB_SCREEN)));
    };
}

}  // namespace

void visitMail(Visits& visits) {
    const auto mail = [&](const std::string& look, const std::string& subject, const std::string& world = "empire") {
        visits.push_back({.name = "MessageScreen" + look, .world = world, .go = toMail(subject)});
    };
    mail("", "The treasury");
    mail(".invited", "Hektor is invited");
    mail(".applied", "Kyniska applies");
    mail(".codes", "News from the agora", "mail");
    visits.push_back({.name = "MessageComposeScreen.reply",
                      .world = "empire",
                      .way = "open MessageListScreen\n rest\n tap said \"Was that you?\"\n rest\n tap #ICON_REPLY"});
}

}  // namespace korvadia
