#pragma once

#include <string>

#include "core/Ref.h"

namespace korvadia {

namespace QuestState {
inline constexpr std::string_view VIABLE = "viable";  // an island quest for which the player has to choose a side
inline constexpr std::string_view RUNNING = "running", SATISFIED = "satisfied", CLOSED = "closed", ABORTED = "aborted";
}  // namespace QuestState

// A row of the quest list.
struct IQuest : Counted {
    virtual bool isEnabled() const = 0;  // whether the player can work on the quest from the active town
    virtual bool get_isRead() const = 0;
    virtual int get_id() const = 0;
    virtual std::string getTitle() const = 0;
    virtual std::string getStatus() const = 0;
    virtual std::string getImageTextureId() const = 0;
    virtual std::string getDescription() const = 0;

    bool isSameAs(const IQuest& other) const { return get_id() == other.get_id(); }
};

}  // namespace korvadia
