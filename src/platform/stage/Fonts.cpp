/*
 * Manages two sets of fonts, those added by the app and those of the device, each behind a Pango
 * context that is made at its first use. All state lies in one static shelf. Adding a file throws
 * away the embedded context, its config and the known line heights, and the next call of context()
 * builds them again from the list of files. Borrowing instead extends the living config by one
 * font of the device, for a sign that the embedded fonts lack.
 */
#include "stage/Fonts.h"

#include <fontconfig/fontconfig.h>
#include <hb-ot.h>
#include <pango/pangocairo.h>
#include <pango/pangofc-fontmap.h>

#include <filesystem>
#include <map>
#include <stdexcept>
#include <tuple>
#include <vector>

#include "stage/TextFormat.h"

namespace korvadia {

namespace {

struct FontFamily {
    std::string names;  // the names in the font files, separated by commas, in the order of adding
    bool capitals = false;
};

struct FontShelf {
    std::map<std::string, FontFamily, std::less<>> families;
    std::vector<std::string> files;
    // Indexed by Fonts::Source: 0 is embedded, 1 is device. The first one and `config` are made
    // together and dropped together.
    PangoContext* contexts[2] = {};
    FcConfig* config = nullptr;  // of our fonts
    // signs of the device's fonts that were neither asked for yet, nor came with a borrowed font
    FcCharSet* toBorrow = nullptr;
    // Ascent and descent for a font size of 1, by family, bold, italic and source. The size isn't
    // part of the key, as heights grow in proportion to it.
    std::map<std::tuple<std::string, bool, bool, int>, std::pair<double, double>> heights;
};

FontShelf& fontShelf() {
    static FontShelf shelf;
    return shelf;
}

const FcChar8* fontText(const std::string& text) { return reinterpret_cast<const FcChar8*>(text.c_str()); }

std::string familyInFile(const std::string& file) {
    int faces = 0;
    FcPattern* const pattern = FcFreeTypeQuery(fontText(file), 0, nullptr, &faces);
    FcChar8* name = nullptr;
    if (!pattern || FcPatternGetString(pattern, FC_FAMILY, 0, &name) != FcResultMatch)
        throw std::runtime_error("Not a font: " + file);
    // Copied before the pattern goes, as the name that fontconfig returns belongs to the pattern.
    const std::string family = reinterpret_cast<const char*>(name);
    FcPatternDestroy(pattern);
    return family;
}

// A font of pictures instead of outlines, such as emojis, has a single size. This rule scales its letters to the size
// that the text wants.
constexpr char pictureFontRule[] = R"(<fontconfig><match target="font">
    <test name="outline"><bool>false</bool></test>
    <edit name="enlarged"><divide><name target="pattern">pixelsize</name><name target="font">pixelsize</name></divide></edit>
    <edit name="matrix"><times><name>matrix</name><matrix>
        <name>enlarged</name><double>0</double><double>0</double><name>enlarged</name></matrix></times></edit>
</match></fontconfig>)";

FcConfig* newFontConfig() {
    // A config made this way starts without the system's rules and fonts, so texts in embedded
    // fonts find just what is added here or borrowed later.
    FcConfig* const config = FcConfigCreate();
    FcConfigParseAndLoadFromMemory(config, fontText(pictureFontRule), true);
    for (auto& file : fontShelf().files) FcConfigAppFontAddFile(config, fontText(file));
    return config;
}

// Unites the signs of all installed fonts into a set that the caller owns. The sets it reads
// belong to the fonts' patterns and mustn't be destroyed.
FcCharSet* signsOfDevice() {
    FcCharSet* const signs = FcCharSetCreate();
    const FcFontSet* const fonts = FcConfigGetFonts(nullptr, FcSetSystem);
    FcCharSet* own = nullptr;
    for (int i = 0; fonts && i < fonts->nfont; ++i)
        if (FcPatternGetCharSet(fonts->fonts[i], FC_CHARSET, 0, &own) == FcResultMatch)
            FcCharSetMerge(signs, own, nullptr);
    return signs;
}

// Without a config, the context has the device's fonts.
PangoContext* newFontContext(FcConfig* config) {
    PangoFontMap* const map = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);
    if (config) pango_fc_font_map_set_config(PANGO_FC_FONT_MAP(map), config);
    PangoContext* const context = pango_font_map_create_context(map);
    // The context holds its own reference to the map, so the map lives on with it.
    g_object_unref(map);

