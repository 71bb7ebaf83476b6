#include "stage/Fonts.h"

#include <fontconfig/fontconfig.h>
#include <hb-ot.h>
#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>

#include <map>
#include <stdexcept>
#include <tuple>
#include <vector>

#include "stage/TextFormat.h"

namespace korvadia {

namespace {

struct FontFamily {
    std::string names;  // as the files have them, in the order of adding
    bool capitals = false;
};

struct FontShelf {
    std::map<std::string, FontFamily, std::less<>> families;
    std::vector<std::string> files;
    PangoContext* contexts[2] = {};  // with our fonts alone, and with the device's
    std::map<std::tuple<std::string, bool, bool, int>, std::pair<double, double>> heights;
};

FontShelf& fontShelf() {
    static FontShelf shelf;
    return shelf;
}

std::string familyInFile(const std::string& file) {
    int faces = 0;
    FcPattern* const pattern = FcFreeTypeQuery(reinterpret_cast<const FcChar8*>(file.c_str()), 0, nullptr, &faces);
    FcChar8* name = nullptr;
    if (!pattern || FcPatternGetString(pattern, FC_FAMILY, 0, &name) != FcResultMatch)
        throw std::runtime_error("Not a font: " + file);
    const std::string family = reinterpret_cast<const char*>(name);
    FcPatternDestroy(pattern);
    return family;
}

PangoContext* newFontContext(bool withDevice) {
    FcConfig* const config = withDevice ? FcInitLoadConfigAndFonts() : FcConfigCreate();
    for (auto& file : fontShelf().files) FcConfigAppFontAddFile(config, reinterpret_cast<const FcChar8*>(file.c_str()));
    PangoFontMap* const map = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);
    pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(map), config);
    FcConfigDestroy(config);
    PangoContext* const context = pango_font_map_create_context(map);
    g_object_unref(map);

    cairo_font_options_t* const options = cairo_font_options_create();
    cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
    cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
    cairo_font_options_set_antialias(options, CAIRO_ANTIALIAS_GRAY);
    pango_cairo_context_set_font_options(context, options);
    cairo_font_options_destroy(options);
    pango_context_set_round_glyph_positions(context, false);
    return context;
}

}  // namespace

void Fonts::add(const std::string& family, const std::string& file, Letters letters) {
    auto& shelf = fontShelf();
    auto& [names, capitals] = shelf.families[family];
    const std::string name = familyInFile(file);
    if (("," + names + ",").find("," + name + ",") == std::string::npos) names += (names.empty() ? "" : ",") + name;
    capitals |= letters == Letters::capitals;
    shelf.files.push_back(file);
    shelf.heights.clear();
    for (auto*& context : shelf.contexts) g_clear_object(&context);
}

Fonts::Source Fonts::sourceFor(const TextFormat& format, bool embedFonts) {
    return embedFonts && fontShelf().families.contains(format.font) ? Source::embedded : Source::device;
}

PangoContext* Fonts::context(Source source) {
    auto*& context = fontShelf().contexts[source != Source::embedded];
    if (!context) context = newFontContext(source != Source::embedded);
    return context;
}

PangoFontDescription* Fonts::describe(const TextFormat& format, Source source) {
    PangoFontDescription* const description = pango_font_description_new();
    const auto& families = fontShelf().families;
    const auto family = families.find(format.font);
    const bool isOurs = source != Source::device && family != families.end();
    pango_font_description_set_family(description, (isOurs ? family->second.names : format.font).c_str());
    pango_font_description_set_absolute_size(description, std::max(1.0, format.size) * PANGO_SCALE);
    if (format.bold) pango_font_description_set_weight(description, PANGO_WEIGHT_BOLD);
    if (format.italic) pango_font_description_set_style(description, PANGO_STYLE_ITALIC);
    return description;
}

bool Fonts::hasCapitals(const TextFormat& format) {
    const auto& families = fontShelf().families;
    const auto family = families.find(format.font);
    return family != families.end() && family->second.capitals;
}

// The family's first font decides, so that a sign from another one leaves the lines where they are.
Fonts::Height Fonts::height(const TextFormat& format, Source source) {
    const auto key = std::tuple(format.font, format.bold, format.italic, static_cast<int>(source));
    auto& heights = fontShelf().heights;
    if (const auto known = heights.find(key); known != heights.end())
        return {known->second.first, known->second.second};

    PangoFontDescription* const description = describe(format, source);
    pango_font_description_set_absolute_size(description, 100 * PANGO_SCALE);
    PangoFont* const font = pango_context_load_font(context(source), description);
    pango_font_description_free(description);
    Height height{0.95, 0.25};
    if (font) {
        hb_font_t* const shape = pango_font_get_hb_font(font);
        int scale = 0, ignored = 0;
        hb_position_t ascent = 0, descent = 0;
        hb_font_get_scale(shape, &ignored, &scale);
        if (hb_ot_metrics_get_position(shape, HB_OT_METRICS_TAG_HORIZONTAL_CLIPPING_ASCENT, &ascent) &&
            hb_ot_metrics_get_position(shape, HB_OT_METRICS_TAG_HORIZONTAL_CLIPPING_DESCENT, &descent) && scale)
            height = {std::abs(double(ascent) / scale), std::abs(double(descent) / scale)};
        g_object_unref(font);
    }
    heights[key] = {height.ascent, height.descent};
    return height;
}

}  // namespace korvadia
