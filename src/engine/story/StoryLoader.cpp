/*
 * Loads a compiled story in one walk over its JSON and numbers containers, instructions, targets,
 * names, functions and values by their places in rows. Load adds the lists first, because names
 * and list values look up items, then goes through the containers from the root. Each element but
 * a container's last becomes one instruction: ReadElement hands texts to ReadText and objects to
 * ReadObject, which ends in Finish. Paths are only noted on the way and settled at the end, when
 * the containers they may lead to exist. Malformed elements throw StoryLoadError, while a path
 * that leads nowhere stays unsettled.
 */
#include "engine/core/Text.h"
#include "engine/story/ScriptMath.h"
#include "engine/story/StoryJson.h"
#include "engine/story/StoryProgram.h"

#include <algorithm>
#include <charconv>
#include <limits>
#include <optional>

// Turns the JSON of a compiled story into the rows of a StoryProgram.
class StoryLoader
{
public:
    explicit StoryLoader(StoryProgram& program) : program(program) {}
    void Load();

private:
    using Node = StoryJson::Node;
    using Instruction = StoryProgram::Instruction;

    void AddLists(const Node& definitions);
    int AddContainer(const Node& array, int parent, int indexInParent, std::string_view name);
    void ReadSettings(const Node& last, int id);
    Instruction ReadElement(const Node& node, int container);
    Instruction ReadText(std::string_view text);
    Instruction ReadObject(const Node& node, int container);
    Instruction Finish(Instruction read, std::string_view text, int container);
    void Declare(StoryProgram::Name& name, StoryOp op);
    Instruction ReadList(const Node& items, const Node* origins);

    Instruction TextInstruction(StoryOp op, std::string_view text) const;
    Instruction ValueInstruction(ScriptValue value);
    int AddTarget(std::string_view path, int container);
    int AddName(std::string_view name);
    int AddFunction(std::string_view name, int arguments);

    void Settle(StoryProgram::Target& target) const;

    StoryProgram& program;
    StoryProgram::Index functionIds; // by name and number of arguments
};

namespace {
// Also keeps the offsets and lengths that TextInstruction casts to int well inside its range: 64
// << 20 is 67108864.
constexpr std::size_t LargestStory = 64u << 20;
constexpr std::int64_t OldestVersion = 19, NewestVersion = 21;

struct Command
{
    std::string_view name;
    StoryOp op;
};
constexpr Command commands[] = {
    {"\n", StoryOp::Break},
    {"<>", StoryOp::Glue},
    {"ev", StoryOp::Evaluate},
    {"/ev", StoryOp::EndEvaluate},
    {"out", StoryOp::Print},
    {"pop", StoryOp::Pop},
    {"du", StoryOp::Double},
    {"nop", StoryOp::Nothing},
    {"str", StoryOp::BeginText},
    {"/str", StoryOp::EndText},
    {"#", StoryOp::BeginTag},
    {"/#", StoryOp::EndTag},
    {"~ret", StoryOp::Return},
    {"->->", StoryOp::ReturnFromTunnel},
    {"choiceCnt", StoryOp::ChoiceCount},
    {"turn", StoryOp::Turn},
    {"turns", StoryOp::TurnsSince},
    {"readc", StoryOp::VisitsOf},
    {"visit", StoryOp::VisitsHere},
    {"listInt", StoryOp::ItemWithValue},
    {"range", StoryOp::Range},
    {"lrnd", StoryOp::RandomItem},
    {"rnd", StoryOp::Random},
    {"srnd", StoryOp::Seed},
    {"seq", StoryOp::Shuffle},
    {"thread", StoryOp::Thread},
    {"done", StoryOp::Done},
    {"end", StoryOp::End},
};

// The instructions that a single word stands for.
const StoryProgram::Instruction* FindCommand(std::string_view name)
{
    static const auto index = [] {
        std::unordered_map<std::string_view, StoryProgram::Instruction> byName;
        for (const Command& command : commands)
            byName[command.name] = {.op = command.op};
        // Covers the functions from 0 to ListInvert, so one added behind ListInvert isn't found
        // until this bound moves.
        for (int i = 0; i <= static_cast<int>(ScriptFunction::ListInvert); ++i)
        {
            const ScriptFunctionForm& form = FormOf(ScriptFunction(i));
            byName[form.name] = {.op = StoryOp::Function, .a = i, .b = form.operands};
        }
        return byName;
    }();
    auto found = index.find(name);
    return found == index.end() ? nullptr : &found->second;
}

int WholeNumber(const StoryJson::Node& node, std::string_view what, int smallest = 0)
{
    if (node.kind != StoryJson::Kind::Int || node.integer < smallest || node.integer > std::numeric_limits<int>::max())
        throw StoryLoadError(Format("\"{0}\" is no whole number from {1} up", what, smallest));
    return static_cast<int>(node.integer);
}

// The text as an index into a container.
std::optional<int> IndexOf(std::string_view part)
{
    int index = 0;
    // The whole part must be a number: 12 is an index, while 3a, -1 and an empty part are none,
    // and Settle then looks for a child of that name.
    auto read = std::from_chars(part.data(), part.data() + part.size(), index);
    if (read.ec != std::errc() || read.ptr != part.data() + part.size() || index < 0)
        return {};
    return index;
}

std::string_view TextOf(const StoryJson::Node& node, std::string_view what)
{
    if (node.kind != StoryJson::Kind::Text)
        throw StoryLoadError(Format("\"{0}\" has no text", what));
    return node.Text();
}
} // namespace

