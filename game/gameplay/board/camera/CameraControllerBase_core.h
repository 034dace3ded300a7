#pragma once

#include <optional>

#include "engine/graphics/Camera.h"
#include "engine/graphics/Rect.h"
#include "engine/motion/Motion.h"
#include "game/gameplay/controller/board/ICameraControllerBase.h"

namespace game {

/// Base of the board's camera controllers. It moves the camera for the player's input and for the game; derived classes
/// define the projection.
class CameraControllerBase_core : public engine::Component, public ICameraControllerBase {
public:
  /// Something that stands on the board and is turned to the camera. `Room` is the area that it covers around its
  /// place, in board units.
  struct Piece {
    glm::vec3 Place;
    engine::Rect Room{};
    /// Whether the player has colonists there.
    bool IsOwn = false;
  };

  engine::Ref<engine::Camera> Camera;
  /// The part of the screen that no panel covers.
  engine::Ref<engine::Node> ClearView;

  /// Sets the size of the board in board units, which limits the camera, and shows the middle of the board. A large
  /// board can be seen from farther away.
  void SetBoard(const glm::vec2& size, bool isLarge);
  /// Shows the first view of a game, without an animation: all pieces, from as near as possible. If names were too
  /// small to be read from there, it shows the player's own pieces and as much around them as stays readable.
  void Begin(std::vector<Piece> all);
  /// The point on the board that is visible at a pixel, in board units.
  glm::vec2 PointAt(const glm::vec2& pixel) const;
  /// The clear area: the part of the screen that no panel covers, in pixels.
  engine::Rect ClearArea() const;

  // The player's input. All points are pixels.
  void Drag(const glm::vec2& from, const glm::vec2& to);
  /// Ends a drag. A board that was still moving glides on for a moment.
  void LetGo();
  void Zoom(float lines, const glm::vec2& pixel);
  /// Zooms with two fingers: one rests, the other one moves between two points.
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
  /// A view of the camera: the point of the board in the middle of the screen, and the camera's height above the board.
  /// For an orthographic camera, Distance is half the height of the visible part. All in board units.
  struct CameraView {
    glm::vec2 Middle{0};
    float Distance = 1;
    bool operator==(const CameraView&) const = default;
  };
  struct Distances {
    float Nearest;
    /// The limit for movements by the game. The player can also zoom out until he sees everything.
    float Farthest;
    float Start;
    /// The longest way that the board glides on after a drag, in board units.
    float Glide;
  };

  virtual Distances distances(bool isSmallScreen, bool isLargeBoard) const = 0;
  virtual void aim(const CameraView& view) = 0;
  /// The pixel whose point of the board stays in place while the user turns the wheel at `pointer`.
  virtual glm::vec2 steadyPixel(const glm::vec2& pointer) const = 0;

  glm::vec2 screen() const;
  /// Changes the distance with an animation. The point of the board at `pixel` stays in place.
  void travelTo(float distance, const glm::vec2& pixel);
  float farthest() const { return limits.Farthest; }
  /// The height of the main canvas, in its own units.
  float canvasHeight() const;
  /// The scale of pieces on this screen. It is above 1 where panels and windows have larger texts, too.
  float magnifier() const;
  void OnStarted() override;
  void OnUpdate() override;

private:
  /// The movement of the board after a drag has ended.
  struct Glide {
    glm::vec2 Speed;
    float Time = 0;
  };

  /// The areas on which the view of all pieces depends.
  struct Room {
    glm::vec2 Screen{0};
    engine::Rect Clear;
    bool operator==(const Room& other) const {
      return Screen == other.Screen && Clear.Min == other.Clear.Min && Clear.Size == other.Clear.Size;
    }
  };

  bool isLocked() const;
  /// The nearest view that has all pieces in the clear area.
  CameraView viewOfAll();
  float farthestOfAll() { return std::max(limits.Farthest, viewOfAll().Distance); }
  /// The corners of the areas that these pieces cover while the camera is at this distance.
  std::vector<glm::vec3> cornersOf(const std::vector<Piece>& seen, float distance);
  /// How large pieces look from this distance, compared with texts of the interface. ReadablePieces and SmallestPieces
  /// are limits for this value.
  float sizeOfPieces(float distance);
  /// Shows the first view of a game, as Begin describes it, beside the panels at their current places.
  void showFirst();
  /// Shows the player's own pieces, and as many others around them as fit in while names can be read.
  void showOwn();
  /// Reacts to new sizes of the panels. As long as the camera has its first view, that is calculated again.
  void adjustToPanels();
  CameraView within(CameraView view);
  /// Moves a view so that it doesn't leave the board. The distance stays as it is.
  CameraView keptOnBoard(CameraView view);
  void moveToSee(const std::vector<glm::vec3>& positions, float sizeFactor, const CameraView& from);
  /// The nearest view of all positions whose distance is between `nearest` and `farthest`; nullopt if there is none.
  std::optional<CameraView> viewOf(const std::vector<glm::vec3>& positions, float sizeFactor, float nearest,
                                   float farthest);
  void show(const CameraView& view);
  void travel(const CameraView& to, const engine::Pace& pace);
  void stopTravel();
  /// Stores the current view as the one that the player has chosen.
  void keepPlayersView();
  /// The view from another distance that has the same point of the board at `pixel`.
  CameraView zoomed(const CameraView& from, float distance, const glm::vec2& pixel);
  /// The view that has a place in the middle of the clear area.
  CameraView centred(const glm::vec2& place, float distance);
  CameraView framed(const std::vector<glm::vec3>& positions, float distance);
  /// The positions, and those of the others, in their order, that also fit into a view from this distance.
  std::vector<glm::vec3> withOthers(std::vector<glm::vec3> positions, const std::vector<glm::vec3>& others,
                                    float distance);
  bool isClear(const std::vector<glm::vec3>& positions, const CameraView& view, float sizeFactor);
  bool isWithin(const engine::Rect& area, const std::vector<glm::vec3>& positions, const CameraView& view,
                float sizeFactor);
  /// The clear area without its upper part if the camera shows an opponent's move, since a text about the move is
  /// there.
  engine::Rect areaForPlaces() const;
  /// The view between `from` and `to` that is nearest to `from` and has all positions in the clear area.
  CameraView firstClear(const std::vector<glm::vec3>& positions, const CameraView& from, const CameraView& to,
                        float room);
  /// The first view on the straight way from `from` to `to` that has all positions in the clear area.
  CameraView firstOnWay(const std::vector<glm::vec3>& positions, const CameraView& from, const CameraView& to,
                        float room);
  void glide(float seconds);
  void followKeysAndSticks(float seconds);
  glm::vec2 edgeDirection() const;

  Distances limits{1, 2, 1, 1};
  glm::vec2 half{1};
  /// Everything that the view of the whole board has to show. It can leave out the empty margins.
  std::vector<Piece> pieces;
  CameraView current;
  /// The view at the end of the current animation.
  CameraView goal;
  /// The view before the game moved the camera to another player's action. Set until the camera returns.
  std::optional<CameraView> viewBeforeVisit;
  CameraView playersView;
  CameraView first;
  std::optional<Room> measured;
  CameraView whole;
  std::optional<Glide> gliding;
  glm::vec2 dragSpeed{0};
  int dragFrame = -1;
  std::vector<std::function<void()>> afterMove;
  ICameraLocker_core* locker = nullptr;
};

}  // namespace game
