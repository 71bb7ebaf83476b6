/*
 * Draws one option of a village as a row and reports a tap on its button as a CLAIM event with the
 * option's number. The constructor builds all the parts once, and show then only changes texts,
 * pictures and visibility, so a row can be refilled with another option.
 */
#include "screens/villages/BattlepointClaimItemRenderer.h"

#include "foundation/dates/DateUtils.h"
#include "models/town/ResourcesVo.h"
#include "ui/WidgetTools.h"
#include "ui/buttons/KorvaButtonWithDisabledStateTouchHandler.h"
#include "ui/guidance/TutorialUiRegistry.h"

namespace korvadia {

// Unscaled sizes; they pass through scaled() where they are used.
static constexpr int PICTURE = 100, ICON = 30;

// The figures stand above the button, as a narrow phone has no room for them beside it.
BattlepointClaimItemRenderer::BattlepointClaimItemRenderer() {
    set_layout(row({.gap = scaled(16), .padding = {scaled(10), scaled(14)}, .across = Align::center}));
    set_background(ground("quest_bg_tasks"));
    _picture = add<AssetLoadedImage>("");
    auto* const details = add<LayoutGroup>(column({.gap = scaled(8), .across = Align::stretch}));
    details->anchor().percentWidth(100);

    auto* const figures = details->add<LayoutGroup>(flow({.gap = scaled(18), .lineGap = scaled(4)}));
    auto* const gain = figures->add<LayoutGroup>(row({.gap = scaled(4), .across = Align::center}));
    _amount = gain->add<Label>("", "BOLD LARGE_TEXT");
    _resources = gain->add<LayoutGroup>(row({.across = Align::center}));
    // The icons are the same for every option, so they are created once and show only toggles the
    // group around them.
    for (const std::string_view resource : Resource::ALL)
        _resources->add<AssetLoadedImage>("subscreen_resource_" + std::string(resource) + "_icon")
            ->resize(scaled(ICON), scaled(ICON));
    auto* const rest = figures->add<LayoutGroup>(row({.gap = scaled(4), .across = Align::center}));
    rest->add<AssetLoadedImage>("unlock_timer_icon")->resize(scaled(ICON), scaled(ICON));
    _cooldown = rest->add<Label>();

    _claim = details->add<KorvaButtonWithDisabledStateTouchHandler>(KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    _claim->isBubbleInactiveEventEnabled = true;
    _claim->on(TRIGGERED, this, [this] {
        // The item is looked up at the moment of the tap instead of being captured, since the row
        // may show a different option by then. A row without an item reports nothing.
        if (const auto option = get_item()) bubble(CLAIM, option->id);
    });
    _requirement = details->add<Label>("", "MULTILINE RED_TEXT NO_GLOW");
}

void BattlepointClaimItemRenderer::show(const ClaimDataWithLockedState& option) {
    showPicture(*_picture, option.textureId);
    _picture->resize(scaled(PICTURE), scaled(PICTURE));
    _amount->set_text(std::to_string(option.amount));
    setShown(*_resources, option.isOfEachResource);
    _cooldown->set_text(DateUtils::getDecimalDurationWithLabels(option.cooldownInSec));
    _claim->set_label(option.claimButtonLabel);
    // Cooldown and lock look different: a cooldown leaves the button visible but disabled, while a
    // lock hides it and shows the requirement in its place.
    _claim->set_isEnabled(!option.isOnCooldown);
    setShown(*_claim, !option.get_isLocked());
    _requirement->set_text(option.requirementText);
    setShown(*_requirement, option.get_isLocked());
    // Only the first resource option is a target of the guide; the first unit option also has the
    // number 1 but lacks isOfEachResource. The name is set after this, so registering can't
    // overwrite it: option 1 ends up as "option1".
    if (option.id == 1 && option.isOfEachResource && get_stage())
        registerForGuidance(*_claim, GuideViewNames::BATTLEPOINT_VILLAGE_CLAIM_OPTION);
    _claim->set_name("option" + std::to_string(option.id));  // in place of the guide's name
}

}  // namespace korvadia
