/*
 * Makes a text renderer's content fit a width or a height. Fitting first measures the text as it
 * is, then lowers the font size step by step, and cuts letters only if that wasn't enough. A cut
 * text keeps the smallest size that was tried. The renderer itself is changed along the way, so
 * each measurement is of what it shows at that moment.
 */
#include "foundation/texts/StringCropper.h"

#include <algorithm>

#include "controls/TextRenderer.h"
#include "core/Complaint.h"
#include "core/Pattern.h"
#include "core/Text.h"
#include "foundation/CtraceHelper.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "stage/Markup.h"

namespace korvadia {

namespace {

using Extent = double Point::*;

// One class serves both directions: the extent picks x or y of the measured size.
class Fitting {
public:
    Fitting(TextRenderer& text, Extent extent, double most) : _text(text), _extent(extent), _most(most) {}

    void fit(const StringCropper::Limits& limits) {
        _ignoresHTML = limits.ignoreHTML;
        if (!fits() && !tryReduceFontSize(limits)) tryCropText(limits.minLettersToKeep);
    }

private:
    bool fits() {
        _text.validate();
        static const Pattern tag("<[^<]+?>");
        const std::string& shown = _text.get_text();
        return _text.get_textField().measure(_ignoresHTML ? tag.replace(shown, "") : shown).*_extent <= _most;
    }

    bool tryReduceFontSize(const StringCropper::Limits& limits) {
        // The limit is scaled to the device: a minimum of 12 at a scale of 1.5 is 18, so size 20
        // may go to 19 and 18, but not 17.
        const int least = static_cast<int>(std::max(0., limits.minFontSize) * KorvaDeviceCapabilities::totalScale);
        for (int step = 0; step < limits.maxFontSizeReduction; ++step) {
            // Works on a copy, so the format object that the renderer held keeps its size.
            auto smaller = make<TextFormat>(*_text.get_textFormat());
            if (--smaller->size < std::max(1, least)) return false;
            _text.set_textFormat(smaller);
            if (fits()) return true;
        }
        return false;
    }

    // Finds the longest text that fits by halving the range in which its length must lie.
    void tryCropText(int minLetters) {
        // A copy, because show() replaces the renderer's text while the original is still needed.
        const std::string written = _text.get_text();
        const bool isMarkup = _text.get_isHTML();
        const std::string whole = isMarkup ? readMarkup(written, make<TextFormat>()).text : written;
        std::size_t kept = std::max(0, minLetters);
        std::size_t tooLong = textLength(whole);
        // With ANY as the minimum this returns at once, so nothing is cut.
        if (tooLong <= kept) return;
        const auto show = [&](std::size_t letters) {
            const std::string part = textPart(whole, 0, letters);
            if (isMarkup)
                _text.set_markup(beginningOfMarkup(written, part.size()) + StringCropper::APPENDIX);
            else
                _text.set_text(part + StringCropper::APPENDIX);
        };
        // `tooLong` is known not to fit, and `kept` fits or is the minimum. With 10 letters of
        // which 6 fit, the tries are 5, 7 and 6. The appendix is measured too.
        while (tooLong - kept > 1) {
            const std::size_t middle = (kept + tooLong) / 2;
            show(middle);
            (fits() ? kept : tooLong) = middle;
        }
        // The last try may have been too long, so the result is set again. The minimum is kept
        // even if it doesn't fit.
        show(kept);
        _text.validate();
        if (Critic::current) Critic::current->textWasCropped(whole, _text.get_text());
    }

    TextRenderer& _text;
    Extent _extent;
    double _most;
    bool _ignoresHTML = false;
};

}  // namespace

void StringCropper::crop(TextRenderer& text, double maxWidth, Limits limits) {
    // A negative width or an empty text is passed over without a trace, unlike a negative height
    // below.
    if (maxWidth >= 0 && !text.get_text().empty()) Fitting(text, &Point::x, maxWidth).fit(limits);
}

void StringCropper::cropHeight(TextRenderer& text, double maxHeight, Limits limits) {
    if (maxHeight < 0)
        return CtraceHelper::addTrace("WARNING. Applying cropHeight with a negative max height. Bailing out.");
    if (!text.get_wordWrap())
        return CtraceHelper::addTrace("WARNING. Applying cropHeight to a non-wordwrapped text renderer. Bailing out.");
    Fitting(text, &Point::y, maxHeight).fit(limits);
}

}  // namespace korvadia
