/*
 * Recognizes, decodes and encodes JPEG pictures in memory with TurboJPEG. Both directions hold
 * their codec in a smart pointer, so it is destroyed also when check throws.
 */
#include "engine/graphics/Jpeg.h"

#include <fmt/format.h>
#include <turbojpeg.h>

#include <algorithm>
#include <memory>
#include <stdexcept>
#include <type_traits>

namespace engine {

namespace {

constexpr std::string_view Beginning = "\xff\xd8\xff";
/// The greatest accepted width and height, in pixels. Without this limit, a damaged header could ask for gigabytes.
constexpr int LargestJpegSide = 8192;

struct End {
  void operator()(void* codec) const { tjDestroy(codec); }
};
using Codec = std::unique_ptr<std::remove_pointer_t<tjhandle>, End>;

void check(int result, const Codec& codec) {
  // The message is read from the codec, which must therefore still exist here.
  if (result != 0) throw std::runtime_error(fmt::format("no JPEG picture: {}", tjGetErrorStr2(codec.get())));
}

}  // namespace

bool IsJpeg(std::string_view bytes) {
  return bytes.starts_with(Beginning);
}

Image ReadJpeg(std::string_view bytes) {
  const Codec codec(tjInitDecompress());
  const auto* data = reinterpret_cast<const unsigned char*>(bytes.data());
  glm::ivec2 size{};
  int subsampling = 0;
  int colors = 0;
  // Only the header is decoded here, which gives the size to check and to allocate before the
  // pixels are written.
  check(tjDecompressHeader3(codec.get(), data, bytes.size(), &size.x, &size.y, &subsampling, &colors), codec);
  if (std::max(size.x, size.y) > LargestJpegSide) {
    throw std::runtime_error(fmt::format("a picture of {} x {} is too large", size.x, size.y));
  }
  Image image(size);
  check(tjDecompress2(codec.get(), data, bytes.size(), image.Pixels.data(), size.x, 0, size.y, TJPF_RGBA, 0), codec);
  return image;
}

std::string WriteJpeg(const Image& image, int quality) {
  const Codec codec(tjInitCompress());
  // The buffer has the greatest size that TurboJPEG may need for this subsampling, so both calls
  // must name the same one. With TJFLAG_NOREALLOC the library writes straight into the string and
  // doesn't replace its memory.
  std::string bytes(tjBufSize(image.Size.x, image.Size.y, TJSAMP_420), '\0');
  auto* data = reinterpret_cast<unsigned char*>(bytes.data());
  auto size = static_cast<unsigned long>(bytes.size());
  check(tjCompress2(codec.get(), image.Pixels.data(), image.Size.x, 0, image.Size.y, TJPF_RGBA, &data, &size,
                    TJSAMP_420, quality, TJFLAG_NOREALLOC),
        codec);
  // `size` went in as the room available and came back as the length of the picture, so the unused
  // rest is cut off.
  bytes.resize(size);
  return bytes;
}

}  // namespace engine
