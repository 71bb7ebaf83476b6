#pragma once

#include "widgets/boxes/BannerBox.h"

namespace korvadia {

class PowerIconInSlotWithText;

// What the winners of a world get.
class RewardBox : public BannerBox {
public:
    explicit RewardBox(const std::string& bannerTextureName);

    PowerIconInSlotWithText* addReward(const std::string& textureId, std::string title, std::string description);
    void showArtifact(const std::string& id);  // as the last reward

private:
    PowerIconInSlotWithText* _artifact = nullptr;
};

}  // namespace korvadia
