/*
 * Fills a titled banner box with rewards, one below the other. Rewards from addReward stay, while
 * showArtifact keeps a single one that it replaces at each call.
 */
#include "widgets/endgames/RewardBox.h"

#include "foundation/texts/Underscore.h"
#include "models/gods/DataArtifacts.h"
#include "models/inventory/InventoryItems.h"
#include "widgets/endgames/PowerIconInSlotWithText.h"

namespace korvadia {

RewardBox::RewardBox(const std::string& bannerTextureName) : BannerBox(bannerTextureName) {
    set_title(_gettext("Rewards:"));
    setPadding(scaled(14), scaled(20), scaled(20), scaled(20));
}

PowerIconInSlotWithText* RewardBox::addReward(const std::string& textureId, std::string title,
                                              std::string description) {
    // setPower takes an item, so a temporary one carries the texture id; it lives only until this
    // method returns.
    UnknownItem picture;
    picture.set_textureId(textureId);
    auto* const reward = add<PowerIconInSlotWithText>();
    reward->anchor().percentWidth(100);
    reward->setPower(picture);
    reward->setTitle(std::move(title));
    reward->setDescription(std::move(description));
    return reward;
}

void RewardBox::showArtifact(const std::string& id) {
    // The pointer is cleared along with the removal, so an id without an artifact leaves no reward
    // and no stale pointer.
    if (_artifact) std::exchange(_artifact, nullptr)->removeFromParent(true);
    // The artifact is appended, so it comes last only if the other rewards were added before.
    if (const auto artifact = DataArtifacts::getArtifactData(id))
        _artifact = addReward(artifact->rewardTextureId, artifact->title, artifact->effect);
}

}  // namespace korvadia
