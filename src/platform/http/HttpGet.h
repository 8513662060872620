#pragma once
#include <memory>
#include <string>

// A download over http or https. It progresses once per frame and is cancelled when the object is destroyed. Several downloads
// can run at the same time.
class HttpGet {
public:
    static inline std::size_t maxSize = 512 << 20;  // of a body in bytes; a longer one fails

    HttpGet();  // no download: done, with an empty body
    explicit HttpGet(const std::string& url);
    HttpGet(HttpGet&&) noexcept;
    HttpGet& operator=(HttpGet&&) noexcept;
    ~HttpGet();

    bool Done() const;
    float Progress() const;  // 0 to 1; 0 while the size is unknown
    bool Failed() const;  // whether the response is missing or incomplete; a complete response with status 404 has not failed
    const std::string& Error() const;
    int Code() const;  // the HTTP status: 200, 404, …; 0 without a response
    const std::string& Body() const;
    void Dispose();  // cancels the download and frees the body

    struct Transfer;

private:
    std::unique_ptr<Transfer> m_transfer;
};
