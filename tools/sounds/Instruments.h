#pragma once

#include <span>

#include "tools/sounds/Note.h"
#include "tools/sounds/StereoSound.h"

namespace sounds {

/// Mixes the sounds of all notes. The result is the same in every build.
StereoSound Play(std::span<const Note> notes);

}  // namespace sounds
