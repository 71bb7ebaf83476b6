/*
 * Chooses an answer for each request by its path and host, where the first match in answerPage()
 * wins: control address, map files, store, reports, pictures, and a web page for the rest. The
 * helpers reach the worlds, faults and complaints through the Backstage, so a control request can
 * change what later requests meet. Before a file or store page goes out, the faults are asked
 * whether to spoil it. The drawn tiles are kept in a cache that the threads share under a lock.
 */
#include "practice/servers/Pages.h"

#include <charconv>
#include <map>
#include <mutex>

#include "core/Gzip.h"
#include "practice/features/alliance/Emblem.h"
#include "practice/features/premium/Store.h"

namespace korvadia::practice {
namespace {

constexpr const char* jsonType = "application/json";

// A picture of one blue pixel.
constexpr unsigned char picture[] = {0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a, 0x00, 0x00, 0x00, 0x0d, 0x49, 0x48,
                                     0x44, 0x52, 0x00, 0x00, 0x00, 0x01, 0x00, 0x00, 0x00, 0x01, 0x08, 0x02, 0x00, 0x00,
                                     0x00, 0x90, 0x77, 0x53, 0xde, 0x00, 0x00, 0x00, 0x0c, 0x49, 0x44, 0x41, 0x54, 0x78,
                                     0xda, 0x63, 0xd0, 0x8f, 0xed, 0x02, 0x00, 0x01, 0xd5, 0x01, 0x17, 0xa7, 0x4f, 0x8a,
                                     0xe2, 0x00, 0x00, 0x00, 0x00, 0x49, 0x45, 0x4e, 0x44, 0xae, 0x42, 0x60, 0x82};

// from_chars leaves the default alone if the text has no number or one that is too large: "abc"
// gives the default, "12ab" gives 12.
int numberIn(const PageRequest& request, const char* key, int otherwise) {
    const auto found = request.query.find(key);
    if (found == request.query.end()) return otherwise;
    std::from_chars(found->second.data(), found->second.data() + found->second.size(), otherwise);
    return otherwise;
}

// An absent key and an empty value look the same to the caller.
std::string textIn(const PageRequest& request, const char* key) {
    const auto found = request.query.find(key);
    return found == request.query.end() ? "" : found->second;
}

Page listed(const std::vector<std::string>& lines) {
    return {.body = json::serialize(json::value_from(lines)), .type = jsonType};
}

// Leaves out the passwords. When such a state is loaded again, existing accounts keep theirs.
Record readable(Record state) {
    // The state came by value, so the accounts of the realm keep their hashes.
    for (auto& [id, account] : part(state, "accounts"))
        for (const char* key : {"password_hash", "next_password_hash"}) account.as_object().erase(key);
    return state;
}
// Gives accounts that are already known their present hash, so that a state from readable() can be
// loaded again. An account with a plain "password" is left alone, and emplace() doesn't replace a
// hash that the state brings itself.
Record completed(Record state, const Table& accounts) {
    for (auto& [id, account] : part(state, "accounts"))
        if (const auto known = accounts.find(idOf(id));
            known != accounts.end() && !account.as_object().contains("password"))
            account.as_object().emplace("password_hash", text(known->second, "password_hash"));
    return state;
}

Page control(const PageRequest& request, const Backstage& backstage) {
    // The last part of the path: "/control/state" gives "state".
    const std::string wish = request.path.substr(request.path.rfind('/') + 1);
    if (wish == "state" && !request.isPost)
        return {.body = json::serialize(readable(backstage.realm.save())), .type = jsonType};
    if (wish == "state") {
        // completed() reads the present accounts before load() replaces them.
        backstage.realm.load(completed(recordFrom(request.body), backstage.realm.accounts()));
        return {.body = "loaded\n"};
    }
    if (wish == "complaints") return listed(backstage.complaints.all());
    if (wish == "reports") return listed(backstage.realm.reports());
    // A GET for "fault" falls through to the 404 below. Without further details a fault strikes
    // once, and its delay is a second.
    if (wish == "fault" && request.isPost) {
        Fault fault{.times = numberIn(request, "times", 1),
                    .milliseconds = numberIn(request, "milliseconds", 1000),
                    .call = textIn(request, "call"),
                    .record = textIn(request, "record"),
                    .server = textIn(request, "server")};
        // An unknown kind is refused before anything is added.
        if (!faultKindNamed(textIn(request, "kind"), fault.kind)) return {.status = 400, .body = "no such fault\n"};
        backstage.faults.add(std::move(fault));
        return {.body = "added\n"};
    }
    return {.status = 404, .body = "state, complaints, reports or fault\n"};
}

// Keeps the file for each seed: it is slow to draw, and all worlds of a seed have the same.
std::string tilesFileOf(World& world) {
    // Held while drawing, so a second request for the same seed waits for the file instead of
    // drawing it as well.
    static std::mutex drawing;
    static std::map<std::int64_t, std::string> files;
    const std::lock_guard lock(drawing);
    // A world without a seed counts as seed 1 and shares that file. A new entry starts out empty,
    // which marks it as not yet drawn.
    std::string& file = files[whole(world.settings(), "seed", 1)];
    if (file.empty()) file = world.sea().tilesFile();
    return file;
}

Page mapFile(const PageRequest& request, const Backstage& backstage) {
    World& world = backstage.realm.world(request.host);
    Page page{.type = "application/gzip"};
    // The name must contain the id of the world that the host names; the files of another world
    // give 404.
    if (request.path == "/data/" + world.id() + "_tiles.bin.gz")
        page.body = tilesFileOf(world);
    else if (request.path == "/data/" + world.id() + "_islands.bin.gz")
        page.body = world.sea().islandsFile();
    else
        return {.status = 404, .body = "no such file\n"};
    // The label is independent of the body. With it, the HTTP layer of a client unpacks the file
    // by itself; without it, the client gets the packed bytes.
    page.isLabelled = backstage.faults.strikes(Fault::Label, "file").has_value();
    // A client that accepts gzip is never sent the unpacked file, and then the fault isn't even
    // asked for.
    if (!request.takesGzip && backstage.faults.strikes(Fault::Unpack, "file")) page.body = unpack(page.body);
    return page;
}

Page image(const PageRequest& request, const Backstage& backstage) {
    World& world = backstage.realm.world(request.host);
    const Record* player = world.find("players", numberIn(request, "player_id", 0));
    // A player without an image doesn't end the search: the request may still name an alliance
    // with an emblem.
    if (player && flag(*player, "image")) return {.body = portraitOf(whole(*player, "id")), .type = "image/png"};
    const Record* alliance = world.find("alliances", numberIn(request, "alliance_id", 0));
    if (!alliance || !flag(*alliance, "emblem")) return {.status = 404, .body = "no such picture\n"};
    return {.body = emblemOf(whole(*alliance, "id")), .type = "image/png"};
}

// The web pages to which the worlds link.
constexpr struct {
    // Compared with the whole path, so "/wiki" doesn't also match "/wiki/olympus".
    std::string_view path;
    const char* title;
    const char* text;
} writtenPages[] = {
    {"/privacy", "Your data", ""},
    {"/wiki", "First steps",
     "Follow the quests: they show you one building after the other, and each brings a reward. Upgrade the timber "
     "camp, the quarry and the silver mine early, and the warehouse before it is full. The farming villages on your "
     "island have resources for you, several times a day. For a second city you need culture: celebrate in the agora, "
     "then send a colony ship."},
    {"/forum", "Frequently asked questions",
     "<b>Why can't I build any more?</b> Every building and every soldier needs people. Upgrade your farm.<br><br>"
     "<b>Where does favor come from?</b> Choose a god in your temple, and favor comes every hour.<br><br>"
     "<b>Where do I meet other players?</b> Join an alliance: it has a forum of its own."},
    {"/", "Laurels",
     "Every attempt in the contest of the athletes wins laurels, a tenth of its score. They are for honor alone: "
     "nothing can be bought with them. Your best score decides your rank."},
    {"/wiki/domination", "Domination",
     "Each day the valid cities are counted. The first alliance that rules enough of them and then holds its last "
     "stand "
     "for a week has won this world."},
    {"/wiki/olympus", "Olympus",
     "Small temples open first, then large ones rise, and at last Olympus. Take them with your alliance and a colony "
     "ship. Olympus moves every 3 days. The alliance that has held it for 5 days in all wins this world."},
};

Page webPage(const PageRequest& request, const Backstage& backstage) {
    const auto spoken = [&](const std::string& english) { return backstage.realm.spoken(request.host, english); };
    const int ticket = numberIn(request, "ticket_id", 0);
    // A path that isn't in the list keeps this title and an empty text, so unknown addresses show
    // a plain page rather than an error.
    std::string title = "Korvadia", text;
    for (const auto& page : writtenPages)
        if (request.path == page.path) title = spoken(page.title), text = spoken(page.text);
    // A ticket_id of 7 gives "Your support request 7"; without a positive number the title is that
    // of the list.
    if (request.path == "/support")
        title = spoken(ticket > 0 ? "Your support request " + std::to_string(ticket) : "Your support requests");
    return {.body = "<html><head><meta charset=\"utf-8\"></head><body><h1>" + title + "</h1><p>" + text +
                    "</p></body></html>",
            .type = "text/html"};
}

}  // namespace

Page answerPage(const PageRequest& request, const Backstage& backstage) {
    // Without control, such a path is treated like any other and usually ends as a web page.
    if (backstage.hasControl && request.path.starts_with("/control/")) return control(request, backstage);
    if (request.path.starts_with("/data/") && Realm::isWorld(request.host)) return mapFile(request, backstage);
    if (request.path.starts_with("/store/") && Realm::isWorld(request.host)) {
        Page page = answerStore(backstage.realm, request);
        // The fault is named by the path without its slash, such as "store/x". The store has
        // already answered by then, so whatever it changed stands although the client sees
        // nothing.
        page.isCut = backstage.faults.strikes(Fault::Cut, request.path.substr(1)).has_value();
        return page;
    }
    const bool isReport =
        request.path.starts_with("/api/") || (request.host == "tracking" && request.path == "/events");
    // Reports are kept as they came, for the "reports" page of the control address. A GET for the
    // same path goes on to the checks below.
    if (isReport && request.isPost) {
        backstage.realm.reports().push_back(request.body);
        return {.body = "{}", .type = jsonType};
    }
    if (request.path == "/image.php" && Realm::isWorld(request.host)) return image(request, backstage);
    // Must follow the check for "/image.php", which would otherwise get the single pixel on worlds
    // too.
    if (request.path.ends_with(".php") || request.path.ends_with(".png"))
        return {.body = {std::begin(picture), std::end(picture)}, .type = "image/png"};
    return webPage(request, backstage);
}

}  // namespace korvadia::practice
