/*
 * Turns the English texts of settlers and servers into German for worlds whose language is German.
 * One table holds the pairs, and a map built from it at the first lookup serves every later one. A
 * single text goes through `saidIn`, which tries this table first and then the general one behind
 * `inGerman`, while a whole record goes through `putSayingsIntoGerman`, which walks down all
 * nested values and consults this table alone. A text without a translation stays in English, so a
 * gap shows up as an English sentence and not as an error.
 */
#include "practice/Sayings.h"

#include <map>

#include "practice/German.h"

namespace korvadia::practice {
namespace {

// The English side is a key and must match character by character, with markup, line breaks and
// punctuation. Whoever rewords an introduction in Settlers.cpp has to reword it here, too, or
// German worlds show it in English. Parts of a text are not found: the sentence about the sea
// lanes stands here twice, once alone and once as the start of a longer text. A "*" must still be
// in the text when it is looked up, and it may move, as in "feiern wir in *". Names and numbers
// inside tags are the same on both sides.
constexpr German sayings[] = {
    // in profiles
    {"I trade fairly, and I forget nothing.", "Ich handle ehrlich, und ich vergesse nichts."},
    {"[b]No ships after dark.[/b]\nWho comes by day is my guest.",
     "[b]Keine Schiffe nach Sonnenuntergang.[/b]\nWer am Tag kommt, ist mein Gast."},
    {"Looking for an island with good marble. Write to me!", "Ich suche eine Insel mit gutem Marmor. Schreib mir!"},
    {"Once a fisherman, now the owner of [i]rather[/i] many boats.",
     "Früher Fischer, heute Besitzer [i]ziemlich[/i] vieler Boote."},
    {"Six cities, and still no place to sit down.", "Sechs Städte, und noch immer kein Platz zum Sitzen."},
    {"Think first.", "Erst denken."},
    {"[b]Think first.[/b]\n"
     "I have five cities, and each has a library. "
     "Whoever wants to read is welcome; whoever comes with torches is not.\n\n"
     "Ask [player]Philomena of Halikarnassos[/player] about our ships, and me about everything else. "
     "The [ally]Order of the Owl[/ally] meets at full moon.\n\n"
     "What I have learned so far:\n"
     "1. A wall is a letter that everybody can read.\n"
     "2. The sea has no memory, but harbors do.\n"
     "3. Nobody ever regretted one warehouse more.",
     "[b]Erst denken.[/b]\n"
     "Ich habe fünf Städte, und jede hat eine Bibliothek. "
     "Wer lesen will, ist willkommen; wer mit Fackeln kommt, nicht.\n\n"
     "Frag [player]Philomena of Halikarnassos[/player] nach unseren Schiffen und mich nach allem anderen. "
     "Die Allianz [ally]Order of the Owl[/ally] trifft sich bei Vollmond.\n\n"
     "Was ich bisher gelernt habe:\n"
     "1. Eine Mauer ist ein Brief, den jeder lesen kann.\n"
     "2. Das Meer hat kein Gedächtnis, Häfen schon.\n"
     "3. Niemand hat je ein Lager zu viel bereut."},
    {"We keep the sea lanes open and the treasury full. Who sails with us is never alone.\n\n"
     "Send a word to [player]Nestor[/player] if you want to trade. "
     "We help each other with troops and silver, share what our spies see, and meet every evening in the forum. "
     "Whoever attacks one of us has attacked us all.",
     "Wir halten die Seewege offen und die Schatzkammer voll. Wer mit uns segelt, ist nie allein.\n\n"
     "Schreib [player]Nestor[/player], wenn du tauschen möchtest. "
     "Wir helfen einander mit Truppen und Silber, teilen, was unsere Spione sehen, "
     "und treffen uns jeden Abend im Forum. "
     "Wer einen von uns angreift, hat uns alle angegriffen."},
    {"The fleet gathers at Daphnopolis. Bring triremes, and do not be late!",
     "Die Flotte sammelt sich bei Daphnopolis. Bring Triremen mit und komm nicht zu spät!"},
    {"We keep the sea lanes open and the treasury full. Who sails with us is never alone.",
     "Wir halten die Seewege offen und die Schatzkammer voll. Wer mit uns segelt, ist nie allein."},
    {"Twelve labors, and we have only begun.", "Zwölf Arbeiten, und wir fangen gerade erst an."},
    {"Stand close. Stand firm.", "Schild an Schild. Keinen Schritt zurück."},
    {"Traders by day, and by night whatever the wind brings.",
     "Bei Tag Händler, bei Nacht, was der Wind gerade bringt."},
    {"Greetings! I would like to stand by you.", "Seid gegrüßt! Ich möchte an eurer Seite stehen."},
    {"I race, and I win.", "Ich fahre Rennen, und ich gewinne."},
    {"I have ships.", "Ich habe Schiffe."},
    {"He talks too much.", "Er redet zu viel."},
    {"Admiral", "Admiral"},
    {"Treasurer", "Schatzmeister"},
    // in letters; "*" is a town of the writer
    {"Silver for stone", "Silber gegen Stein"},
    {"I can send you silver from *. How much stone do you give me for it?",
     "Ich kann dir Silber aus * schicken. Wie viel Stein gibst du mir dafür?"},
    {"A harbor for your fleet", "Ein Hafen für deine Flotte"},
    {"The harbor of * is open to your ships, by day and by night.",
     "Der Hafen von * steht deinen Schiffen offen, bei Tag und bei Nacht."},
    {"Was that you?", "Warst du das?"},
    {"Somebody has spied on * tonight.\nIf it was you: you could have asked me.",
     "Heute Nacht hat jemand * ausspioniert.\nWenn du es warst: Du hättest mich fragen können."},
    {"High walls", "Hohe Mauern"},
    {"The walls of * are high enough. Take your swords elsewhere, and we stay friends.",
     "Die Mauern von * sind hoch genug. Geh mit deinen Schwertern woandershin, und wir bleiben Freunde."},
    {"A feast", "Ein Fest"},
    {"We celebrate in * as soon as the wind turns. Come, and bring your singers!",
     "Sobald der Wind dreht, feiern wir in *. Komm und bring deine Sänger mit!"},
    {"Grain", "Getreide"},
    {"The fields round * were burnt. Can you help us through the winter?",
     "Die Felder um * sind verbrannt. Kannst du uns über den Winter helfen?"},
    {"The treasury", "Die Schatzkammer"},
    {"We have 40 000 silver, and three months of peace. What do we build?",
     "Wir haben 40.000 Silber und drei Monate Frieden. Was bauen wir?"},
    {"Walls for [town=Pylos]961[/town]. Then ships.", "Mauern für [town=Pylos]961[/town]. Dann Schiffe."},
    {"A long evening", "Ein langer Abend"},
    {"Look at this", "Sieh dir das an"},
    {"They never saw me coming.\n[report]r71[/report]\nAnd this is what I do now:\n[conquest]c71[/conquest]",
     "Sie haben mich nicht kommen sehen.\n[report]r71[/report]\nUnd das mache ich jetzt:\n[conquest]c71[/conquest]"},
    // in the forum
    {"The agora", "Die Agora"},
    {"What everybody should know", "Was alle wissen sollten"},
    {"War council", "Kriegsrat"},
    {"For the ears of a few", "Nur für wenige Ohren"},
    {"Songs and stories", "Lieder und Geschichten"},
    {"Brothers in arms", "Waffenbrüder"},
    {"Where two alliances meet", "Wo sich zwei Allianzen treffen"},
    {"An offer", "Ein Angebot"},
    {"Read this first", "Lies das zuerst"},
    {"Be kind to each other. Ask before you take a village. And never tell anybody outside what you read here.",
     "Seid freundlich zueinander. Fragt, bevor ihr ein Dorf nehmt. Und erzählt niemandem draußen, was ihr hier lest."},
    {"The fleet sails", "Die Flotte läuft aus"},
    {"The fleet gathers at Daphnopolis. Who comes?\n\nBring triremes, and do not be late!",
     "Die Flotte sammelt sich bei Daphnopolis. Wer kommt?\n\nBringt Triremen mit und kommt nicht zu spät!"},
    {"Forty triremes from me. Ares & Poseidon are with us!", "Vierzig Triremen von mir. Ares & Poseidon sind mit uns!"},
    {"Twelve biremes. They sail tonight.", "Zwölf Biremen. Sie segeln heute Nacht."},
    {"What we know so far:\n"
     "[player]Diotima[/player] leads the [ally]Order of the Owl[/ally].\n"
     "Her city is [town]966[/town], and she prays in the [temple]901[/temple].\n"
     "Read [report]r83[/report] and [conquest]c922[/conquest].",
     "Was wir bisher wissen:\n"
     "[player]Diotima[/player] führt die Allianz [ally]Order of the Owl[/ally].\n"
     "Ihre Stadt: [town]966[/town], ihr Tempel: [temple]901[/temple].\n"
     "Lest [report]r83[/report] und [conquest]c922[/conquest]."},
    {"The last ships have left the harbor. Good winds to all of you!",
     "Die letzten Schiffe haben den Hafen verlassen. Guten Wind euch allen!"},
    {"Which god for our next temple?", "Wem weihen wir den Tempel?"},
    {"Who stands by Sparta?", "Wer steht Sparta bei?"},
    {"Sparta is under attack. Who can send hoplites?", "Sparta wird angegriffen. Wer kann Hopliten schicken?"},
    {"Fifty from [town]811[/town]. They arrive before dawn.",
     "Fünfzig aus [town]811[/town]. Sie sind vor Tagesanbruch da."},
    {"Thank you! I will not forget it.", "Danke! Das vergesse ich nicht."},
    {"The rules of our alliance", "Die Regeln unserer Allianz"},
    {"Nobody takes a city from a friend.", "Niemand nimmt einem Freund eine Stadt weg."},
    {"Agreed.", "Einverstanden."},
    {"Who guards the harbor?", "Wer bewacht den Hafen?"},
    {"Silver for the walls", "Silber für die Mauern"},
    {"A spy among us?", "Ein Spion unter uns?"},
    {"The feast of Dionysos", "Das Fest des Dionysos"},
    {"Ships for sale", "Schiffe zu verkaufen"},
    {"Strange lights at sea", "Seltsame Lichter auf dem Meer"},
    {"Who knows this player?", "Wer kennt diesen Spieler?"},
    {"Our next city", "Unsere nächste Stadt"},
    {"Grain for the winter", "Getreide für den Winter"},
    {"The oracle has spoken", "Das Orakel hat gesprochen"},
    {"Slingers or archers?", "Schleuderer oder Bogenschützen?"},
    {"Greetings from a new member", "Grüße von einem neuen Mitglied"},
    {"Wind and weather", "Wind und Wetter"},
    {"Away for a week", "Eine Woche weg"},
    {"I can send two hundred hoplites from * tonight.", "Ich kann heute Nacht zweihundert Hopliten aus * schicken."},
    {"Count me in.", "Ich bin dabei."},
    {"Not before the next full moon. My docks in * are still growing.",
     "Nicht vor dem nächsten Vollmond. Mein Hafen in * wächst noch."},
    {"Has anybody asked the oracle?", "Hat jemand das Orakel gefragt?"},
    {"The walls of * have held three attacks this week.\nThey will hold the fourth.",
     "Die Mauern von * haben diese Woche drei Angriffen standgehalten.\nSie halten auch den vierten aus."},
    {"I agree with all that was said, and with half of what was meant.",
     "Ich stimme allem zu, was gesagt wurde, und der Hälfte von dem, was gemeint war."},
    {"Silver I have. Stone I need.", "Silber habe ich. Stein brauche ich."},
    {"My scouts saw forty biremes on their way to the east.",
     "Meine Späher haben vierzig Biremen auf dem Weg nach Osten gesehen."},
    {"Let us decide this tomorrow, when everybody has slept.",
     "Entscheiden wir das morgen, wenn alle geschlafen haben."},
    {"* is open to whoever needs shelter.", "* steht allen offen, die Schutz brauchen."},
    {"First the farms, then the barracks. It has always worked for me, and it will work for you. "
     "Whoever does it the other way round feeds his soldiers with stones.",
     "Erst die Bauernhöfe, dann die Kaserne. So ging es bei mir immer gut, und so geht es auch bei euch. "
     "Wer es umgekehrt macht, füttert seine Soldaten mit Steinen."},
    {"Good idea!", "Gute Idee!"},
    {"Sparta needs no walls.\nWrite to me before you send ships.",
     "Sparta braucht keine Mauern.\nSchreib mir, bevor du Schiffe schickst."},
};

// The result refers either to the argument itself or to a string in the map. So it may be used
// only as long as the argument lives, and a caller that wants to keep it has to copy it.
const std::string& inGermanOrSo(const std::string& english) {
    // Built once, by the first call, and only read afterwards. Being static, it lets the returned
    // references to German texts stay valid until the program ends.
    static const auto texts = [] {
        std::map<std::string, std::string, std::less<>> all;
        // `emplace` keeps the first entry of a key. If an English text were listed twice with
        // different translations, the later one would have no effect.
        for (const auto& [said, german] : sayings) all.emplace(said, german);
        return all;
    }();
    // This looks for the whole text. "Grain" finds "Getreide", but "Grain for the winter" is found
    // only because it has an entry of its own.
    const auto known = texts.find(english);
    return known == texts.end() ? english : known->second;
}

// Works on the value in place. A value has just one kind, so at most one of the three branches
// applies; numbers, booleans and null pass through untouched.
void putIntoGerman(json::value& written) {
    // The temporary string lives until the end of the statement. That matters for an unknown text,
    // where the result refers to this very temporary while it is copied back.
    if (json::string* text = written.if_string()) *text = inGermanOrSo(std::string(*text));
    // Lists may hold texts, records or further lists, so each element takes the same way again,
    // and the depth of the nesting doesn't matter.
    if (json::array* list = written.if_array())
        for (json::value& one : *list) putIntoGerman(one);
    // Calls back into the public function, which calls `putIntoGerman` for each value. The two
    // together reach every level of a record.
    if (Record* record = written.if_object()) putSayingsIntoGerman(*record);
}

}  // namespace

// Only the exact value "de" counts. "DE" or "de-AT" would leave the world in English. The setting
// is read anew at each call, so nothing has to be refreshed if it changes.
bool speaksGerman(World& world) { return text(world.settings(), "language") == "de"; }

// For one text that is about to be written into a world. It returns a copy, so the caller need not
// keep `english` alive afterwards.
std::string saidIn(World& world, const std::string& english) {
    if (!speaksGerman(world)) return english;
    // A reference is enough here, as `english` outlives it and the map is never destroyed before
    // the program ends.
    const std::string& said = inGermanOrSo(english);
    // Equal texts mean that the table has no entry, or one that reads the same in both languages,
    // such as "Admiral". Both cases ask `inGerman`, and if that knows nothing either, the English
    // text is the answer.
    return said == english ? inGerman(english).value_or(english) : said;
}

// The German pattern writes the month as a number, so it needs no German month names. The English
// one has the month's short name. Both put the day first and end with hours and minutes.
std::string dateIn(World& world, Seconds moment) {
    return inWords(moment, speaksGerman(world) ? "%d.%m.%Y %H:%M" : "%d %b %Y %H:%M");
}

// Doesn't look at the world's language, so the caller has to decide whether the record should be
// German. A second run changes nothing, because no German text here is the key of a different one.
void putSayingsIntoGerman(Record& written) {
    // Only values are translated. The keys are field names that the code looks up, and they must
    // stay as they are. Which field a text stands in makes no difference: any value that equals a
    // saying is replaced.
    for (auto& [key, value] : written) putIntoGerman(value);
}

}  // namespace korvadia::practice
