#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <utility>
#include <vector>

#include "core/Ref.h"
#include "stage/Color.h"
#include "stage/FrameChanges.h"
#include "stage/Geometry.h"
#include "stage/TexturePage.h"

namespace korvadia {

struct BlendMode;

// The four corners of a picture as the GPU reads them.
struct Vertex {
    float x, y;                                   // in pixels
    float u, v;                                   // in texels
    std::array<std::uint8_t, 4> color;            // multiplied by alpha
    std::uint8_t layer, unit, plain, multiplied;  // plain: a colour without a picture
    std::array<std::uint16_t, 4> limits;          // of the picture on its page: left, top, right, bottom, in 1/8 texels
};

// Everything that the stage has in the GPU: pages of pictures, the program that draws them, and the vertices of a
// frame.
class Gpu {
public:
    static constexpr int maxUnits = 8;
    static constexpr int largestPicture = 8191;

    Gpu();
    ~Gpu();
    Gpu(const Gpu&) = delete;
    static Gpu* current();  // none: there is no stage
    static Gpu& present();  // an error if there is none
    // Software renderers are drawn with in their own way. Tests may switch that off.
    static inline bool treatsAllAsGpus = false;

    bool isSoftware() const { return _isSoftware; }
    PixelFormat pictureFormat() const { return _pictureFormat; }  // that atlases are best kept in

    // Room for a picture on a shared page, or on a page of its own if it is larger than those.
    Ref<TexturePlace> take(PixelFormat format, int width, int height);
    // A page of its own, so that it can be drawn into while others are read.
    Ref<TexturePlace> takeOwn(PixelFormat format, int width, int height);
    void settle(TexturePlace& place, PixelFormat format);  // gives it its room
    void dropPage(const TexturePage* page);
    void restore();  // the context was lost

    int generation() const { return _generation; }  // another one after each loss
    // Pictures that were made from others are old when this has changed.
    int revision() const { return _revision; }
    void raiseRevision() { ++_revision; }

    // Compiled once and kept by name. Vertex and fragment shader without their first line, the version.
    unsigned program(const char* name, const char* vertexShader, const char* fragmentShader);

    // What is drawn into: the window, or a frame buffer of our own.
    struct Target {
        unsigned frameBuffer = 0;
        int width = 0, height = 0;
    };
    void set_target(const Target& target);  // what was gathered for a picture is drawn first
    const Target& get_target() const { return _target; }
    void clear(Color color, double alpha);

    // A frame of the window. Where that has kept the last one, software draws only the parts that differ from it.
    void beginFrame(int width, int height, Color background, bool isLastKept);
    void endFrame();
    Rect wanted;  // the only pixels of the window that are drawn; empty: all

    enum class Filter { any, linear, nearest };
    // What a program is good for. Software draws several times faster by those that do little.
    enum class Skill {
        all,
        tinting,  // upright pictures in one colour that read only their own texels
        copying,  // the same in their own colours
        filling,  // upright rectangles without a picture, in one colour
    };
    struct Look {
        const BlendMode* blend;
        Filter filter;
        Skill skill = Skill::all;  // the least that is needed
        double pixels = 0;         // that it covers, if it needs less than all
        Rect scissor{};            // empty: none
    };
    // Room for four vertices: top left, top right, bottom left, bottom right. Their unit and layer are set.
    Vertex* quad(const TexturePlace* place, const Look& look);
    void flush();  // draws what was gathered

    // For those who draw by themselves.
    Matrix screenMatrix() const;  // from the target's pixels
    void blendStraight(const BlendMode& blend) const;
    void scissor(const Rect& pixels) const;  // empty: none

    int drawCalls = 0;

private:
    struct Batch {
        int begin = 0, end = 0;  // quads
        std::array<const TextureArray*, maxUnits> arrays{};
        int units = 0;
        const BlendMode* blend = nullptr;
        Filter filter = Filter::any;
        Skill skill = Skill::all;
        double pixels = 0;
        Rect scissor;
    };
    struct PictureProgram {
        PictureProgram() = default;
        PictureProgram(unsigned name, int units);
        unsigned name = 0;
        int view = 0, texelSize = 0, units = 0;
    };
    void create();
    static constexpr int simpleUnits = 2;  // enough for most screens: one array of atlases, one of texts
    const PictureProgram& programFor(const Batch& batch);
    PictureProgram makeProgram(int kind) const;
    void finishCompiling();
    bool findChanges(Color background);
    void keepChanges(Color background);
    Vertex* addCorners();
    void growIndices(int quads);
    void draw(const Batch& batch);
    int unitFor(Batch& batch, const TextureArray* array) const;
    bool joins(Batch& batch, const Look& look) const;
    PixelFormat pageFormat(PixelFormat wanted) const;
    void settleAlone(TexturePlace& place, PixelFormat format);
    void dropEmptyPages();

    std::vector<Ref<TexturePage>> _pages;
    std::vector<Vertex> _vertices;
    int _quads = 0;
    std::vector<Batch> _batches;
    std::vector<Ref<const TexturePlace>> _gathered;  // keep their room until the batches are drawn
    std::optional<Color> _background;                // of a frame of which nothing is drawn yet
    std::vector<std::uint64_t> _looks;               // of its quads: what their vertices don't tell
    std::size_t _waitingBatches = 0;                 // the first ones are its own, while a picture is drawn into
    FrameChanges _changes;
    bool _isSoftware = false;
    PixelFormat _pictureFormat = PixelFormat::rgba;
    int _units = 1;
    Gpu* _older = nullptr;

    bool _isCompiling = false;
    std::array<PictureProgram, 4> _pictures;  // in software by skill; else for many pages, and for few
    unsigned _vertexArray = 0, _vertexBuffer = 0, _indexBuffer = 0;
    unsigned _linear = 0, _nearest = 0;  // samplers
    int _indexedQuads = 0;
    int _revision = 0, _generation = 0;
    std::vector<std::pair<const char*, unsigned>> _programs;
    Target _target;
};

}  // namespace korvadia
