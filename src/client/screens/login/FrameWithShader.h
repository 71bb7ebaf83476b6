#pragma once

#include "ui/Kit.h"

namespace korvadia {

class TitleWithOrnamentalLine;

// A panel over a shade, with a title, a button to close it, its content, and perhaps a control below that. It is as
// large as the stage.
class FrameWithShader : public LayoutGroup {
public:
    static constexpr EventId<> CLOSE{"CLOSE_FRAME_WITH_SHADER"};  // bubbles

    FrameWithShader();

    void set_titleText(std::string text);
    void set_closeButtonStyle(const std::string& styleName);
    // Each setter disposes the old content.
    Control* get_innerContent() const { return _innerContent; }
    void set_innerContent(Ref<Control> content);
    void set_bottomContent(Ref<Control> content);

private:
    void replace(Control*& place, Ref<Control> content);

    TitleWithOrnamentalLine* _title;
    Control* _closeButton = nullptr;
    Control* _innerContent = nullptr;
    Control* _bottomContent = nullptr;
};

}  // namespace korvadia
