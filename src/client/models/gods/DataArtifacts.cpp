/*
 * Keeps a fixed table of artifact texts and turns an entry into an ArtifactVo on request. The
 * table holds the untranslated texts, and getArtifactData translates them at each call. Picture
 * names aren't stored but built from the id, so a new artifact needs a table entry and pictures
 * that follow the same naming.
 */
#include "models/gods/DataArtifacts.h"

#include <algorithm>

#include "foundation/texts/Underscore.h"

namespace korvadia {

namespace {

// The order of the fields matters: the table fills them by position, and the last two may be left
// out.
struct ArtifactTexts {
    std::string_view id, title, description, effectWithLevels;
    // An entry with four values shows its text per level here too, as Ambrosia does. A fifth value
    // replaces it, as with the 10% of Athena's Cornucopia.
    std::string_view effect = effectWithLevels;
    // Stays empty for an entry that doesn't say how the artifact is won.
    std::string_view acquire = {};
};

// clang-format off
constexpr ArtifactTexts ARTIFACTS[]{
    {DataArtifacts::ARTIFACT_ATHENAS_CORNUCOPIA, _id("Athena's Cornucopia"),
     _id("The horn of the goat that nursed Zeus. Athena keeps it now, and it has never been empty."),
     _id("Effect: Increase the storage capacity of warehouse in all cities by 1.2% per level."),
     _id("Effect: Increase the storage capacity of warehouses in all cities by 10%."),
     _id("Can be acquired by winning a domination world.")},
    {DataArtifacts::ARTIFACT_ZEUS_SPARK, _id("Zeus' Spark"),
     _id("It flew from the anvil when the Cyclopes forged the first thunderbolt, and it is still glowing."),
     _id("Effect: Adds 3 capacity to all gods' favor storage per level."),
     _id("Effect: Adds 50 capacity to all gods' favor storage."),
     _id("Can be acquired by being the first alliance to build 4 wonders in a World Wonder world.")},
    {DataArtifacts::ARTIFACT_GOLDEN_FLEECE, _id("The Golden Fleece"),
     _id("Jason took it from under the eyes of a sleepless dragon. Heroes have followed it ever since."),
     _id("Effect: Reduce heroes training coin cost by 1.2% per level."),
     _id("Effect: Training heroes costs 10% less coins."),
     _id("Can be acquired by winning an Olympus world.")},
    {DataArtifacts::ARTIFACT_SILVER_KANTHAROS, _id("Silver Kantharos"),
     _id("Dionysus left his cup to the farmer who gave him shelter. Whoever drinks from it works with a song."),
     _id("Effect: Reduce Farming village upgrade cost and time by 1% per level.")},
    {DataArtifacts::ARTIFACT_AMBROSIA, _id("Ambrosia"),
     _id("Doves carry the food of the gods to Olympus. Where a crumb falls, even a bare rock bears fruit."),
     _id("Effect: Increase small island's bonus resource production by 6% per level.")},
    {DataArtifacts::ARTIFACT_PALLADION, _id("Palladion"),
     _id("This wooden image of Athena fell from the sky to show where Troy should be built."),
     _id("Effect: Reducing city founding time by 1.4% per level.")},
};
// clang-format on

}  // namespace

std::vector<std::string> DataArtifacts::getAllIds() {
    std::vector<std::string> ids;
    // The order of the table is the order on the screen, so moving an entry moves the artifact.
    for (const auto& artifact : ARTIFACTS) ids.emplace_back(artifact.id);
    return ids;
}

std::optional<ArtifactVo> DataArtifacts::getArtifactData(std::string_view artifactId) {
    const auto texts = std::ranges::find(ARTIFACTS, artifactId, &ArtifactTexts::id);
    // An id that isn't in the table gives no value, so callers must check before they read the
    // texts.
    if (texts == std::end(ARTIFACTS)) return std::nullopt;
    const std::string id(artifactId);
    // For "ambrosia" the pictures are "effect_ambrosia" and "ambrosia_reward".
    return ArtifactVo{.title = _gettext(texts->title),
                      .textureId = "effect_" + id,
                      .rewardTextureId = id + "_reward",
                      .description = _gettext(texts->description),
                      .effect = _gettext(texts->effect),
                      .effectWithLevels = _gettext(texts->effectWithLevels),
                      .acquire = texts->acquire.empty() ? "" : _gettext(texts->acquire)};
}

}  // namespace korvadia
