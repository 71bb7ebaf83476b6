/*
 * Plays a practice game with random input until something goes wrong or the steps run out. play
 * enters the world and then goes round: step draws an action by weight, pause waits and notes the
 * screens in sight, makeSureOfAWayOn looks for a button, and then the complaints are collected.
 * Actions reach the game as script lines through run, which notes them in the diary first. The
 * seed also decides whether the connection is bad or all records are repeated. Since all draws
 * come from one generator, an added, dropped or reordered draw changes the steps that follow.
 */
#include "playtest/monkey/Monkey.h"

#include <algorithm>
#include <cmath>

#include "controls/Button.h"
#include "controls/ScreenNavigator.h"
#include "controls/TextInput.h"
#include "core/ClassName.h"
#include "playtest/tour/Tour.h"
#include "ui/frames/StageShade.h"
#include "ui/navigation/NotBuildYetContent.h"
#include "widgets/holder/NotBuildYet.h"

namespace korvadia {

namespace {

// clang-format off
constexpr std::string_view WITH_ORDERS[]{  // the screens that are opened on a bad connection
    "AcademyOrderQueueScreen", "AcademyScreen", "ActivitiesCastPowersScreen", "ActivitiesTradeScreen",
    "AgoraCultureScreen", "AgoraDefenseScreen", "AgoraOutsideScreen", "AttackScreen.chosen", "BarracksOrderQueueScreen",
    "BarracksUnitsScreen", "BuildingConstructionScreen", "BuildingFarmScreen", "BuildingOrderQueueOverlayScreen",
    "CitySendResourcesScreen", "ClaimRewardScreen", "CommandOverviewScreen", "FoundCityScreen",
    "HarbourUnitsScreen", "HideScreen", "InventoryScreen", "IslandInfoFarmtownsScreen", "PhoenicianTraderDetailScreen",
    "RenameTownScreen", "SpyScreen", "SupportScreen.chosen", "TempleScreen"};
// clang-format on

std::string written(Point place) {
    // Rounds to whole units, so 12.6 and 40.2 become "13,40".
    return std::to_string(std::lround(place.x)) + "," + std::to_string(std::lround(place.y));
}

// Gives the same name to things that a player would take for the same: "StorageScreen KorvaButton Upgrade to".
std::string nameOf(DisplayObject& view) {
    const auto* const screen = around<Screen>(&view);
    const auto* const button = dynamic_cast<Button*>(&view);
    std::string name = std::string(screen ? classNameOf(*screen) : "") + " " + std::string(classNameOf(view));
    name += " " + view.get_name() + (button ? button->get_styleName() + button->get_label() : "");
    // Without the digits, "Upgrade to 7" and "Upgrade to 8" share one count in _tried, and a
    // changing number does not make a button look untried.
    std::erase_if(name, [](char sign) { return sign >= '0' && sign <= '9'; });
    return name;
}

// Whether spoiled answers can cause this complaint: wrong data may look wrong and be sent back, but must never break
// the client.
bool mayComeOfWrongData(const std::string& complaint) {
    // Compares only how a complaint begins. pause raises the last of these itself, so a new
    // wording there needs the same change here.
    return complaint.starts_with("In the picture") || complaint.starts_with("Unknown picture") ||
           complaint.starts_with("The practice world") || complaint.starts_with("A way leads to no screen");
}

}  // namespace

// The same seed gives the same settings as long as the list of worlds stays the same. Seed 7, for
// example, means a bad connection (7 % 4 is 3), the world "empire" (7 / 4 % 3 is 1), "ios" ((7 +
// 1) % 3 is 2) and English (7 / 2 % 2 is 1).
PracticeGameSettings Monkey::settingsFor(unsigned seed) {
    std::vector<std::string> worlds = Tour::WORLDS;
    for (auto& visit : allVisits())
        if (!visit.world.empty() && !std::ranges::count(worlds, visit.world)) worlds.push_back(visit.world);
    PracticeGameSettings settings;
    settings.world = worlds[seed % worlds.size()];
    // Applies to the odd seeds, as the two conditions stand for the remainders 3 and 1 of a
    // division by 4.
    if (isLineBad(seed) || isAllRepeated(seed)) settings.world = std::array{"grown", "empire", "war"}[seed / 4 % 3];
    // Adding seed / 6 keeps the platform from depending on seed % 3 alone: seed 0 gives "android",
    // but seed 6 gives "desktop".
    settings.poseAs(std::array{"android", "desktop", "ios"}[(seed + seed / 6) % 3]);
    if (settings.platform == "android") settings.width = 320, settings.height = 480, settings.dpi = 160;
    if (settings.platform == "ios") settings.height = 1136;
    settings.language = seed / 2 % 2 ? "en" : "de";
    return settings;
}

// The order of the members in the class matters: _script is built from _game and _unread, and
// _player refers into _script. _orders comes last, so it is destroyed before the game it watches.
Monkey::Monkey(const PracticeGameSettings& settings, unsigned seed, std::ostream& diary, const std::string& folder)
    : _game(settings),
      _script(_game, _unread, folder),
      _diary(diary),
      _random(seed),
      _isLineBad(isLineBad(seed)),
      _isAllRepeated(isAllRepeated(seed)) {
    _diary << "# ./look --as " << settings.platform << " --size " << settings.width << "x" << settings.height
           << " --dpi " << settings.dpi << " --lang " << settings.language << " --world " << settings.world << "\n";
}

// Uses plainNameOf just as pause does for _reached, so the two sets can be compared.
std::set<std::string> Monkey::allScreens() {
    std::set<std::string> all;
    for (auto& row : ScreenTable::current().get_rows()) all.insert(plainNameOf(*row.view));
    return all;
}

void Monkey::run(const std::string& line) {
    // Written and flushed before the step, so that the diary ends with the guilty line even if the
    // step brings the program down.
    _diary << line << std::endl;
    _script.run(line);
}

std::string Monkey::play(int steps) {
    try {
        run("enter");
        // The watch starts after entering, so it sees only the orders that follow.
        if (_isLineBad) _orders.emplace(_game);
        // With 90 steps the limit is 60, so spoiling is possible from i = 61 on.
        for (int i = 0; i < steps; ++i) {
            // answers are only spoiled at the end, as some complaints don't count after that
            _maySpoil = i > steps * 2 / 3;
            // Must come before the step, as it prepares the servers for the answers to that step.
            if (_isAllRepeated) repeatAll();
            step();
            pause();
            makeSureOfAWayOn();
            if (_orders) _orders->check();
            if (const std::string complaints = takeComplaints(); !complaints.empty())
                return complaints + "  picture: " + _script.saveFrame("failed.png") + "\n";
        }
        if (!_orders) return {};
        // With the faults gone and time to recover, an open question about an order has no excuse
        // left. Earlier checks let it pass; this last one reports it.
        run("fault none");
        run("wait 300");
        _orders->check(true);
        return takeComplaints();
    } catch (const std::exception& error) {
        // The exception ends the game, but what was complained of before it is still reported. The
        // brackets are needed, as two plain C strings cannot be added.
        return error.what() + ("\n" + takeComplaints());
    }
    return {};
}

std::string Monkey::takeComplaints() {
    auto complaints = _game.takeComplaints();
    // Once an answer was spoiled, this filter holds for the rest of the game, as wrong data may
    // show its effects much later.
    if (_hasSpoiled) std::erase_if(complaints, mayComeOfWrongData);
    return report(complaints);
}

void Monkey::step() {
    const bool isIn = _player.isInWorld();
    // While the game keeps the player waiting or a shade covers the stage, neither opening nor
    // entering is drawn.
    const bool isFree = !_player.isKeptWaiting() && !_player.look().find<StageShade>();
    const int zeal = _isLineBad ? 4 : 1;  // on a bad connection the monkey gives more orders
    const Mood moods[]{
        {100 * zeal, &Monkey::tap},
        {8, &Monkey::tapTwoAtOnce},
        {16, &Monkey::swipe},
        {6, &Monkey::zoom},
        {12, &Monkey::goBack},
        {TextInput::get_focused() ? 120 : 0, &Monkey::write},
        {TextInput::get_focused() ? 40 : 3, &Monkey::pressKey},
        {isIn && isFree ? 30 * (_isAllRepeated ? 4 : zeal) : 0, &Monkey::open},
        {!isIn && isFree ? 40 : 0, &Monkey::enter},
        {isIn ? 2 : 0, &Monkey::logOut},
        {_game.settings.platform == "desktop" ? 3 : 0, &Monkey::resize},
        {3, &Monkey::lookAway},
        {3, &Monkey::idle},
        {_isLineBad ? 90 : 8, &Monkey::setOffFault},
        {_maySpoil && !_isLineBad ? 16 : 0, &Monkey::spoilAnswer},
        {16, &Monkey::check},
    };
    int all = 0;
    for (auto& mood : moods) all += mood.weight;
    // Each weight is taken from the lot until it falls below zero. A lot of 103 on a good
    // connection leaves 3 after tap (100) and -5 after tapTwoAtOnce (8), which is then chosen. A
    // weight of 0 cannot win, as the lot is not yet negative when its turn comes.
    int lot = below(all);
    (this->*std::ranges::find_if(moods, [&](auto& mood) { return (lot -= mood.weight) < 0; })->act)();
}

// Waits, often too briefly for a transition to end.
void Monkey::pause() {
    run(_isLineBad ? "rest" : oneOf({"wait 0", "wait 0.1", "wait 0.25", "rest", "rest", "rest"}));
    const Sight sight = _player.look();
    for (auto& [row, view] : screensIn(sight)) _reached.insert(plainNameOf(*row->view));
    if (sight.find<NotBuildYet>() || sight.find<NotBuildYetContent>()) complain("A way leads to no screen");
    _game.inTurn([&] { _game.get_stage().pixelAt(0, 0); });  // paints a frame, as mistakes may show only then
}

// Lets the servers tell all records again with each answer of the next step. A client that takes them for news may ask
// again at every answer, and would do so for ever.
void Monkey::repeatAll() {
    constexpr std::size_t MOST = 100;
    // Taking the calls also empties the list, so the limit applies to the calls since the last
    // round.
    const auto calls = _game.servers.takeCalls();
    if (calls.size() > MOST) complain("The client asks without a pause: " + calls.back().name);
    run("fault none");
    run("fault repeat " + std::to_string(MOST));
}

void Monkey::makeSureOfAWayOn() {
    const auto hasButton = [&] { return std::ranges::any_of(targets(), &Target::isButton); };
    _stepsWithoutButton = hasButton() ? 0 : _stepsWithoutButton + 1;
    // Up to five rounds without a button are accepted, as a transition or a slow answer may be the
    // cause.
    if (_stepsWithoutButton < 6) return;
    // The remedies go from mild to strong, and each is tried only if there is still no button.
    // They are written to the diary here because run takes a single line.
    for (const char* remedy : {"fault none\nwait 60", "back\nwait 2", "back\nwait 2"}) {
        if (hasButton()) return;
        _diary << remedy << std::endl;
        _script.runAll(remedy);
    }
    if (!hasButton()) complain("The player is stuck: nothing to tap and no way back");
}

// Taps

std::vector<Monkey::Target> Monkey::targets() {
    Stage& stage = _game.get_stage();
    const Sight sight = _player.look();
    std::vector<Target> found;
    for (auto& thing : sight.get_things()) {
        const auto* const control = thing.as<Control>();
        if (!thing.isTouchable || !thing.view->hasListener(DisplayObject::TOUCH.name)) continue;
        if (control && !control->get_isEnabled()) continue;
        // Only the part within its room counts: a button 100 wide of which the left 40 can be seen
        // is tapped at 20.
        const Rect area = thing.view->boundsIn(nullptr).intersected(thing.room);
        // Whatever is hit at the centre must belong to the view, so a button under a pop-up is
        // left out.
        if (!area.isEmpty() && isIn(stage.hitTest(area.center()), thing.view))
            found.push_back({area.center(), nameOf(*thing.view), thing.as<Button>() != nullptr});
    }
    return found;
}

// Of a few random targets, the one that has been tapped least.
std::string Monkey::nextTarget() {
    auto all = targets();
    if (_isLineBad) std::erase_if(all, [](auto& target) { return !target.isButton; });
    // With nothing to tap, or in one of ten cases, the tap goes to a random place, which may also
    // hit things that targets leaves out.
    if (all.empty() || below(10) == 0) return anywhere();
    const Target* best = &all[below(all.size())];
    for (int i = 0; i < 4; ++i)
        if (const Target& other = all[below(all.size())]; _tried[other.name] < _tried[best->name]) best = &other;
    ++_tried[best->name];
    return written(best->place);
}

std::string Monkey::anywhere() {
    // The window must measure at least one unit each way, as below divides by the count it is
    // given.
    const Rect window = _game.get_stage().get_windowArea();
    const double x = window.x + below(static_cast<int>(window.width));
    return written({x, window.y + below(static_cast<int>(window.height))});
}

void Monkey::tap() {
    const std::string place = nextTarget();
    run((below(20) == 0 ? "hold " : below(10) == 0 ? "twice " : "tap ") + place);
}

void Monkey::tapTwoAtOnce() {
    // Drawn in a statement of its own, because C++ does not fix which operand of + is evaluated
    // first, and the same seed must give the same steps.
    const std::string first = nextTarget();
    run("tap " + first + " " + nextTarget());
}

void Monkey::swipe() {
    const std::string from = below(2) ? nextTarget() : anywhere();
    const std::string to = anywhere();
    run(oneOf({"drag ", "throw "}) + from + " " + to);
}

void Monkey::zoom() {
    const std::string place = anywhere();
    if (below(2))
        run("pinch " + place + oneOf({" 0.3", " 0.8", " 1.5", " 4"}));
    else
        run("wheel " + place + oneOf({" -20", " -2", " 1", " 20"}));
}

// The keyboard

void Monkey::write() {
    // Input that often trips up a program: a negative number, one beyond 32 bits, markup,
    // placeholders, several scripts, a line break, quotes and a very long word. The type is named
    // because the list mixes literals with a std::string.
    const std::string text = oneOf<std::string>(
        {"Leonidas", "7", "250", "0", "-1", "99999999999999", "1e9", " ", "a@b.example", "<b>%1s</b> &amp; null",
         "[town]1[/town]", "Σπάρτη 雅典 أثينا 🏛", "two\nlines", "\"';--", std::string(300, 'W')});
    run(oneOf({"type ", "type ", "paste "}) + Script::quoted(text));
}

void Monkey::pressKey() {
    run(std::string("key ") + oneOf({"return", "return", "tab", "shift+tab", "backspace", "control+a", "left"}));
}

// Everything else

void Monkey::open() {
    auto places = placesIn(_game);
    std::erase_if(places, [&](auto& place) {
        return !place.back.empty() || (_isLineBad && !std::ranges::count(WITH_ORDERS, place.name));
    });
    // below must not be called with an empty list.
    if (places.empty()) return;
    // min returns the first of several equals, so the random rotation decides between places that
    // were tried equally often. Without it, the front of the list would always go first.
    std::ranges::rotate(places, places.begin() + below(places.size()));
    const Place place = std::ranges::min(places, {}, [&](auto& one) { return _tried[one.name]; });
    // Counted before the attempt, so a place that fails to open also goes to the back of the
    // queue.
    ++_tried[place.name];
    run("try open " + place.name);
}

void Monkey::resize() { run(std::string("resize ") + oneOf({"640x960", "1280x720", "480x640", "700x700"})); }

void Monkey::lookAway() {
    run("background");
    run(oneOf({"wait 1", "wait 90", "wait 4000"}));
    run("foreground");
}

void Monkey::idle() { run(oneOf({"wait 20", "wait 60", "wait 240"})); }

void Monkey::setOffFault() {
    // Aims the fault at a call that has already been given as an order. Names occur once per
    // order, so frequent ones are hit more often, and the added call keeps the list from being
    // empty.
    if (_orders) {
        auto calls = _orders->get_calls();
        calls.push_back("ApiNotifications.mobileDummyFetch");
        const std::string call = calls[below(calls.size())];
        return run(oneOf({"fault cut ", "fault cut ", "fault lose ", "fault bad-request "}) + call);
    }
    run(std::string("fault ") +
        oneOf({"delay 700", "delay 5000", "cut", "lose", "double", "refuse", "refuse", "maintenance", "bad-request",
               "outdated", "hard-update", "lost-session", "redirect", "html", "truncated", "wrong"}));
}

void Monkey::spoilAnswer() {
    _hasSpoiled = true;
    const std::string fault = oneOf({"fault spoil ", "fault huge "}) + std::to_string(below(1'000'000));
    // Three times out of four the next answers are just spoiled. Otherwise the fault waits for the
    // call that loads a world, and the logout makes the monkey enter again; outside a world there
    // is nothing to leave.
    if (below(4) > 0 || !_player.isInWorld()) return run(fault);
    run(fault + " ApiGameLogin.getInitialGameData");  // most data of a world come only with this call
    run("logout");
}

}  // namespace korvadia
