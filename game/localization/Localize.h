#pragma once

#include <glm/vec4.hpp>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"
#include "game/foundation/Enums.h"
#include "game/services/platform/PlatformVerifier.h"

namespace game {

/// Shows something of the user's language on its node: whenever that is enabled, and at once when the language changes.
class LocalizedComponent : public engine::Component {
public:
  virtual void OnLocalize() = 0;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;
  /// Puts a text into the label of this node, if there are both.
  void show(std::string_view text);

private:
  bool mStarted = false;
};

/// Gives the label beside it the text of a key.
class Localize : public LocalizedComponent {
public:
  /// An empty key is taken from what the label shows.
  bool UseTextComponentValueIfLocalizeKeyEmpty = true;
  game::StringFormatType StringFormatType = game::StringFormatType::Regular;

  /// Shows the text at once.
  void SetKey(std::string_view newKey);
  const std::string& GetKey() const { return key; }
  void OnLocalize() override;

protected:
  void setLabelValue(std::string_view text);
  void takeKeyFromLabel();

  std::string key;
};

/// Has other keys on some platforms.
class PlatformDependentLocalize_core : public Localize {
public:
  std::vector<std::pair<PlatformType, std::string>> Exceptions;

protected:
  void OnEnabled() override;
};

/// Shows the texts of two keys, the second one in a colour of its own.
class TwoStringLocalize : public Localize {
public:
  glm::vec4 SecondStringColor{1};

  using Localize::SetKey;
  void SetKey(std::string_view newKey, std::string_view secondNewKey);
  void OnLocalize() override;

private:
  std::string secondKey;
};

/// A key, or a text that is the same in all languages.
struct LocalizationValue {
  std::string Value;
  bool IsKey = true;

  std::string Text() const;
};

/// Shows several texts one after the other, or where a pattern has {0}, {1} and so on.
class LocalizeMultiple : public LocalizedComponent {
public:
  LocalizationValue FormatedPattern;
  std::vector<LocalizationValue> Values;

  void OnLocalize() override;
};

/// Shows another picture in some languages.
class ChangeImageOnLanguage_core : public LocalizedComponent {
public:
  std::string DefaultSprite;
  std::vector<std::pair<Language, std::string>> LanguageSpritesPairs;

  void OnLocalize() override;
};

}  // namespace game