// The JSON has to be in its final place before the loader runs, since text instructions are
// offsets into the source, which is decoded there.
StoryProgram::StoryProgram(std::string json) : source(std::move(json)) { StoryLoader(*this).Load(); }

void StoryLoader::Load()
{
    if (program.source.size() > LargestStory)
        throw StoryLoadError(Format("{0} bytes are more than a story can have", program.source.size()));
    const StoryJson json(program.source);
    const Node& top = json.Root();
    const Node* version = StoryJson::Find(top, "inkVersion");
    const Node* root = StoryJson::Find(top, "root");
    if (!version || !root || root->kind != StoryJson::Kind::Array)
        throw StoryLoadError("this is no compiled story");
    if (version->kind != StoryJson::Kind::Int || version->integer < OldestVersion || version->integer > NewestVersion)
        throw StoryLoadError(Format("its version is not one of {0} to {1}", OldestVersion, NewestVersion));

    if (const Node* definitions = StoryJson::Find(top, "listDefs"))
        AddLists(*definitions);
    // The root is the first container and so gets id 0, where Settle starts every path without a
    // leading dot.
    AddContainer(*root, -1, -1, {});
    // Waits for the whole tree, because a path may name a container that is read later.
    for (StoryProgram::Target& target : program.targets)
        Settle(target);
    for (StoryProgram::GameFunction& function : program.functions)
        function.knot = program.FindKnot(function.name);
}

// Items are numbered in the order in which lists print them.
void StoryLoader::AddLists(const Node& definitions)
{
    if (definitions.kind != StoryJson::Kind::Object)
        throw StoryLoadError("\"listDefs\" is no object");
    for (const Node* key = definitions.begin(); key != definitions.end(); key = key->Next()->Next())
    {
        if (key->Next()->kind != StoryJson::Kind::Object)
            throw StoryLoadError(Format("the list {0} is no object", key->Text()));
        for (const Node* item = key->Next()->begin(); item != key->Next()->end(); item = item->Next()->Next())
        {
            if (item->Next()->kind != StoryJson::Kind::Int)
                throw StoryLoadError(Format("the list item {0} has no value", item->Text()));
            program.items.push_back({item->Text(), static_cast<int>(program.lists.size()), item->Next()->integer});
        }
        program.listIds.emplace(StoryProgram::Key{0, key->Text()}, static_cast<int>(program.lists.size()));
        program.lists.push_back({key->Text(), {}});
    }
    // With the lists a {x: 1, y: 2} and b {z: 1} the order is x, z, y, as equal values go by the
    // name of the list. Item ids are places in this order, so they can only be given out after the
    // sort.
    std::ranges::stable_sort(program.items, [&](const StoryProgram::Item& a, const StoryProgram::Item& b) {
        auto listName = [&](const StoryProgram::Item& item) { return program.lists[item.list].name; };
        return a.value != b.value ? a.value < b.value : listName(a) < listName(b);
    });
    for (std::size_t i = 0; i < program.items.size(); ++i)
    {
        const StoryProgram::Item& item = program.items[i];
        StoryProgram::List& list = program.lists[item.list];
        list.items.push_back(static_cast<int>(i));
        program.itemIds.emplace(StoryProgram::Key{item.list, item.name}, static_cast<int>(i));
        // The -1 stands for a name without its list. If several lists have such an item, the last
        // in the order wins, whereas the emplace above keeps the first of equal names in one list.
        program.itemIds.insert_or_assign(StoryProgram::Key{-1, item.name}, static_cast<int>(i));
    }
}

