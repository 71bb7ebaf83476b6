/*
 * Lays out a titled panel whose close button, inner content and bottom content can be exchanged at
 * any time. The three setters go through replace, which removes the old control and then anchors
 * the contents again.
 */
#include "screens/login/FrameWithShader.h"

#include "ui/frames/StageShade.h"
#include "ui/text/TitleWithOrnamentalLine.h"

namespace korvadia {

FrameWithShader::FrameWithShader() : LayoutGroup(make<AnchorLayout>()) {
    add<StageShade>(0.4);
    add(ground("new_dialog_bg", "frame"))->anchor().top(scaled(130)).sides(scaled(65)).bottom(scaled(100));
    _title = add<TitleWithOrnamentalLine>("TRAJAN HEADER_TEXT");
    _title->set_gap(scaled(12));
    _title->anchor().top(scaled(165)).sides(scaled(90));
    set_closeButtonStyle("BUTTON_CLOSE");
}

void FrameWithShader::set_titleText(std::string text) { _title->set_text(std::move(text)); }

void FrameWithShader::set_closeButtonStyle(const std::string& styleName) {
    const auto button = make<KorvaButton>(styleName);
    button->set_name("close");
    button->set_customTriggered(CLOSE);
    // The panel starts 130 from the top and 65 from the side. The button lies 35 further out on
    // both axes, at 95 and 30.
    button->anchor().top(scaled(130 - 35)).right(scaled(65 - 35));  // on the panel's corner, where dialogs have it, too
    replace(_closeButton, button);
}

void FrameWithShader::set_innerContent(Ref<Control> content) { replace(_innerContent, std::move(content)); }
void FrameWithShader::set_bottomContent(Ref<Control> content) { replace(_bottomContent, std::move(content)); }

// The place is a reference to the member, which is updated here. Null content just empties it.
void FrameWithShader::replace(Control*& place, Ref<Control> content) {
    if (place) place->removeFromParent(true);
    place = content ? add(content) : nullptr;
    if (_bottomContent) _bottomContent->anchor().sides(scaled(68)).bottom(scaled(103));
    if (!_innerContent) return;
    _innerContent->anchor().top(scaled(8), _title).sides(scaled(72));  // within the panel's border
    // The inner content ends at the bottom content or, without one, 18 above the panel's lower
    // edge, which is itself 100 from the bottom. This is set on each replacement because the
    // bottom content may have come or gone.
    _innerContent->anchor().bottom(_bottomContent ? 0 : scaled(100 + 18), _bottomContent);
}

}  // namespace korvadia
