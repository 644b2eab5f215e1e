#pragma once

#include <QMutex>
#include <QQuickImageProvider>

#include <atomic>
#include <functional>

/// The picture that was made last. Any thread may replace it, and any may read it.
class zqLatestPicture
{
public:
    /// Null while there is none.
    QImage get() const
    {
        const QMutexLocker lock(&m_mutex);
        return m_picture;
    }
    void set(const QImage& picture)
    {
        const QMutexLocker lock(&m_mutex);
        m_picture = picture;
    }

private:
    mutable QMutex m_mutex;
    QImage m_picture;
};

/// Tells the main thread of pictures that come on another one: of the next only when it has taken the last. In a busy
/// window they would pile up, and hold it for seconds.
class zqPictureNews
{
public:
    /// `tell` is called on the owner's thread.
    template <class Tell> void spread(QObject* owner, Tell tell)
    {
        if (m_isUnderWay.exchange(true))
            return;
        const auto arrive = [this, tell] {
            m_isUnderWay = false;
            tell();
        };
        QMetaObject::invokeMethod(owner, arrive, Qt::QueuedConnection);
    }

private:
    std::atomic<bool> m_isUnderWay{false};
};

/// Gives QML the picture that a function returns, a black one while there is none: `image://name/` and a number that
/// changes with the picture.
class zqPictureProvider : public QQuickImageProvider
{
public:
    /// Any thread calls the function.
    using Picture = std::function<QImage()>;

    explicit zqPictureProvider(Picture picture);
    /// Adds one to the program's QML engine, which owns it and ends before the pages.
    static void add(const QString& name, Picture picture);

    QImage requestImage(const QString& id, QSize* size, const QSize& requestedSize) override;

private:
    const Picture m_picture;
};
