#include "tools/sounds/music/Orchestra.h"

#include <fluidsynth.h>

#include <algorithm>
#include <cmath>
#include <iterator>
#include <map>
#include <memory>
#include <stdexcept>
#include <vector>

namespace sounds {
namespace {

/// The recorded instrument of a player, and how it is mixed.
struct Seat {
  Player Plays;
  int Program;
  /// The place in the stereo sound, from -1 (left) to 1 (right).
  double Side;
  /// The loudness relative to the other instruments. All are recorded almost equally loud.
  double Loudness = 1;
  /// Seconds until a tone is clearly heard. The tone begins this much before its beat.
  double Swelling = 0;
  /// By how much the cutoff frequency of the instrument's low-pass filter is raised, in hundredths of a semitone.
  int Brightness = 0;
  /// The MIDI note number of an instrument with only one tone; 0 for all others.
  int Key = 0;
};

constexpr int Percussion = 128;

constexpr Seat Seats[] = {
    {.Plays = Player::Guitar, .Program = 24, .Side = -0.3},
    {.Plays = Player::Harp, .Program = 46, .Side = 0.3, .Loudness = 1.4, .Brightness = 1800},
    {.Plays = Player::Dulcimer, .Program = 15, .Side = -0.2, .Loudness = 2.2},
    {.Plays = Player::Flute, .Program = 73, .Side = 0.15, .Swelling = 0.025},
    {.Plays = Player::Recorder, .Program = 74, .Side = 0.15, .Swelling = 0.01, .Brightness = 1800},
    {.Plays = Player::Panpipe, .Program = 75, .Side = 0.1, .Swelling = 0.03},
    {.Plays = Player::Oboe, .Program = 68, .Side = -0.1, .Loudness = 0.8, .Swelling = 0.02},
    {.Plays = Player::Clarinet, .Program = 71, .Side = -0.15, .Loudness = 0.8, .Swelling = 0.03},
    {.Plays = Player::Cello, .Program = 42, .Side = 0.25, .Swelling = 0.09},
    {.Plays = Player::Strings, .Program = 48, .Side = 0, .Swelling = 0.05},
    {.Plays = Player::Plucked, .Program = 45, .Side = 0.2, .Loudness = 0.8, .Swelling = 0.03},
    {.Plays = Player::Drum, .Program = 116, .Side = -0.1, .Key = 45},
    {.Plays = Player::Tambourine, .Program = Percussion, .Side = 0.3, .Key = 54}};

struct Event {
  size_t At;
  int Channel;
  int Key;
  /// How hard the key is pressed, from 1 to 127; 0 ends a tone.
  int Strength;
};

/// Converts loudness to the strength of a key press. The loudness grows with the square of the strength. A plain note
/// has 80, which leaves room for louder ones.
int strengthOf(double loudness) {
  return std::clamp(static_cast<int>(std::lround(80 * std::sqrt(loudness))), 1, 127);
}

std::vector<Event> eventsOf(std::span<const Tone> tones) {
  std::vector<Event> events;
  /// The index of the event that ends the last tone of a key, by channel and key.
  std::map<std::pair<int, int>, size_t> ends;
  for (const auto& tone : tones) {
    const auto seat = std::ranges::find(Seats, tone.Plays, &Seat::Plays);
    const auto channel = static_cast<int>(seat - Seats);
    const int key = seat->Key != 0 ? seat->Key : tone.Key;
    const auto start = static_cast<size_t>((tone.At - seat->Swelling) * Rate);
    // The last tone of a key must end before the next one begins.
    const auto [last, isFirst] = ends.try_emplace({channel, key}, events.size() + 1);
    if (!isFirst) {
      events[last->second].At = std::min(events[last->second].At, start - 1);
      last->second = events.size() + 1;
    }
    events.push_back({start, channel, key, strengthOf(tone.Loudness * seat->Loudness)});
    events.push_back({static_cast<size_t>((tone.At + tone.Length) * Rate), channel, key, 0});
  }
  std::ranges::sort(events, {}, &Event::At);
  return events;
}

class Synthesizer {
public:
  explicit Synthesizer(const std::filesystem::path& instruments) {
    fluid_settings_setnum(settings.get(), "synth.sample-rate", Rate);
    fluid_settings_setint(settings.get(), "synth.reverb.active", 0);
    fluid_settings_setint(settings.get(), "synth.chorus.active", 0);
    fluid_settings_setint(settings.get(), "synth.polyphony", 1024);
    synth.reset(new_fluid_synth(settings.get()));
    const int font = fluid_synth_sfload(synth.get(), instruments.c_str(), 1);
    if (font == FLUID_FAILED) throw std::runtime_error("There are no instruments in " + instruments.string());
    for (int channel = 0; channel < static_cast<int>(std::size(Seats)); ++channel) {
      const auto& seat = Seats[channel];
      const bool isPercussion = seat.Program == Percussion;
      fluid_synth_set_channel_type(synth.get(), channel, isPercussion ? CHANNEL_TYPE_DRUM : CHANNEL_TYPE_MELODIC);
      fluid_synth_program_select(synth.get(), channel, font, isPercussion ? Percussion : 0,
                                 isPercussion ? 0 : seat.Program);
      // Tones fade slowly, like those of strings that aren't damped.
      fluid_synth_set_gen(synth.get(), channel, GEN_VOLENVDECAY, 1800);
      fluid_synth_set_gen(synth.get(), channel, GEN_FILTERFC, static_cast<float>(seat.Brightness));
      fluid_synth_cc(synth.get(), channel, Pan, static_cast<int>(std::lround(64 + 63 * seat.Side)));
    }
  }

  void Play(const Event& event) {
    if (event.Strength == 0) {
      fluid_synth_noteoff(synth.get(), event.Channel, event.Key);
    } else {
      fluid_synth_noteon(synth.get(), event.Channel, event.Key, event.Strength);
    }
  }

  void Record(StereoSound& stereo, size_t end) {
    const size_t start = stereo[0].size();
    for (auto& channel : stereo) channel.resize(end);
    fluid_synth_write_float(synth.get(), static_cast<int>(end - start), stereo[0].data(), static_cast<int>(start), 1,
                            stereo[1].data(), static_cast<int>(start), 1);
  }

private:
  static constexpr int Pan = 10;

  template <auto Free>
  struct With {
    void operator()(auto* thing) const { Free(thing); }
  };
  std::unique_ptr<fluid_settings_t, With<delete_fluid_settings>> settings{new_fluid_settings()};
  std::unique_ptr<fluid_synth_t, With<delete_fluid_synth>> synth;
};

}  // namespace

StereoSound Play(std::span<const Tone> tones, const std::filesystem::path& instruments) {
  Synthesizer synthesizer(instruments);
  StereoSound stereo;
  for (const auto& event : eventsOf(tones)) {
    synthesizer.Record(stereo, event.At);
    synthesizer.Play(event);
  }
  constexpr size_t Ringing = 3 * Rate;
  synthesizer.Record(stereo, stereo[0].size() + Ringing);
  return stereo;
}

}  // namespace sounds
