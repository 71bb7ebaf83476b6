/*
 * Tries the helpers around views on a real stage: telling taps from scrolls, cropping texts,
 * finding tapped links, placing pictures and queueing file writes. The fixture supplies fonts, a
 * clock and artificial touches, and a test lets frames pass so that layout and scrolling settle
 * before it measures. The file test stands apart and answers the permission request by hand.
 */
#include "assets/LayoutHelper.h"
#include "assets/TextureId.h"
#include "controls/ControlsFixture.h"
#include "controls/ScrollContainer.h"
#include "controls/TextRenderer.h"
#include "foundation/ImageUtils.h"
#include "foundation/TextFieldTextRendererLinkClickHelper.h"
#include "foundation/TouchHelper.h"
#include "foundation/device/FileHelper.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/StringCropper.h"
#include "support/PlayerFiles.h"
#include "support/TestFonts.h"

namespace korvadia {
namespace {

using testing::ElementsAre;
using testing::EndsWith;

class ViewHelpers : public ControlsFixture {
protected:
    // The scale is static, and another test may have left its own. At 1 the sizes below can be
    // compared as written.
    ViewHelpers() {
        addTestFonts();
        KorvaDeviceCapabilities::totalScale = 1;
    }
    TextRenderer& text(const std::string& words) {
        auto* const text = stage.add<TextRenderer>(words);
        auto format = make<TextFormat>();
        format->font = "Calibri";
        format->size = 24;
        text->set_textFormat(format);
        // The frame lets the new format take effect before a test reads the text's size. The stage
        // holds the renderer, so the returned reference outlives this call.
        frame();
        return *text;
    }
};

// The taps that a helper reports. Their names differ in length.
struct Taps : Listener {
    explicit Taps(ATouchHelper& helper) {
        helper.on(ATouchHelper::SINGLE_TAP_EVENT, this, &Taps::onSingle);
        helper.on(ATouchHelper::DOUBLE_TAP_EVENT, this, &Taps::onDouble);
    }
    // The position goes into the record, and the test gives each tap its own x, so the record
    // tells which touch was reported.
    void onSingle(const Touch& touch) { told += "single" + std::to_string(int(touch.position.x)) + " "; }
    void onDouble(const Touch& touch) { told += "double" + std::to_string(int(touch.position.x)) + " "; }
    std::string told;
};

TEST_F(ViewHelpers, TellTapsFromScrolls) {
    auto* const target = stage.add<Quad>(100, 100);
    // The three helpers hear the same touches. This one reports a single tap at once, the patient
    // one waits to see whether a second tap follows, and the simple one knows only single taps.
    DualTapEventHelper atOnce;
    TouchHelper patient(true);
    TouchHelper simple(false);
    Taps first(atOnce), second(patient), third(simple);
    for (ATouchHelper* helper : std::initializer_list<ATouchHelper*>{&atOnce, &patient, &simple})
        target->on(DisplayObject::TOUCH, helper, &ATouchHelper::onTouch);

    const auto tapAfter = [&](double milliseconds, double x) {
        loop.advance(milliseconds);
        tap(x, 10);
    };
    // The taps come at 1000, 1200, 1400 and 1700 ms. A gap of 200 ms makes a double tap and one of
    // 300 ms doesn't. The patient helper thus joins 1 and 2 and reports 3 alone, while the first
    // one counts 3 as a double tap after 2.
    tapAfter(1000, 1);
    tapAfter(200, 2);
    tapAfter(200, 3);
    tapAfter(300, 4);
    // The finger goes down and the page scrolls before it is lifted, so none of the three may
    // report touch 5.
    touch(TouchPhase::began, 5, 10);
    for (ATouchHelper* helper : std::initializer_list<ATouchHelper*>{&atOnce, &patient, &simple}) helper->onScroll();
    touch(TouchPhase::ended, 5, 10);
    // Tap 4 is still waiting in the patient helper. Once it is disposed, the second that follows
    // must not bring the tap after all.
    patient.dispose();
    loop.advance(1000);
    EXPECT_EQ(first.told, "single1 double2 double3 single4 ");
    EXPECT_EQ(second.told, "double2 single3 ");
    EXPECT_EQ(third.told, "single1 single2 single3 single4 ");
}

TEST_F(ViewHelpers, FitTextsIntoTheirRoom) {
    auto& shrunk = text("The Colossus of Rhodes");
    const double width = shrunk.get_width();
    // A little too wide is solved by a smaller font alone: 24 may shrink to 20 at the least, and
    // the words stay whole.
    StringCropper::crop(shrunk, width * 0.9);
    EXPECT_EQ(shrunk.get_text(), "The Colossus of Rhodes");
    EXPECT_LE(shrunk.get_width(), width * 0.9);
    EXPECT_GE(shrunk.get_textFormat()->size, 20);

    auto& cut = text("The Colossus of Rhodes");
    // With no reduction allowed, letters go instead, and the dots have to fit into the width as
    // well.
    StringCropper::crop(cut, width / 2, {.maxFontSizeReduction = 0});
    EXPECT_THAT(cut.get_text(), EndsWith(" ..."));
    EXPECT_LE(cut.get_width(), width / 2);
    EXPECT_EQ(cut.get_textFormat()->size, 24);
    // The letters to keep win over the width. The space counts as one of the five, so "The C"
    // remains even for a width of 0.
    StringCropper::crop(cut, 0, {.minLettersToKeep = 5, .maxFontSizeReduction = 0});
    EXPECT_EQ(cut.get_text(), "The C ...");

    auto& tagged = text("<b>The Colossus of Rhodes</b>");
    // The cut is made inside the tags, so the closing one is kept and the markup stays complete.
    StringCropper::crop(tagged, width, {.maxFontSizeReduction = 0, .ignoreHTML = true});
    EXPECT_THAT(tagged.get_text(), EndsWith("</b>"));

    auto& kept = text("Rhodes");
    // ANY letters to keep means the whole text, and ANY reduction lets the font shrink down to
    // minFontSize. The font stops at 18, though the text is still wider than 1.
    StringCropper::crop(
        kept, 1,
        {.minLettersToKeep = StringCropper::ANY, .maxFontSizeReduction = StringCropper::ANY, .minFontSize = 18});
    EXPECT_EQ(kept.get_text(), "Rhodes");
    EXPECT_EQ(kept.get_textFormat()->size, 18);

    auto& lines = text("One line after another, and then some more of them");
    StringCropper::cropHeight(lines, 1);  // the text isn't wrapped, so its height is ignored
    EXPECT_EQ(lines.get_textFormat()->size, 24);
    lines.set_wordWrap(true);
    lines.set_width(150);
    StringCropper::cropHeight(lines, 70, {.maxFontSizeReduction = 0});
    EXPECT_LE(lines.get_height(), 70);
    EXPECT_THAT(lines.get_text(), testing::StartsWith("One line after"));
}

TEST_F(ViewHelpers, TellWhichLinkWasTapped) {
    struct Reader : Listener {
        void onLink(const std::string& address) { opened.push_back(address); }
        std::vector<std::string> opened;
    } reader;
    auto& message = text("See <a href='event:town,5'>Sparta</a>!");
    TextFieldTextRendererLinkClickHelper links(message);
    message.on(TextFieldTextRendererLinkClickHelper::LINK, &reader, &Reader::onLink);
    const auto tapAll = [&] {
        // Taps every 4 pixels and goes 20 past the end of the text, so places beside the link are
        // tried too. The exchange empties the list for the next round.
        for (double x = 1; x < message.get_width() + 20; x += 4) tap(x, 12);
        return std::exchange(reader.opened, {});
    };
    EXPECT_THAT(tapAll(), ElementsAre());  // a plain text has no links to tap
    message.set_markup(Markup::written(message.get_text()));
    frame();
    const auto opened = tapAll();
    // More than five hits show that the link can be tapped along its length. The next check shows
    // that the words around it add no other address.
    EXPECT_THAT(opened, testing::SizeIs(testing::Gt(5)));
    EXPECT_THAT(opened, testing::Each("event:town,5"));

    // a finger that comes from elsewhere, or scrolls the page, taps nothing
    const double link = message.get_width() - 30;
    // The finger goes down on "See" and is lifted over the link.
    drag({5, 12}, {link, 12});
    release(link, 12);
    auto* const page = stage.add<ScrollContainer>();
    page->resize(600, 300);
    page->addChild(&message);
    // The tall quad makes the content higher than the page's 300, without which the page couldn't
    // scroll.
    page->add<Quad>(600, 1000)->set_y(50);
    frame();
    drag({link, 20}, {link, 5});
    release(link, 5);
    // Proves that the page did scroll. Otherwise the empty list below would say nothing about
    // scrolling.
    EXPECT_GT(page->get_verticalScrollPosition(), 0);
    EXPECT_THAT(reader.opened, ElementsAre());
    page->scrollToPosition(0, 0, 0);
    frame(1);
    // The same spot works again after scrolling back, so the earlier silence was due to the
    // gestures and not to a dead link.
    tap(link, 12);
    EXPECT_THAT(reader.opened, ElementsAre("event:town,5"));
}

TEST_F(ViewHelpers, PlaceAndFitPictures) {
    auto* const reference = stage.add<Quad>(101, 50);
    reference->place(10, 20);
    auto* const element = stage.add<Quad>(30, 20);
    LayoutHelper::centerAlignHorizontally(*element, *reference);
    // The middle is at 10 + (101 - 30) / 2 = 45.5, cut to a whole pixel. To the right, x is 10 +
    // 101 = 111, and y is centred at 20 + (50 - 20) / 2 = 35.
    EXPECT_EQ(element->get_x(), 45);
    LayoutHelper::positionRightOf(*element, *reference);
    EXPECT_EQ(element->get_x(), 111);
    EXPECT_EQ(element->get_y(), 35);

    // The picture fills the box and what sticks out is cut evenly. 100 x 50 grows fourfold to 400
    // x 200, of which the middle half is shown, from 0.25 to 0.75. A picture that misses the box
    // by less than a pixel is left as it is, and one that is larger isn't shrunk: 200 of its 400
    // pixels are shown.
    const struct {
        double width, height;
        int box[2];
        double shown[2];  // the visible part of the texture: its start and its size
        double size[2];
    } pictures[] = {{100, 50, {200, 200}, {0.25, 0}, {200, 200}},
                    {300.4, 300, {300, 300}, {0, 0}, {300.4, 300}},
                    {400, 600, {200, 300}, {0.25, 0.25}, {200, 300}}};
    for (const auto& picture : pictures) {
        Image image(Texture::empty(picture.width, picture.height));
        ImageUtils::fitImageToSizeKeepRatio(image, picture.box[0], picture.box[1]);
        EXPECT_EQ(image.get_textureCorner(0), (Point{picture.shown[0], picture.shown[1]}));
        // Corner 3 lies opposite corner 0, so the two together fix the visible part.
        EXPECT_EQ(image.get_textureCorner(3), (Point{1 - picture.shown[0], 1 - picture.shown[1]}));
        EXPECT_NEAR(image.get_width(), picture.size[0], 1e-9);
        EXPECT_NEAR(image.get_height(), picture.size[1], 1e-9);
    }
}

TEST_F(ViewHelpers, PlaceWhatLiesInsideAFrame) {
    KorvaDeviceCapabilities::upscaling = 2;
    const Scale9TextureId frame({}, "frame", 100, 80, {10, 20, 60, 30});
    const auto inside = LayoutHelper::createScale9InnerFrameLayoutData(frame);
    const auto outside = LayoutHelper::createScale9FrameLayoutData(*inside, frame);
    // The layouts are already computed, so the static factor can go back before a check fails.
    KorvaDeviceCapabilities::upscaling = 1;
    // The middle part starts at 10, 20 and measures 60 x 30 in a frame of 100 x 80. That leaves 20
    // above, 30 on the right, 30 below and 10 on the left, doubled by the upscaling. The order
    // must match the numbering of the sides.
    const double borders[] = {40, 60, 60, 20};  // top, right, bottom, left
    for (int side = LayoutData::TOP; side <= LayoutData::LEFT; ++side) {
        EXPECT_EQ(inside->get(LayoutData::Side(side)).offset, borders[side]);
        // Laying a frame around the inner area takes the same borders off again, which brings it
        // back to the outer edge.
        EXPECT_EQ(outside->get(LayoutData::Side(side)).offset, 0);
    }
}

TEST(FileHelper, QueuesWritesUntilThePlayerPermitsThem) {
    struct AskingFiles : DesktopFiles {
        using DesktopFiles::DesktopFiles;
        // Permission stays refused even after a positive answer, so a later write has to ask
        // again.
        bool isPermitted() const override { return false; }
        // Keeps the callback instead of answering, so the test decides when the player replies.
        void requestPermission(Callable<bool> answered) override { answer = std::move(answered); }
        Callable<bool> answer;
    };
    struct Writer : Listener {
        void ended(bool isWritten) { told += isWritten ? "written " : "lost "; }
        std::string told;
    } writer;
    const PlayerFiles player;
    AskingFiles files(player.folder + "/game", player.folder);
    FileHelper::writeBytesToFile("first", "a/one.txt", {&writer, &Writer::ended});
    FileHelper::writeObjectToAMFFile(JsonValue::parse(R"({"name":"Argo"})"), "two.amf", {&writer, &Writer::ended});
    EXPECT_FALSE(files.exists({File::Storage, "a/one.txt"}));
    // A single answer ends both waiting writes.
    files.answer(true);
    EXPECT_EQ(files.read({File::Storage, "a/one.txt"}), "first");
    EXPECT_EQ(FileHelper::readObjectFromAMFFile("two.amf")->view().write(), R"({"name":"Argo"})");
    // A file of another kind and a missing file both read as nothing, without an exception.
    EXPECT_FALSE(FileHelper::readObjectFromAMFFile("a/one.txt"));
    EXPECT_FALSE(FileHelper::readObjectFromAMFFile("none"));

    // Refusal reports the write as lost and leaves the old content untouched.
    FileHelper::writeBytesToFile("other", "a/one.txt", {&writer, &Writer::ended});
    files.answer(false);
    EXPECT_EQ(writer.told, "written written lost ");
    EXPECT_EQ(files.read({File::Storage, "a/one.txt"}), "first");
    try {
        // Unlike the AMF reader, this one throws on content it can't read, and the message ends
        // with the file's address so that the culprit can be found.
        FileHelper::readObjectFromJsonFile({File::Storage, "a/one.txt"});
        FAIL();
    } catch (const FileError& error) {
        EXPECT_THAT(error.what(), EndsWith(" " + File{File::Storage, "a/one.txt"}.url()));
    }
}

}  // namespace
}  // namespace korvadia
