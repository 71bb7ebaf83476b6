// Fills conversations with letters, where a world's file doesn't write them.

#include "practice/Codes.h"
#include "practice/Sayings.h"
#include "practice/features/mail/Mail.h"

namespace korvadia::practice {

namespace {

// Each text needs exactly one "*", because letterFrom replaces the first one it finds and would
// throw if there were none.
constexpr struct Letter {
    const char *subject, *text;  // "*" is a town of the partner
} letters[] = {
    {"Silver for stone", "I can send you silver from *. How much stone do you give me for it?"},
    {"A harbor for your fleet", "The harbor of * is open to your ships, by day and by night."},
    {"Was that you?", "Somebody has spied on * tonight.\nIf it was you: you could have asked me."},
    {"High walls", "The walls of * are high enough. Take your swords elsewhere, and we stay friends."},
    {"A feast", "We celebrate in * as soon as the wind turns. Come, and bring your singers!"},
    {"Grain", "The fields round * were burnt. Can you help us through the winter?"},
};

// The number wraps round the six letters: 8 gives the letter at index 2. The town is one of the
// post's writer, who is passed as the partner even for the player's own posts. A writer without
// towns gets a fixed name.
std::string letterFrom(World& world, std::size_t number, Id partner) {
    std::string text = saidIn(world, letters[number % std::size(letters)].text);
    const std::vector<Id> towns = world.townsOf(partner);
    const std::string town = towns.empty() ? "Zakynthos" : linkTo("town", world.get("towns", towns.front()));
    return text.replace(text.find('*'), 1, town);
}

// Returns 0 if the player is alone in the world, which makes the conversation one from the game.
Id someSettler(World& world, std::size_t number, Id player) {
    std::vector<Id> settlers;
    for (const auto& [id, settler] : world.table("players"))
        if (id != player) settlers.push_back(id);
    return settlers.empty() ? 0 : settlers[number % settlers.size()];
}

}  // namespace

// Values from the file are kept, as emplace doesn't overwrite. The size of the table serves as a
// number that varies subjects, partners and times without chance.
void fillIn(World& world, Record& conversation) {
    constexpr Seconds between = 3 * 3600 + 700;
    const std::size_t number = world.table("conversations").size();
    if (!conversation.contains("partner_id"))
        conversation["partner_id"] = someSettler(world, number, whole(conversation, "player_id"));
    conversation.emplace("subject", saidIn(world, letters[number % std::size(letters)].subject));
    const bool isAnswered = text(conversation, "status") == "answered";
    conversation.emplace("partner_status", number % 2 ? "read" : "new");
    conversation.emplace("posts", isAnswered ? 2 : 1);
    if (!conversation["posts"].is_number()) return;
    // The count must be read before emplace_array replaces the number with an empty array.
    const std::size_t count = std::size_t(whole(conversation, "posts"));
    json::array& posts = conversation["posts"].emplace_array();
    for (std::size_t i = 0; i < count; ++i) {
        // Posts alternate, and the last is the player's own exactly if the status is "answered".
        // With two posts and an answer, the first is the partner's and the second the player's.
        const bool isOwn = ((count - i) % 2 == 1) == isAnswered;
        posts.push_back(
            Record{{"text", letterFrom(world, number + i, whole(conversation, isOwn ? "player_id" : "partner_id"))},
                   {"is_own", isOwn},
                   {"created_at", world.now() - between * Seconds(number + count - i)}});
    }
}

}  // namespace korvadia::practice
