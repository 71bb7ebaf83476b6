/*
 * A list row that update() fills from JSON and that answers the list's questions from its stored
 * fields.
 */
#pragma once

#include "core/Signal.h"
#include "ui/lists/ListItems.h"

namespace korvadia {

// A row of the list of published conquests.
struct ConquestData : ISharedItemLoadingData {
    void update(Json rawData, const IPage& page) override;

    int getTimestamp() const override { return timestamp; }
    std::string getTextureId() const override;
    std::string getSubject() const override { return subject; }
    std::string getStatus() const override { return status; }
    bool get_isPublished() const { return !publicId.empty(); }

    int units_id = 0;
    std::string conquerorTownName, defenderTownName, defenderName;
    std::string subject, status;
    int timestamp = 0;
    std::string publicId;
    // Dispatched at the end of update(), when the fields already hold the new values.
    Signal<> changedSignal;
};

}  // namespace korvadia
