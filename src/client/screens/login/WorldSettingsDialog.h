#pragma once

#include "models/account/World.h"
#include "ui/dialogs/LayoutableDialog.h"

namespace korvadia {

struct WorldType {
    static const WorldType* of(const World& world);  // null: this version doesn't know the world's type

    const char* id;
    std::string_view text;  // in English
    const char* icon;
};

struct WorldSettingsDialogData : DialogData {
    explicit WorldSettingsDialogData(Ref<World> worldData) : worldData(std::move(worldData)) {}
    Ref<LayoutableDialog> createDialog() const override;

    Ref<World> worldData;
};

// The settings of a world, in the master server's words.
class WorldSettingsDialog : public LayoutableDialog {
public:
    static constexpr const char* CASUAL_WOLRD = "type_casual_world";
    static constexpr const char* DOMINATION = "end_game_type_domination";
    static constexpr const char* OLYMPUS = "end_game_type_olympus";
    static constexpr const char* WORLD_WONDER = "end_game_type_world_wonder";

    const World& get_worldData() const { return *as<WorldSettingsDialogData>(_dialogData)->worldData; }

protected:
    void addComponents() override;
    void draw() override;
};

}  // namespace korvadia
