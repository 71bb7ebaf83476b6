/*
 * Fills a form group with text fields in several styles and with check boxes on a light and a dark
 * ground. The fields and one box of each pair are required, and the form is checked once at the
 * end, so the page opens with the outcome on show. The button runs the same check again.
 */
#include "playtest/gallery/GalleryPage.h"
#include "ui/forms/FormCheck.h"
#include "ui/forms/FormGroup.h"
#include "ui/forms/FormStageText.h"
#include "ui/forms/KorvaFormTheme.h"

namespace korvadia {

void showForms(GalleryPage& page) {
    const auto form = std::make_shared<FormGroup>();
    using Look = KorvaFormTheme;
    auto* fields = page.part("Fields", column({.gap = scaled(14), .across = Align::stretch}));
    for (const char* style : {Look::TEXTINPUT_DEFAULT, Look::TEXTINPUT_SLIM_BLACK_PAPER_STYLE,
                              Look::TEXTINPUT_BLACK_PAPER_STYLE, Look::TEXTINPUT_COMPOSE_SCREEN_PAPER_STYLE}) {
        auto* field = fields->add<FormStageText>(style);
        field->set_prompt("E-Mail-Adresse");
        field->set_type(FormStageText::TYPE_EMAIL);
        form->add(field);
    }
    // The only field of the form that starts with text, so the check meets one filled field among
    // empty ones.
    static_cast<FormStageText*>(fields->childAt(1))->set_text("helena@sparta.example");
    auto* dark = fields->add<LayoutGroup>(make<AnchorLayout>());
    dark->set_background(ground("BACKGROUND_BROWN"));
    auto* light = dark->add<FormStageText>(Look::TEXTINPUT_TRANSPARENT);
    light->set_prompt("Suche nach einer Insel");
    light->anchor().fill(scaled(10));

    const auto addChecks = [&](LayoutGroup* part, const char* style) {
        part->add<FormCheck>("Ich habe die Nutzungsbedingungen und die Datenschutzerklärung gelesen.", style)
            ->set_isSelected(true);
        auto* const wrong = part->add<FormCheck>("Benachrichtigungen", style);
        // Only this unticked box is required and joins the form; the ticked one above stays
        // outside the check.
        wrong->required = true;
        form->add(wrong);
    };
    addChecks(page.part("Check boxes", column({.gap = scaled(14), .across = Align::stretch})),
              Look::FORM_CHECK_CALIBRI_SMALL);
    addChecks(page.darkPart("On a dark ground", column({.gap = scaled(14), .across = Align::stretch})),
              Look::FORM_CHECK_CALIBRI);

    auto* button = page.part("", row({.along = Align::center}))
                       ->add<KorvaButton>("Check", KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    button->set_width(scaled(KorvaButton::DEFAULT_WIDTH));
    // The captured shared pointer keeps the form alive once this function has returned.
    button->on(TRIGGERED, button, [form] { form->check(); });
    // Stops one short because the last child is the brown group, not a text field, and the cast
    // would be wrong for it.
    for (int i = 0; i < fields->numChildren() - 1; ++i)
        static_cast<FormStageText*>(fields->childAt(i))->required = true;
    page.validate();
    form->check();
}

}  // namespace korvadia
