/*
 * Looks up pictures by name in the scene's picture service, and derives the names of the confirm
 * button's icons from the button type.
 */
#include "game/services/media/SpritesManager_core.h"

#include "engine/graphics/Pictures.h"
#include "engine/scene/Scene.h"
#include "game/foundation/EnumNames.h"

namespace game {

const engine::Picture* SpritesManager_core::GetSprite(std::string_view spriteName) {
  return spriteName.empty() ? nullptr : &engine::Scene::Current().Service<engine::Pictures>().Find(spriteName);
}

const engine::Picture* SpritesManager_core::FindSprite(std::string_view spriteName) {
  // Has() is asked first because GetSprite would give a placeholder for an unknown name, not null.
  const bool exists = engine::Scene::Current().Service<engine::Pictures>().Has(spriteName);
  return exists ? GetSprite(spriteName) : nullptr;
}

const engine::Picture* SpritesManager_core::GetConfirmButtonIconSprite(
    LocalizationHelper_core::ConfirmButtonTextType buttonType) {
  using Type = LocalizationHelper_core::ConfirmButtonTextType;
  if (buttonType == Type::NoType) return nullptr;
  // Icons follow the pattern "ic_" plus the type's name in lower case; BuyMoreInfo is the
  // exception.
  return GetSprite(buttonType == Type::BuyMoreInfo ? "ic_buy_2" : "ic_" + LowerNameOf(buttonType));
}

}  // namespace game
