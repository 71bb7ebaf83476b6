/*
 * Runs a particle emitter through known times and checks the number, place and look of its
 * particles, then checks the soft shapes that Bitmap draws. The fixture's config gives round
 * numbers, and the tests alter it before they start the emitter. Expected counts follow from
 * capacity divided by lifespan, and expected pixels from speed, size and age.
 */
#include "stage/Particles.h"

#include "stage/Bitmap.h"
#include "stage/StageFixture.h"

namespace korvadia {
namespace {

struct ParticlesTest : StageFixture {
    ParticlesTest() {
        // 35 particles in 0.7 s make 50 a second, so 0.2 s yields 10.
        config->capacity = 35;
        config->lifespan = {0.7};
        config->startSize = config->finishSize = {10};
        emitter = stage.add<ParticleEmitter>(config);
        emitter->place(50, 20);
    }
    int countAfter(double seconds) {
        // The small limit absorbs rounding errors, which could otherwise add a fifth step to 0.2
        // s.
        for (; seconds > 1e-9; seconds -= 0.05) stage.step(0.05);
        return emitter->countParticles();
    }
    Ref<ParticleConfig> config = make<ParticleConfig>(Texture::solid(0xffffff));
    ParticleEmitter* emitter;
};

TEST_F(ParticlesTest, EmitsCapacityByLifespanForItsTime) {
    emitter->start(0.5);
    EXPECT_NEAR(countAfter(0.2), 10, 1);
    EXPECT_NEAR(countAfter(0.2), 20, 1);
    // 0.4 s of the first 0.5 have passed. The new start replaces the rest, so 0.2 s more of
    // emission bring 10 more particles, although 0.3 s go by.
    emitter->start(0.2);
    EXPECT_NEAR(countAfter(0.3), 30, 1);
    // This is 1.25 s after the first start. The last particle was born at about 0.6 s and lives
    // until 1.3 s, so one is left here and none at 1.35 s.
    EXPECT_GT(countAfter(0.55), 0);
    EXPECT_EQ(countAfter(0.1), 0);
    EXPECT_TRUE(stage.clock().isResting());

    emitter->start();
    EXPECT_LE(countAfter(3), 35);
    EXPECT_GE(emitter->countParticles(), 33);
    emitter->dispose();
    EXPECT_TRUE(stage.clock().isResting());
}

TEST_F(ParticlesTest, FliesOnWhereItWasThrown) {
    config->lifespan = {10};
    // 1000 in 10 s are 100 a second, so a start of 0.01 s throws a single particle.
    config->capacity = 1000;
    config->angle = {90};
    config->speed = {100};
    emitter->start(0.01);
    stage.step(0.01);
    // Moves the emitter while the particle is in the air. At 100 pixels a second, 0.4 s take it
    // from y 20 to 60, still in the old column.
    emitter->place(10, 70);
    stage.step(0.4);
    EXPECT_EQ(pixel(50, 60), 0xffffffu) << "40 pixels below its source";
    EXPECT_EQ(pixel(50, 20), 0u);
    EXPECT_EQ(pixel(10, 70), 0u);

    emitter->pause();
    stage.step(0.4);
    EXPECT_EQ(pixel(50, 60), 0xffffffu);
    emitter->resume();
    // Another 40 pixels bring it to y 100, below the stage of 80.
    stage.step(0.4);
    EXPECT_EQ(pixel(50, 60), 0u);
}

TEST_F(ParticlesTest, ChangesItsLookEvenlyOverItsLife) {
    config->lifespan = {1};
    config->capacity = 1;
    config->startColor = {1, 0, 0, 1};
    config->finishColor = {0, 0, 1, 0};
    config->finishSize = {30};
    emitter->start();
    stage.step(1);  // the first particle appears at the end of this step
    stage.step(0.5);
    // At half its life the red is 0.5 and the alpha 0.5, which over black gives 255 * 0.25, about
    // 64; blue likewise. The size is halfway from 10 to 30, so the square reaches from x 40 to 60.
    const Color color = pixel(50, 20);
    EXPECT_NEAR(color >> 16, 64, 2);
    EXPECT_NEAR(color & 255, 64, 2);
    EXPECT_NE(pixel(59, 20), 0u);
    EXPECT_EQ(pixel(61, 20), 0u);
}

TEST(Bitmap, DrawsSectorsClockwiseFromTheRight) {
    const GradientStop red[] = {{0xff0000}};
    // Angles in degrees, 0 at the right, and growing downwards. A start of 210 with a sweep of 300
    // ends at 150 and leaves the gap at the left; a sweep above 360 fills the whole ring.
    const struct {
        double start, sweep;
        bool right, below, left, above;
    } cases[] = {{0, 0, false, false, false, false},  {0, 360, true, true, true, true},
                 {210, 300, true, true, false, true}, {30, 300, false, true, true, true},
                 {45, 90, false, true, false, false}, {0, 400, true, true, true, true}};
    for (auto& [start, sweep, right, below, left, above] : cases) {
        const Bitmap ring = Bitmap::sector(20, start, sweep, red);
        ASSERT_EQ(ring.width, 40);
        // Looks at the red byte. The four points lie 15 pixels from the centre at (20, 20), within
        // the radius of 20, while (1, 1) lies outside it.
        const auto isFilled = [&](int x, int y) { return ring.pixels[4 * (y * 40 + x)] == 255; };
        EXPECT_EQ(isFilled(35, 20), right) << start;
        EXPECT_EQ(isFilled(20, 35), below) << start;
        EXPECT_EQ(isFilled(5, 20), left) << start;
        EXPECT_EQ(isFilled(20, 5), above) << start;
        EXPECT_FALSE(isFilled(1, 1));
    }
}

TEST(Bitmap, DrawsSoftDiscs) {
    // Opaque up to 50/255 of the radius, 3.1 of 16 pixels, and then fading to nothing at the rim.
    const GradientStop stops[] = {{0xffffff, 1, 50 / 255.0}, {0xffffff, 0, 1}};
    const Bitmap dot = Bitmap::disc(16, stops);
    const auto alpha = [&](int x) { return dot.pixels[4 * (16 * 32 + x) + 3]; };
    EXPECT_EQ(alpha(16), 255);
    EXPECT_EQ(alpha(18), 255);
    // The middle of pixel 25 is 9.5 from the centre, which gives 255 * 6.5 / 12.9, about 129.
    EXPECT_NEAR(alpha(25), 255 * (16 - 9.5) / (16 - 16 * 50 / 255.0), 8);
    EXPECT_LT(alpha(31), 12);
}

}  // namespace
}  // namespace korvadia
