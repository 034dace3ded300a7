#include "game/foundation/ClientAppVersion.h"

namespace game {

std::string_view ClientAppVersion() {
  return CLIENT_APP_VERSION;
}

}  // namespace game
