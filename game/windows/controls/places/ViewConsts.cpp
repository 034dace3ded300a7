/*
 * Keeps the first component created as the shared instance; another one created while it exists
 * destroys itself.
 */
#include "game/windows/controls/places/ViewConsts.h"

namespace game {

namespace {

engine::Ref<ViewConsts> instance;

}  // namespace

ViewConsts* ViewConsts::Instance() {
  return instance.Get();
}

void ViewConsts::OnCreated() {
  if (instance) {
    Destroy();
  } else {
    instance = *this;
  }
}

}  // namespace game
