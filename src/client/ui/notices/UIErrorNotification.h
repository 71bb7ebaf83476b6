#pragma once

#include <vector>

#include "messages/AError.h"
#include "ui/notices/NotificationUI.h"

namespace korvadia {

// An error with its buttons. Tells the target of the one that is tapped.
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
