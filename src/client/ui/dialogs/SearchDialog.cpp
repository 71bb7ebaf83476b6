/*
 * Builds the form for a search and copies its fields into the data when the player confirms. The
 * button, the return key and the fields' own triggers lead to CONFIRM_EVENT, upon which
 * readInputs() fills in name, rank and ocean. The data's confirm() then hands these to
 * searchCallback, so they have to be written before the mediator passes the answer on.
 */
#include "ui/dialogs/SearchDialog.h"

#include "controls/TextInput.h"
#include "controls/ToggleButton.h"
#include "core/Number.h"
#include "foundation/device/KorvaDeviceCapabilities.h"
#include "foundation/texts/Underscore.h"
#include "ui/choices/NumberField.h"
#include "ui/dialogs/SearchDialogData.h"
#include "ui/forms/RadioButtonWithTextInput.h"
#include "ui/text/Label.h"

namespace korvadia {

namespace {

// An empty field yields the fallback: for a rank, "25" gives 25 and "" gives 0.
int wholeNumber(const std::string& text, int otherwise) { return text.empty() ? otherwise : toInt(toNumber(text)); }

}  // namespace

Ref<LayoutableDialog> SearchDialogData::createDialog() const { return make<SearchDialog>(); }

SearchDialog::SearchDialog() : _searchInputToggleGroup(make<ToggleGroup>()) {}
SearchDialog::~SearchDialog() = default;

RadioButtonWithTextInput* SearchDialog::addSearch(const std::string& label, const char* inputStyle) {
    // The searches share one toggle group, so choosing one releases the other.
    const auto search = make<RadioButtonWithTextInput>(_searchInputToggleGroup);
    search->set_labelText(label);
    search->set_textInputStyleName(inputStyle);
    search->set_returnKeyLabel(TextInput::ReturnKey::search);
    search->on(TRIGGERED, this, &SearchDialog::confirm);
    return _formContainer->add(search);
}

void SearchDialog::addComponents() {
    FlexibleDialog::addComponents();
    on(CONFIRM_EVENT, this, &SearchDialog::readInputs);  // first, so that the mediator hears of it afterwards
    const auto& search = data<SearchDialogData>();
    _formContainer = addAboveButtons(make<LayoutGroup>(column({.gap = scaled(10), .across = Align::stretch})));
    if (search.isShowingNameSearch) _nameSearchInput = addSearch(search.searchDescriptionText, "");
    _rankSearchInput = addSearch(_gettext("Rank"), "number");
    // No ocean was given, so the field is left out and _oceanIdInput stays null, which
    // readInputs() checks.
    if (search.oceanId == -1) return;
    _formContainer->add<Label>(_gettext("Ocean"), "CALIBRI MULTILINE BOLD NO_GLOW");
    _oceanIdInput = _formContainer->add<NumberField>();
    _oceanIdInput->set_text(std::to_string(search.oceanId));
    _oceanIdInput->on(TextInput::ENTER, this, &SearchDialog::confirm);
}

void SearchDialog::readInputs() {
    auto& search = data<SearchDialogData>();
    // The name field may be missing as well; the rank field is added in every case and needs no
    // check.
    search.name = _nameSearchInput ? _nameSearchInput->get_inputText() : "";
    search.rank = wholeNumber(_rankSearchInput->get_inputText(), 0);
    // A field that the player has emptied gives -1, the same as no field at all: the search covers
    // all oceans.
    search.oceanId = _oceanIdInput ? wholeNumber(_oceanIdInput->get_text(), -1) : -1;
}

}  // namespace korvadia
