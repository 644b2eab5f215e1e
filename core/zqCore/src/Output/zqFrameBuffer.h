#pragma once

#include "zqVertexFrame.h"

#include <QObject>

#include <atomic>
#include <mutex>

/// The buffer between the task thread, which fills one frame, and a data thread, which reads it in chunks.
/// Each device keeps its corrected samples at the same positions.
class zqFrameBuffer : public QObject
{
    Q_OBJECT
public:
    static constexpr unsigned Capacity = 4000;

    explicit zqFrameBuffer(QObject* parent = nullptr);

    /// @name Data thread
    /// Unread points; 0 until the frame is committed.
    unsigned getAvailable() const;
    /// Copies unread points and moves on; returns their number.
    unsigned get(zqVertex* out, unsigned count);
    /// Position of the next unread point, the same in every device's store.
    unsigned readPosition() const;
    /// Keeps the unread points and asks for a frame behind them.
    void requestMore();
    /// Empties the buffer and asks for a frame.
    void reset();

    /// @name Task thread
    /// One point that content places by itself: only dead zones and safety apply.
    void push(const zqVertex& point);
    /// A rendered frame, through every device's correction; longer ones are cut, the last point dark.
    void pushFrame(const zqVertexFrame& frame);
    unsigned size() const;
    /// Releases the frame to the data thread, filled with dark points to at least `minimum`.
    void commit(unsigned minimum = 0);

signals:
    /// The buffer wants content; answered on the task thread before the call returns.
    void isCleaned();

private:
    mutable std::mutex m_mutex;
    zqVertexFrame m_points;
    unsigned m_read = 0;
    bool m_isCommitted = false;
};
