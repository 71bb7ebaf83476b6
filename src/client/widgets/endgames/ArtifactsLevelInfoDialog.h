#pragma once

#include "models/domination/StaticAllianceArtifactLevelDistributionModel.h"
#include "ui/dialogs/LayoutableDialog.h"

namespace korvadia {

struct ArtifactsLevelInfoDialogData : DialogData {
    explicit ArtifactsLevelInfoDialogData(Ref<StaticAllianceArtifactsLevelDistributionData> levels)
        : artifactLevelInfoData(std::move(levels)) {}
    Ref<LayoutableDialog> createDialog() const override;

    const Ref<StaticAllianceArtifactsLevelDistributionData> artifactLevelInfoData;
};

// Explains which members of an alliance win how many levels of the world's artifact.
class ArtifactsLevelInfoDialog : public LayoutableDialog {
    void createComponents() override;
};

}  // namespace korvadia
