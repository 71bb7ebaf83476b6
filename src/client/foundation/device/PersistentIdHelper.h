#pragma once

#include <string>

namespace korvadia {

struct PersistentIdHelper {
    static std::string get_installationId();  // made at first use
};

}  // namespace korvadia
