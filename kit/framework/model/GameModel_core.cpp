/*
 * Creates, copies, saves and loads the state of a game, and answers simple questions about its
 * players and timeline. The constructors only provide an empty set of systems. The systems are
 * added by InitializeAfterLoadFromSave, which setUp calls for new games and which has to be called
 * separately for copied and loaded ones. Saved is only the state: toDict and the loading
 * constructor must handle the same values in the same order.
 */
#include "kit/framework/model/GameModel_core.h"

#include "game/foundation/Base64.h"
#include "game/foundation/JsonValues.h"
#include "game/foundation/SavedGameData.h"
#include "kit/framework/model/DictionaryBasedActionSystems_core.h"
#include "kit/framework/model/FrameworkSystems.h"
#include "kit/framework/pieces/Board.h"
#include "kit/framework/pieces/GoodsStorehouse_core.h"
#include "kit/framework/records/TutorialActions.h"
#include "kit/framework/statistics/Records.h"

namespace game {

namespace {

// The entry for the state of this class. A derived game must use other keys for its own entries.
constexpr std::string_view StateKey = "state";

}  // namespace

const RecordClasses& GameModel_core::KnownRecords() {
  // Built once, at the first call. A record class of the framework that is to appear in saved
  // games has to be listed here.
  static const RecordClasses classes =
      RecordClasses()
          .With<
              // Components
              AutomationTypeComponent_core, ConcreteExpected_core, ReferencedTimelineElementID_core,
              ExpectedActionDataSource_core, BlockedLineComponent_core, AlwaysLegalTag_core, CancelledTag_Core,
              ConditionNotFullfilled_Core, DoneAutomaticallyTag_Core, GoodsStorehouse_core, Skin_core,
              AchievementUnlockedComponent_core, StatisticsChangeComponent_core,
              // Actions
              SkipPAD_Core, CancelPAD_Core, ConditionNotFullfilledPAD_Core, ChangeCurrentTurnTypeEAD_core,
              ChangeCurrentTurnTypePAD_core, ChangePlayerTypeEAD_core, ChangePlayerTypePAD_core, TutorialDummyEAD_core,
              TutorialDummyPAD_core, TutorialLoadChapterEAD_core, TutorialLoadChapterPAD_core,
              TutorialClickVisualElementEAD_core, TutorialClickVisualElementPAD_core,
              // Results
              ActionInsertedToTimelineRAD_core, CurrentTurnTypeChangedRAD_core, PlayerTypeChangedRAD_core,
              CurrentRoundNumberChangedRAD_core,
              // Pieces
              TimelineElement_core, Timeline_core, Deck_core, BoardSpace_core>();
  return classes;
}

GameModel_core::GameModel_core() {
  // Named with its class because a constructor can't reach overrides of derived classes anyway. An
  // override takes effect later, when InitializeAfterLoadFromSave calls the function virtually.
  GameModel_core::createNewIActionSystemObject();
}

GameModel_core::GameModel_core(const NewGameData_core& newGameData)
    : GameModelBase_core(newGameData), TutorialData(newGameData.TutorialData), GameData(newGameData.GetCopy()) {
  GameModel_core::createNewIActionSystemObject();
}

// The systems aren't taken over, since they were created with a reference to the original game.
// The caches start empty, and SafetyLevel starts as Normal. GameData has a single owner, so it's
// cloned.
GameModel_core::GameModel_core(const GameModel_core& original)
    : GameModelBase_core(original),
      TurnOwnerPlayerId(original.TurnOwnerPlayerId),
      Players(original.Players),
      Timeline(original.Timeline),
      Randomizer(original.Randomizer),
      GameData(original.GameData ? original.GameData->GetCopy() : nullptr),
      currentRoundNumber(original.currentRoundNumber) {
  GameModel_core::createNewIActionSystemObject();
}

GameModel_core::GameModel_core(const JsonDictionary& dictionary, const RecordClasses& records) : GameModel_core() {
  const std::string bytes = FromBase64(dictionary.At(StateKey));
  RecordReader in(bytes, records);
  // The comma fold reads from left to right, so the order of the arguments is the order in the
  // saved bytes.
  const auto read = [&](auto&... values) { (ReadValue(in, values), ...); };
  read(gameName, gameNetworkMode, roomId, gameAppVersion, TurnOwnerPlayerId, Players, Timeline, Randomizer.TimeSeed,
       TutorialData, currentRoundNumber);
  // Bytes left over mean that the data was written with other fields. A current action would mean
  // that the game was saved in the middle of performing one, where it can't be continued.
  if (!in.AtEnd() || !Timeline || Timeline->CurrentAction) {
    throw engine::BytesError("the saved game holds no timeline, or more than a game");
  }
  for (const auto* list : {&Timeline->ExpectedActions, &Timeline->DoneActions}) {
    for (const auto& element : *list) {
      // Other functions, such as undoElement, use EAD without a check, so an element without one
      // is rejected here.
      if (!element->EAD) throw engine::BytesError("an action of the saved game answers nothing");
    }
  }
}

JsonDictionary GameModel_core::toDict() const {
  engine::ByteWriter out;
  const auto write = [&](const auto&... values) { (WriteValue(out, values), ...); };
  // Keep this list in step with the loading constructor. The round is asked through the virtual
  // function, so a game that overrides it saves its own number.
  write(gameName, gameNetworkMode, roomId, gameAppVersion, TurnOwnerPlayerId, Players, Timeline, Randomizer.TimeSeed,
        TutorialData, CurrentRoundNumber());
  JsonDictionary dictionary;
  AddObject(dictionary, StateKey, ToBase64(out.Bytes));
  return dictionary;
}

void GameModel_core::FillSavedGameData(SavedGameData& record) const {
  // Cleared first, so that filling the same record twice doesn't double the players.
  record.PlayersData.clear();
  for (const auto& player : Players) record.PlayersData.emplace_back(player->PlayerType, PlayerColor::Invalid);
  record.Round = CurrentRoundNumber();
}

// Calls virtual functions, one of them pure, so it can run only from the constructor of a derived
// class. The timeline and the systems exist before InitPlayers and StartGame, which may use them.
void GameModel_core::setUp() {
  initTimeline();
  initRandomizer();
  InitializeAfterLoadFromSave();
  InitPlayers();
  StartGame();
}

void GameModel_core::InitializeAfterLoadFromSave() {
  // Starts with an empty set each time. Adding the systems to the old set would throw, as their
  // classes are already taken.
  createNewIActionSystemObject();
  initActionSystems();
}

void GameModel_core::createNewIActionSystemObject() {
  actionSystems = std::make_unique<DictionaryBasedActionSystems_core>();
}

void GameModel_core::initActionSystems() {
  // Depends on TutorialData, which must therefore be set before the systems are created.
  if (IsTutorialMode()) AddTutorialSystems(*actionSystems, *this);
  AddBuiltInSystems(*actionSystems, *this);
}

// The action still belongs to the timeline; changes through this pointer change the game.
ExpectedActionData_core* GameModel_core::GetExpected(int32_t playerId) const {
  const auto* element = Timeline->getExpectedTimelineElementFromExpectedAction(playerId);
  return element ? element->EAD.get() : nullptr;
}

int32_t GameModel_core::GetFirstExpectedOwnerId() const {
  const auto* expected = GetFirstExpected();
  return expected ? expected->OwnerPlayerId : LogicConsts_core::InvalidId;
}

PlayerType GameModel_core::GetPlayerType(int32_t playerId) const {
  const auto found = std::ranges::find_if(Players, [&](const auto& player) { return player->Id == playerId; });
  return found == Players.end() ? PlayerType::Invalid : (*found)->PlayerType;
}

bool GameModel_core::IsGameSinglePlayer() const {
  return std::ranges::count_if(Players, [](const auto& player) { return player->PlayerType == PlayerType::Human; }) ==
         1;
}

int32_t GameModel_core::GetSourceTypeId(const ExpectedActionData_core& ead) {
  const auto* source = ead.GetFirstComponentOfType<ExpectedActionDataSource_core>();
  return source ? source->SourceTypeId : LogicConsts_core::InvalidId;
}

// Computed at the first request and kept until PerformAction or an undo resets it. The reference
// leads into this cache, so it mustn't be kept beyond that.
const Timeline_core::Elements& GameModel_core::AllLastDoneTimelineElements() const {
  if (!lastDoneTimelineListElementCached) {
    lastDoneTimelineListElementCached = Timeline->GetAllLastDoneTimelineElements(false);
  }
  return *lastDoneTimelineListElementCached;
}

ActionStatus_core GameModel_core::moveTurnOwnerPlayerIdToNextPlayerOnPlayersList() {
  for (size_t place = 0; place < Players.size(); ++place) {
    if (Players[place]->Id != TurnOwnerPlayerId) continue;
    // The remainder leads from the last player back to the first: with three players, place 2
    // gives (2 + 1) % 3 = 0. A single player remains the owner.
    TurnOwnerPlayerId = Players[(place + 1) % Players.size()]->Id;
    return ActionStatus_core::Ok;
  }
  return ActionStatus_core::TurnOwnerPlayerDoNotExist;
}

void GameModel_core::FeedTimelineWithPreparedTimeline(const std::vector<Owned<ExpectedActionData_core>>& eadList) {
  if (!IsTutorialMode()) return;
  Timeline->AddListOfEAD(eadList);
  // The new actions come next, so a list cached for the same owner would hide them.
  invalidateCachedExpectedActionList();
}

void GameModel_core::AddStatOrAchievementComponentToPAD(PerformedActionData_core& pad,
                                                        const std::vector<Owned<Component_core>>& components) {
  const auto saysSo = [](const auto& component) {
    // The cast also accepts derived classes. It gives null for a null component, which then counts
    // as unsuitable.
    return dynamic_cast<const AchievementOrStatChanged_core*>(component.get()) != nullptr;
  };
  if (!std::ranges::all_of(components, saysSo)) return;
  pad.Components.insert(pad.Components.end(), components.begin(), components.end());
}

}  // namespace game
