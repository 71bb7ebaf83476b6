/*
 * Gathers textured and plain quads into batches and draws them with few calls, while pictures
 * share the pages of larger textures. quad() adds to the latest batch or begins a new one, and
 * flush() uploads the corners, draws the batches and drops them. A frame runs from beginFrame()
 * through the quads to endFrame(). For a software renderer the background is held back until the
 * end, so that the frame can be compared with the last one and drawn just where it differs. While
 * such a frame waits, set_target() lets other frame buffers be drawn in between without losing its
 * batches.
 */
#include "stage/Gpu.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstddef>
#include <numeric>
#include <span>
#include <stdexcept>
#include <string>

#include "stage/BlendMode.h"
#include "stage/GlowFilter.h"
#include "stage/Texture.h"

namespace korvadia {

namespace {

constexpr int pageSize = 2048;
constexpr int textPageSize = 1024;  // plain pixels take four times the memory
constexpr int pagesPerArray = 4;
// Even one small picture keeps its whole page in memory. With so many pages in use, each new picture gets memory of its
// own, which is freed with it.
constexpr int mostPagesInSoftware = 8;

// The contexts form a chain through _older, and the destructor steps back along it, so they have
// to end in the reverse order of their creation.
Gpu* latestGpu = nullptr;

// The limits arrive in eighths of a texel: 80 is texel 10, and the added half makes the edge 10.5,
// the middle of that texel.
constexpr char pictureVertexShader[] = R"(
uniform vec4 view;
uniform vec2 texelSize[UNITS];
layout(location = 0) in vec2 at;
layout(location = 1) in vec2 texel;
layout(location = 2) in vec4 color;
layout(location = 3) in uvec4 page;
layout(location = 4) in vec4 limits;
out vec2 place;
out vec4 tint;
EVEN out vec4 edges;
EVEN out vec4 kind;
void main() {
    vec2 size = texelSize[page.y];
    gl_Position = vec4(at * view.xy + view.zw, 0.0, 1.0);
    place = texel * size;
    edges = (limits * 0.125 + vec4(0.5, 0.5, -0.5, -0.5)) * size.xyxy;
    kind = vec4(page);
    tint = color;
}
)";

// Pictures end at the middle of their outer pixels, so their neighbours on the page never show.
constexpr char pictureFragmentShader[] = R"(
uniform PAGE pages[UNITS];
in vec2 place;
in vec4 tint;
EVEN in vec4 edges;
EVEN in vec4 kind;  // layer, unit, plain colour, multiplied by alpha
out vec4 color;
void main() {
    vec3 from = vec3(clamp(place, edges.xy, edges.zw), kind.x);
    vec4 picture;
    SAMPLE
    color = max(picture, kind.z) * tint;
}
)";

// Mesa's software renderer draws upright pictures much faster if the program does next to nothing, the picture is a
// plain BGRA texture, and all pictures of the call are upright. The colour must come first in the vertex shader.
constexpr char uprightVertexShader[] = R"(
uniform vec4 view;
uniform vec2 texelSize[1];
layout(location = 0) in vec2 at;
layout(location = 1) in vec2 texel;
layout(location = 2) in vec4 color;
out vec4 tint;
out vec4 place;
void main() {
    gl_Position = vec4(at * view.xy + view.zw, 0.0, 1.0);
    place = vec4(texel * texelSize[0], 0.0, 1.0);
    tint = color;
}
)";
constexpr char uprightFragmentShader[] = R"(
uniform PAGE pages[1];
in vec4 tint;
in vec4 place;
out vec4 color;
void main() { color = RESULT; }
)";
// Indexed by the kind given to makeProgram(). Kind 0 is the general program with shaders of its
// own, so its entry is empty.
constexpr const char* uprightResults[] = {"", "tint * texture(pages[0], place.xy)", "texture(pages[0], place.xy)",
                                          "tint"};
// pixels: from so many on, a simpler program saves a software renderer more than its draw call costs
constexpr double worthACall = 64 * 64;
constexpr int quadsForSoftware = 170;  // in one call: with more, Mesa no longer finds out that all are upright

