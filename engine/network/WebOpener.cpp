#include "engine/network/WebOpener.h"

#include <SDL_error.h>
#include <SDL_misc.h>

#include <boost/algorithm/string/predicate.hpp>
#include <string>

#include "engine/storage/Log.h"

namespace engine {

bool WebOpener::OpenURL(std::string_view link) {
  if (!boost::istarts_with(link, "https://") && !boost::istarts_with(link, "http://")) {
    LogWarning("Not a link to the web: \"{}\"", link);
    return false;
  }
  // SDL hands the link to the browser as one argument: no shell reads it.
  if (SDL_OpenURL(std::string(link).c_str()) == 0) return true;
  LogWarning("The link \"{}\" cannot be opened: {}", link, SDL_GetError());
  return false;
}

}  // namespace engine
