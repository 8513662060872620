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
struct RecyclingAllocator {
    using value_type = Block;
    RecyclingAllocator() = default;
    template <class Other>
    RecyclingAllocator(const RecyclingAllocator<Other>&) {}
    Block* allocate(std::size_t count) {
        if (count != 1 || FreeBlocks().empty()) return std::allocator<Block>().allocate(count);
        Block* block = FreeBlocks().back();
        FreeBlocks().pop_back();
        return block;
    }
    void deallocate(Block* block, std::size_t count) {
        if (count == 1) FreeBlocks().push_back(block);
        else std::allocator<Block>().deallocate(block, count);
    }
    friend bool operator==(const RecyclingAllocator&, const RecyclingAllocator&) { return true; }

private:
    static std::vector<Block*>& FreeBlocks() {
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
        : m_storage(std::make_shared<Storage>()), m_onetimeInitAction(std::move(onetimeInitAction)) {
        m_storage->m_objectStack.reserve(static_cast<std::size_t>(initialBufferSize));
        m_storage->m_resetAction = std::move(resetAction);
    }
    static ObjectPool& Instance() {
        static auto& g_i = *new ObjectPool(5);
        return g_i;
    }
    void ResetAction(Action action) { m_storage->m_resetAction = std::move(action); }  // called for every returned record
    void InitAction(Action action) { m_onetimeInitAction = std::move(action); }  // called for every newly allocated record

    Shared<T> New() {  // reuses the record that was returned last, if there is one
        std::unique_ptr<T> object;
        if (auto& free = m_storage->m_objectStack; !free.empty()) {
            object = std::move(free.back());
            free.pop_back();
        } else {
            object = std::make_unique<T>();
            if (m_onetimeInitAction) m_onetimeInitAction(*object);
        }
        return std::shared_ptr<T>(object.release(), ReturnToPool{m_storage}, RecyclingAllocator<T>());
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
    struct Storage {  // shared with the records in use, so that it may outlive the pool
        std::vector<std::unique_ptr<T>> m_objectStack;
        Action m_resetAction;
    };
    struct ReturnToPool {
        std::shared_ptr<Storage> storage;
        void operator()(T* object) const {
            std::unique_ptr<T> back(object);
            if (storage->m_resetAction && !Guarded([&] { storage->m_resetAction(*back); }))
                return;  // reset failed: do not reuse it
            storage->m_objectStack.push_back(std::move(back));
        }
    };
    void ClearMap(auto& map) {
        for (auto& [key, object] : map) Release(object);
        map.clear();
    }

    std::shared_ptr<Storage> m_storage;
    Action m_onetimeInitAction;
};

// Returns a record from the pool with all fields reset to their defaults.
template <class T>
Shared<T> NewRecord() {
    auto record = ObjectPool<T>::Instance().New();
    *record = T();
    return record;
}