// Adds a container with all that is inside it and returns its id. The last element holds settings
// and becomes no instruction. For ["^a",["^b",null],null] as the root, container 0 gets the
// instructions 0 and 1, the second of them an Enter with a = 1, and container 1 gets instruction
// 2.
int StoryLoader::AddContainer(const Node& array, int parent, int indexInParent, std::string_view name)
{
    int count = 0;
    const Node* last = nullptr;
    for (const Node* node = array.begin(); node != array.end(); node = node->Next(), ++count)
        last = node;
    if (!last)
        throw StoryLoadError("a container has no last element");

    const int id = static_cast<int>(program.containers.size());
    const int first = static_cast<int>(program.instructions.size());
    program.containers.push_back({name, parent, indexInParent, first, --count, 0});
    // Takes one unbroken block before inner containers add theirs behind it, so that element n of
    // this container is instruction first + n.
    program.instructions.resize(first + count);
    ReadSettings(*last, id);

    int index = 0;
    for (const Node* node = array.begin(); node != last; node = node->Next(), ++index)
    {
        // Inner containers add their own instructions, so the row may move while this one is read.
        const Instruction read = node->kind == StoryJson::Kind::Array
                                     ? Instruction{.op = StoryOp::Enter, .a = AddContainer(*node, id, index, {})}
                                     : ReadElement(*node, id);
        program.instructions[first + index] = read;
    }
    // Containers held by name have no place among the elements, hence the -1 as their index.
    // Settings such as #f are passed over here, because their values are no arrays.
    if (last->kind == StoryJson::Kind::Object)
        for (const Node* key = last->begin(); key != last->end(); key = key->Next()->Next())
            if (key->Next()->kind == StoryJson::Kind::Array)
                AddContainer(*key->Next(), id, -1, key->Text());
    // Ids are given depth first, so those from id up to but not including end are this container
    // and all inside it.
    program.containers[id].end = static_cast<int>(program.containers.size());
    return id;
}

void StoryLoader::ReadSettings(const Node& last, int id)
{
    // The bits of "#f": 5 = 1 + 4 sets countsVisits and onlyAtStart and leaves keepsTurn false.
    // The first two bits share one counter, and a container with neither uses none up.
    enum Flags { CountVisits = 1, KeepTurn = 2, OnlyAtStart = 4 };
    StoryProgram::Container& container = program.containers[id];
    if (last.kind != StoryJson::Kind::Null && last.kind != StoryJson::Kind::Object)
        throw StoryLoadError("the last element of a container is neither null nor an object");
    if (const Node* name = StoryJson::Find(last, "#n"))
        container.name = TextOf(*name, "#n");
    if (const Node* given = StoryJson::Find(last, "#f"))
    {
        const auto flags = WholeNumber(*given, "#f");
        container.countsVisits = flags & CountVisits;
        container.keepsTurn = flags & KeepTurn;
        container.onlyAtStart = flags & OnlyAtStart;
        if (container.countsVisits || container.keepsTurn)
            container.counter = program.counters++;
    }
    // The root has no parent to be found in, and an unnamed container is reached by its index
    // alone. Of children with the same name the first keeps it. The name from "#n" has to be set
    // by now, as it replaces the one from the key.
    if (container.parent >= 0 && !container.name.empty())
        program.children.emplace(StoryProgram::Key{container.parent, container.name}, id);
}

StoryProgram::Instruction StoryLoader::ReadElement(const Node& node, int container)
{
    switch (node.kind)
    {
    case StoryJson::Kind::True:
        return ValueInstruction(true);
    case StoryJson::Kind::False:
        return ValueInstruction(false);
    case StoryJson::Kind::Int:
        return ValueInstruction(node.integer);
    case StoryJson::Kind::Float:
        return ValueInstruction(node.number);
    case StoryJson::Kind::Text:
        return ReadText(node.Text());
    case StoryJson::Kind::Object:
        return ReadObject(node, container);
    default:
        throw StoryLoadError(Format("null stands inside {0}", program.PathOf(container)));
    }
}

StoryProgram::Instruction StoryLoader::ReadText(std::string_view text)
{
    // Comes before the commands, so that ^done is the text done and not the command.
    if (StartsWith(text, "^"))
        return TextInstruction(StoryOp::Text, text.substr(1));
    if (const Instruction* command = FindCommand(text))
        return *command;
    if (text == "void")
        return ValueInstruction(ScriptVoid{});
    double number = 0;
    // Floats may also come as text with an f behind them: 2.5f is read up to the f and gives 2.5,
    // whereas the text 2.5 alone is refused.
    if (auto read = std::from_chars(text.data(), text.data() + text.size(), number);
        read.ec == std::errc() && std::string_view(read.ptr, text.data() + text.size()) == "f")
        return ValueInstruction(number);
    throw StoryLoadError(Format("\"{0}\" is no command", text));
}

