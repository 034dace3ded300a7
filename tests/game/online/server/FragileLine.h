#pragma once

#include <functional>

#include "engine/connection/Line.h"

namespace game::online {

/// A line that breaks when a test wants it to.
class FragileLine : public engine::Line {
public:
  /// The owner points to the line as long as it lives.
  FragileLine(std::unique_ptr<engine::Line> line, FragileLine*& owner) : line(std::move(line)), owner(owner) {
    owner = this;
  }
  ~FragileLine() override {
    if (owner == this) owner = nullptr;
  }

  void Break() { line.reset(); }
  State GetState() const override { return line ? line->GetState() : State::Closed; }
  void Send(std::string message) override {
    if (line) line->Send(std::move(message));
  }
  std::optional<std::string> Receive() override { return line ? line->Receive() : std::nullopt; }

private:
  std::unique_ptr<engine::Line> line;
  FragileLine*& owner;
};

}  // namespace game::online
