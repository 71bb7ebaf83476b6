/*
 * Builds a form of one-line fields and a long text, and tracks whether the player has changed it.
 * The subclass fills the fields and then calls begin(), which records that state and puts a kept
 * draft on top. Cancel goes through leave(), which raises DISCARD if there is a draft, and submit
 * raises SENDING before the text goes out.
 */
#include "widgets/links/TextEditorScreen.h"

#include <algorithm>

#include "ui/forms/KorvaFormTheme.h"
#include "ui/layouts/LayoutWithFallback.h"

namespace korvadia {

TextEditorScreen::TextEditorScreen(std::string title, const std::vector<std::string>& fields, const std::string& submit)
    : BaseOverlayFrameScreen(make<AnchorLayout>()) {
    set_title(std::move(title));
    for (auto& prompt : fields) _fields.push_back(addField(prompt, false));
    _text = addField(_gettext("Enter the text here"), true);
    // With two fields, Enter leads from the first to the second, and from there to the long text.
    for (std::size_t i = 0; i < _fields.size(); ++i)
        _fields[i]->on(TextInput::ENTER, i + 1 < _fields.size() ? _fields[i + 1] : _text, &TextInput::assignFocus);
    _link = add<KorvaButton>("", "BACKGROUND_BLUE BORDER_GOLD_THIN ICON_LINK_BB_CODE");
    _link->set_name("Editor.link");
    _link->set_width(scaled(93));
    _link->on(TRIGGERED, this, [this] { raise(OPEN_LINK_POPUP); });

    auto* const buttons = add<LayoutGroup>(buttonRow(scaled(20)));
    const auto addButton = [&](std::string label, const char* style, auto action) {
        auto* const button = buttons->add<KorvaButton>(std::move(label), style);
        button->set_minWidth(scaled(190));
        button->on(TRIGGERED, this, std::move(action));
    };
    addButton(_gettext("Cancel"), KorvaButton::STYLE_NAME_LIST_RED_STANDARD_BUTTON,
              [this] { leave({this, [this] { cancel(); }}); });
    addButton(submit, KorvaButton::STYLE_NAME_LIST_BLUE_STANDARD_BUTTON, [this] {
        if (!_form.check()) return;
        // The mediator hands the texts to its draft on this event, and endWriting() later compares
        // the fields with it, so it must come before submit().
        raise(SENDING);
        this->submit();
    });

    const double side = scaled(20), gap = scaled(12);
    if (_fields.empty())
        _link->anchor().top(side).right(side);
    else
        _fields[0]->anchor().top(side).sides(side), _link->anchor().top(gap, _fields[0]).right(side);
    // The second field shares its row with the link button and ends where the button begins.
    if (_fields.size() > 1) _fields[1]->anchor().top(gap, _fields[0]).left(side).right(gap, _link);
    _text->anchor().top(gap, _link).sides(side).bottom(gap, buttons);
    buttons->anchor().sides(side).bottom(side);
}

std::vector<FormStageText*> TextEditorScreen::allFields() const {
    std::vector<FormStageText*> all = _fields;
    all.push_back(_text);
    return all;
}

void TextEditorScreen::awaitTyping() {
    const auto all = allFields();
    const auto isOpen = [](auto* field) { return field->get_isEnabled() && field->get_text().empty(); };
    if (const auto open = std::ranges::find_if(all, isOpen); open != all.end()) (*open)->awaitTyping();
}

Drafts::Texts TextEditorScreen::get_texts() const {
    Drafts::Texts texts;
    for (const auto* field : allFields()) texts.push_back(field->get_text());
    return texts;
}

void TextEditorScreen::begin(const Drafts::Texts& draft) {
    // Taken before the draft is filled in, so a restored draft counts as a change and get_draft()
    // still returns it.
    _unchanged = get_texts();
    const auto all = allFields();
    // Texts are matched by position, the long text last; the smaller count guards against a draft
    // of another length.
    for (std::size_t i = 0; i < std::min(all.size(), draft.size()); ++i) all[i]->set_text(draft[i]);
    awaitTyping();
}

Drafts::Texts TextEditorScreen::get_draft() const {
    const auto written = get_texts();
    // get_texts() holds at least the long text, so an empty _unchanged can only mean that begin()
    // has not run yet.
    return _unchanged.empty() || written == _unchanged ? Drafts::Texts() : written;
}

FormStageText* TextEditorScreen::addField(std::string prompt, bool isMultiline) {
    auto* const field = add<FormStageText>(KorvaFormTheme::TEXTINPUT_COMPOSE_SCREEN_PAPER_STYLE, isMultiline);
    field->set_prompt(std::move(prompt));
    field->set_type(FormStageText::TYPE_TEXT_AUTO_CAPITALIZE_SENTENCE);
    field->autoCorrect = true;
    field->required = true;
    _form.add(field);
    return field;
}

}  // namespace korvadia
