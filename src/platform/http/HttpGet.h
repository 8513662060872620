#pragma once
#include <memory>
#include <string>

// A download under way, over http or https. It goes on with the frames and ends with this object; many run at once.
class HttpGet {
public:
    static inline std::size_t largest = 512 << 20;  // bytes of a body: a server that never ends must not eat the memory

    HttpGet();  // nothing: done, without a body
    explicit HttpGet(const std::string& url);
    HttpGet(HttpGet&&) noexcept;
    HttpGet& operator=(HttpGet&&) noexcept;
    ~HttpGet();

    bool Done() const;
    float Progress() const;  // 0 to 1; stays at 0 while the length is not known
    bool Failed() const;  // no answer, or not the whole of it; an answer such as 404 is none
    const std::string& Error() const;
    int Code() const;  // 200, 404, …; 0 without an answer
    const std::string& Body() const;
    void Dispose();  // ends it and frees the body

    struct Transfer;

private:
    std::unique_ptr<Transfer> m_transfer;
};
