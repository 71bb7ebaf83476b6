#pragma once

#include <optional>
#include <string>

#include "core/Json.h"
#include "core/Signal.h"
#include "ui/lists/ListItems.h"

namespace korvadia {

// What a published report hides.
struct ReportPublishingOptions {
    explicit ReportPublishingOptions(Json options = {});

    bool isToHideAttackUnits;
    bool isToHideDefenseUnits;
    bool isToHideResources;
    bool isToHidePaidSilver;
    bool isToHideBuildings;
    bool isToHideGod;
};

struct ReportDetailVO;

// A report in a list.
struct ReportData : ISharedItemLoadingData {
    static constexpr std::string_view STATUS_UNREAD = "new", STATUS_READ = "read";

    explicit ReportData(Json entry = {});
    ~ReportData() override;
    void update(Json entry, const IPage&) override { read(entry); }
    void readHead(Json entry);  // a value that `entry` lacks stays
    static bool compareById(const Ref<ReportData>& a, const Ref<ReportData>& b) { return a->id > b->id; }

    bool get_isPublished() const { return !publicId.empty() || publishingOptions; }
    bool get_isPublishable() const;

    int getTimestamp() const override { return timestamp; }
    std::string getTextureId() const override { return iconTextureId; }
    std::string getSubject() const override { return subject; }
    std::string getStatus() const override { return status; }

    int id = 0;
    std::string subject;
    std::string reportType;
    std::string reportClass;  // decides whether the report can be published
    int timestamp = 0;
    std::string fightResultDot;
    std::string status;
    std::string iconTextureId;  // the icon of the status, unless it is set to another one
    std::string publicId;
    std::optional<ReportPublishingOptions> publishingOptions;
    Ref<ReportDetailVO> detailVO;  // null until the whole report was read
    bool isLinkedReport = false;   // a report that somebody has published, opened from a link
    Signal<> changedSignal;

private:
    void read(Json entry);
};

}  // namespace korvadia
