#pragma once

#include <functional>

#include "engine/connection/Line.h"

namespace game::online {

/// The client's end of a connection that a test can break.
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
