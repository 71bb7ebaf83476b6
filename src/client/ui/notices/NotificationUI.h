#pragma once

#include "controls/LayoutGroup.h"

namespace korvadia {

class Label;
class ScrollContainer;
class TitleWithOrnamentalLine;

// A panel in the middle of the screen: a title, perhaps an icon, a text with markup, and room for buttons. Texts are
// keys of the error texts, or are already translated.
class NotificationUI : public LayoutGroup {
public:
    static constexpr std::string_view INVALIDATION_FLAG_BUTTON_DATA = "BUTTON_DATA_INVALID";

    NotificationUI();

    void setHeadlineText(const std::string& text, bool isAlreadyTranslated);
    void setContinuousText(const std::string& text, bool isAlreadyTranslated);
    void set_backgroundIconTextureName(const std::string& name);

    static std::string textOf(const std::string& keyOrText, bool isTranslated);

protected:
    void initialize() override;
    void draw() override;
    virtual void refreshButtons() {}

    LayoutGroup* _buttonHolder = nullptr;

private:
    void refreshData();
    void limitHeights(double stageHeight);
    void onStageResized() { invalidate(SIZE); }

    std::string _headlineText, _continuousText, _iconName;
    TitleWithOrnamentalLine* _title = nullptr;
    ScrollContainer* _body = nullptr;
    Label* _text = nullptr;
    DisplayObject* _icon = nullptr;
};

}  // namespace korvadia
