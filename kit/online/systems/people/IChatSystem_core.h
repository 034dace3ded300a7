#pragma once

#include <string>
#include <vector>

#include "engine/events/Event.h"
#include "kit/online/systems/Task.h"

namespace game::online::systems {

struct ChatMessageInfo_core {
  std::string SenderName = {};
  std::string Message = {};
  std::string UserID = {};
  /// The actor id of the sender; 0 if he has no seat in the room.
  int32_t ActorNumber = 0;
  /// The time of the message, in milliseconds since 1970.
  int64_t Time = 0;
  bool IsSenderLocal = false;
  bool ProfanityChecked = false;
};

/// The global chat, and the chat of the current room.
class IChatSystem_core {
public:
  using Messages = std::vector<ChatMessageInfo_core>;

  virtual ~IChatSystem_core() = default;

  virtual bool RequestSendRoomChatMessage(const std::string& message) = 0;
  virtual bool RequestSendGlobalChatMessage(const std::string& message) = 0;
  /// The messages of the chat, the oldest first.
  virtual Messages GetCachedGlobalChatHistory() const = 0;
  virtual Task<Messages> GetCachedRoomChatHistory() = 0;
  virtual void SetGlobalChatHistoryAsSeen() = 0;
  virtual bool HasAnyUnseenGlobalChatMessages() const = 0;

  engine::Event<void(const ChatMessageInfo_core& response)> OnGlobalChatMessagesArrived;
  engine::Event<void(const ChatMessageInfo_core& response)> OnRoomChatMessageArrived;
  engine::Event<void(const Messages& messages)> OnGlobalChatMessagesRefreshed;
  engine::Event<void(const Messages& messages)> OnRoomChatMessagesRefreshed;
};

/// The chat system as the room system sees it, which receives the chat messages of the room from the server.
class IChatInternalSystem_core {
public:
  virtual ~IChatInternalSystem_core() = default;
  /// Adds a message to the room's chat. The argument is a ChatMessageOpData_Response as JSON.
  virtual void OnRoomMessageReceived(const std::string& convertedStateUTF8) = 0;
};

}  // namespace game::online::systems
