/*
 * Puts a picture's name together from SpriteName and the prefix and suffix listed for a quality. A
 * new SpriteName or list has no effect on the view until LoadVersion is called again.
 */
#include "kit/controls/pictures/SpriteWithQualityVersions_core.h"

#include <algorithm>

#include "engine/graphics/WorldPicture.h"
#include "engine/scene/Node.h"
#include "game/foundation/DebugLogger_core.h"

namespace game {

void SpriteWithQualityVersions_core::LoadVersion(QualitySetting_core qualityType) {
  // If a quality is listed twice, the first entry counts.
  const auto version = std::ranges::find(versions, qualityType, &SpriteQualityVersion_core::QualityType);
  if (version == versions.end()) {
    DebugLogger_core::LogError("There is no picture of this quality");
    return;
  }
  if (auto* picture = GetNode().Find<engine::WorldPicture>()) {
    picture->SetPicture(version->Prefix + SpriteName + version->Suffix);
  }
}

void SpriteWithQualityVersions_core::ClearSprite() {
  if (auto* picture = GetNode().Find<engine::WorldPicture>()) picture->SetPicture("");
}

}  // namespace game
