#include "global/gameEvents/UserDataEvent.h"
#include "platform/data/Amf3.h"
#include "tests/player/PlayerTest.h"
#include "userData/community/UserChat.h"
#include "userData/sockets/UserSocketEvent.h"
#include "userData/sockets/UserSockets.h"

#include <asio.hpp>

#include <thread>

namespace quenbrook {

namespace {

using asio::ip::tcp;

std::string frame(std::string_view message)
{
    return "$" + std::to_string(message.size()) + "\r\n" + std::string(message);
}

std::string chatLine(const std::string& text)
{
    const Value line = Value::record({{"tm", 1000}, {"src", "7"}, {"txt", text}});
    const Value told = Value::record({{"cmmnt", Value::record({{"newmsg", line}})}});
    return frame(textOf(Amf3::encode(Value::record({{"user", told}}))));
}

// A game and a socket server that does what the test says, over real connections.
class Sockets : public PlayerTest {
protected:
    Sockets()
    {
        acceptor.non_blocking(true);
        const int port = acceptor.local_endpoint().port();
        const Value server = Value::record({{"host", "127.0.0.1"}, {"port", port}, {"policy_port", port}});
        UserSockets::initSocketServers(
            Value::record({{"cmd", Value::record({{"subscribe", "sub"}, {"unsubscribe", "unsub"}})},
                           {"servers", Value::record({{"1", server}})}}));
        Game::getInstance()->addEventListener(UserSocketEvent::DISCONNECTED, Callback([this] { ++drops; }));
    }

    static UserSockets& sockets() { return *player().getSockets(); }
    static std::vector<std::string> chat()
    {
        std::vector<std::string> texts;
        for (const Ref<UserMessage>& line : player().getChat()->getAllMessages())
            texts.push_back(line->getText());
        return texts;
    }

    bool until(const std::function<bool()>& condition)
    {
        for (int turn = 0; turn < 30000 && !condition(); ++turn) {
            step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return condition();
    }
    tcp::socket accept()
    {
        tcp::socket made(io);
        std::error_code error;
        EXPECT_TRUE(until([&] { return made.is_open() || (acceptor.accept(made, error), !error); }));
        made.non_blocking(true);
        return made;
    }
    // The next so many bytes from the game.
    std::string read(tcp::socket& client, size_t size)
    {
        std::string text;
        EXPECT_TRUE(until([&] {
            std::error_code error;
            std::string part(size - text.size(), ' ');
            part.resize(client.read_some(asio::buffer(part), error));
            text += part;
            return text.size() == size;
        })) << text;
        return text;
    }
    void answerPolicy(const std::string& ports)
    {
        tcp::socket client = accept();
        EXPECT_EQ(read(client, 23), std::string("<policy-file-request/>\0", 23));
        const std::string document = "<cross-domain-policy><allow-access-from domain=\"*\" to-ports=\"" +
                                     ports + "\"/></cross-domain-policy>";
        asio::write(client, asio::buffer(document.c_str(), document.size() + 1));
    }
    // A client that listens to "a" and "b".
    tcp::socket connectGame()
    {
        patch({{"channels", Value::record({{"x", Value::record({{"db", "1"}, {"name", "a"}})}})}});
        sockets().subscribe("1", "b");
        answerPolicy("*");
        tcp::socket client = accept();
        EXPECT_EQ(read(client, 28), "sub a\r\nsub b\r\nsub a\r\nsub b\r\n");
        return client;
    }

    asio::io_context io;
    tcp::acceptor acceptor{io, tcp::endpoint(asio::ip::address_v4::loopback(), 0)};
    int drops = 0;
};

}

TEST(SocketFrames, AreFoundHoweverTheyArrive)
{
    const std::string stream = "*3\r\n$2\r\nab\r\n$0\r\n:1\r\n" + frame("$5\r\nx") + "$1\r\nz";
    for (size_t piece : {1, 2, 5, 100}) {
        SocketFrames frames;
        std::vector<std::string> found;
        for (size_t at = 0; at < stream.size(); at += piece) {
            const std::string part = stream.substr(at, piece);
            ByteView bytes = bytesOf(part);
            while (frames.next(bytes))
                found.emplace_back(textOf(frames.takeMessage()));
        }
        EXPECT_EQ(found, (std::vector<std::string>{"ab", "$5\r\nx", "z"})) << piece;
    }
    for (const char* wrong : {"$-1\r\n", "$x\r\n", "$\r\n", "$99999999999", "$1048577\r\n"}) {
        SocketFrames frames;
        ByteView bytes = bytesOf(wrong);
        EXPECT_FALSE(frames.next(bytes));
        EXPECT_TRUE(frames.isBroken()) << wrong;
    }
}

TEST_F(Sockets, MessagesChangeThePlayersState)
{
    tcp::socket client = connectGame();
    sockets().subscribe("1", "b");
    sockets().subscribe("9", "nowhere");
    EXPECT_EQ(sockets().getChannels().size(), 2u);

    std::string burst = frame("plain text") + frame("\x01") + chatLine("first");
    for (int i = 0; i < 300; ++i)
        burst += chatLine(std::to_string(i));
    asio::write(client, asio::buffer(burst));
    EXPECT_TRUE(until([] { return !chat().empty() && chat().back() == "299"; }));
    EXPECT_EQ(player().getChat()->getNewMessgesCount(), 301);
    EXPECT_EQ(drops, 0);
}

TEST_F(Sockets, ABrokenConnectionComesBackWithItsChannels)
{
    std::optional<tcp::socket> client = connectGame();
    const std::string line = chatLine("half");
    asio::write(*client, asio::buffer(line.substr(0, line.size() / 2)));
    client.reset();
    EXPECT_TRUE(until([this] { return drops == 1; }));
    sockets().unsubscribe("a");
    sockets().subscribe("1", "c");

    client = accept();
    EXPECT_EQ(read(*client, 21), "sub c\r\nsub b\r\nsub c\r\n");
    asio::write(*client, asio::buffer(chatLine("whole")));
    EXPECT_TRUE(until([] { return chat() == std::vector<std::string>{"whole"}; }));

    // A length that makes no sense leaves no way to the next message.
    asio::write(*client, asio::buffer(chatLine("last") + "$nonsense\r\n"));
    EXPECT_TRUE(until([this] { return drops == 2; }));
    EXPECT_EQ(chat().back(), "last");
    client = accept();
    sockets().unsubscribe("b");
    EXPECT_EQ(read(*client, 14), "sub b\r\nsub c\r\n");
}

TEST_F(Sockets, AServerThatRefusesIsAskedMoreSlowlyButNeverGivenUp)
{
    sockets().subscribe("1", "a");
    for (int tries = 0; tries < 6; ++tries)
        answerPolicy("80,443");
    EXPECT_TRUE(until([this] { return drops == 6; }));
    play(20);
    std::error_code error;
    tcp::socket none = acceptor.accept(error);
    EXPECT_EQ(error, asio::error::would_block);

    answerPolicy("*");
    tcp::socket client = accept();
    EXPECT_EQ(read(client, 14), "sub a\r\nsub a\r\n");
}

TEST_F(Sockets, NothingComesBackAfterThePlayersStateHasGone)
{
    std::optional<tcp::socket> client = connectGame();
    client.reset();
    EXPECT_TRUE(until([this] { return drops == 1; }));
    player().free();
    play(20);
    std::error_code error;
    tcp::socket none = acceptor.accept(error);
    EXPECT_EQ(error, asio::error::would_block);
}

}
