#pragma once

#include <string>

#include "core/Event.h"

namespace korvadia {

class TextRenderer;
class Touches;

// Raises an event on a text with markup when the player taps one of its links.
class TextFieldTextRendererLinkClickHelper : public Listener {
public:
    static constexpr EventId<const std::string&> LINK{"link"};  // the link's address

    explicit TextFieldTextRendererLinkClickHelper(TextRenderer& textRenderer);

private:
    void onTouch(const Touches& touches);

    TextRenderer& _textRenderer;
};

}  // namespace korvadia
