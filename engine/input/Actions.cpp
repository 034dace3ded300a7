#include "engine/input/Actions.h"

#include <SDL_keyboard.h>

#include <algorithm>
#include <cmath>
#include <nlohmann/json.hpp>
#include <set>
#include <stdexcept>

#include "engine/input/Input.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Log.h"

namespace engine {
namespace {

constexpr float HeldFrom = 0.5f;

struct Reading {
  float Value = 0;
  /// Whether the key or button was pressed in this frame, and perhaps released again.
  bool Tapped = false;
};

template <typename Device, typename Button>
Reading read(const Device& device, Button button) {
  return {device.IsHeld(button) ? 1.f : 0.f, device.WentDown(button)};
}

struct Reader {
  const Input& Devices;

  Reading operator()(SDL_Scancode key) const { return read(Devices.Keys(), key); }
  Reading operator()(MouseButton button) const { return read(Devices, button); }
  Reading operator()(SDL_GameControllerButton button) const {
    Reading strongest;
    for (const auto& gamepad : Devices.Gamepads()) {
      const auto reading = read(gamepad.Buttons, button);
      strongest = {std::max(strongest.Value, reading.Value), strongest.Tapped || reading.Tapped};
    }
    return strongest;
  }
  Reading operator()(SDL_GameControllerAxis axis) const {
    Reading strongest;
    for (const auto& gamepad : Devices.Gamepads()) {
      const auto value = gamepad.Axis(axis);
      if (std::abs(value) > std::abs(strongest.Value)) strongest.Value = value;
    }
    return strongest;
  }
  Reading operator()(const AxisSide& half) const { return {std::max((*this)(half.Axis).Value * half.Side, 0.f)}; }
};

bool isKey(const Binding& binding) {
  return std::holds_alternative<SDL_Scancode>(binding.Source);
}

std::set<std::string> actionsOf(const std::vector<Binding>& map) {
  std::set<std::string> actions;
  for (const auto& binding : map) actions.insert(binding.Action);
  return actions;
}

std::vector<Binding> parseKeyboardMap(std::string_view text) {
  std::vector<Binding> map;
  for (const auto& entry : nlohmann::json::parse(text)) {
    const auto key = entry.at("Key").get<std::string>();
    const auto scancode = SDL_GetScancodeFromName(key.c_str());
    if (scancode == SDL_SCANCODE_UNKNOWN) throw std::runtime_error("there is no key \"" + key + "\"");
    map.push_back({entry.at("Action"), scancode, std::clamp(entry.at("Value").get<float>(), -1.f, 1.f)});
  }
  return map;
}

}  // namespace

Actions::Actions(Scene& scene)
    : input(scene.Service<Input>()), subscription(scene.During(Phase::Input).Subscribe([this] { update(); })) {}

void Actions::Define(std::vector<Binding> newDefaults) {
  defaults = std::move(newDefaults);
  bindings = defaults;
  states.clear();
}

bool Actions::IsAnyHeld() const {
  return std::any_of(states.begin(), states.end(), [](const auto& state) { return state.second.Held; });
}

bool Actions::DidAnyGoDown() const {
  return std::any_of(states.begin(), states.end(), [](const auto& state) { return state.second.Down; });
}

std::vector<Binding> Actions::KeyboardMap() const {
  std::vector<Binding> map;
  std::copy_if(bindings.begin(), bindings.end(), std::back_inserter(map), isKey);
  return map;
}

void Actions::UseKeyboardMap(const std::vector<Binding>& map) {
  std::erase_if(bindings, isKey);
  std::copy_if(map.begin(), map.end(), std::back_inserter(bindings), isKey);
}

void Actions::UseDefaultKeyboardMap() {
  UseKeyboardMap(defaults);
}

std::string Actions::KeyboardMapText() const {
  auto json = nlohmann::json::array();
  for (const auto& binding : KeyboardMap()) {
    json.push_back({{"Action", binding.Action},
                    {"Key", SDL_GetScancodeName(std::get<SDL_Scancode>(binding.Source))},
                    {"Value", binding.Value}});
  }
  return json.dump();
}

bool Actions::UseKeyboardMapText(std::string_view text) {
  UseDefaultKeyboardMap();
  try {
    const auto map = parseKeyboardMap(text);
    if (actionsOf(map) != actionsOf(KeyboardMap())) throw std::runtime_error("it was made for other actions");
    UseKeyboardMap(map);
    return true;
  } catch (const std::exception& error) {
    LogWarning("The saved keyboard map cannot be used, the default one holds: {}", error.what());
    return false;
  }
}

const Actions::State& Actions::find(std::string_view action) const {
  static const State Resting;
  const auto found = states.find(action);
  return found == states.end() ? Resting : found->second;
}

void Actions::update() {
  for (auto& [action, state] : states) state = {.WasHeld = state.Held, .LastValue = state.Value};
  for (const auto& binding : bindings) {
    const auto reading = std::visit(Reader{input}, binding.Source);
    auto& state = states[binding.Action];
    const auto value = reading.Value * binding.Value;
    if (std::abs(value) > std::abs(state.Value)) state.Value = value;
    state.Down |= reading.Tapped;
    if (reading.Tapped) state.Tap = binding.Value;
  }
  for (auto& [action, state] : states) {
    // A key of the opposite direction counts at once, also while the other one is still held.
    if (state.Tap * state.LastValue < 0) {
      state.Value = state.Tap;
      state.WasHeld = false;
    }
    state.Held = std::abs(state.Value) >= HeldFrom;
    state.Down = !state.WasHeld && (state.Held || state.Down);
    state.Up = !state.Held && (state.WasHeld || state.Down);
    if (state.Value == 0) state.Value = state.Tap;
  }
}

}  // namespace engine
