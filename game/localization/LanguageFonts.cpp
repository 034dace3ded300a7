#include "game/localization/LanguageFonts.h"

#include <algorithm>

#include "engine/graphics/Fonts.h"
#include "engine/scene/Scene.h"
#include "game/foundation/GlobalPrefs_core.h"

namespace game {

namespace {

constexpr std::pair<Language, std::string_view> Codes[] = {
    {Language::ChineseSimplified, "zh"},
    {Language::ChineseTraditional, "zh-Hant"},
    {Language::Japanese, "ja"},
    {Language::Korean, "ko"},
};

void apply(engine::Scene& scene, Language language) {
  const auto* found = std::ranges::find(Codes, language, [](const auto& entry) { return entry.first; });
  scene.Service<engine::Fonts>().SetLanguage(found == std::end(Codes) ? "" : found->second);
}

}  // namespace

LanguageFonts::LanguageFonts(engine::Scene& scene) {
  auto& prefs = GlobalPrefs_core::Instance();
  apply(scene, prefs.Language());
  languageChange = prefs.OnLanguageChanged.Subscribe([&scene](Language language) { apply(scene, language); });
}

}  // namespace game
