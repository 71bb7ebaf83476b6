/*
 * Turns a label's style name into resource items. The name is split at white space, and each token
 * that names a known resource becomes an item with icon, text format and gap, appended in the
 * order of the tokens. createResourcesByType also serves owners that add a single item themselves.
 */
#include "widgets/resources/ResourcesLabelInitializer.h"

#include <algorithm>
#include <sstream>

#include "assets/AssetLoadedImage.h"
#include "controls/Theme.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "ui/text/TextFormatPool.h"
#include "widgets/resources/ResourceItem.h"
#include "widgets/resources/ResourcesLabel.h"

namespace korvadia {

namespace {

struct ResourceKind {
    std::string_view token;
    const char* type;
    const char* icon;
    const char* bigIcon = "";
};
constexpr ResourceKind RESOURCE_KINDS[]{
    {"RESOURCE_WOOD", "wood", "subscreen_resource_wood_icon", "icon_wood"},
    {"RESOURCE_STONE", "stone", "subscreen_resource_stone_icon", "icon_stone"},
    {"RESOURCE_IRON", "iron", "subscreen_resource_iron_icon", "icon_iron"},
    {"RESOURCE_FAVOR", "favor", "favor_small", "favor_big"},
    {"RESOURCE_POPULATION", "population", "main_resource_population_icon"},
};

}  // namespace

void ResourcesLabelInitializer::setup(Theme& theme) { theme.set<ResourcesLabel>(initialize); }

void ResourcesLabelInitializer::initialize(ResourcesLabel& label) {
    std::istringstream tokens(label.get_styleName());
    // Tokens that yield no item, such as other style words, are passed over.
    for (std::string token; tokens >> token;)
        if (auto item = createResourcesByType(token); item && label.hasStyle(token)) label.extendByResource(item);
}

Ref<ResourceItem> ResourcesLabelInitializer::createResourcesByType(std::string_view token) {
    const bool isBig = token.ends_with("_BIG");
    // RESOURCE_WOOD_BIG loses its last 4 characters and is found as RESOURCE_WOOD. The flag then
    // picks the big icon, side and text format.
    if (isBig) token.remove_suffix(4);
    const auto kind = std::ranges::find(RESOURCE_KINDS, token, &ResourceKind::token);
    if (kind == std::end(RESOURCE_KINDS)) return nullptr;

    auto item = make<ResourceItem>();
    // ResourcesLabel looks up the amount by this type, so it must be a name that getResourceAmount
    // knows.
    item->resourceType = kind->type;
    auto icon = make<AssetLoadedImage>(isBig ? kind->bigIcon : kind->icon);
    const double side = scaled(isBig ? 56 : 40);
    icon->resize(side, side);
    item->set_resourceIcon(icon);
    item->set_textFormat(isBig ? TextFormatPool::getBiggerCalibriText() : TextFormatPool::getCalibriDefaultText());
    item->set_glowAmount(0);
    item->set_gap(scaled(6));
    return item;
}

}  // namespace korvadia
