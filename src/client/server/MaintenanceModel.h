#pragma once

#include <string>

#include "server/sync/BaseUpdatableModel.h"

namespace korvadia {

// An update of the world's server, announced ahead.
struct MaintenanceNotification : Counted {
    static Ref<MaintenanceNotification> parse(Json raw) {
        auto notification = make<MaintenanceNotification>();
        notification->message = raw["message"].text();
        notification->timestamp = raw["timestamp"].integer();
        return notification;
    }
    bool get_isUpdateUpcoming() const { return timestamp > 0; }

    std::string message;
    int timestamp = 0;
};

class MaintenanceModel : public BaseUpdatableModel<MaintenanceNotification> {
public:
    void initialize(Json initialData) override;
    void reset() override;
    Ref<MaintenanceNotification> get_updateNotification() const;  // null if no update is announced
};

}  // namespace korvadia
