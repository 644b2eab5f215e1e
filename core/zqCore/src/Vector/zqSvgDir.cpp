#include "zqSvgDir.h"

#include <QDebug>
#include <QDir>
#include <QMultiMap>

static QStringList drawings(const QString& dir)
{
    return QDir(dir).entryList({"*.svg", "*.svg.zqs"}, QDir::Files, QDir::Name);
}

/// The names that go on with a number after the prefix.
static QMultiMap<qulonglong, QString> numbered(const QStringList& names, const QString& prefix, int maskSize)
{
    QMultiMap<qulonglong, QString> result;
    for (const QString& name : names) {
        const QString digits = name.mid(prefix.size()).section('.', 0, 0);
        bool isNumber = false;
        const qulonglong number = digits.toULongLong(&isNumber);
        // A number longer than the mask has no zeros before it.
        const bool fitsMask = digits.size() == maskSize || (digits.size() > maskSize && digits[0] != '0');
        if (name.startsWith(prefix) && isNumber && fitsMask)
            result.insert(number, name);
    }
    return result;
}

/// Splits the first name before its number. Other parts of it may end with one, too, as in "v2.0001.svg" and
/// "walk001.v2.svg": the number that counts is the one that differs from drawing to drawing.
static QPair<QString, int> split(const QStringList& names)
{
    const QString& first = names.first();
    QPair<QString, int> best;
    int most = -1;
    for (int dot = first.indexOf('.'); dot != -1; dot = first.indexOf('.', dot + 1)) {
        int start = dot;
        while (start > 0 && first[start - 1].isDigit())
            --start;
        const QPair<QString, int> here(first.left(start), dot - start);
        const int count = numbered(names, here.first, here.second).uniqueKeys().size();
        if (count > most)
            best = here;
        most = std::max(most, count);
    }
    return best;
}

zqSvgDir::zqSvgDir(const QString& dir, const QString& prefix, int maskSize)
    : m_dir(dir)
    , m_prefix(prefix)
    , m_maskSize(maskSize)
{
    if (maskSize != -1 && !prefix.isEmpty())
        return;
    const QStringList names = drawings(dir);
    if (!names.isEmpty()) {
        const auto [start, digits] = split(names);
        m_prefix = prefix.isEmpty() ? start : prefix;
        m_maskSize = maskSize == -1 ? digits : maskSize;
    }
    qDebug() << "zqSvgDir" << m_dir << m_prefix << m_maskSize;
}

QStringList zqSvgDir::files() const
{
    QStringList paths;
    for (const QString& name : numbered(drawings(m_dir), m_prefix, m_maskSize))
        paths.append(m_dir + "/" + name);
    return paths;
}
