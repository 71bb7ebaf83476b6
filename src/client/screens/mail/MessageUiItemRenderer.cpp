/*
 * Builds one mail letter as a sheet with a head row above a rich-text body. The constructor
 * creates the widgets once and passes link clicks in the body on as a bubbling event. After that,
 * show() only refills them from a message.
 */
#include "screens/mail/MessageUiItemRenderer.h"

#include "foundation/dates/DateUtils.h"
#include "ui/WidgetTools.h"
#include "ui/richtext/BBIconsTextFieldTextRenderer.h"
#include "ui/text/CroppedLabel.h"

namespace korvadia {

MessageUiItemRenderer::MessageUiItemRenderer() : AbstractItemRenderer(make<AnchorLayout>()) {
    _sheet = add<LayoutGroup>(column({.gap = scaled(8), .padding = scaled(15), .across = Align::stretch}));
    auto* const head = _sheet->add<LayoutGroup>(row({.gap = scaled(10), .across = Align::center}));
    _author = head->add<CroppedLabel>("", "BOLD BLACK_TEXT NO_GLOW");
    _author->anchor().percentWidth(100);
    _date = head->add<Label>("", "SMALL_TEXT BLACK_TEXT NO_GLOW");
    _readIcon = head->add<AssetLoadedImage>("icon_message_opened");
    _readIcon->set_scale(0.7);
    _text = _sheet->add<BBIconsTextFieldTextRenderer>(Markup(), "MULTILINE BLACK_TEXT NO_GLOW");
    // The optional stays empty until here because the helper needs an existing _text.
    _links.emplace(*_text);
    _text->on(TextFieldTextRendererLinkClickHelper::LINK, this,
              [this](const std::string& action) { bubble(TEXT_LINK_TRIGGERED, action); });
}

void MessageUiItemRenderer::show(const Message& message) {
    const double near = 0, far = scaled(50);
    // The wide margin goes opposite the writer's side. Both margins are set on each call, so none
    // remains from the message shown before.
    _sheet->anchor().left(message.isOwnMessage ? far : near).right(message.isOwnMessage ? near : far);
    _sheet->set_background(ground(message.isOwnMessage ? "hint_bg" : "light_box_background"));
    _author->set_text(message.author);
    _date->set_text(DateUtils::getColloquialDate(message.createdAt));
    setShown(*_readIcon, message.isOwnMessage && message.hasBeenRead);
    _text->set_markup(BBCodeTransformHelper::transform(message.text, message.isOfGame));
}

}  // namespace korvadia
