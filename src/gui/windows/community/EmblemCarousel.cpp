#include "gui/windows/community/EmblemCarousel.h"

#include "gui/components/ClipLoader.h"
#include "otherutils/SpriteUtils.h"
#include "platform/controls/List.h"
#include "platform/display/Filter.h"
#include "userData/community/CommunitiesEmblem.h"

namespace quenbrook {

namespace {

constexpr double WIDTH = 320;
constexpr double HEIGHT = 215;
constexpr double ICON_SCALE = 1.5;
constexpr double TURN_TIME = 0.5;

struct EmblemPart : Counted {
    EmblemPart(std::string path, double scale) : path(std::move(path)), scale(scale) {}
    const std::string path;
    const double scale;
};

class CommunityEmblemItemClip : public ItemRenderer {
private:
    void draw() override
    {
        if (!isInvalid(DATA))
            return;
        setSize(WIDTH, HEIGHT);
        SpriteUtils::removeAllChilds(this);
        const auto* shown = data<EmblemPart>();
        if (!shown)
            return;
        auto centre = [](ClipLoader& picture) {
            picture.moveTo({(WIDTH - picture.width()) / 2, (HEIGHT - picture.height()) / 2});
        };
        Ref<ClipLoader> picture =
            ClipLoader::of(shown->path, shown->scale, {.onLoad = Callback(this, centre)});
        picture->setFilter(make<ColorMatrixFilter>(CommunitiesEmblem::PREVIEW_COLOR));
        addChild(picture);
    }
};

}

EmblemCarousel::EmblemCarousel(Ref<Clip> content, std::string kind, int count, Callback<int> onChoose)
    : content(std::move(content)), kind(std::move(kind)), count(count), onChoose(std::move(onChoose))
{
}

EmblemCarousel::~EmblemCarousel() = default;

void EmblemCarousel::onMade()
{
    Disposable::onMade();
    content->need<Clip>("btn_left").setOnClickCallback(Callback(this, [this] { turn(-1); }));
    content->need<Clip>("btn_right").setOnClickCallback(Callback(this, [this] { turn(1); }));
    drawList();
    onScroll();
}

void EmblemCarousel::drawList()
{
    std::vector<Ref<EmblemPart>> pictures;
    for (int id = 0; id < count; ++id)
        pictures.push_back(make<EmblemPart>("img/emblems/" + kind + "_" + std::to_string(id) + ".png",
                                            kind == "icon" ? ICON_SCALE : 1));
    list = make<List>(Layout::row(), [] { return make<CommunityEmblemItemClip>(); });
    list->setSize(WIDTH, HEIGHT);
    list->moveTo({-WIDTH / 2, -HEIGHT / 2});
    list->setVerticalScrolling(ScrollPolicy::Off);
    list->setSnapToPages(true);
    list->setData(pictures);
    list->addEventListener(List::SCROLL, Callback(this, &EmblemCarousel::onScroll));
    list->addEventListener(List::SCROLL_COMPLETE, Callback(this, &EmblemCarousel::onRest));
    content->need<Clip>("img").addChild(list);
}

void EmblemCarousel::show(int id, double seconds)
{
    chosen = id;
    isTurning = true;
    list->scrollToPage(id, 0, seconds);
    isTurning = list->isScrolling();
    onScroll();
}

void EmblemCarousel::turn(int by)
{
    if (chosen + by < 0 || chosen + by >= count)
        return;
    show(chosen + by, TURN_TIME);
    onChoose(chosen);
}

void EmblemCarousel::onScroll()
{
    const int page = list->horizontalPageIndex();
    if (!isTurning && std::exchange(chosen, page) != page)
        onChoose(page);
    content->need("btn_left").setVisible(chosen > 0);
    content->need("btn_right").setVisible(chosen < count - 1);
}

void EmblemCarousel::onRest()
{
    isTurning = false;
    onScroll();
}

}
