#pragma once

#include <functional>
#include <utility>
#include <vector>

#include "engine/connection/Line.h"

namespace game::online {

/// The client's end of a connection that a test can break or pause.
class FragileLine : public engine::Line {
public:
  /// `owner` is set to this line, and to null when the line is destroyed.
  FragileLine(std::unique_ptr<engine::Line> line, FragileLine*& owner) : line(std::move(line)), owner(owner) {
    owner = this;
  }
  ~FragileLine() override {
    if (owner == this) owner = nullptr;
  }

  void Break() { line.reset(); }
  /// Keeps all messages back until the next call of this function.
  void SetPaused(bool value) {
    isPaused = value;
    if (isPaused) return;
    for (auto& message : std::exchange(waiting, {})) Send(std::move(message));
  }
  State GetState() const override { return line ? line->GetState() : State::Closed; }
  void Send(std::string message) override {
    if (isPaused) {
      waiting.push_back(std::move(message));
    } else if (line) {
      line->Send(std::move(message));
    }
  }
  std::optional<std::string> Receive() override { return line && !isPaused ? line->Receive() : std::nullopt; }

private:
  std::unique_ptr<engine::Line> line;
  FragileLine*& owner;
  bool isPaused = false;
  /// What was sent during the pause.
  std::vector<std::string> waiting;
};

}  // namespace game::online
