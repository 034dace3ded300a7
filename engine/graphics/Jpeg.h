#pragma once

#include <string>
#include <string_view>

#include "engine/graphics/Image.h"

namespace engine {

bool IsJpeg(std::string_view bytes);
/// Reads an image from the bytes of a JPEG file. Throws if the bytes are invalid.
Image ReadJpeg(std::string_view bytes);
/// The bytes of a JPEG file. Alpha is dropped. `quality` is from 1 to 100.
std::string WriteJpeg(const Image& image, int quality = 75);

}  // namespace engine
