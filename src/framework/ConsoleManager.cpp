#include "framework/ConsoleManager.h"

#include "engine/core/Engine.h"
#include "engine/ui/Label.h"
#include "engine/ui/Lists.h"
#include "engine/ui/TextInput.h"
#include "framework/Common.h"
#include "framework/ErrorLog.h"
#include "framework/SoundManager.h"
#include "framework/WindowMessageBox.h"
#include "gamedata/GameDataManager.h"
#include "runstate/RunHost.h"

static ConsoleManager* sInstance = nullptr;

static constexpr int kInFront = 1000; // of all windows

ConsoleManager& ConsoleManager::instance()
{
    if (!sInstance)
    {
        Object* console = HasTemplate("ConsoleManager") ? Instantiate("ConsoleManager", &Canvas())
                                                        : Object::Create("(singleton) ConsoleManager");
        sInstance = &console->GetOrAdd<ConsoleManager>();
        if (auto* panel = console->Get<Panel>(); panel && IsAllowed())
            panel->SetDepth(kInFront);
        console->SetActive(IsAllowed());
    }
    return *sInstance;
}

bool ConsoleManager::Exists() { return sInstance; }
bool ConsoleManager::IsAllowed() { return !noCheat && GameSettings().GetInt("developer") == 1; }

void ConsoleManager::OnCreate()
{
    sInstance = this;
    SetConsoleErrorListener([this](std::string_view text) { LogError(text); });
}

// Also if it was never seen: then no OnDestroy comes.
ConsoleManager::~ConsoleManager()
{
    if (sInstance != this)
        return;
    sInstance = nullptr;
    SetConsoleErrorListener({});
}

void ConsoleManager::Init()
{
    if (!std::exchange(initCompelte, true))
        HideLog();
}

void ConsoleManager::Update()
{
    object->SetActive(IsAllowed());
    if (labelFPS && labelFPS->object->IsActive())
        ShowFrameRate();
}

// ---- lines -------------------------------------------------------------------------------------------------------

static std::string Marked(const std::string& colour, const std::string& line)
{
    return "[" + colour + "]" + line + "[-]";
}

static std::string Timed(std::string_view text)
{
    return "(" + Common::GetNowTimeString(true) + ") " + std::string(text);
}

void ConsoleManager::Log(std::string_view text, bool addTime, std::optional<Colour> colour)
{
    std::string line(text);
    if (textList)
    {
        const std::string code = Common::ColorToHex(colour.value_or(Colour::white));
        if (addTime)
            line = Timed(text);
        LogInfo("<color=" + code + ">" + line + "</color>");
        line = Marked(code, line);
        textList->Add(line);
    }
    if (labelLastLog)
        labelLastLog->SetText(line);
}

void ConsoleManager::LogError(std::string_view text)
{
    std::string line(text);
    if (textList)
    {
        line = Marked("FF0000", Timed(text));
        textList->Add(line);
    }
    line = Timed(line);
    if (labelLastLog)
        labelLastLog->SetText(line);
    ::LogError(line);
}

void ConsoleManager::OnSubmit()
{
    if (!textList || !input || input->Value().empty())
        return;
    Log(input->Value());
    input->SetValue("", false);
    input->Unfocus();
}

// ---- what is seen ------------------------------------------------------------------------------------------------

void ConsoleManager::ShowParts(bool window, bool lastLog)
{
    if (consoleWindow)
        consoleWindow->SetActive(window);
    if (labelLastLog)
        labelLastLog->object->SetActive(lastLog);
}

void ConsoleManager::HideLog() { ShowParts(false, false); }
void ConsoleManager::ShowShortLog() { ShowParts(false, true); }
void ConsoleManager::ShowLog() { ShowParts(true, false); }

void ConsoleManager::OnClickLogView()
{
    const bool isOn = labelLastLog && !labelLastLog->object->IsActive();
    ShowParts(false, isOn);
    RunHostNow().ViewClick_View(isOn);
}

void ConsoleManager::OnClickFPSView()
{
    if (labelFPS)
        labelFPS->object->SetActive(!labelFPS->object->IsActive());
}

void ConsoleManager::ShowFrameRate()
{
    constexpr double kPeriod = 0.5;
    const double passed = RealTime() - countedSince;
    ++countedFrames;
    if (passed < kPeriod)
        return;
    labelFPS->SetText(Format("{0} fps", static_cast<int>(countedFrames / passed + 0.5)));
    countedFrames = 0;
    countedSince = RealTime();
}

// ---- ways to other scenes ----------------------------------------------------------------------------------------

void ConsoleManager::OnClick_GoGameDataLoaderScene()
{
    auto go = [this] {
        HideLog();
        SoundManager::instance().StopAll(false);
        CancelAllTweens();
        LoadScene("GameDataLoader");
    };
    if (!RunHostNow().IsLogWaiting() || !WindowMessageBox::sInstance)
        return go();
    const std::string question = GameDataManager::Instance().GetText("text_dev_remainPlayLog");
    WindowMessageBox::sInstance->Show_YesNo(Format(question, RunHostNow().WaitingLogCount()), go);
}

void ConsoleManager::LoadSafeModeScene()
{
    SoundManager::instance().StopAll(true);
    LoadScene("SafeMode");
}

void ConsoleManager::Describe(TypeBuilder<ConsoleManager>& type)
{
    FIELDS(type, textList, consoleWindow, input, labelLastLog, labelFPS);
    HANDLERS(type, OnClickFPSView, OnClickLogView, ShowLog, OnSubmit, OnClick_GoGameDataLoaderScene, LoadSafeModeScene);
}
