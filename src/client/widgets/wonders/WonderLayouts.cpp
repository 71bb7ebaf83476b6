/*
 * Builds the content of a construction site for each of its states and chooses the one that fits.
 * A layout creates its views once, in the constructor, and fills them in refresh, which starts
 * with the base's refresh to clear what the former state left. Data is read through site() from
 * the host; the player's actions go back to the host as signals or calls. layoutFor tests the
 * states in the order of a table, so a later row can rely on the earlier ones having failed.
 */
#include "widgets/wonders/WonderLayouts.h"

#include <algorithm>

#include "foundation/dates/DateUtils.h"
#include "models/world/DataWonders.h"
#include "ui/WidgetTools.h"
#include "ui/bars/CountdownBars.h"
#include "ui/captions/ImageWithBorder.h"
#include "ui/captions/LevelBar.h"
#include "ui/captions/TitleWithLine.h"
#include "widgets/amounts/AmountSelection.h"
#include "widgets/resourcebars/TripleResourceBar.h"
#include "widgets/trade/CapacityDisplay.h"

namespace korvadia {

namespace {

constexpr const char* PROGRESS_BAR = "expansion-progress-bar";
// A month counts as 30 days, whatever the calendar says: 45 days are 1.5 months.
constexpr double MONTH = 30 * 86400;  // seconds

// Gives an obstacle for offerAction; the empty one for a leader leaves the button enabled.
std::string leadersOnly(const WonderDataVo& site) {
    return site.playerIsAllianceLeader ? "" : _gettext("Only founders and leaders of the alliance can do this.");
}

bool isOwn(const Wonder& wonder) { return wonder.get_belongsToAlliance(); }

}  // namespace

BaseWonderLayout::BaseWonderLayout(IWonderLayouter& host)
    : LayoutGroup(column({.gap = scaled(24), .across = Align::stretch})), _host(host) {
    auto* const head = add<LayoutGroup>(row({.gap = scaled(24), .across = Align::center}));
    _picture = head->add<ImageWithBorder>();
    auto* const beside = head->add<LayoutGroup>(column({.gap = scaled(8), .across = Align::stretch}));
    beside->anchor().percentWidth(100);
    _alliance = beside->add<Label>("", "BEIGE_TEXT MULTILINE");
    _stage = beside->add<LevelBar>();
    _stage->set_text(_gettext("Level:"));
    _stage->set_gap(scaled(10));
    _stage->set_levels(Wonder::MAX_EXPANSION_STAGE);

    _text = add<Label>("", "BEIGE_TEXT MULTILINE");
    _countdown = add<LayoutGroup>(column({.gap = scaled(12), .across = Align::stretch}));
    _countdownTitle = _countdown->add<SectionHeading>();
    _countdownBar = _countdown->add<ProgressBarWithHeartbeat>(PROGRESS_BAR);
    _countdownBar->set_isAscending(true);
    _countdownBar->set_touchable(false);
    // Reads the end when the bar finishes, not when the handler is added, so it is the one set by
    // the latest countDown.
    _countdownBar->on(ProgressBarWithHeartbeat::PROGRESS_BAR_FINISHED, this,
                      [this] { _host.cooldownEndedSignal.dispatch(_countdownEnd); });
}

// Clears text, countdown and main button. A subclass must call this before it sets its own, or
// they would be wiped again.
void BaseWonderLayout::refresh() {
    showHead();
    tell("");
    setShown(*_countdown, false);
    _countdownBar->set_finishTime(ProgressBarWithHeartbeat::NONE);
    _host.offerAction("", "", {});
}

void BaseWonderLayout::showHead() {
    const Ref<Wonder>& wonder = site().wonder;
    // Without a wonder, or with a type that DataWonders doesn't know, the general icon is shown.
    // The level needs only the wonder, not a known type.
    const auto known = wonder ? DataWonders::getById(wonder->type) : nullptr;
    _picture->set_imageTextureId(known ? wonder->type + "_icon" : "ICON_WORLD_WONDER");
    _alliance->set_text(site().allianceName.empty() ? _gettext("No alliance")
                                                    : _gettext("Alliance: %1s", site().allianceName));
    setShown(*_stage, wonder != nullptr);
    if (wonder) _stage->set_level(wonder->expansionStage);
}

void BaseWonderLayout::tell(std::string text) {
    // The test must come first, as the next line moves the text away.
    setShown(*_text, !text.empty());
    _text->set_text(std::move(text));
}

void BaseWonderLayout::countDown(std::string title, double startedAt, double endsAt) {
    setShown(*_countdown, true);
    _countdownTitle->set_text(title);
    _countdownBar->set_totalDuration(difference(endsAt, startedAt));
    // The end is stored before the bar gets it, so a finish reported from within this call would
    // already carry the new end.
    _countdownBar->set_finishTime(_countdownEnd = boundedInt(endsAt));
}

// Before the first foundation

void PreAgeOfWonderNewEndgameLayout::refresh() {
    BaseWonderLayout::refresh();
    tell(_gettext("World Wonders can be built here once their age has begun."));
    countDown(_gettext("Until the age of the World Wonders"), site().worldStartTimestamp, site().ageOfWonderStartsAt);
}

PreAgeOfWonderLayout::PreAgeOfWonderLayout(IWonderLayouter& host) : BaseWonderLayout(host) {
    _age = addRequirement(_gettext("Age of the world"));
    _points = addRequirement(_gettext("Points of the %1s best alliances", Wonder::REQUIRED_ALLY_RANK_FOR_AOW_CALC));
    _recalculation = add<Label>("", "BEIGE_TEXT MULTILINE");
}

// Gives back pointers to views that the group owns, so that refresh can fill them without building
// them again.
PreAgeOfWonderLayout::Requirement PreAgeOfWonderLayout::addRequirement(std::string title) {
    auto* const group = add<LayoutGroup>(column({.gap = scaled(12), .across = Align::stretch}));
    const Requirement requirement{group->add<SectionHeading>(std::move(title)),
                                  group->add<ProgressBarWithText>(PROGRESS_BAR)};
    requirement.bar->set_touchable(false);
    return requirement;
}

// A requirement of zero or less counts as fulfilled: the maximum becomes 1 and the value 1.
// Otherwise the value stops at the maximum: of 4 needed, 1.5 reached gives 1.5, and 6 reached
// gives 4.
void PreAgeOfWonderLayout::show(const Requirement& requirement, double reached, double needed, std::string text) {
    requirement.bar->set_maximum(std::max(1.0, needed));
    requirement.bar->set_value(needed > 0 ? std::min(reached, needed) : 1);
    requirement.bar->set_text(std::move(text));
}

void PreAgeOfWonderLayout::refresh() {
    BaseWonderLayout::refresh();
    const WonderDataVo& now = site();
    tell(_gettext("The age of the World Wonders begins when both requirements are fulfilled."));
    // Data older than the world's start counts as zero months. The bar gets the fraction, so 75
    // days fill it to 2.5, while the text gets a whole number that doesn't exceed the required
    // one.
    const double months = std::max(0.0, now.dataParsedAtTimestamp - now.worldStartTimestamp) / MONTH;
    const int lifetime = Wonder::MIN_WORLD_LIFETIME_MONTHS;
    show(_age, months, lifetime, _gettext("%1s of %2s months", std::min(lifetime, toInt(months)), lifetime));
    show(_points, now.currentPointsOfTopAlliances, now.requiredPointsForAgeOfWonder,
         std::to_string(now.currentPointsOfTopAlliances) + " / " + std::to_string(now.requiredPointsForAgeOfWonder));
    _recalculation->set_text(
        _gettext("Next calculation: %1s", DateUtils::getColloquialDate(now.nextDateForRequirementRecalculation)) +
        "\n" +
        _gettext("Then a grace period follows: %1s", DateUtils::getHumanReadableDuration(now.gracePeriodSeconds)));
}

void GracePeriodWonderLayout::refresh() {
    BaseWonderLayout::refresh();
    const double start = site().ageOfWonderStartedAt;
    tell(_gettext("The age of the World Wonders has begun. After the grace period they can be founded."));
    // This end is the same moment at which the table stops choosing this layout, so data read
    // after it leads to another one.
    countDown(_gettext("Until the end of the grace period"), start, start + site().gracePeriodSeconds);
}

// Goods

WonderSendResourcesLayout::WonderSendResourcesLayout(IWonderLayouter& host) : BaseWonderLayout(host) {
    _title = add<SectionHeading>();
    auto* const paper = add<LayoutGroup>(column({.padding = {scaled(8), scaled(18)}, .across = Align::stretch}));
    paper->set_background(ground("quest_bg_tasks"));
    _goods = paper->add<TripleResourceBar>();
    auto* const tiles = add<LayoutGroup>(row({.gap = scaled(60), .along = Align::center}));
    // The order matters: chosen() reads the tiles as wood, stone and iron, and refresh pairs them
    // by index with Resource::ALL.
    _amounts = {addAmount(*tiles, Resource::WOOD, _gettext("Wood")),
                addAmount(*tiles, Resource::STONE, _gettext("Rock")),
                addAmount(*tiles, Resource::IRON, _gettext("Silver"))};
    _capacity = add<CapacityDisplay>();
}

AmountSelection* WonderSendResourcesLayout::addAmount(LayoutGroup& tiles, std::string_view resource,
                                                      std::string title) {
    auto* const tile = tiles.add<AmountSelection>("icon_" + std::string(resource));
    tile->set_name(std::string(resource));
    tile->set_title(std::move(title));
    // The limit is worked out at the tap, as it depends on the amounts in the other tiles. The
    // name is captured as a view, so its text must outlive the tile.
    tile->on(TRIGGERED, this, [=, this] { _host.offerAmount(*tile, mostOf(resource)); });
    tile->on(AmountSelection::SELECTION_VALUE_CHANGED, this, &WonderSendResourcesLayout::onAmountChanged);
    return tile;
}

ResourcesVo WonderSendResourcesLayout::chosen() const {
    return ResourcesVo(_amounts[0]->get_value(), _amounts[1]->get_value(), _amounts[2]->get_value());
}

// The most that the player may choose of one resource: the least of free trade capacity, lacking
// goods and the town's stock, but not below zero. The tile's own amount isn't taken off, as the
// result is a limit for it. With a capacity of 1000 and 300 and 200 chosen of the others, the room
// is 500; with 2000 needed, 1200 present and an offset of 100, 700 are lacking; with 650 in stock
// the result is 500. Without a stock it is 0.
int WonderSendResourcesLayout::mostOf(std::string_view resource) const {
    double room = site().currentTradeCapacity;
    for (const std::string_view other : Resource::ALL)
        if (other != resource) room -= chosen().getResourceAmount(other);
    const double lacking = double(site().getMaxValue(resource)) - site().getCurrentValue(resource) -
                           site().getOffset(resource).value_or(0);
    const Ref<ResourcesVo>& stock = site().currentPlayerResources;
    return boundedInt(std::max(0.0, std::min({room, lacking, stock ? stock->getResourceAmount(resource) : 0.0})));
}

void WonderSendResourcesLayout::refresh() {
    BaseWonderLayout::refresh();
    // The wonder needs no test here, as the table chooses this layout only for a site that has
    // one.
    _title->set_text(_gettext("Resources needed for level %1s", site().wonder->expansionStage + 1.0));
    _goods->set_data(site());
    _capacity->setCapacities(site().currentTradeCapacity, site().maxTradeCapacity);
    // Cuts the choice to what the new data allow, tile by tile, each limit counting the other
    // tiles as they stand. If only the capacity limits, at 600, then 400, 300 and 0 become 300,
    // 300 and 0: the first tile gives way.
    for (std::size_t i = 0; i < _amounts.size(); ++i)
        _amounts[i]->set_value(std::min(_amounts[i]->get_value(), mostOf(Resource::ALL[i])));
    // Needed even if no amount has changed, as the base's refresh has emptied the main button.
    onAmountChanged();
}

// The mediator calls this once goods are sent and before it reloads; otherwise refresh would keep
// the amounts for a second shipment.
void WonderSendResourcesLayout::forgetAmounts() {
    for (auto* amount : _amounts) amount->set_value(0);
}

void WonderSendResourcesLayout::onAmountChanged() {
    const ResourcesVo goods = chosen();
    // Added as double, so that three large amounts can't overflow an int.
    const double sum = double(goods.get_wood()) + goods.get_stone() + goods.get_iron();
    _capacity->set_secondFillValue(sum);
    // The action reads the tiles when it runs and doesn't keep the goods counted above.
    _host.offerAction(_gettext("Send resources"), sum > 0 ? "" : _gettext("Select an amount"),
                      {this, [this] { _host.sendResourceSignal.dispatch(chosen()); }});
}

// Work

WonderExpansionLayout::WonderExpansionLayout(IWonderLayouter& host) : BaseWonderLayout(host) {
    _celebration = addCentred<AssetLoadedImage>(*this, "");
}

// Only the work on an own wonder shows something of the town, namely whether there is enough
// favor. For the other states a change of town needs no new data.
bool WonderExpansionLayout::dependsOnTown() const {
    const Ref<Wonder>& wonder = site().wonder;
    return wonder && isOwn(*wonder) && wonder->get_isExpanding();
}

void WonderExpansionLayout::refresh() {
    BaseWonderLayout::refresh();
    const Ref<Wonder>& wonder = site().wonder;
    const auto known = wonder ? DataWonders::getById(wonder->type) : nullptr;
    const bool isFinished = wonder && wonder->get_isFinished();
    setShown(*_celebration, known && isFinished);
    if (known && isFinished) showPicture(*_celebration, "finished_" + wonder->type);
    // The order of the tests carries the rules: after this line there is a wonder, and after the
    // next one it is unfinished and belongs to the player's alliance.
    if (!wonder) return offerFounding();
    if (isFinished || !isOwn(*wonder)) return tell(known ? known->description + "\n" + known->bonus : "");
    // A wonder that isn't expanding has all its goods here, as the table gives one that lacks some
    // to WonderSendResourcesLayout. That is why offerNextStage can say so without a test.
    wonder->get_isExpanding() ? showWork(*wonder) : offerNextStage(*wonder);
}

void WonderExpansionLayout::offerFounding() {
    tell(_gettext("A World Wonder can be founded here."));
    _host.offerAction(
        _gettext("Choose wonder"),
        site().allianceControlsIsland ? leadersOnly(site()) : _gettext("This island does not belong to your alliance."),
        {this, [this] { _host.onChooseWonderButtonTriggered(); }});
}

void WonderExpansionLayout::showWork(const Wonder& wonder) {
    tell(_gettext("For favor the gods take off a tenth of the time that is left."));
    countDown(_gettext("Until level %1s", wonder.expansionStage + 1.0), wonder.stageStartedAt, wonder.stageCompletedAt);
    _host.offerAction(_gettext("%1s favor", Wonder::FAVOR_TO_DECREASE_BUILD_TIME),
                      site().maxDecreaseBuildTimeReached ? _gettext("The gods have done enough for this level.")
                      : site().enoughFavor               ? ""
                                           : _gettext("The god of this city does not grant you enough favor."),
                      {this, [this] { _host.decreaseBuildTimeSignal.dispatch(); }});
}

void WonderExpansionLayout::offerNextStage(const Wonder& wonder) {
    // The rest ends at its start plus its length: begun at 5000 and lasting 600, it ends at 5600,
    // so data parsed at 5400 still shows the countdown. The sum is made in double, out of reach of
    // an int overflow.
    const double rested = double(site().upgradeCooldownStartedAt) + site().upgradeCooldown;
    if (site().upgradeCooldown > 0 && rested > site().dataParsedAtTimestamp) {
        tell(_gettext("All resources are there. The workers still rest."));
        // Returns without an offer, so the main button stays hidden. The end of the countdown
        // reaches the mediator, which asks for new data.
        return countDown(_gettext("Until work can go on"), site().upgradeCooldownStartedAt, rested);
    }
    tell(_gettext("All resources are there. Work can begin."));
    _host.offerAction(_gettext("Build level %1s", wonder.expansionStage + 1.0), leadersOnly(site()),
                      {this, [this] { _host.startExpandingSignal.dispatch(); }});
}

// The choice of the layout

namespace {

// One row of the table: the test for a state, the test whether a layout is of the row's class, and
// the way to create one.
struct LayoutKind {
    bool (*fits)(const WonderDataVo& site);
    bool (*isShown)(BaseWonderLayout* layout);
    Ref<BaseWonderLayout> (*create)(IWonderLayouter& host);
};

template <class Layout>
constexpr LayoutKind kind(bool (*fits)(const WonderDataVo& site)) {
    // A dynamic_cast of null gives null, so before the first layout exists this is false and one
    // is created.
    return {fits, [](BaseWonderLayout* layout) { return dynamic_cast<Layout*>(layout) != nullptr; },
            [](IWonderLayouter& host) -> Ref<BaseWonderLayout> { return make<Layout>(host); }};
}

// The first row that fits wins, so the order is part of the conditions. The second row gets only
// worlds that the first has refused, and from the third on the age has started. The last row fits
// any site and must stay last.
const LayoutKind layoutKinds[] = {
    kind<PreAgeOfWonderNewEndgameLayout>(
        [](const WonderDataVo& site) { return !site.ageOfWonderStarted && site.isWorldWonderNewEndgame; }),
    kind<PreAgeOfWonderLayout>([](const WonderDataVo& site) { return !site.ageOfWonderStarted; }),
    kind<GracePeriodWonderLayout>([](const WonderDataVo& site) {
        // The end itself no longer belongs to the grace period: begun at 10000 and lasting 3600,
        // it covers 13599 but not 13600.
        return site.dataParsedAtTimestamp < site.ageOfWonderStartedAt + site.gracePeriodSeconds;
    }),
    kind<WonderSendResourcesLayout>([](const WonderDataVo& site) {
        return site.wonder && isOwn(*site.wonder) && !site.wonder->get_isFinished() &&
               !site.wonder->get_isExpanding() && !site.enoughResources;
    }),
    kind<WonderExpansionLayout>([](const WonderDataVo&) { return true; })};

}  // namespace

Ref<BaseWonderLayout> WonderLayoutHelper::layoutFor(IWonderLayouter& host, BaseWonderLayout* shown) {
    const auto kind =
        std::ranges::find_if(layoutKinds, [&](const LayoutKind& kind) { return kind.fits(*host.get_wonderData()); });
    // The search needs no test for the end, as the last row fits. Giving back the shown layout
    // keeps its views, and with them the amounts that the player has chosen.
    return kind->isShown(shown) ? Ref(shown) : kind->create(host);
}

}  // namespace korvadia
