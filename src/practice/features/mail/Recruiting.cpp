// Letters about invitations and applications, to the player and to all members who may recruit, and about the settlers'
// answers.

#include "practice/Codes.h"
#include "practice/features/alliance/Alliances.h"
#include "practice/features/alliance/Recruitment.h"
#include "practice/features/mail/Mail.h"

namespace korvadia::practice {

namespace {

// The "*" is the other side: the alliance or the player.
constexpr struct {
    // Two of the four table rows share each kind, one for each side, so a single call with a kind
    // writes to both sides.
    Recruiting kind;
    // True when the letter goes to the player; the "*" then becomes the alliance's name. False
    // when it goes to the recruiting members, who read the player's name.
    bool isForPlayer;
    const char *panel, *subject, *text;
} recruitingMails[] = {
    {Recruiting::Invitation, true, "invitation", "* invites you", "The alliance * invites you to join."},
    {Recruiting::Invitation, false, "own_invitation", "* is invited", "Your alliance has invited *."},
    {Recruiting::Application, true, "own_application", "Your application to *", "You have applied to the alliance *."},
    {Recruiting::Application, false, "application", "* applies", "* wants to join your alliance."},
};

// Replaces the first star only, so each text needs one: without it, find returns npos and replace
// throws out_of_range. A star within the inserted name stays as it is.
std::string naming(std::string text, const std::string& name) { return text.replace(text.find('*'), 1, name); }

}  // namespace

void tellOfRecruiting(World& world, Recruiting kind, const Record& row) {
    const Record *player = world.find("players", whole(row, "player_id")),
                 *alliance = world.find("alliances", whole(row, "alliance_id"));
    // If the player or the alliance has no row, nobody gets a letter.
    if (!player || !alliance) return;
    for (const auto& mail : recruitingMails) {
        if (mail.kind != kind) continue;
        const Record& other = mail.isForPlayer ? *alliance : *player;
        // The letter carries the time of the row's last change, not the current time. Its text
        // holds a link to the other side, while the subject below has the bare name.
        const Record post{{"created_at", whole(row, "updated_at")},
                          {"text", naming(mail.text, linkTo(mail.isForPlayer ? "ally" : "player", other))},
                          {"quote", withoutCodes(text(row, "message"))},
                          {"panel", mail.panel},
                          {"panel_id", whole(row, "id")}};
        const std::string subject = naming(mail.subject, text(other, "name"));
        if (mail.isForPlayer) {
            sendMail(world, whole(*player, "id"), subject, post);
            continue;
        }
        for (const Id member : membersOf(world, whole(*alliance, "id")))
            if (mayRecruit(world.get("players", member))) sendMail(world, member, subject, post);
    }
}

// One sentence serves as both subject and text: the subject gets the plain name, the text a link
// of the given kind. The sentence must contain a "*", as naming() replaces it in both.
void tellAnswer(World& world, Id reader, const char* answer, const char* kind, const Record& other) {
    sendMail(world, reader, naming(answer, text(other, "name")),
             {{"created_at", world.now()}, {"text", naming(answer, linkTo(kind, other))}});
}

}  // namespace korvadia::practice
