#pragma once

#include "models/reports/ReportData.h"
#include "ui/Kit.h"
#include "ui/lists/AbstractItemRenderer.h"

namespace korvadia {

class ImageWithBorder;

// A report in a list: its icon, subject and date.
class ReportItemRenderer : public BaseSingleSelectItemRenderer<ReportData> {
public:
    ReportItemRenderer();

    void set_isShowingArrow(bool isShown);
    void set_isUsingBrightTextColors(bool areBright);  // for a dark ground

private:
    void show(const ReportData& report) override;

    ImageWithBorder* _icon;
    GlowTextFieldTextRenderer *_subject, *_date;
    AssetLoadedImage* _arrow;
};

}  // namespace korvadia
