#include "zqZipExtractor.h"

#include <quazip.h>
#include <quazipfile.h>

#include <QDir>
#include <QFile>
#include <QFileInfo>

static constexpr int ChunkSize = 1 << 16;
static constexpr int MaxEntries = 100000;

zqZipExtractor::zqZipExtractor(QObject* parent)
    : QObject(parent)
{
}

zqZipExtractor::~zqZipExtractor()
{
    cancel();
    if (m_thread.joinable())
        m_thread.join();
}

bool zqZipExtractor::start(const QString& zipPath, const QString& targetDir)
{
    if (m_isRunning.exchange(true))
        return false;
    if (m_thread.joinable())
        m_thread.join();
    m_isCancelled = false;
    m_thread = std::thread([this, zipPath, targetDir] {
        const QString error = extract(zipPath, targetDir, MaxUnpackedSize, &m_isCancelled);
        m_isRunning = false;
        emit finished(targetDir, error);
    });
    return true;
}

namespace {

/// One extraction into a folder that exists.
class Extraction
{
public:
    Extraction(const QString& dir, qint64 maxSize, const std::atomic<bool>* isCancelled)
        : m_dir(dir)
        , m_left(maxSize)
        , m_isCancelled(isCancelled)
    {
    }

    /// An empty text on success.
    QString run(const QString& zipPath)
    {
        QuaZip zip(zipPath);
        if (!zip.open(QuaZip::mdUnzip))
            return zqZipExtractor::tr("This is no zip archive");
        if (zip.getEntriesCount() > MaxEntries)
            return zqZipExtractor::tr("The archive holds too many files");
        for (bool more = zip.goToFirstFile(); more; more = zip.goToNextFile()) {
            const QString error = extractEntry(zip);
            if (!error.isEmpty())
                return error;
        }
        return zip.getZipError() == UNZ_OK ? QString() : zqZipExtractor::tr("The archive is damaged");
    }

private:
    QString extractEntry(QuaZip& zip)
    {
        const QString name = zip.getCurrentFileName();
        const QString path = QDir::cleanPath(m_dir + "/" + name);
        if (path != m_dir && !path.startsWith(m_dir + "/"))
            return zqZipExtractor::tr("The archive reaches outside of its folder: %1").arg(name);
        if (name.endsWith('/'))
            return QDir().mkpath(path) ? QString() : zqZipExtractor::tr("Can't write %1").arg(name);

        QuaZipFile entry(&zip);
        if (!entry.open(QIODevice::ReadOnly))
            return zqZipExtractor::tr("Can't read %1").arg(name);
        QFile file(path); // unbuffered, or a full disk would only show when it is closed
        if (!QDir().mkpath(QFileInfo(path).path()) || !file.open(QIODevice::WriteOnly | QIODevice::Unbuffered))
            return zqZipExtractor::tr("Can't write %1").arg(name);
        return copy(entry, file, name);
    }

    QString copy(QuaZipFile& entry, QFile& file, const QString& name)
    {
        QByteArray chunk(ChunkSize, Qt::Uninitialized);
        for (;;) {
            const qint64 size = entry.read(chunk.data(), chunk.size());
            if (size < 0)
                return zqZipExtractor::tr("The archive is damaged");
            if (size == 0)
                break;
            m_left -= size;
            if (m_left < 0)
                return zqZipExtractor::tr("The archive is too large");
            if (m_isCancelled && *m_isCancelled)
                return zqZipExtractor::tr("Cancelled");
            if (file.write(chunk.constData(), size) != size)
                return zqZipExtractor::tr("Can't write %1").arg(name);
        }
        // Closing compares the checksum.
        entry.close();
        return entry.getZipError() == UNZ_OK ? QString() : zqZipExtractor::tr("The archive is damaged");
    }

    QString m_dir;
    qint64 m_left; ///< bytes that may still come
    const std::atomic<bool>* m_isCancelled;
};
} // namespace

QString zqZipExtractor::extract(
    const QString& zipPath, const QString& targetDir, qint64 maxSize, const std::atomic<bool>* isCancelled)
{
    const QString target = QDir::cleanPath(QFileInfo(targetDir).absoluteFilePath());
    const QString unfinished = target + ".part";
    if (QFileInfo::exists(target))
        return tr("The folder %1 exists already").arg(target);
    QDir(unfinished).removeRecursively();
    if (!QDir().mkpath(unfinished))
        return tr("Can't create the folder %1").arg(target);

    QString error = Extraction(unfinished, maxSize, isCancelled).run(zipPath);
    if (error.isEmpty() && !QDir().rename(unfinished, target))
        error = tr("Can't create the folder %1").arg(target);
    if (!error.isEmpty())
        QDir(unfinished).removeRecursively();
    return error;
}
