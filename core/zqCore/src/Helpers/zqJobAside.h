#pragma once

#include <QThreadPool>

#include <memory>
#include <mutex>

/// A slow job on another thread, whose result may not be wanted any more by the time it is there. Main thread.
class zqJobAside
{
public:
    zqJobAside() = default;
    ~zqJobAside() { cancel(); }
    Q_DISABLE_COPY_MOVE(zqJobAside)

    /// Takes the place of the job before. `work` may outlive the owner and must not touch it. `deliver` gets the
    /// result on the worker's thread, never after `cancel`, and must be quick.
    template <typename Work, typename Deliver> void start(Work work, Deliver deliver)
    {
        cancel();
        m_order = std::make_shared<Order>();
        QThreadPool::globalInstance()->start([order = m_order, work, deliver] {
            if (!order->isStillWanted())
                return;
            auto result = work();
            const std::lock_guard lock(order->mutex);
            if (order->isWanted)
                deliver(std::move(result));
        });
    }

    /// Does not wait for the work.
    void cancel()
    {
        if (const auto order = std::move(m_order)) {
            const std::lock_guard lock(order->mutex);
            order->isWanted = false;
        }
    }

    /// From `start` until `cancel`, done or not.
    bool isStarted() const { return m_order != nullptr; }

private:
    struct Order
    {
        bool isStillWanted()
        {
            const std::lock_guard lock(mutex);
            return isWanted;
        }

        std::mutex mutex;
        bool isWanted = true;
    };

    std::shared_ptr<Order> m_order;
};
