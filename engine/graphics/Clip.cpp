#include "engine/graphics/Clip.h"

#include <fmt/format.h>

#include <algorithm>
#include <glm/common.hpp>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace engine {

namespace {

ClipKey readKey(const nlohmann::ordered_json& entry, ClipKey key) {
  const auto read = [&](const char* name, auto& value) {
    if (entry.contains(name)) entry.at(name).get_to(value);
  };
  const auto readPair = [&](const char* name, glm::vec2& value) {
    if (entry.contains(name)) value = {entry.at(name).at(0).get<float>(), entry.at(name).at(1).get<float>()};
  };
  const float before = key.Time;
  entry.at("time").get_to(key.Time);
  if (key.Time < before) throw std::runtime_error("its keys are not in order");
  readPair("position", key.Position);
  read("rotation", key.Rotation);
  readPair("scale", key.Scale);
  read("alpha", key.Alpha);
  read("picture", key.Picture);
  return key;
}

}  // namespace

ClipKey ClipPart::At(float time) const {
  const auto next = std::ranges::upper_bound(Keys, time, {}, &ClipKey::Time);
  if (next == Keys.begin()) return *next;
  ClipKey key = *std::prev(next);
  if (next == Keys.end()) return key;
  const float share = (time - key.Time) / (next->Time - key.Time);
  key.Position = glm::mix(key.Position, next->Position, share);
  key.Rotation = glm::mix(key.Rotation, next->Rotation, share);
  key.Scale = glm::mix(key.Scale, next->Scale, share);
  key.Alpha = glm::mix(key.Alpha, next->Alpha, share);
  return key;
}

std::vector<Clip> ReadClips(std::string_view json) {
  std::vector<Clip> clips;
  const auto list = nlohmann::ordered_json::parse(json);
  for (const auto& [name, parts] : list.items()) {
    Clip& clip = clips.emplace_back();
    clip.Name = name;
    for (const auto& [part, keys] : parts.items()) {
      clip.Parts.push_back({part, {}});
      auto& read = clip.Parts.back().Keys;
      try {
        for (const auto& key : keys) read.push_back(readKey(key, read.empty() ? ClipKey() : read.back()));
        if (read.empty()) throw std::runtime_error("it has no keys");
      } catch (const std::exception& error) {
        throw std::runtime_error(fmt::format("clip \"{}\", part \"{}\": {}", name, part, error.what()));
      }
      clip.Seconds = std::max(clip.Seconds, read.back().Time);
    }
  }
  return clips;
}

}  // namespace engine
