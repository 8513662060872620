#pragma once
#include <type_traits>
#include <utility>

// A non-owning reference to a callable, for parameters that are only used during the call. Never allocates.
template <class F>
class FunctionRef;
template <class R, class... A>
class FunctionRef<R(A...)> {
public:
    template <class F>
        requires(!std::is_same_v<std::remove_cvref_t<F>, FunctionRef> && std::is_invocable_r_v<R, F&, A...>)
    FunctionRef(F&& f)
        : m_object(const_cast<void*>(static_cast<const void*>(&f))), m_call([](void* object, A... a) -> R {
              return (*static_cast<std::remove_reference_t<F>*>(object))(std::forward<A>(a)...);
          }) {}
    R operator()(A... a) const { return m_call(m_object, std::forward<A>(a)...); }

private:
    void* m_object;
    R (*m_call)(void*, A...);
};
