/*
 * Builds a player's token from layered pictures and animates it. `Setup` stores the colour and
 * whether teams play, and `showTeamMark` reads both again when the colourblind setting changes.
 * Fading works on the group `Whole` and pulsing on the scale of the node, so each can be stopped
 * without ending the other.
 */
#include "game/gameplay/forum/fishmarket/PlayerCrest.h"

#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/motion/Places.h"
#include "game/catalogue/SpritesManager.h"
#include "game/foundation/GlobalPrefs_core.h"
#include "game/gameplay/controller/PlayerColors.h"
#include "game/windows/look/Controls.h"

namespace game {

namespace {

constexpr double CrestFadeTime = 0.4;
constexpr double PulseTime = 1.4;
constexpr float LargestCrestScale = 1.05f;
constexpr float SmallestCrestScale = 0.95f;

}  // namespace

void PlayerCrest::OnCreated() {
  Listen(GlobalPrefs_core::Instance().ColorblindModeOn.OnChanged, [this](bool) { showTeamMark(); });
}

void PlayerCrest::Setup(game::PlayerColor color, bool teamPlay) {
  playerColor = color;
  isTeamPlay = teamPlay;
  Sign->SetPicture(SpritesManager::GetPlayerIcon(color));
  Sign->SetColor(TintOf(color, isTeamPlay));
  showTeamMark();
}

void PlayerCrest::showTeamMark() {
  const bool isShown = isTeamPlay && GlobalPrefs_core::Instance().ColorblindModeOn.Get();
  TeamMark->GetNode().SetActive(isShown);
  // Before `Setup`, `isTeamPlay` is false, so no icon is requested for the invalid colour.
  if (!isShown) return;
  TeamMark->SetPicture(SpritesManager::GetTeamIcon(playerColor));
  TeamMark->SetColor(TintOfPartner(playerColor));
}

void PlayerCrest::SetAlpha(float alpha, bool animating) {
  if (animating && GetNode().IsActive()) {
    engine::Move(engine::AlphaOf(*Whole), alpha, {.Duration = CrestFadeTime});
  } else {
    // A fade that is still running would overwrite the alpha set here, so it has to end first.
    engine::StopMotions(*Whole);
    Whole->SetAlpha(alpha);
  }
}

void PlayerCrest::StartScaleAnimation() {
  const auto scale = engine::LocalScale(GetNode());
  auto pulse = engine::Sequence(*this);
  // Growing to 1.05 and shrinking to 0.95 take 1.4 seconds each, so a full beat lasts 2.8 seconds
  // and repeats until it is stopped.
  for (const float size : {LargestCrestScale, SmallestCrestScale}) {
    pulse.Append(engine::Move(scale, glm::vec3(size), {.Duration = PulseTime, .Curve = engine::Ease::Smooth}));
  }
  pulse.Repeat();
}

void PlayerCrest::StopScaleAnimation() {
  // The pulse has no end of its own. It must stop before the token glides back from its present
  // scale to 1, or both would set the scale.
  engine::StopMotions(*this);
  engine::Move(engine::LocalScale(GetNode()), glm::vec3(1), {.Duration = PulseTime});
}

PlayerCrest& AddPlayerCrest(engine::Node& parent) {
  engine::Node& node = look::AddBox(parent, "Crest").GetNode();
  const auto addLayer = [&](std::string name, std::string_view picture, float margin) -> engine::PictureView& {
    auto& layer = look::AddPicture(node, std::move(name), picture);
    layer.GetRectangle().Stretch(glm::vec4(margin));
    layer.SetTakesHits(false);
    return layer;
  };
  auto& crest = node.Add<PlayerCrest>();
  crest.Whole = node.Add<engine::ElementGroup>();
  addLayer("Stone", "fishmarket_token", 0);
  crest.Sign = addLayer("Sign", "ic_player_1", 9);
  crest.TeamMark = addLayer("Team", "bg_player_frame_team_1", 0);
  auto& mark = crest.TeamMark->GetRectangle();
  // With no margins, the mark fills exactly this part of the token: 45 percent of its width and
  // height, in the lower right corner.
  mark.SetAnchors({0.55f, 0}, {1, 0.45f});
  return crest;
}

}  // namespace game
