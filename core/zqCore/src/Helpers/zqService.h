#pragma once

#include "zqThreadRules.h"

#include <vector>

/// The services that one owner has made. Each is entered as soon as it is made, and found by its own header alone.
class zqServices
{
public:
    zqServices() = default;
    zqServices(const zqServices&) = delete;
    ~zqServices() { withdraw(); }

    template <class Service> Service* enter(Service* service)
    {
        s_entered<Service> = service;
        m_withdrawals.push_back([] { s_entered<Service> = nullptr; });
        return service;
    }
    /// From now on nobody finds them.
    void withdraw()
    {
        for (const auto withdrawOne : m_withdrawals)
            withdrawOne();
        m_withdrawals.clear();
    }

private:
    template <class Service> friend Service* findService();
    template <class Service> static inline Service* s_entered = nullptr;

    std::vector<void (*)()> m_withdrawals;
};

/// A service of the running program: `findService<zqFxManager>()`. Null before it is made, once the program ends, and
/// in tests that make none.
template <class Service> Service* findService()
{
    mainThreadOnly(Q_FUNC_INFO);
    return zqServices::s_entered<Service>;
}

/// One of the core's managers, null without a core: `findService(&zqCore::task)`.
template <class Core, class Manager> Manager* findService(Manager* (Core::*manager)() const)
{
    const Core* core = Core::instance();
    return core ? (core->*manager)() : nullptr;
}
