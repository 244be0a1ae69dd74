/*
 * Exercises the life of counted objects and what hangs on it: weak references, callbacks bound to
 * an owner, event listeners and state that belongs to a run. Most tests let something end or
 * change while it is in use, then compare a journal of what ran with the expected order. The
 * central rule is that disposing an object silences its callbacks at once, though the object stays
 * in memory while references to it remain.
 */
#include "platform/base/EventDispatcher.h"
#include "platform/base/Run.h"

#include <gtest/gtest.h>

namespace quenbrook {
namespace {

struct Journal {
    std::vector<std::string> lines;
    void operator()(std::string line) { lines.push_back(std::move(line)); }
};

class Special : public Event {
public:
    Special() : Event("special") {}
    int number = 7;
};

class Window : public EventDispatcher {
public:
    explicit Window(Journal& journal) : journal(journal) {}

    void onClose() { journal("close"); }
    void onSpecial(Special& event) { journal("special " + std::to_string(event.number)); }

    // Only a reference, so the journal has to outlive the window; the tests declare it first.
    Journal& journal;
};

TEST(Objects, AReferenceHandedOutWhileMakingDoesNotEndTheObject)
{
    class Early : public Counted {
    public:
        // When this reference goes, the count falls back to where it was before the constructor
        // finished. Taking that for the last reference would delete a half-made object. The same
        // holds in onMade.
        Early() { Ref<Early> dropped(this); }
        void onMade() override { Ref<Early> dropped(this); }
    };
    size_t before = LivingObjects::count();
    {
        Ref<Early> object = make<Early>();
        EXPECT_EQ(object->referenceCount(), 1u);
        EXPECT_EQ(LivingObjects::count(), before + 1);
    }
    EXPECT_EQ(LivingObjects::count(), before);
}

TEST(Objects, DisposedAndGoneAreTwoQuestions)
{
    Journal journal;
    Ref<Window> window = make<Window>(journal);
    Weak<Window> watched = window;
    window->dispose();
    // A second dispose must do no harm.
    window->dispose();
    // A weak reference still gives a disposed object while somebody holds it; alive is what tells
    // that it was disposed. Only when the last reference goes does get give null.
    EXPECT_EQ(watched.get(), window.get());
    EXPECT_FALSE(watched.alive());
    window = nullptr;
    EXPECT_EQ(watched.get(), nullptr);
}

TEST(Objects, NobodyFindsOneWhosePartsEnd)
{
    struct Ending : Counted {
        explicit Ending(bool& isFound) : isFound(isFound) {}
        // The destructor's body runs while the member self still exists, so it can ask whether a
        // weak reference would hand out an object that is already ending.
        ~Ending() override { isFound = bool(self); }
        bool& isFound;
        Weak<Ending> self;
    };
    // Starts as true, so that only the destructor can make the check succeed.
    bool isFound = true;
    Ref<Ending> object = make<Ending>(isFound);
    object->self = object;
    object = nullptr;
    EXPECT_FALSE(isFound);
}

TEST(Callbacks, TakeTheFirstOfTheirArgumentsAndKnowThemselves)
{
    Journal journal;
    Ref<Window> window = make<Window>(journal);
    // A function may take fewer arguments than the callback passes: it gets the leading ones, and
    // the rest are dropped.
    Callback<int, std::string> none = Callback(window.get(), &Window::onClose);
    Callback<int, std::string> one = Callback([&](int number) { journal(std::to_string(number)); });
    Callback<int, std::string> both = Callback([&](int, const std::string& text) { journal(text); });
    none(1, "x");
    one(2, "x");
    both(3, "text");
    EXPECT_EQ(journal.lines, (std::vector<std::string>{"close", "2", "text"}));

    Callback<int, std::string> again = Callback(window.get(), &Window::onClose);
    auto lambda = [] {};
    // Callbacks to a method are equal if object and method are the same. Closures have no such
    // identity, so two made from one lambda differ, and only a copy equals its original.
    Callback<> first = Callback(lambda), second = Callback(lambda), copy = first;
    EXPECT_EQ(none, again);
    EXPECT_EQ(first, copy);
    EXPECT_FALSE(first == second);
    EXPECT_FALSE(Callback<>());
}

TEST(Callbacks, DropTheirClosureWithTheirOwnerEvenFromInside)
{
    Journal journal;
    Ref<Window> window = make<Window>(journal);
    // Counts the closures that live: both callbacks hold a copy, so it stands at 3 until they let
    // go.
    auto held = std::make_shared<int>(5);
    Callback<> waiting = Callback(window.get(), [held] {});
    Callback<> ending = Callback(window.get(), [&journal, held, &window] {
        // Disposing the owner drops the closures of its callbacks, this running one included. It
        // still reads held on the next step, so its own closure may go only after the call
        // returns.
        window->dispose();
        journal("still " + std::to_string(*held));
    });
    ending();
    EXPECT_EQ(held.use_count(), 1);
    EXPECT_FALSE(waiting);
    // Calling a callback whose closure is gone does nothing, so the journal keeps its single line.
    ending();
    waiting();
    EXPECT_EQ(journal.lines, std::vector<std::string>{"still 5"});
}

TEST(Callbacks, KeepTheirOwnerWhileTheyRun)
{
    Journal journal;
    Ref<Window> window = make<Window>(journal);
    Callback<> closing = Callback(window.get(), [&window, self = window.get()] {
        // This lets go of the last reference outside the callback. The call itself must hold the
        // owner until it returns, or self would point to a deleted object in the next step.
        window = nullptr;
        self->onClose();
    });
    closing();
    EXPECT_EQ(journal.lines, std::vector<std::string>{"close"});
    EXPECT_FALSE(closing);
}

TEST(Callbacks, OneShotSlotsCanBeArmedFromInside)
{
    int calls = 0;
    Callback<> slot;
    slot = Callback([&] {
        ++calls;
        // The slot is filled again while it fires. If fireOnce emptied it after the call, this new
        // closure would be lost. The calls add 1, then 10, and the third finds the slot empty,
        // which leaves 11.
        slot = Callback([&] { calls += 10; });
    });
    fireOnce(slot);
    fireOnce(slot);
    fireOnce(slot);
    EXPECT_EQ(calls, 11);
}

TEST(Events, ListenersMayChangeEverythingWhileTheyRun)
{
    RunScope run;
    int errors = 0;
    run.onError = [&](std::exception_ptr) { ++errors; };
    Journal journal;
    Ref<Window> source = make<Window>(journal);
    Ref<Window> owner = make<Window>(journal);

    // Kept in variables, because removing a listener needs one that equals the one added.
    Listener removed = Callback([&] { journal("removed"); });
    Listener late = Callback([&] { journal("late"); });
    // Within one dispatch this listener removes a later one, adds another, disposes the owner of a
    // third and throws. Those removed or disposed are skipped, the added one waits for the next
    // event, and the error goes to onError without stopping the rest.
    source->addEventListener("tick", Callback([&] {
                                 journal("first");
                                 source->removeEventListener("tick", removed);
                                 source->addEventListener("tick", late);
                                 owner->dispose();
                                 throw std::runtime_error("broken");
                             }));
    source->addEventListener("tick", removed);
    source->addEventListener("tick", Callback(owner.get(), [&] { journal("owned"); }));
    source->addEventListener("tick", Callback([&] { journal("last"); }));
    // Added last but heard first, as the higher priority goes ahead.
    source->addEventListener("tick", Callback([&] { journal("urgent"); }), 5);
    source->dispatchEventWith("tick");
    EXPECT_EQ(journal.lines, (std::vector<std::string>{"urgent", "first", "last"}));
    EXPECT_EQ(errors, 1);

    journal.lines.clear();
    source->addEventListener("special", Callback(source.get(), &Window::onSpecial));
    // Equal to the listener just added, so it isn't added twice and the event is heard once.
    source->addEventListener("special", Callback(source.get(), &Window::onSpecial));
    source->dispatchEvent(Special());
    EXPECT_EQ(journal.lines, std::vector<std::string>{"special 7"});
}

TEST(Events, AOneTimeListenerIsNotAnsweredByTheEventThatStillRuns)
{
    RunScope run;
    Journal journal;
    Ref<Window> source = make<Window>(journal);
    source->once("closed", Callback([&] {
                     journal("one");
                     // The first listener is taken off before it runs. The new one is left for the
                     // next event, so the first dispatch can't answer itself.
                     source->once("closed", Callback([&] { journal("two"); }));
                 }));
    source->dispatchEventWith("closed");
    EXPECT_EQ(journal.lines, std::vector<std::string>{"one"});
    source->dispatchEventWith("closed");
    EXPECT_EQ(journal.lines, (std::vector<std::string>{"one", "two"}));
}

TEST(Events, ADispatchEndsWithItsDispatcher)
{
    RunScope run;
    Journal journal;
    Ref<Window> source = make<Window>(journal);
    source->addEventListener("tick", Callback([&] { source->dispose(); }));
    source->addEventListener("tick", Callback([&] { journal("heard"); }));
    source->dispatchEventWith("tick");
    EXPECT_TRUE(journal.lines.empty());
}

// One variable for the whole program, but its content is that of the current run, so it may only
// be used while a RunScope exists.
PerRun<std::vector<int>> numbers;

TEST(Runs, ClassWideStateBelongsToOneRun)
{
    {
        RunScope run;
        numbers->push_back(1);
        EXPECT_EQ(numbers->size(), 1u);
    }
    RunScope run;
    EXPECT_TRUE(numbers->empty());
}

}
}
