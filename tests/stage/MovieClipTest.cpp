/*
 * Drives a clip of four frames at 10 frames a second by hand-made steps, and then exchanges its
 * frames. The clip stands still until its motion is added to a clock; after that, pausing, looping
 * and removal decide how time turns into a frame.
 */
#include "stage/MovieClip.h"

#include "stage/StageFixture.h"

namespace korvadia {
namespace {

struct Clip : StageFixture {
    static std::vector<Ref<Texture>> frames(int count) {
        std::vector<Ref<Texture>> frames;
        // The colour is the frame's index, so a frame can be recognised by its texture.
        for (int i = 0; i < count; ++i) frames.push_back(Texture::solid(i, 1, 10, 10));
        return frames;
    }
    MovieClip* clip = stage.add<MovieClip>(frames(4), 10);
};

TEST_F(Clip, GoesByTheClockItIsOn) {
    stage.step(0.25);
    EXPECT_EQ(clip->get_currentFrame(), 0);
    stage.clock().add(clip->get_motion());
    stage.step(0.25);
    // Each frame lasts 0.1 s, so 0.25 s lies within the third one, index 2.
    EXPECT_EQ(clip->get_currentFrame(), 2);
    clip->pause();
    stage.step(1);
    EXPECT_EQ(clip->get_currentFrame(), 2);
    clip->play();
    // 0.25 + 0.2 = 0.45 s, which is 0.05 s past the end of the 0.4 s round.
    stage.step(0.2);  // back to the first frame
    EXPECT_EQ(clip->get_currentFrame(), 0);

    clip->set_loop(false);
    stage.step(3);
    EXPECT_EQ(clip->get_currentFrame(), 3);
    EXPECT_FALSE(clip->isPlaying());
    // Play after the end starts from the beginning, so 0.1 s later frame 1 is shown.
    clip->play();
    EXPECT_TRUE(clip->isPlaying());
    stage.step(0.1);
    EXPECT_EQ(clip->get_currentFrame(), 1);

    clip->removeFromParent(true);
    clip = nullptr;
    loop.turn(0);
    stage.step(0.1);  // the motion ends by itself
    EXPECT_TRUE(stage.clock().isResting());
}

TEST_F(Clip, IsNeverEmptyWhileItsFramesAreReplaced) {
    clip->addFrame(Texture::solid(9, 1, 20, 20));
    for (int i = 0; i < 4; ++i) clip->removeFrameAt(0);
    EXPECT_EQ(clip->get_texture()->get_color(), 9u);
    // The clip keeps the size of its first frames, though the new one is 20 wide.
    EXPECT_EQ(clip->get_width(), 10);
    EXPECT_THROW(clip->removeFrameAt(0), std::logic_error);
}

}  // namespace
}  // namespace korvadia
