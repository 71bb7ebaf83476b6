/*
 * Keeps the announced updates from the login data; only the first record is ever handed out as the
 * announcement.
 */
#include "server/MaintenanceModel.h"

namespace korvadia {

void MaintenanceModel::initialize(Json initialData) {
    if (!initialData.has("maintenance")) return;
    // Login data with the key replaces the old records; without it they stay.
    _data.clear();
    update(initialData["maintenance"]);
}

void MaintenanceModel::reset() {
    _data.clear();
    _updateSignal.dispatch();
}

Ref<MaintenanceNotification> MaintenanceModel::get_updateNotification() const {
    for (auto& notification : records()) return &notification;
    return {};
}

}  // namespace korvadia