// The version must be the first line of a shader, so this head goes before all other text. Pages
// have one layer here, which is why PICTURE can drop it. EVEN may be smooth, since values equal at
// all corners stay equal between them.
constexpr char headForSoftware[] = R"(#version 300 es
precision highp float;
#define PAGE highp sampler2D
#define PICTURE(page, at) texture(page, (at).xy)
#define TEXEL(page, at) texelFetch(page, at, 0)
#define EVEN smooth
)";
constexpr char headForGpu[] = R"(#version 300 es
precision highp float;
#define PAGE highp sampler2DArray
#define PICTURE(page, at) texture(page, at)
#define TEXEL(page, at) texelFetch(page, ivec3(at, 0), 0)
#define EVEN flat
)";

unsigned compileShader(unsigned kind, const std::string& source) {
    const unsigned shader = glCreateShader(kind);
    const char* const text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    char log[1024] = {};
    glGetShaderInfoLog(shader, sizeof log, nullptr, log);
    throw std::runtime_error(std::string("Shader: ") + log);
}

unsigned linkProgram(const std::string& vertexShader, const std::string& fragmentShader) {
    const unsigned shaders[] = {compileShader(GL_VERTEX_SHADER, vertexShader),
                                compileShader(GL_FRAGMENT_SHADER, fragmentShader)};
    const unsigned program = glCreateProgram();
    for (const unsigned shader : shaders) glAttachShader(program, shader);
    glLinkProgram(program);
    // Attached shaders are only marked here, and vanish with the program.
    for (const unsigned shader : shaders) glDeleteShader(shader);
    int good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    if (!good) throw std::runtime_error("The GPU refuses a program");
    return program;
}

// A GPU runs only the branch for the right texture unit. A software renderer runs all branches, so its program has one
// unit.
std::string sampleCode(int units, bool hasStraightPages) {
    // For two units this gives "if (kind.y < 0.5) picture = PICTURE(pages[0], from); else picture
    // = PICTURE(pages[1], from);". The chain is needed because GLSL ES 3.00 takes just constant
    // indices for an array of samplers.
    std::string code;
    for (int unit = 0; unit < units; ++unit) {
        const std::string number = std::to_string(unit);
        if (unit + 1 < units) code += "if (kind.y < " + number + ".5) ";
        code += "picture = PICTURE(pages[" + number + "], from);\n";
        if (unit + 1 < units) code += "else ";
    }
    // kind.w is 1 for pixels already multiplied by alpha, which leaves them as they are. With 0
    // the factor is the picture's own alpha.
    if (hasStraightPages) code += "picture.rgb *= max(picture.a, kind.w);\n";
    return code;
}

