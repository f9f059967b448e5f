#include "game/net/FramedSocket.h"

#include <utility>

#include "game/core/CClog.h"
#include "kit/base/Bytes.h"

namespace game {
namespace {

constexpr int HEARTBEAT_MS = 60'000;
constexpr std::size_t ID_BYTES = 2;

int idOf(std::string_view body) {
    return kit::ByteReader(body).read<std::int16_t>();
}

std::size_t littleEndian(std::string_view bytes) {
    std::size_t number = 0;
    for (std::size_t i = bytes.size(); i > 0; --i) number = number << 8 | static_cast<unsigned char>(bytes[i - 1]);
    return number;
}

}  // namespace

FramedSocket::FramedSocket(const Kind& kind, std::string host, int port)
    : kind_(kind),
      host_(std::move(host)),
      port_(port),
      socket_({
          .connected = [this] { opened(); },
          .closed = [this] { events_.disconnected(); },
          .failed = [this](const std::string& reason) { events_.failed(reason); },
          .received = [this](std::string_view bytes) { read(bytes); },
      }) {
    reconnect();
}

void FramedSocket::reconnect() {
    if (isConnected()) return;
    buffered_.clear();  // half a message of the old connection is no beginning of the new one
    socket_.connect(host_, port_);
}

void FramedSocket::opened() {
    if (!heart_.running()) heart_ = kit::Scheduler::current().every(scope_, HEARTBEAT_MS, [this] { heartbeat(); });
    events_.connected();
}

void FramedSocket::heartbeat() {
    if (!isConnected()) return heart_.stop();
    kit::ByteWriter body;
    body.write<std::int16_t>(kind_.heartbeatId);
    write(body.bytes());
}

bool FramedSocket::sendCommandPass(int id, std::string payload, int soleId) {
    return sendCommand(id, payload.append(2, '\0'), soleId);
}

bool FramedSocket::sendCommand(int id, std::string_view payload, int soleId) {
    if (!runFlag) return false;
    soleId_ = soleId;
    CClog(kind_.logTag, kind_.name, "write to server:{0}", id);
    kit::ByteWriter body;
    body.write<std::int16_t>(id);
    body.append(payload);
    return write(body.bytes());
}

bool FramedSocket::write(std::string_view body) {
    std::size_t length = kind_.lengthBytes + body.size();
    if (length > kind_.longestFrame || !isConnected()) return false;
    std::string frame;
    for (int i = 0; i < kind_.lengthBytes; ++i, length >>= 8) frame += static_cast<char>(length & 0xFF);
    socket_.send(frame.append(body));
    return true;
}

void FramedSocket::read(std::string_view bytes) {
    std::string all = std::exchange(buffered_, {});
    all.append(bytes);
    std::string_view rest = all;
    const std::size_t head = kind_.lengthBytes;
    while (rest.size() > head) {
        const std::size_t length = littleEndian(rest.substr(0, head));
        if (length < head + ID_BYTES || length > kind_.longestFrame) return refuse(length);
        if (rest.size() < length) break;
        pass(rest.substr(head, length - head));
        if (!isConnected()) return;  // whoever heard it has closed the connection
        rest.remove_prefix(length);
    }
    all.erase(0, all.size() - rest.size());
    buffered_ = std::move(all);
}

void FramedSocket::refuse(std::size_t length) {
    CClog(LogTag::ERROR, kind_.name, "a frame of {0} bytes", length);
    close();
    events_.disconnected();
}

void FramedSocket::pass(std::string_view body) {
    const int id = idOf(body);
    if (id == kind_.heartbeatId) return CClog(kind_.logTag, kind_.name, "Heartbeat");
    if (!runFlag || (soleId_ && soleId_ != id)) return;
    soleId_ = 0;
    events_.received(id, body);
}

}  // namespace game
