#include "zqSettingsFile.h"

#include "zqDiskWatch.h"
#include "zqSaveFile.h"
#include "zqSettingsText.h"
#include "zqStoredPath.h"

#include <QDebug>
#include <QDirIterator>
#include <QFile>
#include <QFileInfo>
#include <QMutex>
#include <QSet>
#include <QSettings>

#include <algorithm>
#include <cstdio>
#include <unistd.h>

/// Settings write their groups in the order of the alphabet: a file that the disk cut short lacks this one.
static const QString EndKey = QStringLiteral("~file/isWhole");
static constexpr const char* EndMark = "isWhole=true"; // an editor may take the last line's end away

static const QString DraftEnding = QStringLiteral(".new");

std::optional<QByteArray> zqSettingsFile::readPlainFile(const QString& path)
{
    QFile file(path);
    // A pipe would hold whoever opens it.
    if (!QFileInfo(path).isFile() || !file.open(QIODevice::ReadOnly))
        return std::nullopt;
    const QByteArray content = file.readAll();
    return file.error() == QFile::NoError ? std::optional(content) : std::nullopt;
}

static QByteArray contentOf(const QString& path)
{
    return zqSettingsFile::readPlainFile(path).value_or(QByteArray());
}

namespace {
/// What this program last read from each file or wrote there.
class KnownContent
{
public:
    void learn(const QString& path, const QByteArray& content)
    {
        const QMutexLocker lock(&m_mutex);
        m_content.insert(path, content);
    }
    /// At once, or another thread would take the new file for somebody else's.
    bool putInPlace(
        const QString& draft, const QString& path, const QByteArray& content, const std::function<bool()>& isWanted)
    {
        const QMutexLocker lock(&m_mutex);
        const bool isDone
            = isWanted() && std::rename(QFile::encodeName(draft).constData(), QFile::encodeName(path).constData()) == 0;
        if (isDone)
            m_content.insert(path, content);
        return isDone;
    }
    bool isReplaced(const QString& path) const
    {
        const QMutexLocker lock(&m_mutex);
        if (!m_content.contains(path))
            return false;
        const std::optional<QByteArray> there = zqSettingsFile::readPlainFile(path);
        return there && *there != m_content.value(path);
    }

private:
    mutable QMutex m_mutex;
    QHash<QString, QByteArray> m_content;
};

/// A name that no other writer of the file has, while it lives: one that a disk holds up goes on with its own.
class DraftName
{
public:
    explicit DraftName(const QString& path)
        : m_name(path + DraftEnding)
    {
        const QMutexLocker lock(&s_mutex);
        for (int number = 2; s_taken.contains(m_name); ++number)
            m_name = path + DraftEnding + QString::number(number);
        s_taken.insert(m_name);
    }
    ~DraftName()
    {
        const QMutexLocker lock(&s_mutex);
        s_taken.remove(m_name);
    }
    Q_DISABLE_COPY_MOVE(DraftName)

    const QString& name() const { return m_name; }

private:
    static inline QMutex s_mutex;
    static inline QSet<QString> s_taken;

    QString m_name;
};
} // namespace

static KnownContent& knownContent()
{
    static KnownContent content;
    return content;
}

static QString copyOf(const QString& path)
{
    return path + ".bak";
}

static bool isMarked(const QByteArray& text)
{
    return text.contains(EndMark);
}

/// Files written by hand bear no mark.
static bool isWhole(const QByteArray& text)
{
    return isMarked(text) || (text.endsWith('\n') && !text.contains('\0'));
}

static QVariant fromStored(const QVariant& value)
{
    return value.type() == QVariant::String ? zqStoredPath::fromStored(value.toString()) : value;
}

static QVariant toStored(const QVariant& value)
{
    return value.type() == QVariant::String ? zqStoredPath::toStored(value.toString()) : value;
}

static QVariantMap ownValues(const zqSettingsText& text)
{
    QVariantMap values;
    for (auto value = text.values.begin(); value != text.values.end(); ++value)
        if (value.key() != EndKey)
            values.insert(zqStoredPath::fromStored(value.key()), fromStored(value.value()));
    return values;
}

QVariantMap zqSettingsFile::read(const QString& path)
{
    const QByteArray content = contentOf(path);
    knownContent().learn(path, content);
    const zqSettingsText text(content);
    if (!QFile::exists(path) || (isMarked(content) && !text.hasForeignTypes))
        return ownValues(text);
    const QByteArray copy = contentOf(copyOf(path));
    const bool isReadable = isWhole(content) && !text.hasForeignTypes;
    if (isReadable && !isMarked(copy))
        return ownValues(text);
    zqDiskWatch::instance()->reportDamaged(path);
    if (!isWhole(copy))
        return ownValues(text);
    QVariantMap values = ownValues(zqSettingsText(copy));
    // One that was cut short right behind a line looks as if written by hand: what it says holds, and the copy has the
    // rest.
    if (isReadable)
        values.insert(ownValues(text));
    return values;
}

