#pragma once

namespace korvadia {

// Which end of a paged list goes on.
enum class LoadingDirection { previous, next };

}  // namespace korvadia
