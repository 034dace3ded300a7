#include "engine/interface/Clipboard.h"

#include <SDL.h>

#include <memory>

namespace engine {

std::string Clipboard::Text() const {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return own;
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), &SDL_free);
  return text ? text.get() : "";
}

void Clipboard::SetText(const std::string& value) {
  own = value;
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(value.c_str());
}

}  // namespace engine
