/*
 * Turns a quest's reward into a view and tells where its icons stand on the stage.
 * QuestRewardDisplay gets the reward, the factory picks a view by the reward's type and fills it,
 * and the display gives it a size when it is drawn. getIconPositions then hands on the places as
 * the view reports them.
 */
#include "screens/quests/QuestRewardDisplay.h"

#include "models/quests/DataQuests.h"
#include "widgets/resources/ResourceItem.h"
#include "widgets/units/UnitImage.h"

namespace korvadia {

namespace {

// This table also decides which types count as resources: the factory gives each type found here
// to ResourceRewardUi.
constexpr std::pair<std::string_view, const char*> RESOURCE_STYLES[]{
    {DataQuests::REWARD_TYPE_RESOURCES, "quest-reward-resources"},
    {DataQuests::REWARD_TYPE_GOLD, "quest-reward-resources"},
    {DataQuests::REWARD_TYPE_FAVOR, "favor-resources"},
    {DataQuests::REWARD_TYPE_CULTURE, "culture-resources"},
    {DataQuests::REWARD_TYPE_COINS_OF_WAR, "coins-of-war-resources"},
    {DataQuests::REWARD_TYPE_COINS_OF_WISDOM, "coins-of-wisdom-resources"},
};

const char* resourceStyleFor(std::string_view type) {
    const auto found = std::ranges::find(RESOURCE_STYLES, type, [](auto& row) { return row.first; });
    return found == std::end(RESOURCE_STYLES) ? nullptr : found->second;
}

template <class View>
Ref<Control> showing(const QuestReward& reward) {
    auto view = make<View>();
    view->set_rewardData(reward);
    return view;
}

}  // namespace

ResourceRewardUi::ResourceRewardUi() : ResourcesUi("", false, false, TextFormatPool::INK) {
    set_showZeroValues(false);
    set_verticalCenterIconContainer(true);
}

void ResourceRewardUi::set_rewardData(const QuestReward& reward) {
    const auto& resources = dynamic_cast<const ResourceReward&>(reward).resourceElement;
    // The type has to be in the table, since a string can't be built from null; the factory sees
    // to that.
    const std::string style = resourceStyleFor(reward.type);
    set_styleName(style);
    auto labels = resources->getResourceLabels(style);
    // For favor bound to a god, the name follows the last label, so that "20" becomes "20 (Zeus)".
    if (const auto favor = as<GodBoundFavorVo>(resources); favor && favor->god)
        labels.back() += " (" + favor->god->name + ")";
    set_labelStrings(std::move(labels));
}

// On paper the letters are dark, and need no glow.
void ResourceRewardUi::initialize() {
    ResourcesUi::initialize();
    for (const auto& item : _items) item->set_glowAmount(0);
}

void UnitRewardUi::set_rewardData(const QuestReward& reward) {
    // A second call replaces the pictures of the first instead of adding to them.
    removeChildren(true);
    for (const auto& unit : dynamic_cast<const UnitReward&>(reward).units) add<UnitImage>(unit);
}

RewardIconPosition UnitRewardUi::getIconPositions() const {
    RewardIconPosition positions;
    // The places come in the order of the reward's units, as the children were added in that
    // order.
    for (int i = 0; i < numChildren(); ++i) positions.unitPositions.push_back(childAt(i)->toStage({}));
    return positions;
}

PowerRewardUi::PowerRewardUi() : LayoutGroup(row({.gap = scaled(15), .across = Align::center})) {
    _name = add<Label>("", "CALIBRI MULTILINE BOLD NO_GLOW BLACK_TEXT");
    _name->anchor().percentWidth(100);
}

void PowerRewardUi::set_rewardData(const QuestReward& reward) {
    const auto& power = dynamic_cast<const PowerReward&>(reward).power;
    if (!power) return;
    showPicture(*_icon, power->get_isSpell() ? power->get_stoneTextureId() : power->get_textureId());
    _name->set_text(power->get_name());
}

RewardIconPosition PowerRewardUi::getIconPositions() const {
    RewardIconPosition positions;
    positions.power = _icon->toStage({});
    return positions;
}

Ref<Control> QuestRewardUiFactory::createRewardUiForReward(const QuestReward& reward) {
    if (resourceStyleFor(reward.type)) return showing<ResourceRewardUi>(reward);
    if (reward.type == DataQuests::REWARD_TYPE_UNITS) return showing<UnitRewardUi>(reward);
    if (reward.type == DataQuests::REWARD_TYPE_POWER) return showing<PowerRewardUi>(reward);
    return nullptr;
}

void QuestRewardDisplay::set_reward(const Ref<QuestReward>& reward) {
    // exchange stores the new reward and returns the old one; the same object again leaves the
    // view as it is.
    if (std::exchange(_reward, reward) == reward) return;
    if (_rewardUi) std::exchange(_rewardUi, nullptr)->removeFromParent(true);
    if (const auto view = reward ? QuestRewardUiFactory::createRewardUiForReward(*reward) : nullptr)
        _rewardUi = add(view);
}

RewardIconPosition QuestRewardDisplay::getIconPositions() {
    // The places are right only after the layout, so a pending one is done now.
    validate();
    // Without a view the cast gives null, and the result holds no places.
    const auto* const view = dynamic_cast<QuestRewardUi*>(_rewardUi);
    return view ? view->getIconPositions() : RewardIconPosition();
}

void QuestRewardDisplay::draw() {
    // Units keep their own width up to the limit, so that the column can centre them. The other
    // views get four fifths: 320 of 400.
    if (dynamic_cast<UnitRewardUi*>(_rewardUi))
        _rewardUi->set_maxWidth(get_givenWidth());
    else if (_rewardUi)
        _rewardUi->set_width(std::trunc(0.8 * get_givenWidth()));
    if (dynamic_cast<ResourceRewardUi*>(_rewardUi)) _rewardUi->set_height(scaledDown(75));
    LayoutGroup::draw();
}

}  // namespace korvadia
