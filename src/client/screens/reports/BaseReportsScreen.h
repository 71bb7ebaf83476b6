#pragma once

#include "models/reports/ReportData.h"
#include "ui/boxes/FrameWithText.h"
#include "ui/lists/PagedList.h"
#include "ui/navigation/BaseOverlayFrameScreen.h"

namespace korvadia {

// A list of reports. A tap opens a report or, in the choosing mode, publishes or unpublishes it.
class BaseReportsScreen : public BaseOverlayFrameScreen {
public:
    static constexpr EventId<Ref<ReportData>> OPEN_REPORT{"openReport"}, CHOOSE_REPORT{"chooseReport"};

    PagedList& get_list() const { return *_list; }

protected:
    explicit BaseReportsScreen(std::string title);
    void place(LayoutGroup& body, PagedList& list);  // `body` is the group that contains the list
    void showNotice(const std::string& text);        // the notice stands above the list; an empty text takes no room
    bool hasReports() const;

    bool _isChoosing = false;

private:
    FrameWithText* const _notice = add<FrameWithText>("", "light_box_background");
    PagedList* _list = nullptr;
};

}  // namespace korvadia
