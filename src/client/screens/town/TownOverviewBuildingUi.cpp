/*
 * Shows one site of the town: its pictures and clips, progress bars, name plate and highlight. The
 * method show has to come first, as the others read the _building and _data that it sets; it
 * rebuilds the pictures only when the building or the wanted pictures differ. Pictures and
 * highlight are children of this view, while bars, name plates and the lowest clips lie in layers
 * outside it. Those get their places in the town's coordinates and have to be removed one by one.
 */
#include "screens/town/TownOverviewBuildingUi.h"

#include "assets/AssetLoadedMovieclip.h"
#include "models/buildings/DataBuildings.h"
#include "screens/town/TownOverviewItemProgressBar.h"
#include "stage/BlendMode.h"
#include "stage/Stage.h"
#include "stage/Tween.h"

namespace korvadia {

namespace {

constexpr int BOTTOM_ANIMATION_LAYER = 0;
constexpr double HIGHLIGHT_SECONDS = 0.25;
constexpr int NAME_ABOVE_BAR = 46;

Point topLeftOf(const std::vector<Point>& area) {
    // This corner of the surrounding box needn't be a point of the outline: (30, 10) and (10, 40)
    // give (10, 10). The area mustn't be empty.
    return {std::ranges::min(area, {}, &Point::x).x, std::ranges::min(area, {}, &Point::y).y};
}

// A picture's bounds without its transparent margin.
Rect paintedPartOf(const Image& picture, const DisplayObject* space) {
    const Rect box = picture.boundsIn(space);
    // The cover is in fractions of the box: with a box at x 100, 200 wide, a part from 0.25 that
    // is 0.5 wide gives x 150 and width 100.
    const Rect part = picture.get_texture() ? picture.get_texture()->get_cover() : Rect(0, 0, 1, 1);
    return {box.x + part.x * box.width, box.y + part.y * box.height, part.width * box.width, part.height * box.height};
}

template <class View>
void discard(View*& view) {
    if (view) std::exchange(view, nullptr)->removeFromParent(true);
}

}  // namespace

Point TownOverviewBuildingUi::placeOf(Point design) const {
    // The shift is in design pixels too, so it is added before scaling. At a scale of 1.5, (101,
    // 40) without a shift becomes (152, 60).
    const Point place = (design + _shift) * KorvaDeviceCapabilities::totalScale;
    return {std::round(place.x), std::round(place.y)};
}

void TownOverviewBuildingUi::show(Ref<Building> building, Ref<BuildingOrderQueueItem> buildingOrder,
                                  Ref<IOrder> additionalOrder) {
    _building = std::move(building);
    // Copied, as the bar below takes the order too, and set before wantedPictures reads it.
    _order = buildingOrder;
    const bool isOther = std::exchange(_data, DataBuildings::getById(_building->get_buildingType())) != _data;
    if (isOther || wantedPictures() != _shownPictures) showPictures();
    updateAnimationStatus();
    showBar(_constructionBar, std::move(buildingOrder), 0);
    showBar(_additionalBar, std::move(additionalOrder), 1);
    // The name may have changed, for instance from that of a construction site to the building's
    // own.
    if (_namePlate) toggleBuildingNameVisible(true);
}

bool TownOverviewBuildingUi::get_isEmptySpot() const {
    return DataBuildings::isSpecialBuilding(_data->id) && _building->get_level() == 0 && !_order;
}

std::string TownOverviewBuildingUi::get_buildingName() const {
    return get_isEmptySpot() ? _gettext("Construction site") : _data->name;
}

// Pictures

const BuildingStaticData::Textures& TownOverviewBuildingUi::wantedPictures() const {
    static const BuildingStaticData::Textures none;
    if (_data->id == DataBuildings::PLACE_BLESSING) return none;
    const bool isPlanned = DataBuildings::isSpecialBuilding(_data->id) && _building->get_level() == 0;
    // An order that has to wait leaves a standing building's pictures as they are. A special
    // building at level 0 shows its construction even then, as the site would otherwise look
    // empty.
    const bool isAtWork = _order && (_order->isFirstItemInQueue || isPlanned);
    return isAtWork && !_building->get_conTextureIds().empty() ? _building->get_conTextureIds()
                                                               : _building->get_textureIds();
}

// Adds the new pictures before it removes the old ones, so that a shared atlas isn't unloaded.
void TownOverviewBuildingUi::showPictures() {
    const Point corner = placeOf(_data->hitArea.empty() ? Point(_data->guidanceHighlight.x, _data->guidanceHighlight.y)
                                                        : topLeftOf(_data->hitArea));
    place(corner.x, corner.y);
    set_name(_data->id);
    _shownPictures = wantedPictures();
    Container* const oldParts = std::exchange(_parts, add<Container>());
    const auto oldClips = std::exchange(_clips, {});

    for (const std::string& picture : _shownPictures) _parts->add<AssetLoadedImage>(picture);
    for (const BuildingAnimation& animation : _building->get_aniTextureIds()) {
        const auto clip = make<AssetLoadedMovieclip>(animation.textureId);
        // The lowest clips aren't children of this view, so they need the site's corner added to
        // their offset.
        const bool isBelow = animation.layer == BOTTOM_ANIMATION_LAYER;
        const Point at =
            animation.offset.value_or(Point()) * KorvaDeviceCapabilities::totalScale + (isBelow ? corner : Point());
        clip->place(std::round(at.x), std::round(at.y));
        // The index counts the pictures and clips added so far; 5 among 2 children becomes 2, in
        // front of them.
        if (isBelow)
            _layers.bottomAnimations->addChild(clip);
        else
            _parts->addChildAt(clip, std::min(animation.childIndex, _parts->numChildren()));
        _clips.push_back(clip.get());
    }
    // Clips in the bottom layer wouldn't go with the old container. The others have to go before
    // it, as their pointers could dangle once it is gone.
    for (auto* clip : oldClips) clip->removeFromParent(true);
    oldParts->removeFromParent(true);
    // The highlight depends on the pictures, so it is made anew after them.
    showHighlight();
}

void TownOverviewBuildingUi::updateAnimationStatus() {
    // Hidden clips aren't stepped either, and later go on from the frame where they stopped.
    for (auto* clip : _clips) clip->set_visible(_building->isAnimated);
}

// The visible area has to be in the coordinates of this view's parent.
void TownOverviewBuildingUi::stepClips(const Rect& seen) {
    for (auto* clip : _clips) {
        // With the margin a figure doesn't stop as soon as it walks out of sight.
        if (!clip->get_visible() || paintedPartOf(*clip, get_parent()).grownBy(scaled(40)).intersected(seen).isEmpty())
            continue;
        clip->set_currentFrame((clip->get_currentFrame() + 1) % clip->get_numFrames());
    }
}

// Orders

// A new order gets a new bar, so that a finger on the old bar's button can't buy it.
void TownOverviewBuildingUi::showBar(TownOverviewItemProgressBar*& bar, Ref<IOrder> order, int row) {
    // The parameter refers to the field itself, so discarding the bar also clears the field. With
    // the same orderId the bar stays and just gets the newer order.
    if (bar && (!order || bar->get_order()->orderId != order->orderId)) discard(bar);
    if (!order) return;
    if (bar) return bar->set_order(std::move(order));
    bar = _layers.progress->add<TownOverviewItemProgressBar>(std::move(order));
    bar->wantedPlace = placeOf(_data->buildingInfoPosition) + Point(0, row);
}

std::optional<Rect> TownOverviewBuildingUi::boundsOfBars(const DisplayObject* space) const {
    std::optional<Rect> all;
    for (const auto* bar : {_constructionBar, _additionalBar}) {
        if (!bar) continue;
        const Rect box = bar->boundsIn(space);
        all = all ? all->united(box) : box;
    }
    return all;
}

// Selection and name

// Counts the edges of the outline to the left of the point: inside the area that number is odd.
bool TownOverviewBuildingUi::isInHitArea(Point design) const {
    const Point point = design - _shift;
    const auto& area = _data->hitArea;
    bool isInside = false;
    for (std::size_t i = 0; i < area.size(); ++i) {
        const Point a = area[i], b = area[(i + 1) % area.size()];
        // The first test skips level edges, so the division never meets a zero. In a square from 0
        // to 10 the point (5, 5) has one edge to its left and is inside; (15, 5) has two and is
        // outside. An empty outline contains nothing.
        if ((a.y > point.y) != (b.y > point.y) && a.x + (point.y - a.y) / (b.y - a.y) * (b.x - a.x) < point.x)
            isInside = !isInside;
    }
    return isInside;
}

// Gives this view, never one of its parts, as these are replaced, perhaps under a finger.
DisplayObject* TownOverviewBuildingUi::hitTest(Point local, bool) {
    // Undoes placeOf except for its rounding; isInHitArea then takes off the shift.
    return isInHitArea((local + Point(get_x(), get_y())) * (1 / KorvaDeviceCapabilities::totalScale)) ? this : nullptr;
}

void TownOverviewBuildingUi::set_isSelected(bool isSelected) {
    if (std::exchange(_isSelected, isSelected) != isSelected) showHighlight();
}

// The point on the ground for the highlight. A building's stages differ in size, so it is taken from the pictures; of
// several, the one further back is the house, and the other its yard.
Point TownOverviewBuildingUi::get_foot() const {
    std::optional<Point> foot;
    for (int i = 0; i < _parts->numChildren(); ++i) {
        const auto* const picture = dynamic_cast<AssetLoadedImage*>(_parts->childAt(i));
        // Clips don't count, and a picture that is still loading can't tell yet where its painted
        // part lies.
        if (!picture || picture->get_isLoading()) continue;
        const Rect painted = paintedPartOf(*picture, this);
        const Point ground{painted.center().x, painted.bottom() - painted.height / 4};
        if (!foot || ground.y < foot->y) foot = ground;
    }
    // The argument is evaluated even if a picture was found, so the data must have this position;
    // showHighlight checks that before it calls.
    return foot.value_or(placeOf(*_data->buildingHighlightAnimationPosition) - Point(get_x(), get_y()));
}

// Shows a growing ring on the ground. The wall and the ships have no place for a ring, so they light up instead.
void TownOverviewBuildingUi::showHighlight() {
    discard(_highlight);
    if (!_isSelected) return;
    Ref<Tween> appearing;
    if (_data->buildingHighlightAnimationPosition) {
        const auto ring = make<Container>();
        auto* const picture = ring->add<AssetLoadedImage>("building_highlight");
        // Centred on the ring's origin, so that it grows evenly to all sides.
        picture->place(-picture->get_width() / 2, -picture->get_height() / 2);
        const Point at = get_foot();
        ring->place(at.x, at.y);
        // Starts at half the final size; backOut then goes a little beyond that size and settles.
        ring->set_scale(_data->buildingHighlightSize / 2);
        addChildAt(ring, 0);
        _highlight = ring.get();
        appearing = make<Tween>(_highlight, HIGHLIGHT_SECONDS, ease::backOut);
        appearing->scale(_data->buildingHighlightSize);
    } else {
        // Lays the same pictures over the view once more and adds their light at up to 0.3 of its
        // strength.
        auto* const light = add<Container>();
        for (const std::string& picture : _shownPictures) light->add<AssetLoadedImage>(picture);
        light->set_blendMode(BlendMode::named("add"));
        light->set_alpha(0);
        _highlight = light;
        appearing = make<Tween>(_highlight, HIGHLIGHT_SECONDS);
        appearing->fade(0.3);
    }
    Stage::current().clock().add(appearing);
}

void TownOverviewBuildingUi::toggleBuildingNameVisible(bool isVisible) {
    discard(_namePlate);
    if (!isVisible || _data->id == DataBuildings::PLACE_BLESSING || get_buildingName().empty()) return;
    _namePlate = _layers.names->add<LayoutGroup>(row({.padding = {scaled(3), scaled(14)}}));
    _namePlate->set_background(ground("building_name_plate"));
    _namePlate->add<Label>(get_buildingName(), "BOLD BLACK_TEXT NO_GLOW");
    // Gives the plate its size now, which the centring below needs.
    _namePlate->validate();
    const Point middle = placeOf(_data->buildingInfoPosition - Point(0, NAME_ABOVE_BAR));
    _namePlate->place(middle.x - std::round(_namePlate->get_width() / 2),
                      middle.y - std::round(_namePlate->get_height() / 2));
}

}  // namespace korvadia
