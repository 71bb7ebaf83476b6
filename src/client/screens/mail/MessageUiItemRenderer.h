#pragma once

#include <optional>

#include "foundation/TextFieldTextRendererLinkClickHelper.h"
#include "models/mail/Conversation.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

class AssetLoadedImage;
class BBIconsTextFieldTextRenderer;

// A letter of a conversation: the player's own at the right, the partner's at the left.
class MessageUiItemRenderer : public AbstractItemRenderer<Message> {
public:
    static constexpr EventId<const std::string&> TEXT_LINK_TRIGGERED{"onTextLinkTriggered"};  // bubbles

    MessageUiItemRenderer();

private:
    void show(const Message& message) override;

    LayoutGroup* _sheet;
    AssetLoadedImage* _readIcon;
    Label *_author, *_date;
    BBIconsTextFieldTextRenderer* _text;
    std::optional<TextFieldTextRendererLinkClickHelper> _links;
};

}  // namespace korvadia
