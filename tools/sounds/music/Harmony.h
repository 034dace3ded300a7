#pragma once

#include <array>
#include <string>
#include <vector>

namespace sounds {

/// The keys of the bass and of the three notes above it, from the lowest up. 60 is c4.
using Chord = std::array<int, 4>;

/// Of a name such as "f#5", which may end after its letter and sign: then it is that of the lowest octave.
int KeyOf(const std::string& name);

/// Lays out the chords so that their voices go on by small steps, and not all the same way.
std::vector<Chord> LeadVoices(const std::vector<std::string>& names);

}  // namespace sounds