// A bound sampler overrides the texture's own settings, so one page can be drawn smoothly in one
// batch and sharply in the next.
unsigned makeSampler(int filter) {
    unsigned sampler = 0;
    glGenSamplers(1, &sampler);
    for (const int name : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glSamplerParameteri(sampler, name, filter);
    for (const int name : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glSamplerParameteri(sampler, name, GL_CLAMP_TO_EDGE);
    return sampler;
}

// A software renderer pays memory for each pixel of a shared page, used or not, and each picture takes a shelf of its
// own height. So pages are narrow there, and hold only low pictures.
bool wastesRoom(int width, int height) { return height > 256 || width > pageSize / 2; }

// The program for filling reads no texture, so mixed with anything else it needs the general one.
// Otherwise the lower value wins, so the enumerators must stay ordered from more able to less.
Gpu::Skill skillForBoth(Gpu::Skill a, Gpu::Skill b) {
    if (a == b) return a;
    return a == Gpu::Skill::filling || b == Gpu::Skill::filling ? Gpu::Skill::all : std::min(a, b);
}

Rect boxOf(const Vertex* corners) {
    const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    const auto [top, bottom] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    return {left, top, right - left, bottom - top};
}

// Takes the value's bits in words of eight bytes. A type of another size doesn't compile: 12 bytes
// would give one word, and bit_cast demands equal sizes.
template <class Plain>
std::uint64_t mixedWith(std::uint64_t sum, const Plain& value) {
    for (const auto word : std::bit_cast<std::array<std::uint64_t, sizeof value / 8>>(value))
        sum = FrameChanges::mixed(sum, word);
    return sum;
}

bool hasExtension(std::string_view name) {
    int count = 0;
    glGetIntegerv(GL_NUM_EXTENSIONS, &count);
    for (int i = 0; i < count; ++i)
        if (name == reinterpret_cast<const char*>(glGetStringi(GL_EXTENSIONS, i))) return true;
    return false;
}

}  // namespace

Gpu::Gpu() : _older(latestGpu) {
    const std::string_view renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    // Plain pages are BGRA for a software renderer, so without that extension it is treated like a
    // GPU.
    _isSoftware = !treatsAllAsGpus && renderer.find("llvmpipe") != std::string_view::npos &&
                  hasExtension("GL_EXT_texture_format_BGRA8888");
    if (!_isSoftware) {
        const bool hasS3tc =
            hasExtension("GL_EXT_texture_compression_s3tc") || hasExtension("GL_ANGLE_texture_compression_dxt5");
        _pictureFormat = hasS3tc ? PixelFormat::s3tc : PixelFormat::etc2;
        _units = maxUnits;
    }
    create();
    latestGpu = this;
}

Gpu::~Gpu() {
    // Others may still hold references to an array, so its GPU side ends here, while the context
    // exists. Arrays with several layers get this call once for each page.
    for (auto& page : _pages) page->array->end();
    const unsigned buffers[] = {_vertexBuffer, _indexBuffer}, samplers[] = {_linear, _nearest};
    glDeleteBuffers(2, buffers);
    glDeleteSamplers(2, samplers);
    glDeleteVertexArrays(1, &_vertexArray);
    // Programs that were not needed have the name 0, which OpenGL ignores.
    for (auto& program : _pictures) glDeleteProgram(program.name);
    for (auto& [name, program] : _programs) glDeleteProgram(program);
    latestGpu = _older;
}

Gpu* Gpu::current() { return latestGpu; }

Gpu& Gpu::present() {
    if (!latestGpu) throw std::logic_error("There is no GPU context");
    return *latestGpu;
}

// Also runs after the context was lost. The old names mean nothing then, so they are overwritten
// and not deleted. The window's frame buffer must be bound at this moment, as its name is read
// from the binding.
void Gpu::create() {
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &_windowBuffer);
    _pictures = {};
    _programs.clear();
    _linear = makeSampler(GL_LINEAR);
    _nearest = makeSampler(GL_NEAREST);
    glGenVertexArrays(1, &_vertexArray);
    glGenBuffers(1, &_vertexBuffer);
    glGenBuffers(1, &_indexBuffer);
    // The new index buffer is empty, and 0 makes growIndices() fill it.
    _indexedQuads = 0;
    // OpenGL otherwise expects rows to begin at multiples of four bytes, and a row of five
    // one-byte pixels would be read as eight.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
}

// Compiles a program when it is first needed: the splash waits for one of them only.
const Gpu::PictureProgram& Gpu::programFor(const Batch& batch) {
    // A software renderer has one program for each skill. A GPU has two: 1 for batches with few
    // textures, and 0 for those with more.
    const int kind = _isSoftware ? int(batch.skill) : batch.units <= simpleUnits;
    if (!_pictures[kind].name) {
        _pictures[kind] = makeProgram(kind);
        _isCompiling = true;
    }
    return _pictures[kind];
}

// The shader compiler takes megabytes, and starts more slowly than it works. So the frame after the first use compiles
// all other programs at once, and ends the compiler.
void Gpu::finishCompiling() {
    // reset first: a program that can't be compiled ends this frame, but not all later ones
    if (!std::exchange(_isCompiling, false)) return;
    for (int kind = 0; kind < (_isSoftware ? 4 : 2); ++kind)
        if (!_pictures[kind].name) _pictures[kind] = makeProgram(kind);
    GlowFilter::program(*this);  // the glow is used in the game's header
    // program() raises the flag again if it compiles something, and the next frame would come
    // through here once more.
    _isCompiling = false;
    glReleaseShaderCompiler();
}

