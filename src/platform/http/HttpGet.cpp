#include "platform/http/HttpGet.h"

#include <curl/curl.h>

#include "platform/base/Log.h"
#include "platform/base/Url.h"
#include "platform/scene/Frame.h"

static CURLM* Transfers() {
    static CURLM* transfers = [] {
        curl_global_init(CURL_GLOBAL_DEFAULT);
        return curl_multi_init();
    }();
    return transfers;
}

struct HttpGet::Transfer {
    explicit Transfer(const std::string& url);
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;
    ~Transfer() { Close(); }
    void Finish(CURLcode result);
    void Close();

    CURL* handle = curl_easy_init();  // null once the transfer has ended
    std::string body, error;
    long code = 0;
    float progress = 0;
};

static std::size_t Append(char* bytes, std::size_t, std::size_t count, void* to) {
    auto& body = *static_cast<std::string*>(to);
    if (body.size() + count > HttpGet::maxSize) return 0;  // aborts the download
    body.append(bytes, count);
    return count;
}

static int UpdateProgress(void* progress, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
    if (total > 0) *static_cast<float*>(progress) = static_cast<float>(now) / static_cast<float>(total);
    return 0;
}

HttpGet::Transfer::Transfer(const std::string& url) {
    auto set = [this](CURLoption option, auto value) { curl_easy_setopt(handle, option, value); };
    set(CURLOPT_URL, url.c_str());
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_WRITEFUNCTION, &Append);
    set(CURLOPT_WRITEDATA, &body);
    set(CURLOPT_XFERINFOFUNCTION, &UpdateProgress);
    set(CURLOPT_XFERINFODATA, &progress);
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_NOSIGNAL, 1L);
    // Forbids other schemes, which could read local files, and redirects from https to http.
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, HasScheme(url, "https") ? "https" : "http,https");
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_MAXREDIRS, 10L);
    // If the network is dead, the download fails instead of waiting forever.
    set(CURLOPT_CONNECTTIMEOUT, 30L);
    set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    set(CURLOPT_LOW_SPEED_TIME, 30L);
    set(CURLOPT_QUICK_EXIT, 1L);  // cancelling does not wait for a DNS lookup that hangs
    if (curl_multi_add_handle(Transfers(), handle) != CURLM_OK) Finish(CURLE_FAILED_INIT);
}

void HttpGet::Transfer::Finish(CURLcode result) {
    curl_easy_getinfo(handle, CURLINFO_RESPONSE_CODE, &code);
    if (result == CURLE_OK) progress = 1;
    else error = curl_easy_strerror(result);
    Close();
}

void HttpGet::Transfer::Close() {
    if (!handle) return;
    curl_multi_remove_handle(Transfers(), handle);
    curl_easy_cleanup(std::exchange(handle, nullptr));
}

HttpGet::HttpGet() = default;

HttpGet::HttpGet(const std::string& url) : m_transfer(std::make_unique<Transfer>(url)) {}

HttpGet::HttpGet(HttpGet&&) noexcept = default;
HttpGet& HttpGet::operator=(HttpGet&&) noexcept = default;
HttpGet::~HttpGet() = default;

static const std::string kEmpty;

bool HttpGet::Done() const { return !m_transfer || !m_transfer->handle; }
float HttpGet::Progress() const { return m_transfer ? m_transfer->progress : 0; }
bool HttpGet::Failed() const { return !Error().empty(); }
const std::string& HttpGet::Error() const { return m_transfer ? m_transfer->error : kEmpty; }
int HttpGet::Code() const { return m_transfer ? static_cast<int>(m_transfer->code) : 0; }
const std::string& HttpGet::Body() const { return m_transfer ? m_transfer->body : kEmpty; }
void HttpGet::Dispose() { m_transfer.reset(); }

static void StepDownloads() {
    int running = 0, left = 0;
    curl_multi_perform(Transfers(), &running);
    while (CURLMsg* message = curl_multi_info_read(Transfers(), &left)) {
        if (message->msg != CURLMSG_DONE) continue;
        void* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        static_cast<HttpGet::Transfer*>(transfer)->Finish(message->data.result);
    }
}

static const bool registered = Frame::Add(Frame::Inputs, StepDownloads);
