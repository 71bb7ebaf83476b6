/*
 * Builds the dialog that describes one world, from its name and description to its settings and
 * boosts. WorldSettingsDialogData creates the dialog, and addComponents reads the world from that
 * data, so the data must be in place by then. Settings and boosts are JSON lists which addSetting
 * turns into lines of text. The table of world types also serves the rows of the world list,
 * through WorldType::of.
 */
#include "screens/login/WorldSettingsDialog.h"

#include <cmath>

#include "core/Number.h"
#include "foundation/texts/StringHelper.h"
#include "foundation/texts/StringUtils.h"
#include "stage/Stage.h"
#include "ui/Kit.h"
#include "ui/captions/IconWithText.h"
#include "ui/dialogs/LayoutableDialogMediator.h"
#include "ui/scroll/KorvaScrollContainer.h"
#include "ui/text/TitleWithOrnamentalLine.h"

namespace korvadia {

namespace {

// The names are just marked for translation here. They are translated with _gettext where they are
// shown, so the table can stay constant when the language changes.
const WorldType WORLD_TYPES[] = {
    {WorldSettingsDialog::CASUAL_WOLRD, _id("Casual World"), "type_casual_world_icon"},
    {WorldSettingsDialog::DOMINATION, _id("Domination"), "type_domination_icon"},
    {WorldSettingsDialog::OLYMPUS, _id("Olympus"), "type_temple_hunt_icon"},
    {WorldSettingsDialog::WORLD_WONDER, _id("World Wonders"), "type_wonder_icon"},
};

// Adds one line, with a line break before it unless it is the first. A name "Speed" with the value
// "2" gives "- Speed: 2", with the name in bold. Values that read as finite numbers pass through
// withDecimalSign, other texts stay as they are.
void addSetting(Markup& lines, Json name, Json value) {
    const std::string text = value.text();
    if (!lines.empty()) lines += "\n";
    lines += "- " + StringHelper::toBold(name.text() + ": ") +
             (std::isfinite(toNumber(text)) ? StringUtils::withDecimalSign(text) : text);
}

Markup settingsOf(const World& world) {
    Markup lines;
    for (const Json setting : world.worldConfig.view().items()) addSetting(lines, setting["name"], setting["value"]);
    return lines;
}

Markup boostsOf(const World& world) {
    Markup lines;
    // The boosts are lists within a list; they are flattened into one sequence of lines.
    for (const Json boosts : world.worldBoosts.view().items())
        for (const Json boost : boosts.items()) addSetting(lines, boost["title"], boost["adjustment"]);
    return lines;
}

}  // namespace

// Returns null for a type that isn't in the table, so callers have to check. The pointer leads
// into the constant table and doesn't depend on the world's lifetime.
const WorldType* WorldType::of(const World& world) {
    const auto* const type = std::ranges::find(WORLD_TYPES, world.type, &WorldType::id);
    return type == std::end(WORLD_TYPES) ? nullptr : type;
}

Ref<LayoutableDialog> WorldSettingsDialogData::createDialog() const { return make<WorldSettingsDialog>(); }

void WorldSettingsDialog::addComponents() {
    const World& world = get_worldData();
    auto* const title = add<TitleWithOrnamentalLine>("TRAJAN HEADER_TEXT");
    title->set_text(world.name);
    title->set_maxHeight(scaled(140));
    title->anchor().top(scaled(30)).sides(scaled(40));

    auto* const page =
        add<KorvaScrollContainer>(column({.gap = scaled(12), .padding = scaled(16), .across = Align::stretch}));
    // The top hangs on the title, so a name that needs more height leaves less for the page, which
    // scrolls.
    page->anchor().top(scaled(8), title).sides(scaled(18)).bottom(scaled(18));
    page->set_gradients(make<SimpleScrollerGradients>());
    const auto addMarkup = [&](const Markup& text) {
        page->add<Label>("", Label::INTERSTITIAL_TEXT_STYLE)->set_markup(text);
    };
    const auto addHeading = [&](const std::string& text) {
        page->add<Label>(text, "TRAJAN MEDIUM_TEXT BOLD BROWN_TEXT NO_GLOW");
    };
    addMarkup(Markup::written(world.description));
    if (const WorldType* const type = WorldType::of(world)) {
        auto* const line = page->add<IconWithText>();
        line->set_iconTextureName(type->icon);
        line->set_gap(14);
        line->set_text(_gettext(type->text));
    }
    // This heading appears even if the world has no settings, unlike the one for boosts.
    addHeading(_gettext("World Settings:"));
    addMarkup(settingsOf(world));
    if (const Markup boosts = boostsOf(world); !boosts.empty()) {
        addHeading(_gettext("World Boosts:"));
        addMarkup(boosts);
    }
    LayoutableDialog::addComponents();
}

void WorldSettingsDialog::draw() {
    // Taken from the stage at each draw, before the base class lays out the content. A stage
    // height of 1001 gives 600.
    set_height(std::trunc(Stage::current().get_stageHeight() * 0.6));
    LayoutableDialog::draw();
}

void wireWorldSettingsDialog(Wiring& wiring) {
    wiring.mediator<WorldSettingsDialog, LayoutableDialogMediator, LayoutableDialog>();
}

}  // namespace korvadia
