#pragma once

#include <stdexcept>
#include <string>

namespace korvadia::practice {

// Thrown by whatever answers a call to turn it down.
struct Refusal : std::runtime_error {
    explicit Refusal(const std::string& message, std::string status = "error")
        : std::runtime_error(message), status(std::move(status)) {}

    std::string status;
};

}  // namespace korvadia::practice
