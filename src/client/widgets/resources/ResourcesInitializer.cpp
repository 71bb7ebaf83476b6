/*
 * Registers with the theme how rows of amounts, header items and the header's bar are dressed. For
 * a row, the style name selects an entry of a table, each type in that entry becomes an item with
 * its icon, and the finished list goes to the row. The order of the types decides which text an
 * item gets, because ResourcesUi pairs texts and items by index.
 */
#include "widgets/resources/ResourcesInitializer.h"

#include <algorithm>

#include "widgets/resources/ResourceHeaderBar.h"
#include "widgets/resources/ResourceItem.h"
#include "widgets/resources/ResourcesUi.h"

namespace korvadia {

namespace {

constexpr std::pair<std::string_view, const char*> ROW_ICONS[]{
    {"wood", "subscreen_resource_wood_icon"},
    {"stone", "subscreen_resource_stone_icon"},
    {"iron", "subscreen_resource_iron_icon"},
    {"population", "main_resource_population_icon"},
    {"researchPoints", "subscreen_resource_researchpoints_icon"},
    {"gold", "subscreen_resource_gold_icon"},
    {"favor", "favor_big"},
    {"culture", "culture_points"},
    {"coins_of_war", "coins_of_war"},
    {"coins_of_wisdom", "coins_of_wisdom"},
};

// `types` stand in the order of `ResourcesVo::getResourceLabels`.
struct ResourceRowLook {
    const char* styleName;
    // Shorter lists leave null entries at the end, which resourceRowLook skips.
    std::array<const char*, 5> types;
    int iconSide = 40;
    int bottomPadding = 8;
};
constexpr ResourceRowLook RESOURCE_ROWS[]{
    {"default-resources", {"wood", "stone", "iron", "population", "researchPoints"}},
    {"favor-resources", {"wood", "stone", "iron", "population", "favor"}},
    {"culture-resources", {"wood", "stone", "iron", "population", "culture"}},
    {"quest-reward-resources", {"wood", "stone", "iron", "gold"}},
    {"research-resources", {"wood", "stone", "iron", "researchPoints"}, 40, 22},
    {"default-simple-resources-icons-left", {"wood", "stone", "iron"}, 28},
    {"default-simple-resources-icons-left-with-gold", {"wood", "stone", "iron", "gold"}, 28},
    {"coins-of-war-resources", {"coins_of_war"}},
    {"coins-of-wisdom-resources", {"coins_of_wisdom"}},
    {"gold-only-resources", {"gold"}},
};

Ref<ResourceItem> rowItem(std::string_view type, int iconSide) {
    auto item = make<ResourceItem>();
    item->resourceType = type;
    // The search result is used unchecked, so a type listed in RESOURCE_ROWS needs an entry in
    // ROW_ICONS as well.
    auto icon = make<AssetLoadedImage>(std::ranges::find(ROW_ICONS, type, [](auto& row) { return row.first; })->second);
    icon->resize(scaled(iconSide), scaled(iconSide));
    item->set_resourceIcon(icon);
    item->set_textFormat(TextFormatPool::getCalibriDefaultText());
    item->set_gap(scaled(4));
    return item;
}

void resourceRowLook(ResourcesUi& row) {
    // The row must carry one of the table's style names. That holds because setup registers this
    // function under exactly those names.
    const auto& look = *std::ranges::find_if(RESOURCE_ROWS, [&](auto& look) { return row.hasStyle(look.styleName); });
    std::vector<Ref<ResourceItem>> items;
    for (const char* type : look.types)
        if (type) items.push_back(rowItem(type, look.iconSide));
    row.set_resourceList(std::move(items));
    // Rows with the smaller icons keep the paddings they have. Among the others,
    // research-resources gets 22 at the bottom in place of 8.
    if (look.iconSide == 40) row.setPaddings({scaled(12), 0, scaled(look.bottomPadding), 0});
}

void headerItemLook(ResourceItem& item) {
    // Here the type comes from the item's style, and the icon's name is built from it: wood gives
    // main_resource_wood_icon.
    for (const std::string type : {"wood", "stone", "iron", "population"})
        if (item.hasStyle(type)) item.set_resourceIcon(make<AssetLoadedImage>("main_resource_" + type + "_icon"));
    item.set_textFormat(TextFormatPool::getCalibriBoldText());
    item.set_gap(scaled(4));
}

}  // namespace

void ResourcesInitializer::setup(Theme& theme) {
    for (auto& look : RESOURCE_ROWS) theme.set<ResourcesUi>(look.styleName, resourceRowLook);
    for (const char* style : {"HEADER_STYLE", "ANIMATED_HEADER_STYLE"}) theme.set<ResourceItem>(style, headerItemLook);
    theme.set<ResourceHeaderBar>(
        [](ResourceHeaderBar& bar) { bar.set_backgroundSkin(make<AssetLoadedScale3Image>("header_resource_bar")); });
}

}  // namespace korvadia
