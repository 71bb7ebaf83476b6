#pragma once

#include <vector>

#include "messages/AError.h"
#include "ui/notices/NotificationUI.h"

namespace korvadia {

// An error with its buttons. A tap on a button tells the button's target.
class UIErrorNotification : public NotificationUI {
public:
    void set_buttonData(std::vector<ErrorNotificationButtonData> data);
    Signal<std::string_view> onErrorButtonClicked;

private:
    void refreshButtons() override;
    void onButtonTriggered(Ref<Counted>, Event& event);

    std::vector<ErrorNotificationButtonData> _buttonData;
};

}  // namespace korvadia