// Reads the keys of an element; what its text means depends on the kind.
StoryProgram::Instruction StoryLoader::ReadObject(const Node& node, int container)
{
    struct Kind
    {
        std::string_view key;
        StoryOp op;
    };
    static constexpr Kind kinds[] = {
        {"->", StoryOp::Jump},          {"VAR?", StoryOp::GetVariable}, {"temp=", StoryOp::SetTemporary},
        {"f()", StoryOp::CallFunction}, {"x()", StoryOp::CallGame},     {"->t->", StoryOp::CallTunnel},
        {"*", StoryOp::Choice},         {"VAR=", StoryOp::SetGlobal},   {"CNT?", StoryOp::CountVisits},
        {"^->", StoryOp::Value},        {"^var", StoryOp::Reference},   {"#", StoryOp::Tag},
    };
    // Keys may come in any order, so the loop only gathers them and Finish gives the text its
    // meaning afterwards. In {"->":"x","var":true} the flag comes after the x, yet makes it a
    // variable's name instead of a path. Unknown keys are passed over.
    Instruction read;
    std::optional<std::string_view> text;
    for (const Node* key = node.begin(); key != node.end(); key = key->Next()->Next())
    {
        const Node& value = *key->Next();
        const std::string_view name = key->Text();
        const bool isTrue = value.kind == StoryJson::Kind::True;
        if (name == "list")
            return ReadList(value, StoryJson::Find(node, "origins"));
        // All three go to b, so a later one would replace an earlier one. Only "ci" may be -1.
        if (name == "flg" || name == "ci" || name == "exArgs")
            read.b = WholeNumber(value, name, name == "ci" ? -1 : 0);
        else if (name == "var" || name == "c" || name == "re")
            read.flags |= !isTrue         ? 0
                          : name == "var" ? StoryProgram::ToValue
                          : name == "c"   ? StoryProgram::Conditional
                                          : StoryProgram::Existing;
        else if (auto kind = std::ranges::find(kinds, name, &Kind::key); kind != std::end(kinds))
        {
            read.op = kind->op;
            text = TextOf(value, name);
        }
    }
    if (!text)
        throw StoryLoadError(Format("an object in {0} is none of the story's elements", program.PathOf(container)));
    return Finish(read, *text, container);
}

StoryProgram::Instruction StoryLoader::Finish(Instruction read, std::string_view text, int container)
{
    switch (read.op)
    {
    case StoryOp::Jump:
    case StoryOp::CallFunction:
    case StoryOp::CallTunnel:
        // With ToValue the text names a variable that holds the target; otherwise it is a path to
        // settle later.
        read.a = read.flags & StoryProgram::ToValue ? AddName(text) : AddTarget(text, container);
        return read;
    case StoryOp::CountVisits:
    case StoryOp::Choice:
        read.a = AddTarget(text, container);
        return read;
    case StoryOp::Value:
        return ValueInstruction(ScriptTarget{AddTarget(text, container)});
    case StoryOp::CallGame:
        read.a = AddFunction(text, read.b);
        return read;
    case StoryOp::Tag:
        return TextInstruction(read.op, text);
    default:
        read.a = AddName(text);
        // With "re" the variable is declared elsewhere, so nothing is declared here. Reads of
        // variables reach Declare too, but change nothing there, since it acts only on the two
        // operations that set one.
        if (!(read.flags & StoryProgram::Existing))
            Declare(program.names[read.a], read.op);
        return read;
    }
}

void StoryLoader::Declare(StoryProgram::Name& name, StoryOp op)
{
    name.declared |= op == StoryOp::SetGlobal || op == StoryOp::SetTemporary;
    // The first declaration of a global takes the next slot and later ones keep it. A temporary is
    // marked as declared but takes no slot.
    if (op == StoryOp::SetGlobal && name.global < 0)
        name.global = program.globals++;
}

StoryProgram::Instruction StoryLoader::ReadList(const Node& items, const Node* origins)
{
    if (items.kind != StoryJson::Kind::Object || (origins && origins->kind != StoryJson::Kind::Array))
        throw StoryLoadError("a list value is no object");
    ScriptItems list;
    // Only the names of the items count here; the numbers beside them are passed over, since an
    // item's value comes from the definitions.
    for (const Node* key = items.begin(); key != items.end(); key = key->Next()->Next())
    {
        const int item = program.FindItem(key->Text());
        if (item < 0)
            throw StoryLoadError(Format("no list has the item {0}", key->Text()));
        list.items.push_back(item);
    }
    // Ids follow the order in which lists print, so sorting by id gives that order. It also brings
    // duplicates together, which unique needs to find them.
    std::ranges::sort(list.items);
    list.items.erase(std::ranges::unique(list.items).begin(), list.items.end());
    if (origins)
        for (const Node* name = origins->begin(); name != origins->end(); name = name->Next())
            if (int from = program.FindList(name->Text()); from >= 0)
                list.origins.push_back(from);
    return ValueInstruction(MakeList(std::move(list)));
}

