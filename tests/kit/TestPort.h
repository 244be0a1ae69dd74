#pragma once

namespace quenbrook {

// A free port of this machine. While the test lasts no other program is given it, also when nobody listens
// there.
class TestPort {
public:
    TestPort();
    ~TestPort();
    TestPort(const TestPort&) = delete;
    TestPort& operator=(const TestPort&) = delete;

    int number() const;

private:
    int socket;
};

}
