#pragma once

#include <span>

#include "tools/sounds/Ears.h"
#include "tools/sounds/Note.h"

namespace sounds {

/// Mixes the sounds of all notes. The result is the same in every build.
Ears Play(std::span<const Note> notes);

}  // namespace sounds