// The text must be a view into program.source, since only its offset and length are kept. For
// "^Hi" with the ^ at byte 40, a is 41 and b is 2.
StoryProgram::Instruction StoryLoader::TextInstruction(StoryOp op, std::string_view text) const
{
    return {.op = op, .a = static_cast<int>(text.data() - program.source.data()), .b = static_cast<int>(text.size())};
}

StoryProgram::Instruction StoryLoader::ValueInstruction(ScriptValue value)
{
    program.values.push_back(std::move(value));
    return {.op = StoryOp::Value, .a = static_cast<int>(program.values.size() - 1)};
}

int StoryLoader::AddTarget(std::string_view path, int container)
{
    // Each use gets its own entry, even for equal paths, because a relative path depends on the
    // container it stands in. Place and container are filled in by Settle.
    program.targets.push_back({path, container, {}, -1});
    return static_cast<int>(program.targets.size() - 1);
}

int StoryLoader::AddName(std::string_view name)
{
    // The id is the size of the row before the push_back below, so a new name must be added to
    // both. Uses of one name share the entry, whether as a global or a temporary.
    auto [found, isNew] = program.nameIds.emplace(StoryProgram::Key{0, name}, static_cast<int>(program.names.size()));
    if (isNew)
    {
        const int item = program.FindItem(name);
        // A name that is also a list item carries a list of just that item, which is why AddLists
        // has to run before the containers are read.
        program.names.push_back({.text = name, .item = item < 0 ? ScriptValue() : MakeList({{item}, {}})});
    }
    return found->second;
}

int StoryLoader::AddFunction(std::string_view name, int arguments)
{
    // The number of arguments is part of the key, so one name called with one and with two
    // arguments gives two functions. Their knot stays -1 until Load looks it up.
    auto [found, isNew] =
        functionIds.emplace(StoryProgram::Key{arguments, name}, static_cast<int>(program.functions.size()));
    if (isNew)
        program.functions.push_back({name, arguments, -1});
    return found->second;
}

// Walks a path: from the root, or with a leading dot from the element that has it.
void StoryLoader::Settle(StoryProgram::Target& target) const
{
    // For .^.^.2 in container 5, whose parent is 3, the first ^ goes from the element to container
    // 5, the second to container 3, and 2 picks the element with that index there.
    const bool relative = StartsWith(target.path, ".");
    std::string_view rest = target.path.substr(relative ? 1 : 0);
    int container = relative ? target.from : 0;
    bool atElement = relative; // on an element that is no container
    int index = 0;
    while (!rest.empty())
    {
        const std::size_t dot = std::min(rest.find('.'), rest.size());
        const std::string_view part = rest.substr(0, dot);
        rest.remove_prefix(std::min(dot + 1, rest.size()));
        const StoryProgram::Container& current = program.containers[container];
        if (part == "^")
        {
            // From an element this leads to the container around it, from a container to its
            // parent. The root's parent is -1, which ends the walk below.
            container = atElement ? container : current.parent;
            atElement = false;
        }
        else if (atElement)
            container = -1;
        else if (std::optional<int> number = IndexOf(part))
        {
            // An index whose element enters a container leads into that container. An index equal
            // to count is accepted too and stands just behind the last element, as count leaves
            // out the settings.
            const StoryProgram::Instruction* element = program.At({container, *number});
            if (element && element->op == StoryOp::Enter)
                container = element->a;
            else if (*number > current.count)
                container = -1;
            else
            {
                atElement = true;
                index = *number;
            }
        }
        else
            container = program.FindChild(container, part);
        // The target stays as AddTarget made it, so a path that leads nowhere doesn't stop the
        // loading.
        if (container < 0)
            return;
    }
    // Such a path names nothing, but the loop doesn't run for it, so without this check an empty
    // one would settle on the root.
    if (target.path.empty() || target.path == ".")
        return;
    // A container's place is its index 0. A path to a plain element has a place as well, but keeps
    // -1 as its container.
    target.place = {container, atElement ? index : 0};
    target.container = atElement ? -1 : container;
}
