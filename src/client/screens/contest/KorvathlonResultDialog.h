#pragma once

#include "messages/DialogData.h"
#include "models/contest/KorvathlonAthleteModel.h"

namespace korvadia {

std::string pointsOf(double score);  // "12.5 points"

// Tells the result of an attempt.
struct KorvathlonResultDialogData : DialogData {
    KorvathlonResultDialogData(const KorvathlonResultData& resultData, double bestScore);
    Ref<LayoutableDialog> createDialog() const override;

    const KorvathlonResultData resultData;
    const double bestScore;
};

}  // namespace korvadia
