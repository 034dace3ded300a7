#pragma once

#include <string>
#include <string_view>

#include "engine/graphics/Image.h"

namespace engine {

bool IsJpeg(std::string_view bytes);
/// Throws where the bytes are no picture.
Image ReadJpeg(std::string_view bytes);
/// Without alpha, which this kind of file has not. The quality goes up to 100.
std::string WriteJpeg(const Image& image, int quality = 75);

}  // namespace engine
