/*
 * Shows the worlds in up to two groups, those the player already plays on and the new ones.
 * set_playedWorlds splits and orders them and hands them to a grouped list, which displays them
 * with WorldRow and WorldGroupHeading. A tap on a row bubbles one of two events, depending on
 * whether the player is on that world, and the row's info button bubbles a third. Rows are reused
 * for other worlds, so WorldRow::show has to set again whatever depends on the world.
 */
#include "screens/login/WorldListUi.h"

#include "foundation/dates/DateUtils.h"
#include "foundation/texts/StringCropper.h"
#include "screens/login/WorldSettingsDialog.h"
#include "ui/WidgetTools.h"
#include "ui/lists/BaseGroupedList.h"

namespace korvadia {

namespace {

std::string remarkOn(const World& world) {
    // Being closed outranks the other remarks, even for a world that the player is on. A
    // recommendation is given just for worlds that are new to the player.
    if (world.get_isClosed()) return _gettext("Closed");
    if (!world.isPlayingOn) return world.isMarkedAsBest ? _gettext("Recommended") : "";
    // Without a known time of a visit there is nothing to say.
    if (world.loggedInAt <= 0) return {};
    // the device's time zone, as no world has told its own yet
    const int deviceZone = -DateUtils::getClientGMTOffset(world.loggedInAt);
    return _gettext("Last visit: %1s", DateUtils::getLocalizedDate(world.loggedInAt, deviceZone));
}

class WorldRow : public Row<World> {
public:
    WorldRow() : Row(make<AnchorLayout>()) {
        set_height(scaled(96));
        _plate->anchor().fill();
        _goldTint->anchor().fill(scaled(5));
        _goldEdge->anchor().fill();
        _icon->anchor().left(scaled(14)).centerY();
        _texts->anchor().left(scaled(TEXT_LEFT)).centerY();
        _info->set_minTouchSize(scaled(88), scaled(88));
        _info->anchor().right(scaled(12)).centerY();
        _info->on(TRIGGERED, this, [this] { bubble(WorldListUi::SHOW_WORLD_SETTINGS_DATA, get_item()); });
    }

private:
    // Room kept free beside the texts, before scaling. The icon ends at 14 + 64 = 78, and the info
    // button lies within the right part.
    static constexpr int TEXT_LEFT = 88, TEXT_RIGHT = 80;

    void draw() override {
        if (isInvalid(SIZE) && !isInvalid(DATA)) showItem();  // the texts were cut to the old width
        Row::draw();
        set_alpha(isPressed() ? 0.6 : 1);
    }

    void show(const World& world) override {
        const WorldType* const type = WorldType::of(world);
        // A type missing from the table hides the icon, and showDetails then gets an empty text
        // for it.
        _icon->set_visible(type != nullptr);
        if (type) _icon->set_textureName(type->icon), _icon->resize(scaled(64), scaled(64));
        _info->set_name("info-" + world.name);
        _goldTint->set_visible(world.isPlayingOn);
        _goldEdge->set_visible(world.isPlayingOn);
        // With a scale of 1 and a width of 600, the texts get 600 - 168 = 432. Before the row has
        // a width, this is negative.
        const double room = get_givenWidth() - scaled(TEXT_LEFT + TEXT_RIGHT);
        showName(world.name, room);
        showDetails(type ? _gettext(type->text) : "", remarkOn(world), room);
    }

    // Writes a long name in smaller letters. A reused row starts again with the usual size.
    void showName(const std::string& name, double room) {
        _name->set_text(name);
        // Nothing can be fitted yet. draw shows the item again once the size changes.
        if (room <= 0) return;
        _name->validate();
        // Remembered before the first crop, so it holds the unreduced size. It is set again for
        // each name; otherwise a short name would inherit the small letters of a long one.
        if (!_letters) _letters = _name->get_textFormat();
        _name->set_textFormat(_letters);
        StringCropper::crop(*_name, room, {.maxFontSizeReduction = scaled(8)});
    }