    // Hinting and rounding would pull outlines and distances to whole pixels. Without them,
    // letters keep their proportions at each size and may stand at fractions of a pixel.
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

// Goes by the range of code points only: U+1F600 counts, the older heart U+2764 doesn't.
bool Fonts::isEmoji(char32_t sign) { return sign >= 0x1f000 && sign < 0x20000; }

void Fonts::add(const std::string& family, const std::string& file, Letters letters) {
    auto& shelf = fontShelf();
    auto& [names, capitals] = shelf.families[family];
    const std::string name = familyInFile(file);
    // The commas on both sides make whole names match: "Serif" isn't taken for known because
    // "Serif Display" is in the list. Bold and italic files often share one family name, which is
    // then listed once.
    if (("," + names + ",").find("," + name + ",") == std::string::npos) names += (names.empty() ? "" : ",") + name;
    capitals |= letters == Letters::capitals;
    shelf.files.push_back(std::filesystem::weakly_canonical(file));  // it is read much later: a link may be gone
    // All of this was made without the new file. The device's context stays, as added files don't
    // touch it. Whoever keeps an embedded context across this call needs a reference of their own.
    shelf.heights.clear();
    g_clear_object(&shelf.contexts[0]);
    if (auto* const old = std::exchange(shelf.config, nullptr)) FcConfigDestroy(old);
}

bool Fonts::borrow(char32_t sign) {
    auto& shelf = fontShelf();
    if (!shelf.toBorrow) shelf.toBorrow = signsOfDevice();
    if (!FcCharSetHasChar(shelf.toBorrow, sign)) return false;
    // Struck off before the search, so that a sign whose search fails isn't looked for again.
    FcCharSetDelChar(shelf.toBorrow, sign);

    FcCharSet* const wanted = FcCharSetCreate();
    FcCharSetAddChar(wanted, sign);
    FcPattern* const pattern = FcPatternCreate();
    FcPatternAddCharSet(pattern, FC_CHARSET, wanted);
    // Steers the match to a font of emojis, as some plain text fonts have a few of these signs,
    // too.
    if (isEmoji(sign)) FcPatternAddString(pattern, FC_FAMILY, fontText("emoji"));
    FcConfigSubstitute(nullptr, pattern, FcMatchPattern);
    FcDefaultSubstitute(pattern);
    FcResult result;
    FcPattern* const font = FcFontMatch(nullptr, pattern, &result);
    FcCharSet* signs = nullptr;
    FcChar8 *file = nullptr, *name = nullptr;
    // FcFontMatch returns the nearest font, even if it lacks the sign, so the result has to be
    // checked. `signs`, `file` and `name` belong to `font` and are valid only until it is
    // destroyed below.
    const bool isFound = font && FcPatternGetCharSet(font, FC_CHARSET, 0, &signs) == FcResultMatch &&
                         FcCharSetHasChar(signs, sign) &&
                         FcPatternGetString(font, FC_FILE, 0, &file) == FcResultMatch &&
                         FcPatternGetString(font, FC_FAMILY, 0, &name) == FcResultMatch;
    if (isFound) {
        // The font brings all its signs along, so none of them needs a search later.
        FcCharSetDestroy(std::exchange(shelf.toBorrow, FcCharSetSubtract(shelf.toBorrow, signs)));
        // Called for its side effect: it makes shelf.config if there is none yet.
        context(Source::embedded);
        if (isEmoji(sign)) {
            // The embedded config has no system rules that say which font stands for the family
            // "emoji", so this one names the borrowed font.
            const std::string rule = "<fontconfig><alias binding='same'><family>emoji</family><prefer><family>" +
                                     std::string(reinterpret_cast<const char*>(name)) +
                                     "</family></prefer></alias></fontconfig>";
            FcConfigParseAndLoadFromMemory(shelf.config, fontText(rule), false);
        }
        FcConfigAppFontAddFile(shelf.config, file);
        // Pango remembers which fonts it found for which signs. Without this call it would go on
        // without the new font.
        pango_fc_font_map_config_changed(PANGO_FC_FONT_MAP(pango_context_get_font_map(context(Source::embedded))));
    }
    if (font) FcPatternDestroy(font);
    FcPatternDestroy(pattern);
    FcCharSetDestroy(wanted);
    return isFound;
}

Fonts::Source Fonts::sourceFor(const TextFormat& format, bool embedFonts) {
    return embedFonts && fontShelf().families.contains(format.font) ? Source::embedded : Source::device;
}

PangoContext* Fonts::context(Source source) {
    auto& shelf = fontShelf();
    auto*& context = shelf.contexts[static_cast<int>(source)];
    if (context) return context;
    // The config is stored on the shelf because borrow() extends it later, while the context is in
    // use.
    if (source == Source::embedded) shelf.config = newFontConfig();
    return context = newFontContext(source == Source::embedded ? shelf.config : nullptr);
}

// The caller frees the result. For an embedded family the description lists the names of all its
// files, and Pango goes through them in order to find a sign.
PangoFontDescription* Fonts::describe(const TextFormat& format, Source source) {
    PangoFontDescription* const description = pango_font_description_new();
    const auto& families = fontShelf().families;
    const auto family = families.find(format.font);
    const bool isOurs = source == Source::embedded && family != families.end();
    pango_font_description_set_family(description, (isOurs ? family->second.names : format.font).c_str());
    // Pango counts in 1024ths: a size of 12 becomes 12288. Sizes below 1 are raised to 1.
    pango_font_description_set_absolute_size(description, std::max(1.0, format.size) * PANGO_SCALE);
    // Set even if normal: where a run's description leaves something open, the run looks like the first one of the
    // text.
    pango_font_description_set_weight(description, format.bold ? PANGO_WEIGHT_BOLD : PANGO_WEIGHT_NORMAL);
    pango_font_description_set_style(description, format.italic ? PANGO_STYLE_ITALIC : PANGO_STYLE_NORMAL);
    return description;
}

bool Fonts::hasCapitals(const TextFormat& format) {
    const auto& families = fontShelf().families;
    const auto family = families.find(format.font);
    return family != families.end() && family->second.capitals;
}

// The family's first font decides, so that a sign from another font doesn't move the lines.
Fonts::Height Fonts::height(const TextFormat& format, Source source) {
    const auto key = std::tuple(format.font, format.bold, format.italic, static_cast<int>(source));
    auto& heights = fontShelf().heights;
    if (const auto known = heights.find(key); known != heights.end())
        return {known->second.first, known->second.second};

    PangoFontDescription* const description = describe(format, source);
    // Replaces the size of the format, as the result is divided by the font's scale anyway and
    // then holds for each size.
    pango_font_description_set_absolute_size(description, 100 * PANGO_SCALE);
    PangoFont* const font = pango_context_load_font(context(source), description);
    pango_font_description_free(description);
    // Used if no font can be loaded or the font doesn't tell its metrics; it is remembered like a
    // measured height.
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
