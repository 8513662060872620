#include "support/Test.h"

#include <cstdlib>
#include <filesystem>

#include "platform/audio/AudioSource.h"
#include "platform/base/Random.h"
#include "platform/device/App.h"
#include "platform/device/Device.h"
#include "platform/device/Phone.h"
#include "platform/device/Screen.h"
#include "platform/scene/Frame.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/FindElement.h"
#include "platform/ui/Text.h"
#include "support/Language.h"

static constexpr double kFrame = 1.0 / 30;
static constexpr std::int64_t kStart = 1'767'268'800'000;  // 2026-01-01 12:00 UTC

Test::Test() {
    setenv("TZ", "UTC", 1);
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    std::string folder = (std::filesystem::temp_directory_path() / "client-XXXXXX").string();
    m_folder = mkdtemp(folder.data());
    App::dataFolder = m_folder;
    Device::id = std::string(32, '0');
    Device::model = Device::system = "Test";
    Device::language = deviceLanguage;
    Clock::Freeze(kStart);
    Random::Seed(1);
    ::Log::record = [this](const std::string& text, ::Log::Level level) {
        m_log.push_back(text);
        if (level != ::Log::LevelInfo && level != ::Log::LevelWarning) m_errors.push_back(text);
    };
}

Test::~Test() {
    Scenes::Clear();
    ::Log::record = nullptr;
    CheckErrors();
    std::error_code ignored;
    std::filesystem::remove_all(m_folder, ignored);
}

void Test::ExpectError(std::string_view text) { m_expectedErrors.emplace_back(text); }

void Test::CheckErrors() {
    for (const std::string& text : m_expectedErrors) {
        auto isExpected = [&](const std::string& error) { return error.find(text) != error.npos; };
        if (std::erase_if(m_errors, isExpected) == 0) ADD_FAILURE() << "this error was expected, but not logged: " << text;
    }
    for (const std::string& error : m_errors) ADD_FAILURE() << "an error was logged: " << error;
}

// ---- Time
void Test::BeforeFrame(std::function<void()> work) { m_beforeFrame.push_back(std::move(work)); }

void Test::Step(int frames) {
    for (int i = 0; i < frames; ++i) {
        for (const auto& work : m_beforeFrame) work();
        Clock::Advance(kFrame);
        ::Frame::Run();
    }
}

void Test::Run(double seconds) { Step(static_cast<int>(std::ceil(seconds / kFrame - 1e-6))); }

bool Test::Until(const std::function<bool()>& condition, double seconds) {
    for (double passed = 0; !condition(); passed += kFrame) {
        if (passed >= seconds) {
            ADD_FAILURE() << "the condition was not met within " << seconds << " seconds";
            return false;
        }
        Step();
    }
    return true;
}

// ---- Finding elements
Ref<Object> Test::FindOwner(std::string_view className, int index) { return FindComponent(className, index, &m_notFound); }

Ref<Object> Test::FindField(std::string_view className, std::string_view name, int index) {
    return FindElement(className, name, index, &m_notFound);
}

// ---- Input
void Test::Click(Ref<Node> node) {
    if (!node) {
        ADD_FAILURE() << "there is nothing to click: " << m_notFound;
        return;
    }
    if (std::string obstacle = ClickObstacle(*node); !obstacle.empty()) {
        ADD_FAILURE() << node->name << " cannot be clicked: " << obstacle;
        return;
    }
    if (auto point = ScreenCenterOf(*node)) {
        Press(*point);
        Release();
        return;
    }
    // A node that is not on a canvas has no place on the screen: send the events to it directly.
    PointerData data;
    data.hit = data.pressed = node;
    for (Pointer::Kind kind : {Pointer::Down, Pointer::Up, Pointer::Click}) EventSystem::Current()->Deliver(node, kind, data);
    Step();
}

void Test::Press(const Ref<Component>& element) {
    auto point = element ? ScreenCenterOf(element->node()) : std::nullopt;
    if (point) Press(*point);
    else ADD_FAILURE() << "there is nothing to press: " << (element ? element->node().name + " is on no canvas" : m_notFound);
}

void Test::Press(Vec2 point) { Touch(0, ::Touch::Began, m_finger = point); }
void Test::Move(Vec2 point) { Touch(0, ::Touch::Moved, m_finger = point); }
void Test::Release() { Touch(0, ::Touch::Ended, m_finger); }

void Test::Touch(int id, ::Touch::Phase phase, Vec2 point) {
    Input::FeedTouch(id, phase, point);
    Step();
}

void Test::Type(const Ref<Component>& field, std::string_view text) {
    Click(field);
    Input::FeedText(text);
    Step();
}

void Test::Key(Keys key) {
    Input::FeedKey(key, true);
    Step();
    Input::FeedKey(key, false);
    Step();
}

void Test::Gyro(Vec3 rate) { Input::gyro.rate = Input::gyro.unbiasedRate = rate; }

void Test::Screen(int width, int height, float dpi) {
    ::Screen::width = ::Screen::viewWidth = width;
    ::Screen::height = ::Screen::viewHeight = height;
    ::Screen::dpi = dpi;
}

void Test::Pause(bool paused) { App::Pause(paused); }

// ---- Output
std::vector<std::string> Test::PhoneCalls() const {
    std::vector<std::string> calls;
    for (const PhoneCall& call : Phone::calls) calls.push_back(call.Text());
    return calls;
}

std::vector<std::string> Test::Sounds() const {
    std::vector<std::string> clips;
    for (const AudioSource::PlayedClip& sound : AudioSource::history) clips.push_back(sound.clip);
    return clips;
}

std::string Test::Music() const {
    std::string music;
    for (const AudioSource::PlayedClip& sound : AudioSource::history)
        if (sound.loop) music = sound.clip;
    return music;
}

bool Test::HasText(const std::string& text) const {
    const auto texts = Texts();
    return std::ranges::find(texts, text) != texts.end();
}

const DrawList& Test::Frame() const { return ::Frame::drawList; }
const std::vector<std::string>& Test::Urls() const { return App::openedUrls; }

std::vector<std::string> Test::Texts(Ref<Node> node) const {
    std::vector<std::string> texts;
    for (const Ref<Text>& text : node ? node->Below<Text>() : Scenes::All<Text>())
        if (text->Running()) texts.push_back(text->text);
    return texts;
}
