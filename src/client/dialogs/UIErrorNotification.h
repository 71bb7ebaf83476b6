#pragma once

#include <string>
#include <vector>

#include "controls/Control.h"
#include "server/ErrorManager.h"

namespace korvadia {

class DialogBackground;
class Image;
class KorvaTextFieldTextRenderer;
class LayoutGroup;
class Quad;
class TitleWithOrnamentalLine;
struct ErrorNotificationButtonData;

// A panel with a title, perhaps an icon, and a text. A key of the error texts is translated.
class NotificationUI : public Control {
public:
    static constexpr std::string_view INVALIDATION_FLAG_BUTTON_DATA = "BUTTON_DATA_INVALID";

    void setHeadlineText(const std::string& text, bool isAlreadyTranslated);
    void setContinuousText(const std::string& text, bool isAlreadyTranslated);
    void set_backgroundIconTextureName(const std::string& name);

protected:
    void initialize() override;
    void draw() override;
    void refreshData();
    virtual void refreshButtons() {}
    void refreshLayout();

    LayoutGroup* _buttonHolder = nullptr;

private:
    std::string _headlineText, _continuousText, _iconName;
    DialogBackground* _background = nullptr;
    TitleWithOrnamentalLine* _title = nullptr;
    KorvaTextFieldTextRenderer* _text = nullptr;
    Image* _icon = nullptr;
};

// The same with the buttons of an error. Tells the target of the one that is tapped.
class UIErrorNotification : public NotificationUI {
public:
    void set_buttonData(std::vector<ErrorNotificationButtonData> data);
    Signal<std::string_view> onErrorButtonClicked;

private:
    void refreshButtons() override;
    void onButtonTriggered(Ref<Counted>, Event& event);

    std::vector<ErrorNotificationButtonData> _buttonData;
};

// Shows errors above everything else, which can't be touched meanwhile.
class ErrorPanel : public ErrorDisplay {
public:
    explicit ErrorPanel(Container& layer) : _layer(layer) {}
    void show(const AError& error) override;
    void close() override;

private:
    Container& _layer;
};

}  // namespace korvadia
