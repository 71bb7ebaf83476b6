#pragma once

#include "ui/Kit.h"
#include "ui/forms/FormGroup.h"
#include "ui/forms/FormStageText.h"

namespace korvadia {

// Asks for the name of a player or an alliance. It stays there: the server may refuse it.
class NameForm : public LayoutGroup {
public:
    static constexpr EventId<const std::string&> SUBMITTED{"nameSubmitted"};  // any but an empty one

    NameForm(std::string prompt, std::string buttonLabel);

private:
    void submit();

    FormStageText* _name;
    FormGroup _form;
};

}  // namespace korvadia
