#include "screens/settings/SettingsPage.h"

#include "ui/captions/TitleWithLine.h"
#include "ui/forms/KorvaFormTheme.h"

namespace korvadia {

namespace {

template <class View>
View* added(Container* to, Container& usual, Ref<View> part) {
    (to ? *to : usual).addChild(part);
    return part.get();
}

}  // namespace

SettingsPage::SettingsPage(std::string title) {
    set_titleText(std::move(title));
    _contentContainer->set_layout(column(
        {.gap = scaled(24), .padding = {scaled(20), scaled(30), scaled(40), scaled(30)}, .across = Align::stretch}));
}

Ref<Layout> SettingsPage::parts() { return column({.gap = scaled(24), .across = Align::stretch}); }

Label* SettingsPage::addText(std::string text, Container* to) {
    return added(to, *_contentContainer, make<Label>(std::move(text), "BEIGE_TEXT MULTILINE"));
}

void SettingsPage::addHeading(std::string text, Container* to) {
    added(to, *_contentContainer, make<SectionHeading>(std::move(text)));
}

FormCheck* SettingsPage::addCheck(std::string label, std::string_view id, std::function<void(FormCheck&)> onChange,
                                  Container* to) {
    auto* const check =
        added(to, *_contentContainer, make<FormCheck>(std::move(label), KorvaFormTheme::FORM_CHECK_CALIBRI));
    check->id = id;
    check->set_name(check->id);
    check->on(CHANGE, this, [check, onChange = std::move(onChange)] { onChange(*check); });
    return check;
}

LayoutGroup* SettingsPage::addCaption(std::string caption, Container* to) {
    auto* const group =
        added(to, *_contentContainer, make<LayoutGroup>(column({.gap = scaled(8), .across = Align::stretch})));
    group->add<Label>(std::move(caption), "YELLOW_TEXT");
    return group;
}

FormStageText* SettingsPage::addField(const char* name, std::string label, std::string_view type, Container* to) {
    auto* const field =
        addCaption(std::move(label), to)->add<FormStageText>(KorvaFormTheme::TEXTINPUT_SLIM_BLACK_PAPER_STYLE);
    field->set_name(name);
    field->set_type(type);
    field->set_height(scaled(64));
    field->required = true;
    field->returnKeyLabel = TextInput::ReturnKey::done;
    field->on(TextInput::ENTER, field, &TextInput::clearFocus);
    return field;
}

KorvaButton* SettingsPage::addButton(std::string label, std::function<void()> onTap, Container* to) {
    auto* const line = added(to, *_contentContainer, make<LayoutGroup>(row({.along = Align::center})));
    auto* const button = line->add<KorvaButton>(std::move(label), KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON);
    button->set_minWidth(scaled(KorvaButton::BIG_WIDTH));
    button->on(TRIGGERED, this, [onTap = std::move(onTap)] { onTap(); });
    return button;
}

ExtendedSlider* SettingsPage::addSlider(int maximum, Container* to) {
    auto* const slider = added(to, *_contentContainer, make<ExtendedSlider>());
    slider->set_gap(scaled(25));  // with a smaller gap the buttons would take touches meant for the slider's thumb
    slider->get_slider()->set_maximum(maximum);
    return slider;
}

}  // namespace korvadia
