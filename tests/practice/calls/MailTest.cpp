/*
 * Finds a player by the start of her name, writes to her, and then reads, answers, forwards and
 * deletes that mail.
 */
#include "practice/calls/EveryCall.h"

namespace korvadia::practice {
namespace {

TEST_F(EveryCall, OfMail) {
    // The search for "kir" must find this name although its first letter is a capital.
    change([](World& world, Record&) { world.add("players", {{"id", 801}, {"name", "Kirke"}}); });
    const std::string kirke =
        ask("ApiAutocomplete.autocompletePlayer", {{"q", "kir"}, {"limit", 100}}).at(0)["name"].text();
    for (const char* kind : {"Alliance", "Town", "Temple"})
        ask(std::string("ApiAutocomplete.autocomplete") + kind, {{"q", "The"}, {"limit", 100}});
    // Each recipient's name ends with "; ", so "Kirke" goes out as "Kirke; ".
    ask("ApiMessages.create",
        {{"recipients", kirke + "; "}, {"subject", "Pigs"}, {"message", "Where?"}, {"captcha", ""}});
    // The calls below need the mail's id, which is read from the list. Deleting stays last for the
    // same reason.
    const int mail = ask("ApiMessages.getList", {{"status", "all"}, {"folder_id", 0}, {"offset", 0}})["messages"]
                         .at(0)["message_id"]
                         .integer();
    ask("ApiMessages.get", {{"messageId", mail}, {"offset", 0}});
    ask("ApiMessages.answerMessage", {{"id", mail}, {"answer", "Never mind."}});
    ask("ApiMessages.forward", {{"id", mail}, {"text", "See?"}, {"recipients", "Kirke; "}});
    ask("ApiMessages.markManyAsRead", {{"message_ids", json::array{mail}}});
    ask("ApiMessages.delete", {{"message_ids", json::array{mail}}});
}

}  // namespace
}  // namespace korvadia::practice
