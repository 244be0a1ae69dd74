#pragma once

#include "customDisplayObjects/Clip.h"
#include "platform/base/Callback.h"

#include <vector>

namespace quenbrook {

// The bookmarks that a layout of the book has, one for each group of lessons, with their pictures.
std::vector<Ref<Clip>> drawLessonMarks(const Clip& layout, const Callback<int>& onSelect);

}
