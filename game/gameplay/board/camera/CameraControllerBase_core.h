#pragma once

#include <optional>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Rect.h"
#include "engine/motion/Motion.h"
#include "game/gameplay/controller/board/ICameraControllerBase.h"

namespace game {

/// Moves the board's camera as the player and the game want it. How it looks on the board is said by those who derive
/// from it.
class CameraControllerBase_core : public engine::Component, public ICameraControllerBase {
public:
  /// What stands on the board, turned to the player, with the room that it takes around its place.
  struct Piece {
    glm::vec3 Place;
    engine::Rect Room{};
    /// The player has colonists there.
    bool IsOwn = false;
  };

  engine::Ref<engine::Camera> Camera;
  /// The part of the screen that no panel covers.
  engine::Ref<engine::Node> ClearView;

  /// All of the board can be brought to the clear part of the screen, and little else.
  void SetBoard(const glm::vec2& size, bool isLarge);
  /// The first view, at once. It shows all that there is to be seen, from as near as it can. Where names would be too
  /// small from there, it shows what is the player's own, from as far away as they can be read.
  void Begin(std::vector<Piece> all);
  /// The place on the board that is seen at a pixel.
  glm::vec2 PointAt(const glm::vec2& pixel) const;
  /// In pixels.
  engine::Rect ClearArea() const;

  // What the player does, in pixels.
  void Drag(const glm::vec2& from, const glm::vec2& to);
  /// Glides on for a moment.
  void LetGo();
  void Zoom(float lines, const glm::vec2& pixel);
  /// One finger moves while another one rests.
  void Pinch(const glm::vec2& resting, const glm::vec2& from, const glm::vec2& to);

  void InjectCameraLocker(ICameraLocker_core& value) override { locker = &value; }
  void MoveClearViewToAllOrFirst(const std::vector<glm::vec3>& positions, const std::vector<glm::vec3>& others,
                                 float sizeFactor) override;
  void VisitPlaces(const std::vector<glm::vec3>& positions, float sizeFactor) override;
  bool IsVisiting() const override { return viewBeforeVisit.has_value(); }
  void ReturnFromVisit() override;
  void ReturnToPlayersView() override;
  bool IsInClearView(const glm::vec3& position) const override;
  void MoveCameraToPosition(const glm::vec3& position, bool animating) override;
  bool IsAnimating() const override { return engine::HasMotions(*this); }
  double GetCameraMoveAnimationTime() const override;
  void AddAfterMoveAnimationAction(std::function<void()> action) override;

protected:
  /// What is in the middle of the screen, and how far it is.
  struct Sight {
    glm::vec2 Middle{0};
    float Distance = 1;
    bool operator==(const Sight&) const = default;
  };
  struct Distances {
    float Nearest;
    /// The game itself goes no farther away.
    float Farthest;
    float Start;
    /// How far a board goes on at most that was let go.
    float Glide;
  };

  virtual Distances distances(bool isSmallScreen, bool isLargeBoard) const = 0;
  virtual void aim(const Sight& sight) = 0;
  /// What stays in its place while the wheel is turned there.
  virtual glm::vec2 steadyPixel(const glm::vec2& pointer) const = 0;

  glm::vec2 screen() const;
  /// What is seen at the pixel stays there.
  void travelTo(float distance, const glm::vec2& pixel);
  float farthest() const { return limits.Farthest; }
  /// In its own units.
  float canvasHeight() const;
  /// So much larger pieces are drawn where panels and windows have larger texts, too.
  float magnifier() const;
  void OnStarted() override;
  void OnUpdate() override;

private:
  /// What a hand has left the board with.
  struct Glide {
    glm::vec2 Speed;
    float Time = 0;
  };

  /// What the farthest view depends on.
  struct Room {
    glm::vec2 Screen{0};
    engine::Rect Clear;
    bool operator==(const Room& other) const {
      return Screen == other.Screen && Clear.Min == other.Clear.Min && Clear.Size == other.Clear.Size;
    }
  };

  bool isLocked() const;
  /// From as near as all pieces are clear.
  Sight sightOfAll();
  float farthestOfAll() { return std::max(limits.Farthest, sightOfAll().Distance); }
  /// Of the room that these take, as they stand from that distance.
  std::vector<glm::vec3> cornersOf(const std::vector<Piece>& seen, float distance);
  /// Against what stands on the canvas, where texts of one size look equally large on all screens.
  float sizeOfPieces(float distance);
  /// The view with which it begins, beside the panels as they stand now.
  void showFirst();
  /// What is the player's own, with as much around it as names can be read on.
  void showOwn();
  /// They have got other places. The first view follows them until somebody moves the board.
  void adjustToPanels();
  Sight within(Sight sight);
  /// On the board, at whatever distance.
  Sight held(Sight sight);
  void moveToSee(const std::vector<glm::vec3>& positions, float sizeFactor, const Sight& from);
  /// All of them, from a distance between these. None when they are too far from each other.
  std::optional<Sight> sightOf(const std::vector<glm::vec3>& positions, float sizeFactor, float nearest,
                               float farthest);
  void show(const Sight& sight);
  void travel(const Sight& to, const engine::Pace& pace);
  void stopTravel();
  /// He has moved the board himself.
  void keepPlayersView();
  /// From another distance, with the same place at a pixel.
  Sight zoomed(const Sight& from, float distance, const glm::vec2& pixel);
  /// With a place in the middle of the clear view.
  Sight centred(const glm::vec2& place, float distance);
  Sight framed(const std::vector<glm::vec3>& positions, float distance);
  /// And those of the others, in their order, that are seen from there, too.
  std::vector<glm::vec3> withOthers(std::vector<glm::vec3> positions, const std::vector<glm::vec3>& others,
                                    float distance);
  bool isClear(const std::vector<glm::vec3>& positions, const Sight& sight, float sizeFactor);
  bool isWithin(const engine::Rect& area, const std::vector<glm::vec3>& positions, const Sight& sight,
                float sizeFactor);
  /// The clear part of the screen. What others do is told in words, which hang into it.
  engine::Rect areaForPlaces() const;
  /// Between the two, as near to the first as all is clear.
  Sight firstClear(const std::vector<glm::vec3>& positions, const Sight& from, const Sight& to, float room);
  /// The same on the straight way.
  Sight firstOnWay(const std::vector<glm::vec3>& positions, const Sight& from, const Sight& to, float room);
  void glide(float seconds);
  void followKeysAndSticks(float seconds);
  glm::vec2 edgeDirection() const;

  Distances limits{1, 2, 1, 1};
  glm::vec2 half{1};
  /// All that there is to be seen. The margins of the board are empty.
  std::vector<Piece> pieces;
  Sight current;
  /// Where it will be after the present travel.
  Sight goal;
  /// Where the player was when the game led him to what others do.
  std::optional<Sight> viewBeforeVisit;
  Sight playersView;
  Sight first;
  std::optional<Room> measured;
  Sight whole;
  std::optional<Glide> gliding;
  glm::vec2 dragSpeed{0};
  int dragFrame = -1;
  std::vector<std::function<void()>> afterMove;
  ICameraLocker_core* locker = nullptr;
};

}  // namespace game
