// The time of labels from their text to the GPU, compared with Pango and Cairo alone; and the cost of labels at rest.
#include <GLES3/gl3.h>
#include <pango/pangocairo.h>

#include "../tests/support/OffscreenWindow.h"
#include "../tests/support/TestFonts.h"
#include "Report.h"
#include "core/Loop.h"
#include "stage/Stage.h"
#include "stage/Text.h"

namespace korvadia::bench {
namespace {

// Both sides draw the same number of labels at the same size; page is the side of the square
// texture in pixels.
constexpr int count = 500, size = 24, page = 2048;

// Makes new texts each time, as equal texts would share a picture.
std::vector<std::string> newLabels() {
    // The counter goes on across calls, so no text ever comes twice: the first list ends with
    // level 500, the second begins with level 501.
    static int number = 0;
    std::vector<std::string> labels;
    const char* const names[] = {"Senate", "Harbour", "Marketplace", "Temple of Athena", "City wall"};
    for (int i = 0; i < count; ++i) labels.push_back(std::string(names[i % 5]) + ", level " + std::to_string(++number));
    return labels;
}

// Draws each label into its own surface, and copies that to its place in a texture.
class Bare {
public:
    Bare() {
        PangoFontMap* const fonts = pango_cairo_font_map_new_for_font_type(CAIRO_FONT_TYPE_FT);
        PangoContext* const context = pango_font_map_create_context(fonts);
        cairo_font_options_t* const options = cairo_font_options_create();
        cairo_font_options_set_hint_style(options, CAIRO_HINT_STYLE_NONE);
        cairo_font_options_set_hint_metrics(options, CAIRO_HINT_METRICS_OFF);
        pango_cairo_context_set_font_options(context, options);
        cairo_font_options_destroy(options);
        _layout = pango_layout_new(context);
        PangoFontDescription* const font = pango_font_description_from_string("Carlito");
        // An absolute size is in device units, not points, so no screen resolution enters into it:
        // 24 * PANGO_SCALE (1024) gives 24576.
        pango_font_description_set_absolute_size(font, size * PANGO_SCALE);
        pango_layout_set_font_description(_layout, font);
        pango_font_description_free(font);
        // The layout holds the context and the context holds the font map, so both live on until
        // the destructor releases the layout.
        g_object_unref(context);
        g_object_unref(fonts);
        glGenTextures(1, &_texture);
        glBindTexture(GL_TEXTURE_2D, _texture);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, page, page);
    }
    ~Bare() {
        g_object_unref(_layout);
        glDeleteTextures(1, &_texture);
    }

    void show(const std::vector<std::string>& labels) {
        int x = 0, y = 0;
        glBindTexture(GL_TEXTURE_2D, _texture);
        for (auto& label : labels) {
            pango_layout_set_text(_layout, label.data(), static_cast<int>(label.size()));
            int width = 0, height = 0;
            pango_layout_get_pixel_size(_layout, &width, &height);
            // An ARGB32 row takes width * 4 bytes without padding, which fits the default unpack
            // alignment of OpenGL.
            cairo_surface_t* const surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
            cairo_t* const cairo = cairo_create(surface);
            cairo_set_source_rgb(cairo, 1, 0.8, 0.4);
            pango_cairo_show_layout(cairo, _layout);
            cairo_destroy(cairo);
            // Drawing that is still pending must reach the memory before the pixels are read
            // directly.
            cairo_surface_flush(surface);
            // Labels fill the page in rows. At x = 1900 a label of 200 pixels would end at 2100,
            // beyond 2048, so it starts the next row. The step down is the height of the label
            // that wraps, which suits rows of one font and size.
            if (x + width > page) x = 0, y += height;
            glTexSubImage2D(GL_TEXTURE_2D, 0, x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE,
                            cairo_image_surface_get_data(surface));
            x += width;
            // glTexSubImage2D has taken its copy of the pixels when it returns, so the surface may
            // go at once.
            cairo_surface_destroy(surface);
        }
    }

private:
    PangoLayout* _layout;
    unsigned _texture = 0;
};

int run() {
    addTestFonts();
    Loop loop;
    loop.drive(0);
    OffscreenWindow window(640, 960);
    Stage stage(window);
    Bare bare;
    auto format = make<TextFormat>();
    format->font = "Calibri";
    format->size = size;
    // The same colour as in Bare: ff, cc and 66 are 255, 204 and 102, which divided by 255 give 1,
    // 0.8 and 0.4.
    format->color = 0xffcc66;

    const auto show = [&](const std::vector<std::string>& labels, TextGlow glow) {
        for (int i = 0; i < count; ++i) {
            auto* const text = stage.add<Text>(labels[i], format);
            text->set_glow(glow);
            // Four columns of 160 fill the width of 640, and the last label (i = 499) stands at
            // 480, 868, still inside the window. The rows are only 7 apart, so labels overlap.
            text->place(i % 4 * 160, i / 4 * 7);
            text->validate();
        }
    };
    // Each value keeps the least of 30 turns. The three are measured in every turn, so that a slow
    // spell of the machine does not fall on one of them alone.
    double ours = 1e9, peer = 1e9, glowing = 1e9;
    for (int turn = 0; turn < 30; ++turn) {
        stage.removeChildren(true);
        loop.turn(0);  // deletes the removed labels
        const auto some = newLabels(), others = newLabels(), more = newLabels();
        peer = std::min(peer, fastest(1, [&] { bare.show(some); }));
        ours = std::min(ours, fastest(1, [&] { show(others, {}); }));
        glowing = std::min(glowing, fastest(1, [&] { show(more, {0, 3}); }));
    }

    Report report("500 labels");
    report.beside("laid out, drawn and uploaded", ours, "ms", peer, 1.35);
    report.info("the same with a glow", glowing, "ms");
    // The last turn has left its plain and its glowing labels on the stage. This step takes up
    // what is still new about them, so that the measured steps find nothing changed.
    stage.step(0);
    report.atMost("unchanged, in a frame that changes nothing", fastest(100, [&] { stage.step(0); }), "ms", 0.01);
    return report.status();
}

}  // namespace
}  // namespace korvadia::bench

int main() { return korvadia::bench::run(); }
