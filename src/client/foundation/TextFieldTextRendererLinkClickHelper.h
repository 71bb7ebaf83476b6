#pragma once

#include <string>

#include "core/Event.h"

namespace korvadia {

class TextRenderer;
struct Touch;
class Touches;

// Raises an event on a text with markup when the player taps one of its links.
class TextFieldTextRendererLinkClickHelper : public Listener {
public:
    static constexpr EventId<const std::string&> LINK{"link"};  // the link's address

    explicit TextFieldTextRendererLinkClickHelper(TextRenderer& textRenderer);

private:
    void onTouch(const Touches& touches);
    std::string linkUnder(const Touch& touch) const;

    TextRenderer& _textRenderer;
    std::string _pressed;  // the address of the link on which the touch began
};

}  // namespace korvadia
