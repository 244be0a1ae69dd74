#pragma once

#include "platform/controls/ItemRenderer.h"
#include "swfParser/Builders.h"

namespace quenbrook {

// A row of a list, drawn from a symbol of the layouts. It shows its entry in one place, which is called again
// whenever the row gets another one or something in it changed:
//
//     class MemberRow : public SymbolRow<Member> {
//     public:
//         MemberRow() : SymbolRow("community_member") {}
//
//     private:
//         void fill(Member& member) override { name->setShrinkingText(member.getName()); }
//
//         Ref<ClipText> name = part<ClipText>("name");
//     };
template <typename Entry>
class SymbolRow : public ItemRenderer {
protected:
    explicit SymbolRow(const std::string& symbol) : content($clip(symbol)) {}

    virtual void fill(Entry& entry) = 0;

    template <typename T = DisplayObject>
    Ref<T> part(std::string_view path) const
    {
        return content->part<T>(path);
    }
    Clip& getContent() const { return *content; }

    void onMade() override
    {
        ItemRenderer::onMade();
        // As it was laid out, whatever its texts and icons will be.
        const Rectangle bounds = content->getBounds(content.get());
        setSize(bounds.right(), bounds.bottom());
        addChild(content);
    }
    void draw() override
    {
        if (!isInvalid(DATA))
            return;
        Entry* entry = data<Entry>();
        content->setVisible(entry != nullptr);
        if (entry)
            fill(*entry);
    }

private:
    Ref<Clip> content;
};

}
