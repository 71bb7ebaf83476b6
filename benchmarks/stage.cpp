// Compares the stage with LÖVE, which draws the same scenes in a process of its own. They run in turns.
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <random>
#include <stdexcept>

#include "../tests/support/OffscreenWindow.h"
#include "Report.h"
#include "core/Loop.h"
#include "stage/Atf.h"
#include "stage/AtfPicture.h"
#include "stage/Image.h"
#include "stage/Stage.h"

namespace {
long allocations = 0;
}

// Replaces the allocation of the whole program, to count it. The standard array form ends here
// too, while direct calls of malloc are not counted. Memory comes from malloc, so both forms of
// delete below must give it to free.
[[gnu::noinline]] void* operator new(std::size_t size) {
    ++allocations;
    if (void* const memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace korvadia::bench {
namespace {

constexpr int width = 640, height = 960, atlasSize = 2048;

// Holds the other process and talks to it through two pipes: a line with the scene goes to its
// input, and one number comes back from its output. Each question waits for its answer, so the two
// programs don't draw at the same time.
class Love {
public:
    Love() {
        int toChild[2], fromChild[2];
        if (pipe(toChild) || pipe(fromChild)) throw std::runtime_error("No pipe");
        if (fork() == 0) {
            dup2(toChild[0], 0);
            dup2(fromChild[1], 1);
            // After the copies to 0 and 1 the child needs none of the four ends. If it kept the
            // writing end of its own input, it would not see that input end when the parent closes
            // it.
            for (const int end : {toChild[0], toChild[1], fromChild[0], fromChild[1]}) close(end);
            execlp("love", "love", KORVADIA_SOURCE "/benchmarks/love", nullptr);
            // Reached only if the program can't be started. _exit leaves out the cleanup and the
            // buffered output that belong to the parent.
            _exit(127);
        }
        // The parent gives up the child's ends, so that reading from `_out` comes to an end once
        // the child is gone.
        close(toChild[0]);
        close(fromChild[1]);
        _in = fdopen(toChild[1], "w");
        _out = fdopen(fromChild[0], "r");
    }
    ~Love() {
        std::fclose(_in);
        std::fclose(_out);
    }

    double milliseconds(int count, int size, const char* kind, int frames) {
        std::fprintf(_in, "%d %d %s %d\n", count, size, kind, frames);
        // A stream on a pipe is buffered, so without this the line could stay here while both
        // processes wait for each other.
        std::fflush(_in);
        double taken;
        if (std::fscanf(_out, "%lf", &taken) != 1) throw std::runtime_error("LÖVE has ended");
        return taken;
    }

private:
    FILE *_in, *_out;
};

// An atlas file with colourful pictures, some parts of which are half transparent.
std::string makeAtlasFile(int number) {
    std::vector<std::uint8_t> blocks;
    for (int y = 0; y < atlasSize / 4; ++y)
        for (int x = 0; x < atlasSize / 4; ++x) {
            // Packs red, green and blue into 5, 6 and 5 bits: x / 16 is at most 31 and y / 8 at
            // most 63. The number's share reaches 28 for atlas 4; a fifth would give 35 and run
            // into the green.
            const int color = x / 16 << 11 | y / 8 << 5 | number * 7;
            // the block of the transparency
            for (const int part : {255, 128, 0, 0x12, 0, 0, 0x20, 0x01}) blocks.push_back(part);
            // The low byte goes first; storing each part in a byte cuts off the rest of the
            // number.
            for (const int part : {color, color >> 8, color, color >> 8, 0, 0, 0, 0}) blocks.push_back(part);
        }
    const auto file = writeAtf({atlasSize, atlasSize, blocks, {}});
    return {file.begin(), file.end()};
}

using Atlases = std::vector<Ref<AtfPicture>>;

// Its constructor returns only when all four pictures have called back. They hold a pointer to
// this loader, so it must not go away earlier; afterwards the atlases can be taken out of it.
struct AtlasLoader : Listener {
    explicit AtlasLoader(Loop& loop) {
        for (int i = 1; i <= 4; ++i)
            atlases.push_back(make<AtfPicture>(makeAtlasFile(i), Callable<>(this, &AtlasLoader::count)));
        while (ready < 4) loop.turn();
    }
    void count() { ++ready; }
    Atlases atlases;
    int ready = 0;
};

// Images that move about, and turn back at the edges.
class Scene : public Container {
public:
    Scene(const std::vector<Ref<Texture>>& pictures, int count, int size) : _size(size) {
        // The fixed seed gives the same pictures, places and speeds each time, so that runs can be
        // compared.
        std::mt19937 random(1);
        const auto upTo = [&](double most) { return std::uniform_real_distribution<double>(0, most)(random); };
        for (int i = 0; i < count; ++i) {
            add<Image>(pictures[random() % pictures.size()])->place(upTo(width - size), upTo(height - size));
            _speeds.push_back({upTo(4) - 2, upTo(4) - 2});
        }
    }
    // The speed of a child is found by its index, so children must not be added, removed or
    // reordered after the constructor.
    void move() {
        for (int i = 0; i < numChildren(); ++i) {
            DisplayObject& image = *childAt(i);
            Point& speed = _speeds[i];
            image.place(image.get_x() + speed.x, image.get_y() + speed.y);
            // An image may pass the edge by one step, and the next step brings it back: from 1
            // with speed -1.5 it goes to -0.5, then to 1 again.
            if (image.get_x() < 0 || image.get_x() > width - _size) speed.x = -speed.x;
            if (image.get_y() < 0 || image.get_y() > height - _size) speed.y = -speed.y;
        }
    }

private:
    int _size;
    std::vector<Point> _speeds;
};

double fastestFrame(Stage& stage, Scene& scene, int frames) {
    return fastest(frames, [&] {
        scene.move();
        stage.step(1.0 / 60);
    });
}

// There are 16 pictures in each atlas.
std::vector<Ref<Texture>> picturesOf(const Atlases& atlases, int size) {
    std::vector<Ref<Texture>> pictures;
    for (auto& atlas : atlases)
        for (int i = 0; i < 16; ++i) {
            // The pictures lie in a grid of 4 by 4, 512 pixels apart: number 6 is in column 2 and
            // row 1, at 1024, 512. The division must stay one of integers to give the row. A size
            // above 512 would reach into the neighbour.
            const Rect region{i % 4 * 512.0, i / 4 * 512.0, double(size), double(size)};
            pictures.push_back(atlas->part(region, {}));
        }
    return pictures;
}

void compare(Report& report, Love& love, Stage& stage, const Atlases& atlases, int count, int size) {
    constexpr int rounds = 10;  // many short rounds, as the machine may have other work
    auto* scene = stage.add<Scene>(picturesOf(atlases, size), count, size);
    double ours = 1e300, each = 1e300, batch = 1e300;
    for (int i = 0; i < rounds; ++i) {
        // Both programs draw in each round, so that a slow moment of the machine doesn't fall on
        // one of them alone. The least over all rounds counts.
        ours = std::min(ours, fastestFrame(stage, *scene, 7));
        batch = std::min(batch, love.milliseconds(count, size, "batch", 7));
        each = std::min(each, love.milliseconds(count, size, "each", 3));
    }
    const std::string name = std::to_string(count) + " moving images of " + std::to_string(size) + " px";
    // without a limit, as this figure differs tenfold between machines
    report.beside((name + ", LÖVE the same").c_str(), ours, "ms", each);
    report.beside((name + ", LÖVE one SpriteBatch").c_str(), ours, "ms", batch, 0.85);
    // The count belongs to the stage with this scene on it, so it is read before the scene is
    // removed.
    report.info("  draw calls", stage.get_drawCalls(), "");
    scene->removeFromParent(true);
}

double processorSeconds() { return double(std::clock()) / CLOCKS_PER_SEC; }

void rest(Report& report, Loop& loop, Stage& stage) {
    auto* scene = stage.add<Scene>(std::vector{Texture::solid(0xff0000, 1, 20, 20)}, 2000, 20);
    // Draws the new scene once, so that the steps timed next have nothing left to change.
    stage.step(0.1);
    report.atMost("a frame that changes nothing", fastest(1000, [&] { stage.step(0.01); }), "ms", 0.05);

    const auto moving = [&] {
        scene->move();
        loop.turn(100);
    };
    stage.start();
    // These turns let buffers grow to their size before the allocations are counted; after them, a
    // moving frame should need no new memory.
    for (int i = 0; i < 20; ++i) moving();
    const long allocated = allocations;
    for (int i = 0; i < 100; ++i) moving();
    report.atMost("allocations in 100 turns with moving images", allocations - allocated, "", 0);

    // The clock of the processor is divided by the time that passed: 0.03 seconds of work in 3
    // seconds are 1 % of a core. The scene no longer moves here, as only the loop is turned.
    const double before = processorSeconds(), start = loop.processTime();
    while (loop.processTime() < start + 3000) loop.turn(100);
    const double share = (processorSeconds() - before) / ((loop.processTime() - start) / 1000);
    report.atMost("a resting stage of 2,000 objects, of a core", share * 100, "%", 1);
    stage.stop();
    scene->removeFromParent(true);
}

int run() {
    Report report("stage");
    // The other process is forked first, before the window and the stage open anything that it
    // would inherit.
    Love love;
    Loop loop;
    OffscreenWindow window(width, height);
    Stage stage(window);
    const Atlases atlases = AtlasLoader(loop).atlases;
    compare(report, love, stage, atlases, 10000, 2);
    compare(report, love, stage, atlases, 10000, 32);
    compare(report, love, stage, atlases, 1000, 128);
    rest(report, loop, stage);
    return report.status();
}

}  // namespace
}  // namespace korvadia::bench

int main() { return korvadia::bench::run(); }
