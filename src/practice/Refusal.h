#pragma once

#include <stdexcept>
#include <string>

namespace korvadia::practice {

// Thrown to refuse a call, with the text for the player.
struct Refusal : std::runtime_error {
    explicit Refusal(const std::string& message, std::string status = "error")
        : std::runtime_error(message), status(std::move(status)) {}

    std::string status;
};

}  // namespace korvadia::practice