Gpu::PictureProgram Gpu::makeProgram(int kind) const {
    std::string head = _isSoftware ? headForSoftware : headForGpu;
    if (_isSoftware && kind) {
        head += std::string("#define RESULT ") + uprightResults[kind] + "\n";
        return {linkProgram(head + uprightVertexShader, head + uprightFragmentShader), 1};
    }
    const int units = kind ? simpleUnits : _units;
    head += "#define UNITS " + std::to_string(units) + "\n";
    std::string fragment = pictureFragmentShader;
    fragment.replace(fragment.find("SAMPLE"), 6, sampleCode(units, !_isSoftware));
    return {linkProgram(head + pictureVertexShader, head + fragment), units};
}

// Sampler uniforms belong to the program, so they are set once: pages[i] reads unit i. The program
// has to be in use for that. If it has no such uniform, its location is -1 and OpenGL ignores the
// call.
Gpu::PictureProgram::PictureProgram(unsigned name, int units)
    : name(name),
      view(glGetUniformLocation(name, "view")),
      texelSize(glGetUniformLocation(name, "texelSize")),
      units(units) {
    glUseProgram(name);
    std::array<int, maxUnits> numbers;
    std::iota(numbers.begin(), numbers.end(), 0);
    glUniform1iv(glGetUniformLocation(name, "pages"), units, numbers.data());
}

// The name alone decides: a second call with the same name and other shaders returns the first
// program.
unsigned Gpu::program(const char* name, const char* vertexShader, const char* fragmentShader) {
    for (auto& [known, program] : _programs)
        if (std::string_view(known) == name) return program;
    const std::string head = _isSoftware ? headForSoftware : headForGpu;
    const unsigned program = linkProgram(head + vertexShader, head + fragmentShader);
    _programs.emplace_back(name, program);
    _isCompiling = true;
    return program;
}

PixelFormat Gpu::pageFormat(PixelFormat wanted) const {
    return _isSoftware && wanted == PixelFormat::rgba ? PixelFormat::bgra : wanted;
}

Ref<TexturePlace> Gpu::take(PixelFormat format, int width, int height) {
    auto place = make<TexturePlace>(width, height);
    settle(*place, format);
    return place;
}

Ref<TexturePlace> Gpu::takeOwn(PixelFormat format, int width, int height) {
    auto place = make<TexturePlace>(width, height, true);
    settle(*place, format);
    return place;
}

// Tries the cheapest home first: a shared page with room, then a new shared array. Pictures that
// are to be alone, are too large or would waste a page get their own texture.
void Gpu::settle(TexturePlace& place, PixelFormat wanted) {
    const PixelFormat format = pageFormat(wanted);
    const bool isPlain = format == PixelFormat::bgra;
    const int size = format == PixelFormat::rgba ? textPageSize : pageSize;
    if (place.isAlone || place.width > size || place.height > size) return settleAlone(place, format);
    if (isPlain && wastesRoom(place.width, place.height)) return settleAlone(place, format);
    int fullPages = 0;
    for (auto& page : _pages) {
        if (page->array->format != format || !page->array->isShared) continue;
        if (page->take(place)) return;
        ++fullPages;
    }
    if (isPlain && fullPages >= mostPagesInSoftware) return settleAlone(place, format);
    // Frees idle arrays before the new one takes memory. The index of the first new page is read
    // afterwards, since this can shorten the list.
    dropEmptyPages();
    const auto array = isPlain ? make<TextureArray>(format, size / 2, size, 1, true)
                               : make<TextureArray>(format, size, size, pagesPerArray, true);
    const std::size_t first = _pages.size();
    for (int layer = 0; layer < array->layers; ++layer) _pages.push_back(make<TexturePage>(array, layer));
    _pages[first]->take(place);
}

