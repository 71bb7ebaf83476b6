#pragma once

#include "ui/dialogs/FlexibleDialog.h"

namespace korvadia {

class RadioButtonWithTextInput;
class TextInput;
class ToggleGroup;

// Asks for a name or a rank, and perhaps for an ocean.
class SearchDialog : public FlexibleDialog {
public:
    SearchDialog();
    ~SearchDialog() override;

protected:
    void addComponents() override;

private:
    RadioButtonWithTextInput* addSearch(const std::string& label, const char* inputStyle);
    void readInputs();

    LayoutGroup* _formContainer = nullptr;
    Ref<ToggleGroup> _searchInputToggleGroup;
    RadioButtonWithTextInput *_nameSearchInput = nullptr, *_rankSearchInput = nullptr;
    TextInput* _oceanIdInput = nullptr;
};

}  // namespace korvadia
