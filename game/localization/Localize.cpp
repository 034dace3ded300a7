#include "game/localization/Localize.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/interface/PictureView.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/localization/ChangeCase.h"
#include "game/localization/LanguageFonts.h"
#include "game/localization/TextWithIcon_Core.h"
#include "game/services/media/ImageProcessing.h"
#include "game/services/texts/FillText.h"
#include "game/services/texts/LanguageManager.h"

namespace game {

void LocalizedComponent::OnCreated() {
  GetScene().Service<LanguageFonts>();
  Listen(LanguageManager::OnTextsChanged(), [this] {
    if (mStarted && IsEnabled()) OnLocalize();
  });
}

void LocalizedComponent::OnEnabled() {
  if (mStarted) OnLocalize();
}

void LocalizedComponent::OnStarted() {
  mStarted = true;
  OnLocalize();
}

void LocalizedComponent::show(std::string_view text) {
  if (text.empty()) return;
  if (auto* withIcons = GetNode().Find<TextWithIcon_Core>()) {
    withIcons->SetText(text);
  } else if (auto* label = GetNode().Find<engine::Label>()) {
    label->SetText(text);
  }
}

void Localize::SetKey(std::string_view newKey) {
  key = newKey;
  OnLocalize();
}

void Localize::OnLocalize() {
  if (UseTextComponentValueIfLocalizeKeyEmpty) takeKeyFromLabel();
  if (!key.empty()) setLabelValue(Translate(key));
}

void Localize::setLabelValue(std::string_view text) {
  show(ChangeCase(text, StringFormatType));
}

void Localize::takeKeyFromLabel() {
  const auto* label = GetNode().Find<engine::Label>();
  if (key.empty() && label) key = label->Text();
}

void PlatformDependentLocalize_core::OnEnabled() {
  const auto found = std::ranges::find(Exceptions, PlatformVerifier::CurrentPlatformType(),
                                       &std::pair<PlatformType, std::string>::first);
  if (found != Exceptions.end() && !found->second.empty()) key = found->second;
  Localize::OnEnabled();
}

void TwoStringLocalize::SetKey(std::string_view newKey, std::string_view secondNewKey) {
  secondKey = secondNewKey;
  Localize::SetKey(newKey);
}

void TwoStringLocalize::OnLocalize() {
  takeKeyFromLabel();
  if (key.empty()) return;
  setLabelValue(fmt::format("{}<color=#{}> {}</color>", Translate(key), ImageProcessing::RGB2Hex(SecondStringColor),
                            Translate(secondKey)));
}

std::string LocalizationValue::Text() const {
  return IsKey ? Translate(Value) : Value;
}

void LocalizeMultiple::OnLocalize() {
  std::vector<std::string> texts;
  for (const auto& value : Values) texts.push_back(value.Text());
  const bool hasPattern = FormatedPattern.Value.find_first_not_of(' ') != std::string::npos;
  show(hasPattern && !texts.empty() ? FillText(FormatedPattern.Text(), texts)
                                    : fmt::format("{}", fmt::join(texts, "")));
}

void ChangeImageOnLanguage_core::OnLocalize() {
  auto* image = GetNode().Find<engine::PictureView>();
  if (!image) return;
  const auto language = GlobalPrefs_core::Instance().Language();
  const auto found = std::ranges::find(LanguageSpritesPairs, language, &std::pair<Language, std::string>::first);
  image->SetPicture(found == LanguageSpritesPairs.end() ? DefaultSprite : found->second);
}

}  // namespace game
