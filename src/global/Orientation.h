#pragma once

namespace quenbrook {

enum class Orientation { PORTRAIT, LANDSCAPE };

}
