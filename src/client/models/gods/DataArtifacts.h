#pragma once

#include <optional>
#include <string>
#include <vector>

namespace korvadia {

// The texts of an artifact in the player's language, and its pictures.
struct ArtifactVo {
    std::string title;
    std::string textureId;
    std::string rewardTextureId;
    std::string description;
    std::string effect;
    std::string effectWithLevels;
    std::string acquire;  // how the artifact is won; may be empty
};

struct DataArtifacts {
    static constexpr const char* ARTIFACT_ATHENAS_CORNUCOPIA = "athenas_cornucopia";
    static constexpr const char* ARTIFACT_ZEUS_SPARK = "zeus_spark";
    static constexpr const char* ARTIFACT_GOLDEN_FLEECE = "golden_fleece";
    static constexpr const char* ARTIFACT_SILVER_KANTHAROS = "silver_kantharos";
    static constexpr const char* ARTIFACT_AMBROSIA = "ambrosia";
    static constexpr const char* ARTIFACT_PALLADION = "palladion";

    static std::vector<std::string> getAllIds();  // in the order in which they are shown
    static std::optional<ArtifactVo> getArtifactData(std::string_view artifactId);
};

}  // namespace korvadia
