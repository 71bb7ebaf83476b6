/*
 * Gives the German wording for what the alliance code says to a player, refusals as well as
 * confirmations. The table is plain data, handed over through a Feature that has nothing else; the
 * functions that raise these messages know only the English text. So the English sentence is the
 * link between both sides, and changing it in one place means changing it in the other.
 */
#include "practice/Feature.h"

namespace korvadia::practice {

// The left side has to repeat the message letter by letter, with its full stop: ownAlliance, for
// one, throws "You are not a member of an alliance." just as it stands here. Messages of two
// sentences are one entry, not two. Where a message has a number, both sides have # in its place,
// as with the points that an alliance demands. The groups follow the subjects: membership,
// recruiting, leading the alliance, and dealings with other alliances. The German addresses the
// player with "du", which new entries should keep up.
constexpr German allianceTexts[] = {
    {"You are not a member of an alliance.", "Du bist in keiner Allianz."},
    {"You are already a member of an alliance.", "Du bist schon in einer Allianz."},
    {"This alliance no longer exists.", "Diese Allianz gibt es nicht mehr."},
    {"This alliance is full.", "Diese Allianz ist voll."},
    {"Only invited players can enter this alliance.", "In diese Allianz kommt nur, wer eingeladen ist."},
    {"You have to apply for this alliance.", "Bei dieser Allianz musst du dich bewerben."},
    {"You need at least # points for this alliance.", "Für diese Allianz brauchst du mindestens # Punkte."},
    {"Your alliance needs a name.", "Deine Allianz braucht einen Namen."},
    {"There is an alliance of this name already.", "Eine Allianz mit diesem Namen gibt es schon."},
    {"There is no alliance of this name.", "Eine Allianz mit diesem Namen gibt es nicht."},

    {"You may not recruit players for your alliance.", "Du darfst für deine Allianz keine Spieler werben."},
    {"There is no player of this name.", "Einen Spieler mit diesem Namen gibt es nicht."},
    {"This player is a member already.", "Dieser Spieler ist schon Mitglied."},
    {"This player has left the world.", "Dieser Spieler hat die Welt verlassen."},
    {"This player is invited already.", "Dieser Spieler ist schon eingeladen."},
    {"This player does not want to be invited.", "Dieser Spieler möchte nicht eingeladen werden."},
    {"Your invitation has been sent.", "Deine Einladung ist abgeschickt."},
    {"Your application has been sent.", "Deine Bewerbung ist abgeschickt."},
    {"You have applied to this alliance already.", "Bei dieser Allianz hast du dich schon beworben."},
    {"You have withdrawn the invitation.", "Du hast die Einladung zurückgezogen."},
    {"You have joined the alliance.", "Du bist der Allianz beigetreten."},
    {"You have declined the invitation.", "Du hast die Einladung abgelehnt."},
    {"You have accepted the application.", "Du hast die Bewerbung angenommen."},
    {"You have declined the application.", "Du hast die Bewerbung abgelehnt."},
    {"You have withdrawn your application.", "Du hast deine Bewerbung zurückgezogen."},
    {"This invitation no longer exists.", "Diese Einladung gibt es nicht mehr."},
    {"This application no longer exists.", "Diese Bewerbung gibt es nicht mehr."},

    {"Only founders and leaders may do this.", "Das dürfen nur Gründer und Anführer."},
    {"Only founders may make or unmake founders and leaders.",
     "Nur Gründer dürfen Gründer und Anführer ernennen oder absetzen."},
    {"Only founders may dissolve the alliance.", "Nur Gründer dürfen die Allianz auflösen."},
    {"Your alliance needs a founder. Make somebody else one first.",
     "Deine Allianz braucht einen Gründer. Ernenne zuerst einen anderen."},
    {"You are the last founder. Make somebody else one before you leave.",
     "Du bist der letzte Gründer. Ernenne einen anderen, bevor du gehst."},
    {"This player is no longer a member of your alliance.", "Dieser Spieler ist nicht mehr in deiner Allianz."},
    {"You cannot kick yourself out. Leave the alliance instead.",
     "Dich selbst kannst du nicht ausschließen. Verlasse stattdessen die Allianz."},
    {"A founder cannot be kicked out.", "Ein Gründer kann nicht ausgeschlossen werden."},

    {"You may not negotiate for your alliance.", "Du darfst für deine Allianz nicht verhandeln."},
    {"This is your own alliance.", "Das ist deine eigene Allianz."},
    {"You have a pact with this alliance already.", "Mit dieser Allianz hast du schon einen Pakt."},
    {"There is an invitation to a pact between you already.", "Zu diesem Pakt gibt es schon eine Einladung."},
    {"This alliance does not want to be invited to pacts.", "Diese Allianz möchte nicht zu Pakten eingeladen werden."},
    {"This pact has ended already.", "Dieser Pakt ist schon beendet."},
    {"This alliance is your enemy already.", "Diese Allianz ist schon dein Feind."},
    {"This feud has ended already.", "Diese Feindschaft ist schon beendet."},
};

// A const at namespace level would be visible in this source file only; `extern` lets the name be
// used from elsewhere. The table itself stays local, so this is the way to it.
extern const Feature allianceGerman{.german = allianceTexts};

}  // namespace korvadia::practice
