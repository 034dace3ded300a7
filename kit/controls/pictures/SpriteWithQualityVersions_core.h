#pragma once

#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/services/media/QualitySettings_core.h"

namespace game {

/// The prefix and the suffix of a picture's name at one level of quality.
struct SpriteQualityVersion_core {
  std::string Prefix;
  std::string Suffix;
  QualitySetting_core QualityType;
};

/// Shows, in the WorldPicture of its node, the version of a picture that was drawn for a level of quality.
class SpriteWithQualityVersions_core : public engine::Component {
public:
  std::string SpriteName;

  void SetVersions(std::vector<SpriteQualityVersion_core> value) { versions = std::move(value); }
  /// Shows the version for this level. If there is none, an error is logged and nothing changes.
  void LoadVersion(QualitySetting_core qualityType);
  void ClearSprite();

private:
  std::vector<SpriteQualityVersion_core> versions;
};

}  // namespace game
