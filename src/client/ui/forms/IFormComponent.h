#pragma once

namespace korvadia {

// A part of a form that the player fills in. A FormGroup checks it before the form is sent.
class IFormComponent {
public:
    virtual ~IFormComponent() = default;
    virtual bool isValid() const = 0;
    virtual void showErrorHighlight() = 0;
    virtual void hideErrorHighlight() = 0;
    virtual void reset() = 0;

    bool required = false;
    bool enableErrorHighlight = true;
};

}  // namespace korvadia
