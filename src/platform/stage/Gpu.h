#pragma once

#include <array>
#include <cstdint>
#include <functional>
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

// One corner of a picture, as the GPU reads it.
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
    // Tests set it to have a software renderer treated as a GPU.
    static inline bool treatsAllAsGpus = false;

    bool isSoftware() const { return _isSoftware; }
    PixelFormat pictureFormat() const { return _pictureFormat; }  // the best format for atlases

    // Room for a picture on a shared page, or on a page of its own if it is too large or sharing would waste memory.
    Ref<TexturePlace> take(PixelFormat format, int width, int height);
    // A page for this picture alone, so that the picture can be drawn into while others are read.
    Ref<TexturePlace> takeOwn(PixelFormat format, int width, int height);
    void settle(TexturePlace& place, PixelFormat format);  // finds room for a place that has none yet
    void dropPage(const TexturePage* page);
    void restore();  // the context was lost

    // While the GPU rests, pixels for textures wait.
    void set_isResting(bool isResting);
    bool isResting() const { return _isResting; }
    void postpone(std::function<void()> upload) { _postponed.push_back(std::move(upload)); }

    int generation() const { return _generation; }  // grows when the GPU has lost its textures and buffers
    // Grows when the pixels of any texture change. Pictures that were drawn from textures are outdated then.
    int revision() const { return _revision; }
    void raiseRevision() { ++_revision; }

    // A program of these two shaders, which come without their version line. It is compiled once and kept by name.
    unsigned program(const char* name, const char* vertexShader, const char* fragmentShader);

    // What is drawn into: the window, or a frame buffer of our own.
    struct Target {
        unsigned frameBuffer = 0;  // 0: the window
        int width = 0, height = 0;
    };
    // what was gathered before is drawn first; only a software renderer's window frame waits
    void set_target(const Target& target);
    const Target& get_target() const { return _target; }
    void clear(Color color, double alpha);

    // Begins a frame of the window. If the window still shows the last frame, a software renderer draws only the parts
    // that differ.
    void beginFrame(int width, int height, Color background, bool isLastKept);
    void endFrame();
    Rect wanted;  // the only pixels of the window that are drawn; empty: all

    enum class Filter { any, linear, nearest };
    // What a GPU program can draw. A software renderer is several times faster with programs that can do little.
    enum class Skill {
        all,
        tinting,  // upright pictures, tinted by one colour, that read only their own texels
        copying,  // the same, but in the pictures' own colours, and not faded
        filling,  // upright rectangles without a picture, in one colour
    };
    struct Look {
        const BlendMode* blend;
        Filter filter;
        Skill skill = Skill::all;  // the simplest program that can draw this
        double pixels = 0;         // how many pixels it covers; needed for the simpler skills only
        Rect scissor{};            // empty: none
    };
    // Gives four vertices for the caller to fill: top left, top right, bottom left, bottom right. Only `layer`, `unit`,
    // `plain` and `multiplied` are set already.
    Vertex* quad(const TexturePlace* place, const Look& look);
    void flush();  // draws what was gathered

    // For views that draw with a GPU program of their own.
    Matrix screenMatrix() const;  // from the target's pixels to OpenGL's coordinates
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
    std::vector<Ref<const TexturePlace>> _gathered;  // hold the textures' places until the batches are drawn
    std::optional<Color> _background;  // in software: set while nothing of the window's frame has been drawn
    // for each quad what its vertices don't say: the edition of its pixels, and the filter
    std::vector<std::uint64_t> _looks;
    // while a picture is drawn into: how many batches belong to the window's frame, and wait
    std::size_t _waitingBatches = 0;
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
    bool _isResting = false;
    std::vector<std::function<void()>> _postponed;
    int _windowBuffer = 0;  // the window's frame buffer; on iOS it isn't 0
};

}  // namespace korvadia
