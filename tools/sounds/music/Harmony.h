#pragma once

#include <array>
#include <string>
#include <vector>

namespace sounds {

/// Four notes that sound together, as MIDI note numbers: the bass, and three notes above it in rising order.
using Chord = std::array<int, 4>;

/// Returns the MIDI note number of a note: 60 for "c4", the middle C. For a name without an octave, such as "f#", it
/// returns the number in the lowest octave, from 0 to 11.
int NoteNumberOf(const std::string& name);

/// Chooses the notes with which four voices play a row of chords, such as "Am", "G7" and "C/E". From chord to chord,
/// the voices move by small steps, and not all in the same direction.
std::vector<Chord> LeadVoices(const std::vector<std::string>& chordNames);

}  // namespace sounds
