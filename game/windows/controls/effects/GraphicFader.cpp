#include "game/windows/controls/effects/GraphicFader.h"

#include "engine/graphics/WorldPicture.h"
#include "engine/interface/Graphic.h"
#include "engine/interface/Properties.h"
#include "engine/motion/Motion.h"
#include "engine/scene/Node.h"

namespace game {

namespace {

engine::Property<float> alphaOf(engine::WorldPicture& sprite) {
  static constexpr auto Color = engine::Material::Color;
  return {.Owner = sprite,
          .Name = "alpha",
          .Get = [&sprite] { return sprite.Color(Color).a; },
          .Set =
              [&sprite](const float& value) {
                sprite.SetColor(Color, {glm::vec3(sprite.Color(Color)), value});
              }};
}

}  // namespace

void GraphicFader::Add(engine::Graphic& graphic) {
  members.push_back({graphic.GetNode(), engine::AlphaOf(graphic)});
}

void GraphicFader::Add(engine::WorldPicture& sprite) {
  members.push_back({sprite.GetNode(), alphaOf(sprite)});
}

void GraphicFader::switchAll(bool on) {
  GetNode().SetActive(on);
  for (const auto& member : members) {
    if (member.Node) member.Node->SetActive(on);
  }
}

void GraphicFader::show(float alpha, double duration) {
  switchAll(true);
  // A node above is inactive, so an animation would not be seen.
  if (!GetNode().IsActive()) return SetAlphaInstant(alpha);
  for (const auto& member : members) engine::Move(member.Alpha, alpha, {.Duration = duration});
}

void GraphicFader::Hide(double duration) {
  if (!GetNode().IsActive() || duration <= 0) {
    SetAlphaInstant(0);
    return switchAll(false);
  }
  engine::Motion fading;
  for (const auto& member : members) fading = engine::Move(member.Alpha, 0, {.Duration = duration});
  fading.SetCompletion(engine::BoundTo(*this, [this] { switchAll(false); }));
}

void GraphicFader::SetAlphaInstant(float alpha) {
  for (const auto& member : members) {
    if (!member.Node) continue;
    engine::StopMotions(*member.Alpha.Owner, member.Alpha.Name);
    member.Alpha.Set(alpha);
  }
}

}  // namespace game
