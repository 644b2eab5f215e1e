#include "zqPictureProvider.h"

#include "zqService.h"

#include <QQmlApplicationEngine>

static constexpr int BlackSize = 10; ///< pixels

zqPictureProvider::zqPictureProvider(Picture picture)
    : QQuickImageProvider(Image)
    , m_picture(std::move(picture))
{
}

void zqPictureProvider::add(const QString& name, Picture picture)
{
    if (QQmlApplicationEngine* engine = findService<QQmlApplicationEngine>())
        engine->addImageProvider(name, new zqPictureProvider(std::move(picture)));
}

QImage zqPictureProvider::requestImage(const QString&, QSize* size, const QSize&)
{
    QImage picture = m_picture();
    if (picture.isNull()) {
        picture = QImage(BlackSize, BlackSize, QImage::Format_RGB32);
        picture.fill(Qt::black);
    }
    if (size)
        *size = picture.size();
    return picture;
}
