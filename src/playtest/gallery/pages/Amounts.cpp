/*
 * Lays out the game's sliders in the states worth comparing: empty, part way, full, disabled and
 * without any range. The stepped and the filled sliders go through the same table of states, so a
 * new row there adds one of each. Two further parts show a slider with its buttons set apart and
 * the exchange sliders. Helpers reach into the finished controls for parts that have no getter in
 * use here.
 */
#include "playtest/gallery/GalleryPage.h"
#include "ui/sliders/ExchangeSlider.h"
#include "ui/sliders/ExtendedSlider.h"
#include "ui/sliders/KorvaSlider.h"

namespace korvadia {

namespace {

// Looks through the direct children in order and returns the first that is a View or derives from
// it. The control must have such a child, because finding one is the only way out of the loop.
template <class View>
View& firstPartOf(const Container& control) {
    for (int i = 0;; ++i)
        if (auto* part = dynamic_cast<View*>(control.childAt(i))) return *part;
}

// Makes the skin for the down state the button's general skin, so the pressed look can be seen
// without a finger on it.
void showFirstButtonPressed(const Container& slider) {
    auto& button = firstPartOf<Button>(slider);
    button.set_skin(button.get_skin(ButtonState::down));
}

}  // namespace

void showAmounts(GalleryPage& page) {
    // Rows that leave out isEnabled are enabled, so only 3000 of 5000 and the slider with maximum
    // 0 are disabled.
    const struct {
        int maximum, value;
        bool isEnabled = true;
    } states[] = {{5000, 0}, {5000, 1800}, {5000, 5000}, {5000, 3000, false}, {0, 0, false}};

    auto* const stepped = page.part("With arrows that repeat");
    const auto addStepped = [&](const char* style, const std::optional<CompositeSliderData>& scale = {}) {
        auto* const slider = stepped->add<KorvaSlider>(style, scale);
        slider->set_gap(scaled(10));
        slider->set_isValueLabelEnabled(true);
        return slider;
    };
    for (const auto [maximum, value, isEnabled] : states) {
        auto* const slider = addStepped(KorvaSlider::KORVA_SLIDER_DEFAULT_STYLE_NAME);
        // The maximum goes in before the value, so that 1800 or 5000 is set on a range that
        // already holds it.
        slider->set_maximum(maximum);
        slider->set_currentValue(value);
        slider->set_isEnabled(isEnabled);
    }
    showFirstButtonPressed(*addStepped(KorvaSlider::KORVA_SLIDER_DEFAULT_STYLE_NAME));
    addStepped(KorvaSlider::KORVA_SLIDER_MARKET_RATIO_STYLE_NAME)->setRange(-20, 20);
    addStepped(KorvaSlider::KORVA_SLIDER_MARKET_DELIVERY_STYLE_NAME,
               CompositeSliderData{30, {{360, 30}, {720, 60}, {2880, 120}}});

    auto* const filled = page.darkPart("Filled");
    for (const auto [maximum, value, isEnabled] : states) {
        auto* const slider = filled->add<ExtendedSlider>();
        slider->set_gap(scaled(25));
        // Range and value belong to the inner slider, while gap and enabling are set on the whole
        // control.
        slider->get_slider()->set_maximum(maximum);
        slider->get_slider()->set_value(value);
        slider->set_isEnabled(isEnabled);
    }
    auto* const apart =
        page.darkPart("Buttons apart", column({.padding = {scaled(70), scaled(10)}, .across = Align::stretch}))
            ->add<PositionableSlider>();
    showFirstButtonPressed(*apart);
    apart->set_buttonDist(scaled(160));
    apart->set_buttonHeight(scaled(-60));
    apart->get_slider()->set_maximum(40);
    apart->get_slider()->set_value(12);

    auto* const exchanges = page.darkPart("Two for one");
    for (const auto& [stock, moved] : {std::pair{12500, 0}, {12500, -9999}, {12500, 2500}, {12500, 9999}, {1, 0}}) {
        auto* const exchange = exchanges->add<ExchangeSlider>();
        exchange->set_boxWidth(scaled(140));
        // The division drops the remainder: a stock of 12500 gives 4166, and a stock of 1 gives 0.
        exchange->set_predefinedValues(stock, stock / 3);
        auto& slider = *firstPartOf<DirectionalSlider>(*exchange).get_slider();
        // The second number of each pair is an offset from the value that set_predefinedValues
        // leaves behind. So 0 keeps that value, and -9999 and 9999 ask for one far below and far
        // above it.
        slider.set_value(slider.get_value() + moved);
    }
}

}  // namespace korvadia
