#pragma once

#include <QMutex>
#include <QQuickImageProvider>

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
