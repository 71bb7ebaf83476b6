/*
 * Picks the description layout and the action layout of a side from one table keyed by challenge
 * type. Both factory methods find the row through layoutsOf and call the maker stored in it, so a
 * type is known to both or to neither. The side is dereferenced for the lookup and must not be
 * null.
 */
#include "screens/islandquests/ProgressableLayoutFactory.h"

#include <algorithm>
#include <stdexcept>

#include "screens/islandquests/ActionLayouts.h"

namespace korvadia {

namespace {

using Side = IslandQuestProgressable;

template <class Layout>
Ref<BaseProgressableDescriptionLayout> description(const Ref<Side>& side, bool) {
    return make<Layout>(side);
}
// Only this layout takes the flag. The general template accepts and drops it, so that the makers
// in the table share one signature.
template <>
Ref<BaseProgressableDescriptionLayout> description<BearEffectLayout>(const Ref<Side>& side, bool hasActiveEffect) {
    return make<BearEffectLayout>(side, hasActiveEffect);
}
template <class Layout>
Ref<BaseProgressableActionLayout> action(const Ref<Side>& side) {
    return make<Layout>(side);
}

// One row ties a challenge type to its two makers. Types without an action layout of their own,
// such as WAIT, name the base class.
constexpr struct ChallengeLayouts {
    std::string_view challengeType;
    Ref<BaseProgressableDescriptionLayout> (*createDescription)(const Ref<Side>&, bool);
    Ref<BaseProgressableActionLayout> (*createAction)(const Ref<Side>&);
} LAYOUTS[] = {
    {Side::ATTACK_NPC, description<AttackNpcLayout>, action<AttackNpcActionLayout>},
    {Side::BEAR_EFFECT, description<BearEffectLayout>, action<BaseProgressableActionLayout>},
    {Side::COLLECT_UNITS, description<CollectUnitsLayout>, action<CollectUnitsActionLayout>},
    {Side::PROVOKE_ATTACK, description<ProvokeAttackLayout>, action<ProvokeAttackActionLayout>},
    {Side::SPEND_RESOURCES, description<SpendResourcesLayout>, action<SpendResourcesActionLayout>},
    {Side::WAIT, description<WaitLayout>, action<BaseProgressableActionLayout>},
};

const ChallengeLayouts& layoutsOf(const Side& side, const std::string& caller) {
    const auto* const found = std::ranges::find(LAYOUTS, side.challengeType, &ChallengeLayouts::challengeType);
    // A failed search yields the end of the table, which must not be dereferenced. The caller's
    // name in the message tells which factory method was asked.
    if (found == std::end(LAYOUTS))
        throw std::logic_error(caller + " - The progressableType is not compliant to IslandQuestProgressableTypes");
    return *found;
}

}  // namespace

Ref<BaseProgressableDescriptionLayout> ProgressableLayoutFactory::createDescriptionLayout(const Ref<Side>& side,
                                                                                          bool hasActiveEffect) {
    return layoutsOf(*side, "createDescriptionLayout").createDescription(side, hasActiveEffect);
}

Ref<BaseProgressableActionLayout> ProgressableLayoutFactory::createActionLayout(const Ref<Side>& side) {
    return layoutsOf(*side, "createActionLayout").createAction(side);
}

}  // namespace korvadia
