#pragma once

#include <string_view>

namespace korvadia {

// What a form asks the player for. A group checks it before the form is sent.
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
