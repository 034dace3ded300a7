#pragma once

#include <atomic>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/local/stream_protocol.hpp>
#include <boost/asio/post.hpp>
#include <boost/asio/write.hpp>
#include <boost/endian/conversion.hpp>
#include <cstdlib>
#include <list>
#include <memory>
#include <string>
#include <thread>

namespace game::online {

/// A proxy between servers and the PostgreSQL of the tests, which can break connections.
class DatabaseWire {
public:
  DatabaseWire() {
    accept();
    thread = std::thread([this] { context.run(); });
  }
  ~DatabaseWire() {
    context.stop();
    thread.join();
  }

  /// Returns the address by which a server reaches the database through this proxy.
  std::string Through(const std::string& address) const {
    return address + "&host=127.0.0.1&port=" + std::to_string(acceptor.local_endpoint().port());
  }

  /// Makes the database unreachable until Mend is called.
  void Cut() { set(true); }
  void Mend() { set(false); }
  /// Lets nothing more pass, also on new connections, which stay open until Cut is called.
  void Freeze() {
    boost::asio::post(context, [this] {
      isFrozen = true;
      for (const auto& pair : pairs) pair->IsForgotten = true;
    });
  }
  /// Closes a connection after this number of further messages from the database, and sends `lastWords` to the server
  /// before that.
  void CutAfter(int messages, const std::string& lastWords) {
    words = lastWords;
    messagesLeft = messages;
  }
  /// Lets all messages pass again. Returns whether CutAfter has closed a connection.
  bool EndCutting() { return messagesLeft.exchange(-1) == 0; }
  /// Silently drops all further data on the open connections on which a server has sent this word.
  void Forget(const std::string& word) {
    boost::asio::post(context, [this, word] {
      for (const auto& pair : pairs) pair->IsForgotten |= pair->Said.find(word) != std::string::npos;
    });
  }

private:
  using Tcp = boost::asio::ip::tcp;
  using Local = boost::asio::local::stream_protocol;
  using Result = boost::system::error_code;

  struct Pair {
    Pair(Tcp::socket from, boost::asio::io_context& context) : Server(std::move(from)), Database(context) {}
    void Close() {
      Result ignored;
      Server.close(ignored);
      Database.close(ignored);
    }

    Tcp::socket Server;
    Local::socket Database;
    std::string Said;
    /// The received part of a message from the database that isn't complete yet.
    std::string Unsent;
    bool IsForgotten = false;
  };

  void set(bool isCutNow) {
    boost::asio::post(context, [this, isCutNow] {
      isCut = isCutNow;
      if (isCut) {
        for (const auto& pair : pairs) pair->Close();
        pairs.clear();
      }
    });
  }

  void accept() {
    acceptor.async_accept([this](Result error, Tcp::socket from) {
      if (error) return;
      if (!isCut) {
        const auto pair = pairs.emplace_back(std::make_shared<Pair>(std::move(from), context));
        pair->Database.connect(std::string(std::getenv("PGHOST")) + "/.s.PGSQL.5432");
        pair->IsForgotten = isFrozen;
        carry(pair, pair->Server, pair->Database, &pair->Said);
        carry(pair, pair->Database, pair->Server, nullptr);
      }
      accept();
    });
  }

  /// Passes complete messages on to the server. Returns false when the number that CutAfter allows is reached.
  bool passMessages(Pair& pair, const std::string& bytes) {
    pair.Unsent += bytes;
    Result ignored;
    while (pair.Unsent.size() > 4) {
      const auto* length = reinterpret_cast<const unsigned char*>(pair.Unsent.data()) + 1;
      const size_t size = 1 + boost::endian::load_big_u32(length);
      if (pair.Unsent.size() < size) break;
      const bool isLast = --messagesLeft == 0;
      boost::asio::write(pair.Server, boost::asio::buffer(pair.Unsent, size), ignored);
      pair.Unsent.erase(0, size);
      if (!isLast) continue;
      boost::asio::write(pair.Server, boost::asio::buffer(words), ignored);
      return false;
    }
    return true;
  }

  template <typename From, typename To>
  void carry(const std::shared_ptr<Pair>& pair, From& from, To& to, std::string* said) {
    const auto bytes = std::make_shared<std::array<char, 65536>>();
    from.async_read_some(boost::asio::buffer(*bytes), [=, this, &from, &to](Result error, size_t size) {
      if (pair->IsForgotten) return;
      if (error) return pair->Close();
      if (said && said->size() < 10'000) said->append(bytes->data(), size);
      if (!said && messagesLeft > 0) {
        if (!passMessages(*pair, {bytes->data(), size})) return pair->Close();
      } else {
        boost::asio::write(to, boost::asio::buffer(*bytes, size), error);
      }
      carry(pair, from, to, said);
    });
  }

  boost::asio::io_context context;
  Tcp::acceptor acceptor{context, {boost::asio::ip::address_v4::loopback(), 0}};
  std::list<std::shared_ptr<Pair>> pairs;
  bool isCut = false;
  bool isFrozen = false;
  /// How many messages CutAfter still lets pass. It is negative when there is no limit.
  std::atomic<int> messagesLeft = -1;
  std::string words;
  std::thread thread;
};

}  // namespace game::online
