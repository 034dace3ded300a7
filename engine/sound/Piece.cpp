/*
 * Decodes an Ogg Vorbis file held in memory, portion by portion, while it is being mixed. MixInto
 * takes bytes from the decoded portion and calls decode when that is used up. The position, in
 * frames, drives both: it tells which decoded bytes come next and whether the decoder has to seek.
 */
#include "engine/sound/Piece.h"

#include <SDL_mixer.h>
#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include <algorithm>
#include <cstdio>
#include <stdexcept>
#include <utility>

#include "engine/sound/SoundFile.h"

namespace engine {
namespace {

// One 16-bit sample per channel: 2 * 2 = 4 bytes, so DecodedAtOnce is 22,050 * 4 = 88,200 bytes.
constexpr int FrameSize = SoundChannels * sizeof(Sint16);
/// How much music is decoded at once, in bytes: half a second. In smaller portions, decoding would take twice the time,
/// because of cold caches.
constexpr size_t DecodedAtOnce = SoundRate / 2 * FrameSize;

}  // namespace

Piece::Piece(std::string music) : file(std::move(music)) {
  // The stream reads from the member's own bytes, so `file` must stay unchanged as long as the
  // reader exists.
  std::FILE* source = fmemopen(file.data(), file.size(), "rb");
  if (!source) throw std::runtime_error("it is empty");
  auto opened = std::make_unique<OggVorbis_File>();
  if (ov_open(source, opened.get(), nullptr, 0) != 0) {
    // ov_open takes over the stream only if it succeeds; from then on, ov_clear closes it.
    std::fclose(source);
    throw std::runtime_error("it is no Vorbis file");
  }
  reader.reset(opened.release());
  const vorbis_info& format = *ov_info(reader.get(), -1);
  if (format.rate != SoundRate || format.channels != SoundChannels) {
    throw std::runtime_error("its rate or its channels are not those of all sounds");
  }
  length = ov_pcm_total(reader.get(), -1);
}

void Piece::Close::operator()(OggVorbis_File* reader) const {
  ov_clear(reader);
  delete reader;
}

void Piece::MixInto(std::span<std::uint8_t> stream, int volume) {
  // Silent music isn't decoded. Only its position moves on.
  if (volume == 0) {
    position += static_cast<std::int64_t>(stream.size()) / FrameSize;
    return;
  }
  while (!stream.empty() && !IsOver()) {
    if (decodedAhead().empty()) decode();
    const auto next = decodedAhead().first(std::min(decodedAhead().size(), stream.size()));
    SDL_MixAudioFormat(stream.data(), next.data(), AUDIO_S16SYS, static_cast<Uint32>(next.size()), volume);
    stream = stream.subspan(next.size());
    position += static_cast<std::int64_t>(next.size()) / FrameSize;
  }
}

std::span<std::uint8_t> Piece::decodedAhead() {
  // After a silent stretch, the position may lie beyond the decoded bytes. The limit then yields
  // an empty span, and decode seeks to the position.
  const auto played = static_cast<size_t>(position - decodedFrom) * FrameSize;
  return std::span(decoded).subspan(std::min(played, decoded.size()));
}

void Piece::decode() {
  if (ov_pcm_tell(reader.get()) != position) ov_pcm_seek(reader.get(), position);
  decodedFrom = position;
  decoded.resize(DecodedAtOnce);
  size_t filled = 0;
  while (filled < decoded.size()) {
    const long got =
        ov_read(reader.get(), reinterpret_cast<char*>(decoded.data() + filled),
                static_cast<int>(decoded.size() - filled), SDL_BYTEORDER == SDL_BIG_ENDIAN, sizeof(Sint16), 1, nullptr);
    // Decoding continues after a damaged place.
    if (got == OV_HOLE) continue;
    if (got <= 0) break;
    filled += static_cast<size_t>(got);
  }
  decoded.resize(filled);
  // With nothing decoded, the piece has to count as over, or MixInto would loop forever.
  if (filled == 0) position = length;
}

double Piece::Length() const {
  return static_cast<double>(length) / SoundRate;
}

double Piece::Position() const {
  return static_cast<double>(std::min(position.load(), length)) / SoundRate;
}

}  // namespace engine