void Gpu::settleAlone(TexturePlace& place, PixelFormat format) {
    int largest = 0;
    glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largest);
    largest = std::min(largest, largestPicture);
    if (place.width > largest || place.height > largest) throw std::runtime_error("A picture is too large for the GPU");
    // Rounds up to whole blocks of the compressed formats, which are four pixels wide and high: 5
    // becomes 8, and 8 stays 8.
    const auto align = [](int size) { return (size + 3) / 4 * 4; };
    const auto array = make<TextureArray>(format, align(place.width), align(place.height), 1, false);
    _pages.emplace_back(make<TexturePage>(array, 0))->take(place);
}

void Gpu::dropPage(const TexturePage* page) {
    std::erase_if(_pages, [&](auto& known) { return known == page; });
}

// An array can be freed only as a whole.
void Gpu::dropEmptyPages() {
    const auto isIdle = [&](const TextureArray* array) {
        return std::ranges::none_of(_pages, [&](auto& page) { return page->array == array && !page->isEmpty(); });
    };
    // Collected first, because erasing pages inside the loop would break it. These references also
    // keep each array alive while its pages go, and looking at layer 0 alone lists it once.
    std::vector<Ref<TextureArray>> idle;
    for (auto& page : _pages)
        if (page->layer == 0 && isIdle(page->array.get())) idle.push_back(page->array);
    for (auto& array : idle) std::erase_if(_pages, [&](auto& page) { return page->array == array; });
}

void Gpu::restore() {
    // The arrays must drop their old names before create() and the pages make new ones, which
    // could have the same numbers.
    for (auto& page : _pages)
        if (page->layer == 0) page->array->forget();
    create();
    _changes.forget();
    ++_revision;
    ++_generation;
    // A copy, so that the loop holds even if restoring a page changes the list.
    const auto all = _pages;
    for (auto& page : all) page->restore();
}

void Gpu::set_isResting(bool isResting) {
    _isResting = isResting;
    if (isResting) return glFinish();  // the driver may not have sent all calls yet
    // The list is emptied before the uploads run, so one that is postponed meanwhile goes into a
    // fresh list.
    for (auto& upload : std::exchange(_postponed, {})) upload();
}

void Gpu::set_target(const Target& target) {
    // Batches for the window stay back while their frame waits for the comparison. If five wait
    // and a filter adds two for its own buffer, the switch back flushes those two and leaves the
    // five. The flush must come before _target changes, as drawing reads it.
    if (_background && !_target.frameBuffer)
        _waitingBatches = _batches.size();
    else
        flush();
    if (!target.frameBuffer) _waitingBatches = 0;
    // Without this, Mesa begins a second list of work beside the first, and keeps the megabytes of both.
    if (_isSoftware && target.frameBuffer != _target.frameBuffer) glFinish();
    _target = target;
    glBindFramebuffer(GL_FRAMEBUFFER, target.frameBuffer ? target.frameBuffer : _windowBuffer);
    glViewport(0, 0, target.width, target.height);
}

// The colour is multiplied by alpha: 0xff8000 at 0.5 gives about 0.5, 0.25, 0 and 0.5. glClear
// obeys the scissor, so the last batch's is lifted first.
void Gpu::clear(Color color, double alpha) {
    const auto part = [&](int shift) { return float((color >> shift & 0xff) / 255.0 * alpha); };
    scissor({});
    glClearColor(part(16), part(8), part(0), float(alpha));
    glClear(GL_COLOR_BUFFER_BIT);
}

void Gpu::beginFrame(int width, int height, Color background, bool isLastKept) {
    drawCalls = 0;
    finishCompiling();
    // Drops what is left of a frame that an error has ended.
    _background.reset();
    _batches.clear();
    _gathered.clear();
    _quads = 0;
    _waitingBatches = 0;
    set_target({0, width, height});
    // The comparison assumes that the last frame's pixels are still there.
    if (!isLastKept) _changes.forget();
    if (_isSoftware)
        _background = background;
    else
        clear(background, 1);
}

