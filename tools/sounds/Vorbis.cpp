#include "tools/sounds/Vorbis.h"

#include <vorbis/vorbisenc.h>

#include <algorithm>
#include <stdexcept>

namespace sounds {
namespace {

/// The quality of the compression, from 0 to 1. Music gets about 80 kbit per second.
constexpr float Quality = 0.2f;
constexpr size_t FramesAtOnce = 4096;

class Encoder {
public:
  Encoder() {
    vorbis_info_init(&info);
    if (vorbis_encode_init_vbr(&info, 2, Rate, Quality) != 0) throw std::runtime_error("sounds cannot be compressed");
    vorbis_analysis_init(&state, &info);
    vorbis_block_init(&state, &block);
    // The serial number is always the same, so that every build makes the same files.
    ogg_stream_init(&stream, 1);
    writeHeader();
  }
  ~Encoder() {
    ogg_stream_clear(&stream);
    vorbis_block_clear(&block);
    vorbis_dsp_clear(&state);
    vorbis_info_clear(&info);
  }
  Encoder(const Encoder&) = delete;
  Encoder& operator=(const Encoder&) = delete;

  /// Compresses samples. A count of 0 ends the file.
  void Write(const float* left, const float* right, size_t count) {
    const auto buffer = vorbis_analysis_buffer(&state, static_cast<int>(count));
    std::copy_n(left, count, buffer[0]);
    std::copy_n(right, count, buffer[1]);
    vorbis_analysis_wrote(&state, static_cast<int>(count));
    while (vorbis_analysis_blockout(&state, &block) == 1) {
      vorbis_analysis(&block, nullptr);
      vorbis_bitrate_addblock(&block);
      for (ogg_packet packet; vorbis_bitrate_flushpacket(&state, &packet) == 1;) ogg_stream_packetin(&stream, &packet);
    }
    writePages(ogg_stream_pageout);
  }

  std::string File;

private:
  void writeHeader() {
    vorbis_comment comment;
    vorbis_comment_init(&comment);
    ogg_packet packets[3];
    vorbis_analysis_headerout(&state, &comment, &packets[0], &packets[1], &packets[2]);
    for (auto& packet : packets) ogg_stream_packetin(&stream, &packet);
    vorbis_comment_clear(&comment);
    writePages(ogg_stream_flush);
  }

  void writePages(int (*next)(ogg_stream_state*, ogg_page*)) {
    for (ogg_page page; next(&stream, &page) != 0;) {
      File.append(reinterpret_cast<const char*>(page.header), page.header_len);
      File.append(reinterpret_cast<const char*>(page.body), page.body_len);
    }
  }

  vorbis_info info;
  vorbis_dsp_state state;
  vorbis_block block;
  ogg_stream_state stream;
};

}  // namespace

std::string CompressToVorbis(const StereoSound& stereo) {
  Encoder encoder;
  for (size_t i = 0; i < stereo[0].size(); i += FramesAtOnce) {
    encoder.Write(&stereo[0][i], &stereo[1][i], std::min(FramesAtOnce, stereo[0].size() - i));
  }
  encoder.Write(nullptr, nullptr, 0);
  return std::move(encoder.File);
}

}  // namespace sounds