std::optional<QVariantMap> zqSettingsFile::readForeign(const QString& path)
{
    const std::optional<QByteArray> content = readPlainFile(path);
    if (!content)
        return std::nullopt;
    const zqSettingsText text(*content);
    return text.isRight && !text.hasForeignTypes ? std::optional(ownValues(text)) : std::nullopt;
}

/// What others may not read, they may not read in a draft either.
static void takePermissions(const QString& draft, const QString& path)
{
    QFile file(draft);
    if (QFile::exists(path) && file.open(QIODevice::WriteOnly))
        file.setPermissions(QFile::permissions(path));
}

/// Emoji and other characters of two halves.
static bool hasPairs(const QVariantMap& values)
{
    return std::any_of(values.begin(), values.end(), [](const QVariant& value) {
        const QString text = value.toStringList().join(QString());
        return std::any_of(text.begin(), text.end(), [](QChar letter) { return letter.isSurrogate(); });
    });
}

static void writeDraft(const QString& path, const QVariantMap& values)
{
    // Left by a program that was killed, this would hold the next one for half a minute.
    QFile::remove(path + ".lock");
    QSettings file(path, QSettings::IniFormat);
    // Letters that can be read in the file. Settings encode each half by itself, which loses pairs: those need escapes.
    if (!hasPairs(values))
        file.setIniCodec("UTF-8");
    file.clear(); // what could not be written the last time
    for (auto value = values.begin(); value != values.end(); ++value)
        file.setValue(zqStoredPath::toStored(value.key()), toStored(value.value()));
    file.setValue(EndKey, true);
}

/// Whether the next start will find every value: it would take a file with one that it can't read for damaged.
static bool isReadable(const QByteArray& draft, const QVariantMap& values)
{
    const zqSettingsText text(draft);
    if (!text.hasForeignTypes)
        return true;
    for (auto value = values.begin(); value != values.end(); ++value)
        if (!text.values.contains(zqStoredPath::toStored(value.key())))
            qCritical() << "Settings can't hold" << value.key() << "of type" << value->typeName();
    return false;
}

/// Settings take no notice when a disk fails: they would be read from memory now, and be gone at the next start.
static bool isOnDisk(const QString& draft, const QByteArray& content)
{
    QFile file(draft);
    return file.open(QIODevice::WriteOnly) && file.write(content) == content.size() && file.flush()
        && zqSaveFile::isOnDisk(file.handle());
}

static void keepCopy(const QString& path)
{
    QFile::remove(copyOf(path));
    // Another name takes no room on a full disk.
    if (link(QFile::encodeName(path).constData(), QFile::encodeName(copyOf(path)).constData()) != 0)
        (void)QFile::copy(path, copyOf(path));
}

static bool mayReplaceCopy(const QString& path)
{
    const QByteArray content = contentOf(path);
    return isMarked(content) || (isWhole(content) && !isMarked(contentOf(copyOf(path))));
}

bool zqSettingsFile::isReplaced(const QString& path)
{
    return knownContent().isReplaced(path);
}

bool zqSettingsFile::write(const QString& path, const QVariantMap& values, const std::function<bool()>& isWanted)
{
    // Nobody has read what these hold: it would be lost.
    const QFileInfo former(path);
    if ((former.exists() && !former.isReadable()) || isReplaced(path))
        return false;
    const DraftName draftName(path);
    const QString& draft = draftName.name();
    takePermissions(draft, path);
    writeDraft(draft, values);
    // Settings take no notice when a disk is full.
    const QByteArray written = contentOf(draft);
    const bool isWritten = written.contains(EndMark) && isReadable(written, values) && isOnDisk(draft, written);
    if (isWritten && mayReplaceCopy(path))
        keepCopy(path);
    const bool isInPlace = isWritten && knownContent().putInPlace(draft, path, written, isWanted);
    if (!isInPlace)
        QFile::remove(draft);
    return isInPlace;
}

void zqSettingsFile::removeDrafts(const QString& folder)
{
    // With the locks and passing files that Qt puts beside them.
    const QStringList names{"*.ini" + DraftEnding + '*', "*.zqh" + DraftEnding + '*'};
    QDirIterator drafts(folder, names, QDir::Files, QDirIterator::Subdirectories);
    while (drafts.hasNext())
        QFile::remove(drafts.next());
}

bool zqSettingsFile::remove(const QString& path)
{
    QFile::remove(copyOf(path));
    zqDiskWatch::instance()->report(path, true); // nothing waits for it any more
    const bool isGone = !QFile::exists(path) || QFile::remove(path);
    if (isGone)
        knownContent().learn(path, {}); // or a new file would be taken for somebody else's
    return isGone;
}

int zqSettingsFile::beginReadArray(QSettings& settings, const QString& name)
{
    const int size = settings.beginReadArray(name);
    const int rows = settings.childGroups().size();
    return settings.contains("size") ? std::min(size, rows) : rows;
}