void Gpu::endFrame() {
    // Taking the background out first keeps flush() from clearing the window and drawing
    // everything.
    if (const auto background = std::exchange(_background, {})) {
        if (findChanges(*background))
            keepChanges(*background);
        else
            clear(*background, 1);
    }
    flush();
}

// A quad's look mixes all that decides its pixels: blend mode, scissor, the picture's edition,
// filter and corners. The result tells whether drawing the changed areas is enough.
bool Gpu::findChanges(Color background) {
    _changes.begin(_target.width, _target.height, background);
    for (const Batch& batch : _batches) {
        const std::uint64_t ofBatch = mixedWith(mixedWith(0, batch.blend), batch.scissor);
        for (int quad = batch.begin; quad < batch.end; ++quad) {
            const Vertex* const corners = &_vertices[quad * 4];
            std::uint64_t look = FrameChanges::mixed(ofBatch, _looks[quad]);
            for (int i = 0; i < 4; ++i) look = FrameChanges::mixed(look, mixedWith(0, corners[i]));
            _changes.add(boxOf(corners), look);
        }
    }
    return _changes.end();
}

// Replaces the gathered quads: for each changed area, by the background and by the quads that touch it.
void Gpu::keepChanges(Color background) {
    // Static, so that their memory serves the next frame too. The copy is needed because new quads
    // are written over the old ones from the start, and a quad that touches two areas is written
    // twice.
    static std::vector<Vertex> vertices;
    static std::vector<Batch> batches;
    vertices.assign(_vertices.begin(), _vertices.begin() + std::exchange(_quads, 0) * 4);
    batches = _batches;
    _batches.clear();
    for (const Rect& area : _changes.get_areas()) {
        // The infinite number of pixels keeps the ground out of a batch that would need a slower
        // program.
        Vertex* const ground = quad(nullptr, {BlendMode::named("normal"), Filter::any, Skill::filling, INFINITY});
        for (int i = 0; i < 4; ++i) {
            ground[i].x = float(i & 1 ? area.right() : area.x);
            ground[i].y = float(i & 2 ? area.bottom() : area.y);
            ground[i].color = {std::uint8_t(background >> 16), std::uint8_t(background >> 8), std::uint8_t(background),
                               255};
        }
        for (const Batch& batch : batches) {
            Batch part = batch;
            // An empty scissor means no limit, so the area alone counts then. If the two don't
            // meet, no quad passes the test below and the part is dropped, or its empty scissor
            // would open the whole window.
            part.scissor = batch.scissor.isEmpty() ? area : area.intersected(batch.scissor);
            part.begin = _quads;
            for (int quad = batch.begin; quad < batch.end; ++quad)
                if (!part.scissor.intersected(boxOf(&vertices[quad * 4])).isEmpty())
                    std::copy_n(&vertices[quad * 4], 4, addCorners());
            part.end = _quads;
            if (part.end > part.begin) _batches.push_back(part);
        }
    }
}

// Gives the array's unit in the batch and adds the array if it is new. -1 means that all units are
// taken, and quad() then begins another batch, where there is room.
int Gpu::unitFor(Batch& batch, const TextureArray* array) const {
    for (int unit = 0; unit < batch.units; ++unit)
        if (batch.arrays[unit] == array) return unit;
    if (batch.units == _units) return -1;
    batch.arrays[batch.units] = array;
    return batch.units++;
}

// A true result may have changed the batch's skill. The limit is 4096 pixels: a batch of 3000
// gives up its simpler program for a quad of 300, one of 5000 doesn't.
bool Gpu::joins(Batch& batch, const Look& look) const {
    const Filter filter = look.filter;
    if (batch.blend != look.blend || batch.scissor != look.scissor) return false;
    if (filter != Filter::any && batch.filter != Filter::any && batch.filter != filter) return false;
    const Skill both = skillForBoth(batch.skill, look.skill);
    // For few pixels another draw call costs more than it saves, so they join the batch with its program.
    if (both != batch.skill && batch.pixels > worthACall) return false;
    if (both != look.skill && look.pixels > worthACall) return false;
    batch.skill = both;
    return true;
}

