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

/// Base of components that show something in the user's language. OnLocalize is called whenever the node is enabled,
/// and when the language changes.
class LocalizedComponent : public engine::Component {
public:
  virtual void OnLocalize() = 0;

protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnStarted() override;
  /// Sets the text of this node's label. Does nothing if there is no label or the text is empty.
  void show(std::string_view text);

private:
  bool mStarted = false;
};

/// Shows the translated text of a key in the label of the same node.
class Localize : public LocalizedComponent {
public:
  /// Whether an empty key is replaced by the text that the label has.
  bool UseTextComponentValueIfLocalizeKeyEmpty = true;
  game::StringFormatType StringFormatType = game::StringFormatType::Regular;

  /// Sets the key and shows its text at once.
  void SetKey(std::string_view newKey);
  const std::string& GetKey() const { return key; }
  void OnLocalize() override;

protected:
  void setLabelValue(std::string_view text);
  void takeKeyFromLabel();

  std::string key;
};

/// A Localize with other keys on some platforms.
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

/// A key, or a text that isn't translated.
struct LocalizationValue {
  std::string Value;
  bool IsKey = true;

  std::string Text() const;
};

/// Shows several texts one after the other, or filled into the placeholders {0}, {1} and so on of a pattern.
class LocalizeMultiple : public LocalizedComponent {
public:
  LocalizationValue FormatedPattern;  // Misspelt: FormattedPattern.
  std::vector<LocalizationValue> Values;

  void OnLocalize() override;
};

/// Shows a picture, which is replaced by another one in some languages.
class ChangeImageOnLanguage_core : public LocalizedComponent {
public:
  std::string DefaultSprite;
  std::vector<std::pair<Language, std::string>> LanguageSpritesPairs;

  void OnLocalize() override;
};

}  // namespace game
