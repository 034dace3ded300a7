#include "game/gameplay/forum/AddForum.h"

namespace game {

void AddForumSamples(Samples& /*samples*/) {}

}  // namespace game