// Grows from 256 quads by doubling, with four corners to each look. Growing moves the corners, so
// the pointer is good until the next call.
Vertex* Gpu::addCorners() {
    if (_looks.size() == std::size_t(_quads)) {
        _looks.resize(std::max(256, 2 * _quads));
        _vertices.resize(_looks.size() * 4);
    }
    return &_vertices[_quads++ * 4];
}

// The caller fills in the places, texels, colours and limits of the four corners.
Vertex* Gpu::quad(const TexturePlace* place, const Look& look) {
    const TexturePage* const page = place ? place->page.get() : nullptr;
    const TextureArray* const array = page ? page->array.get() : nullptr;
    // Holds the picture until its batch is drawn. Comparing with the last one is enough to keep
    // runs of the same picture short.
    if (place && (_gathered.empty() || _gathered.back() != place)) _gathered.emplace_back(place);
    int unit = 0;
    // The first test comes first because there may be no batch at all, or just waiting ones for
    // the window, which mustn't take quads for another buffer.
    if (_batches.size() == _waitingBatches || !joins(_batches.back(), look) ||
        (page && (unit = unitFor(_batches.back(), array)) < 0)) {
        _batches.push_back({_quads, _quads, {}, 0, look.blend, look.filter, look.skill, 0, look.scissor});
        if (page) unit = unitFor(_batches.back(), array);
    }
    Batch& batch = _batches.back();
    if (look.filter != Filter::any) batch.filter = look.filter;
    batch.pixels += look.pixels;
    Vertex* const corners = addCorners();
    batch.end = _quads;
    // The filter takes the lowest two bits: edition 5 with filter 1 gives 21.
    _looks[_quads - 1] = (place ? place->get_edition() : 0) << 2 | std::uint64_t(look.filter);

    const std::uint8_t layer = page ? page->layer : 0, isMultiplied = !page || !isCompressed(array->format);
    for (int i = 0; i < 4; ++i) {
        corners[i].layer = layer;
        corners[i].unit = unit;
        corners[i].plain = !page;
        corners[i].multiplied = isMultiplied;
    }
    return corners;
}

// The index buffer must be bound already. Two triangles share corners 1 and 2, so the second quad
// gets 4, 5, 6, 5, 7, 6. The indices are the same for all frames, and are uploaded again only to
// grow.
void Gpu::growIndices(int quads) {
    if (quads <= _indexedQuads) return;
    _indexedQuads = std::max(quads, 2 * _indexedQuads);
    std::vector<std::uint32_t> indices;
    indices.reserve(_indexedQuads * 6);
    for (std::uint32_t first = 0; first < 4u * _indexedQuads; first += 4)
        for (const std::uint32_t corner : {0, 1, 2, 1, 3, 2}) indices.push_back(first + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices.size() * sizeof indices[0], indices.data(), GL_STATIC_DRAW);
}

void Gpu::flush() {
    // somebody draws before the frame's end: no differences are known yet, so everything is drawn
    if (_background && !_target.frameBuffer) {
        clear(*std::exchange(_background, {}), 1);
        _changes.forget();
    }
    if (_batches.size() == _waitingBatches) return;
    glBindVertexArray(_vertexArray);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, _indexBuffer);
    growIndices(_quads);
    glBindBuffer(GL_ARRAY_BUFFER, _vertexBuffer);
    // Waiting quads go along, since the indices count from the first quad.
    glBufferData(GL_ARRAY_BUFFER, _quads * 4 * sizeof(Vertex), _vertices.data(), GL_STREAM_DRAW);
    const auto at = [](std::size_t offset) { return reinterpret_cast<const void*>(offset); };
    for (int input = 0; input < 5; ++input) glEnableVertexAttribArray(input);
    glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, x)));
    glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, u)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), at(offsetof(Vertex, color)));
    glVertexAttribIPointer(3, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), at(offsetof(Vertex, layer)));
    glVertexAttribPointer(4, 4, GL_UNSIGNED_SHORT, false, sizeof(Vertex), at(offsetof(Vertex, limits)));

    glEnable(GL_BLEND);
    for (auto& batch : std::span(_batches).subspan(_waitingBatches)) draw(batch);
    // Must be read before the batches are cut off. The quads of waiting batches stay below this
    // number.
    _quads = _batches[_waitingBatches].begin;
    _batches.resize(_waitingBatches);
    if (_batches.empty()) _gathered.clear();
    glBindVertexArray(0);
    // A sampler left behind would override the settings of textures that others draw with.
    for (int unit = 0; unit < _units; ++unit) glBindSampler(unit, 0);
}