    // Writes both texts in one line if there is room, else in two.
    void showDetails(const std::string& type, const std::string& remark, double room) {
        // Without details the label leaves the layout, so that the name alone is centred.
        _details->set_includeInLayout(!type.empty() || !remark.empty());
        // At least one of the two is empty here, so joining them needs no separator.
        if (type.empty() || remark.empty()) return _details->set_text(type + remark);
        _details->set_text(type + " · " + remark);
        // The width read below has to belong to the new text.
        _details->validate();
        if (_details->get_width() > room) _details->set_text(type + "\n" + remark);
    }

    DisplayObject* _plate = add(ground("light_bg", "frame_brown_flat"));
    Quad* _goldTint = add<Quad>(1, 1, 0xF3D98B);
    DisplayObject* _goldEdge = add(ground("BORDER_GOLD_BROAD"));
    AssetLoadedImage* _icon = add<AssetLoadedImage>("");
    LayoutGroup* _texts = add<LayoutGroup>(column(-scaled(3)));
    Label* _name = _texts->add<Label>("", "TRAJAN LARGE_TEXT BOLD NO_GLOW");
    Ref<const TextFormat> _letters;  // the usual format of a name
    Label* _details = _texts->add<Label>("", "CALIBRI SIZE_20_TEXT BROWN_TEXT NO_GLOW LEADING_SMALL_NEGATIVE");
    KorvaButton* _info = add<KorvaButton>("BUTTON_INFO");
};

class WorldGroupHeading : public Row<GroupTitleVo> {
public:
    WorldGroupHeading() : Row(column({.padding = {scaled(12), 0, 0, scaled(6)}})) {}

private:
    void show(const GroupTitleVo& group) override { _title->set_text(group.title); }
    // Headings are rows of the same list, but they can't be chosen.
    bool takesTaps() const override { return false; }

    Label* _title = add<Label>("", "TRAJAN MEDIUM_TEXT BOLD BROWN_TEXT NO_GLOW");
};

}  // namespace

WorldListUi::WorldListUi()
    : LayoutGroup(make<AnchorLayout>()),
      _list(add<BaseGroupedList>()),
      _noWorlds(add<Label>(_gettext("No worlds available."), Label::MULTILINE_CENTERED_STYLE)) {
    _noWorlds->anchor().sides(scaled(28)).centerY();
    _list->anchor().fill().sides(scaled(11));
    _list->set_layout(
        column({.gap = scaled(8), .padding = {0, scaled(8), scaled(8), scaled(8)}, .across = Align::stretch}));
    _list->set_gradients(make<SimpleScrollerGradients>());
    // A tap is meant as an action, reported by TAPPED below, and leaves no row selected.
    _list->set_isSelectable(false);
    _list->set_rowClass<WorldRow>();
    _list->set_rowClass<WorldGroupHeading>(GroupedList::RowKind::header);
    _list->on(WorldRow::TAPPED, this, [this](Ref<World> world) {
        bubble(world->isPlayingOn ? PLAYED_WORLD_SELECTED : AVAILABLE_WORLD_SELECTED, world);
    });
}

void WorldListUi::set_playedWorlds(const WorldListModel::Worlds& worlds) {
    WorldListModel::Worlds own, others;
    for (const auto& world : worlds) (world->isPlayingOn ? own : others).push_back(world);
    // The latest visit comes first. Equal times keep the order in which the worlds were given.
    std::ranges::stable_sort(own, std::greater(), [](auto& world) { return world->loggedInAt; });
    // Moves closed worlds to the end of their group and keeps the order otherwise. This has to
    // follow the sorting: visits at 30 (closed), 20 and 10 end up as 20, 10, 30.
    for (auto* const group : {&own, &others})
        std::ranges::stable_partition(*group, [](auto& world) { return !world->get_isClosed(); });
    const auto groups = make<GroupedCollection>();
    // An empty group is left out, so no heading stands without worlds.
    if (!own.empty()) groups->addGroup(make<ItemGroup>(make<GroupTitleVo>(_gettext("Your worlds")), own));
    if (!others.empty()) groups->addGroup(make<ItemGroup>(make<GroupTitleVo>(_gettext("New worlds")), others));
    _list->set_dataProvider(groups);
    _noWorlds->set_visible(worlds.empty());
}

}  // namespace korvadia
