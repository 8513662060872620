#pragma once
#include <array>
#include <functional>
#include <map>
#include <memory>
#include <unordered_map>
#include <vector>

#include "platform/base/Log.h"
#include "platform/base/Object.h"

// Allocator for the control blocks of Shared pointers. Keeps freed blocks for reuse. Main thread only, like the pools.
template <class Block>
struct RecycledBlock {
    using value_type = Block;
    RecycledBlock() = default;
    template <class Other>
    RecycledBlock(const RecycledBlock<Other>&) {}
    Block* allocate(std::size_t count) {
        if (count != 1 || Idle().empty()) return std::allocator<Block>().allocate(count);
        Block* block = Idle().back();
        Idle().pop_back();
        return block;
    }
    void deallocate(Block* block, std::size_t count) {
        if (count == 1) Idle().push_back(block);
        else std::allocator<Block>().deallocate(block, count);
    }
    friend bool operator==(const RecycledBlock&, const RecycledBlock&) { return true; }

private:
    static std::vector<Block*>& Idle() {
        static auto& all = *new std::vector<Block*>;  // never destroyed: some records are released during program exit
        return all;
    }
};

// Pool of records that are rebuilt from every message. A record returns to the pool when its last holder releases it, so a window
// that still shows a record never sees it reused for another hero. A reused record still has its old values: set every field
// after New, or use NewRecord.
template <class T>
class ObjectPool {
public:
    using Action = std::function<void(T&)>;

    explicit ObjectPool(int initialBufferSize, Action resetAction = {}, Action onetimeInitAction = {})
        : m_home(std::make_shared<Home>()), m_onetimeInitAction(std::move(onetimeInitAction)) {
        m_home->m_objectStack.reserve(static_cast<std::size_t>(initialBufferSize));
        m_home->m_resetAction = std::move(resetAction);
    }
    static ObjectPool& Instance() {
        static auto& g_i = *new ObjectPool(5);
        return g_i;
    }
    void ResetAction(Action action) { m_home->m_resetAction = std::move(action); }  // called for every returned record
    void InitAction(Action action) { m_onetimeInitAction = std::move(action); }  // called for every newly allocated record

    Shared<T> New() {  // reuses the record that was returned last, if there is one
        std::unique_ptr<T> object;
        if (auto& idle = m_home->m_objectStack; !idle.empty()) {
            object = std::move(idle.back());
            idle.pop_back();
        } else {
            object = std::make_unique<T>();
            if (m_onetimeInitAction) m_onetimeInitAction(*object);
        }
        return std::shared_ptr<T>(object.release(), GiveBack{m_home}, RecycledBlock<T>());
    }

    // Drops this reference. Other holders keep the record unchanged.
    void Release(Shared<T>& object) { object = nullptr; }
    void Clear(std::vector<Shared<T>>& list) {
        for (auto& object : list) Release(object);
        list.clear();
    }
    template <std::size_t N>
    void Clear(std::array<Shared<T>, N>& array) {
        for (auto& object : array) Release(object);
    }
    template <class K>
    void Clear(std::map<K, Shared<T>>& map) {
        ClearMap(map);
    }
    template <class K>
    void Clear(std::unordered_map<K, Shared<T>>& map) {
        ClearMap(map);
    }

private:
    struct Home {  // shared with the records in use, so that it may outlive the pool
        std::vector<std::unique_ptr<T>> m_objectStack;
        Action m_resetAction;
    };
    struct GiveBack {
        std::shared_ptr<Home> home;
        void operator()(T* object) const {
            std::unique_ptr<T> back(object);
            if (home->m_resetAction && !Guarded([&] { home->m_resetAction(*back); })) return;  // reset failed: do not reuse it
            home->m_objectStack.push_back(std::move(back));
        }
    };
    void ClearMap(auto& map) {
        for (auto& [key, object] : map) Release(object);
        map.clear();
    }

    std::shared_ptr<Home> m_home;
    Action m_onetimeInitAction;
};

// Returns a record from the pool with all fields reset to their defaults.
template <class T>
Shared<T> NewRecord() {
    auto record = ObjectPool<T>::Instance().New();
    *record = T();
    return record;
}
