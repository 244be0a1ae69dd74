/*
 * Checks that an installation keeps a single guest account through damaged files and a competing
 * first start. The fixture logs in against a fake transport with prepared answers, and guest()
 * reads from the requests sent which account was used.
 */
#include "otherutils/Utils.h"
#include "platform/data/Amf3.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "tests/kit/AppTest.h"
#include "tests/kit/FakeTransport.h"
#include "tests/kit/TestFolder.h"

#include <algorithm>

namespace quenbrook {
namespace {

// An installation's way to its guest account.
class GuestAccount : public AppTest {
protected:
    GuestAccount()
    {
        facts.storageFolder = folder.path;
        begin();
    }

    void begin()
    {
        restart();
        server = &FakeTransport::install();
        auto amf = [](const Value& value) { return std::string(textOf(Amf3::encode(value))); };
        // The delay leaves a gap between asking for an account and getting it, in which the second
        // test acts.
        server->answer("reg_guest.php",
                       {.body = amf(Value::record({{"muid", "new"}, {"mauth_key", "k"}})), .delay = 0.5});
        server->answer("get_profile.php", {.body = amf(Value::record({{"uid", "12"}, {"auth_key", "a"}}))});
        Social::init({.domain = "http://game/",
                      .mainEntryPoint = "api.php",
                      .requestKey = "key",
                      .flashVars = Value::record({{"sn", "msrv"}, {"sn_type", "and"}})},
                     {});
        Social::request(make<ServerLogin>("{}"), {});
    }
    // The guest that the profile was asked for.
    std::string guest()
    {
        // Two seconds outlast the delayed registration. From "muid=new&x=1" the loop takes "new";
        // without a following '&' the count is too large and substr() stops at the end.
        play(2);
        const std::string name = "muid=";
        for (const FakeTransport::Sent& sent : server->sent)
            if (const size_t at = sent.address.find(name); at != std::string::npos)
                return sent.address.substr(at + name.size(), sent.address.find('&', at) - at - name.size());
        return "none";
    }

    TestFolder folder;
    FakeTransport* server = nullptr;
};

TEST_F(GuestAccount, OutlivesADamagedFile)
{
    EXPECT_EQ(guest(), "new");
    for (const char* damage : {"", "\x0A\xFF"}) {
        // The rounds build on each other: when the copy is damaged, the main file must already be
        // whole again after its own round, or no account would be left. The one request allowed is
        // the profile's.
        for (const char* file : {"user.amf", "user_copy.amf"}) {
            Utils::writeFile(file, bytesOf(damage));
            begin();
            EXPECT_EQ(guest(), "new");
            EXPECT_EQ(server->sent.size(), 1u) << "registered again";
        }
    }
}

TEST_F(GuestAccount, IsOneForTwoFirstStartsAtTheSameMoment)
{
    // The registration is still under way when another start stores its account. The later answer
    // "new" must neither be used nor overwrite the file.
    play(0.1);
    Utils::writeAmf("user.amf", Value::record({{"sn", "and"}, {"muid", "first"}, {"mauth_key", "f"}}));
    EXPECT_EQ(guest(), "first");
    EXPECT_EQ(Utils::readAmf("user.amf")["muid"].toText(), "first");
}

}
}