// Maps pixels to the range from -1 to 1. In a window 600 high, row 0 goes to 1 and row 600 to -1;
// in a frame buffer it is the other way round.
Matrix Gpu::screenMatrix() const {
    const double side = _target.frameBuffer ? 1 : -1;  // OpenGL counts a window's rows from the bottom
    return {2.0 / _target.width, 0, 0, side * 2 / _target.height, -1, -side};
}

// For colours not yet multiplied by alpha. Alpha itself gets the factor one, or 0.5 drawn on an
// empty buffer would be stored as 0.25.
void Gpu::blendStraight(const BlendMode& blend) const {
    glEnable(GL_BLEND);
    glBlendFuncSeparate(blend.source, blend.destination, blend.source == GL_SRC_ALPHA ? GL_ONE : blend.source,
                        blend.destination);
}

void Gpu::scissor(const Rect& asked) const {
    const Rect most = _target.frameBuffer ? Rect{} : wanted;
    if (asked.isEmpty() && most.isEmpty()) return glDisable(GL_SCISSOR_TEST);
    const Rect pixels = asked.isEmpty() ? most : most.isEmpty() ? asked : asked.intersected(most);
    // Rounds the edges and not the size, so that neighbouring areas meet without a gap.
    const int left = std::lround(pixels.x), top = std::lround(pixels.y);
    const int right = std::lround(pixels.right()), bottom = std::lround(pixels.bottom());
    glEnable(GL_SCISSOR_TEST);
    // In a window 600 high, rows 100 to 150 begin at 450 from the bottom.
    glScissor(left, _target.frameBuffer ? top : _target.height - bottom, right - left, bottom - top);
}

void Gpu::draw(const Batch& batch) {
    const PictureProgram& program = programFor(batch);
    const Matrix view = screenMatrix();
    glUseProgram(program.name);
    glUniform4f(program.view, float(view.a), float(view.d), float(view.tx), float(view.ty));
    // Zeros fill the units that the program has and this batch doesn't use.
    std::array<float, 2 * maxUnits> texelSizes{};
    for (int unit = 0; unit < batch.units; ++unit) {
        const TextureArray& array = *batch.arrays[unit];
        glActiveTexture(GL_TEXTURE0 + unit);
        array.bind();
        glBindSampler(unit, batch.filter == Filter::linear ? _linear : _nearest);
        texelSizes[2 * unit] = 1.f / array.width;
        texelSizes[2 * unit + 1] = 1.f / array.height;
    }
    glUniform2fv(program.texelSize, program.units, texelSizes.data());
    // Our colours are multiplied by alpha already.
    glBlendFunc(batch.blend->source == GL_SRC_ALPHA ? GL_ONE : batch.blend->source, batch.blend->destination);
    scissor(batch.scissor);
    // 400 quads become calls of 170, 170 and 60 for a software renderer. The second starts at byte
    // 170 * 6 * 4 = 4080 of the indices.
    const int most = _isSoftware ? quadsForSoftware : batch.end - batch.begin;
    for (int first = batch.begin; first < batch.end; first += most) {
        const int quads = std::min(most, batch.end - first);
        glDrawElements(GL_TRIANGLES, 6 * quads, GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(std::size_t(first) * 6 * sizeof(std::uint32_t)));
        ++drawCalls;
    }
}

}  // namespace korvadia
