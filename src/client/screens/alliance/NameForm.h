#pragma once

#include "ui/Kit.h"
#include "ui/forms/FormGroup.h"
#include "ui/forms/FormStageText.h"

namespace korvadia {

// Asks for the name of a player or an alliance. The name stays in the field when it is sent, as the server may refuse
// it.
class NameForm : public LayoutGroup {
public:
    static constexpr EventId<const std::string&> SUBMITTED{"nameSubmitted"};  // never with an empty name

    NameForm(std::string prompt, std::string buttonLabel);

private:
    void submit();

    FormStageText* _name;
    FormGroup _form;
};

}  // namespace korvadia
