#pragma once

#include "userData/community/Community.h"

namespace quenbrook {

// The communities seen so far, each as it was last told.
class Communities : public Disposable {
public:
    void update(const Value& global);

    const std::vector<Ref<Community>>& getAll() const { return all; }
    Community* getById(const std::string& id) const;

private:
    std::vector<Ref<Community>> all;
};

}
