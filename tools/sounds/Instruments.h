#pragma once

#include <span>

#include "tools/sounds/Ears.h"
#include "tools/sounds/Note.h"

namespace sounds {

/// Plays notes together. The same notes sound the same in every build.
Ears Play(std::span<const Note> notes);

}  // namespace sounds
