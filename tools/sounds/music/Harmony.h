#pragma once

#include <array>
#include <string>
#include <vector>

namespace sounds {

/// The keys of the bass and of the three notes above it, from the lowest up. 60 is c4.
using Chord = std::array<int, 4>;

/// The key of a note such as "f#5". Without a number, it's that of the lowest octave.
int KeyOf(const std::string& name);

/// Chooses the keys of each chord so that the voices move by small steps, and not all in the same direction.
std::vector<Chord> LeadVoices(const std::vector<std::string>& names);

}  // namespace sounds
