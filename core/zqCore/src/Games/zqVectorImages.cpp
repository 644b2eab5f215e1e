#include "zqVectorImages.h"

#include "zqColorUtil.h"

#include <QDebug>
#include <QFile>
#include <QStringList>

#include <algorithm>
#include <utility>

static const QString Fallback = "*";

namespace {
/// Reads one file's lines into pictures.
class Parser
{
public:
    explicit Parser(zqVectorImages& images)
        : m_images(images)
    {
    }

    /// False when the line makes no sense.
    bool readLine(const QString& line);
    void finishImage();

private:
    bool beginImage(const QStringList& words);
    bool readBox(const QStringList& words);
    bool readStroke(const QStringList& words);
    void blendStroke(int between);
    bool addPart(const QStringList& words);
    bool readColor(const QString& word);

    zqVectorImages& m_images;
    zqVectorImage m_image;
    QString m_name; ///< of the picture being read, empty for none
    int m_firstLevel = 0;
    int m_lastLevel = 0;
    unsigned m_color = 0xFFFFFF;
};

bool readPoint(const QString& word, zqVec2& point)
{
    const int comma = word.indexOf(',');
    bool isX = false;
    bool isY = false;
    point = {word.left(comma).toFloat(&isX), word.mid(comma + 1).toFloat(&isY)};
    return comma > 0 && isX && isY && std::isfinite(point.x) && std::isfinite(point.y);
}

bool Parser::readLine(const QString& line)
{
    const QStringList words = line.split(' ', Qt::SkipEmptyParts);
    if (words.isEmpty() || words[0].startsWith('#'))
        return true;
    if (words[0] == "image")
        return beginImage(words);
    if (words[0] == "box")
        return readBox(words);
    if (m_name.isEmpty())
        return false;
    if (words[0].section('~', 0, 0) == "line")
        return readStroke(words);
    return words[0] == "part" && addPart(words);
}

bool Parser::beginImage(const QStringList& words)
{
    finishImage();
    if (words.size() < 2)
        return false;
    m_name = words[1];
    const QStringList levels = words.value(2, "0").split('-');
    bool isFirst = false;
    bool isLast = false;
    m_firstLevel = levels.first().toInt(&isFirst);
    m_lastLevel = levels.last().toInt(&isLast);
    static constexpr int MaxLevel = 99;
    if (isFirst && isLast && m_firstLevel >= 0 && m_firstLevel <= m_lastLevel && m_lastLevel <= MaxLevel)
        return true;
    m_name.clear();
    return false;
}

void Parser::finishImage()
{
    if (!m_name.isEmpty())
        m_images.insert(m_name, m_firstLevel, m_lastLevel, m_image);
    m_name.clear();
    m_image.clear();
}

bool Parser::readBox(const QStringList& words)
{
    if (words.size() != 5)
        return false;
    bool isValid = true;
    const auto side = [&](int i) {
        bool isNumber = false;
        const float value = words[i].toFloat(&isNumber);
        isValid = isValid && isNumber;
        return value;
    };
    m_image.box = zqRect::fromCorners({side(1), side(2)}, {side(3), side(4)});
    return isValid;
}

bool Parser::readColor(const QString& word)
{
    if (word == "#owner") {
        m_color = zqVectorImage::OwnerColor;
        return true;
    }
    bool isColor = false;
    m_color = word.mid(1).toUInt(&isColor, 16);
    return isColor && word.size() == 7;
}

bool Parser::readStroke(const QStringList& words)
{
    m_image.begin();
    for (int i = 1; i < words.size(); ++i) {
        const QString& word = words[i];
        if (word.startsWith('#')) {
            if (!readColor(word))
                return false;
        } else if (word.startsWith('@')) {
            if (!m_images.contains(word.mid(1)))
                return false;
            for (const zqVectorImage::Polyline& polyline : m_images.image(word.mid(1), m_firstLevel).polylines)
                for (const zqVectorImage::Point& point : polyline)
                    m_image.add(point.x, point.y, point.color);
        } else {
            const QStringList parts = word.split('*');
            zqVec2 point;
            const int repeat = parts.size() > 1 ? parts[1].toInt() : 1;
            if (!readPoint(parts[0], point) || repeat < 1 || repeat > 1000)
                return false;
            m_image.add(point.x, point.y, m_color, repeat);
        }
    }
    if (!words[0].contains('~'))
        return true;
    static constexpr int MostBetween = 100;
    const int between = words[0].section('~', 1).toInt();
    if (between < 1 || between > MostBetween)
        return false;
    blendStroke(between);
    return true;
}

/// Puts so many points between two of the last stroke, whose colours run into each other.
void Parser::blendStroke(int between)
{
    zqVectorImage::Polyline blended;
    for (const zqVectorImage::Point& to : m_image.polylines.back()) {
        const zqVectorImage::Point from = blended.empty() ? to : blended.back();
        for (int i = blended.empty() ? between : 0; i <= between; ++i) {
            const float part = float(i + 1) / float(between + 1);
            blended.push_back({zqColorUtil::lerpF(from.x, to.x, part), zqColorUtil::lerpF(from.y, to.y, part),
                zqColorUtil::mix(from.color, to.color, part)});
        }
    }
    m_image.polylines.back() = std::move(blended);
}

bool Parser::addPart(const QStringList& words)
{
    zqVec2 offset;
    if (words.size() < 2 || !m_images.contains(words[1]) || (words.size() > 2 && !readPoint(words[2], offset)))
        return false;
    for (const zqVectorImage::Polyline& polyline : m_images.image(words[1], m_firstLevel).polylines) {
        m_image.begin();
        for (const zqVectorImage::Point& point : polyline)
            m_image.add(point.x + offset.x, point.y + offset.y, point.color);
    }
    return true;
}
} // namespace

bool zqVectorImages::load(const QString& path)
{
    QFile file(path);
    if (!file.open(QIODevice::ReadOnly)) {
        qWarning() << "Can't open pictures" << path;
        return false;
    }
    return parse(QString::fromUtf8(file.readAll()), path);
}

bool zqVectorImages::parse(const QString& text, const QString& source)
{
    Parser parser(*this);
    bool isValid = true;
    int number = 0;
    for (const QString& line : text.split('\n')) {
        ++number;
        if (parser.readLine(line.simplified()))
            continue;
        qWarning().noquote() << "Wrong picture:" << source << "line" << number << line;
        isValid = false;
    }
    parser.finishImage();
    return isValid;
}

void zqVectorImages::insert(const QString& name, int firstLevel, int lastLevel, const zqVectorImage& image)
{
    std::vector<zqVectorImage>& levels = m_images[name];
    levels.resize(std::max<std::size_t>(levels.size(), lastLevel + 1));
    std::fill(levels.begin() + firstLevel, levels.begin() + lastLevel + 1, image);
}

const zqVectorImage& zqVectorImages::image(const QString& name, int level) const
{
    static const zqVectorImage empty;
    const std::vector<zqVectorImage>& all = levels(name);
    return all.empty() ? empty : all[std::clamp<int>(level, 0, all.size() - 1)];
}

const std::vector<zqVectorImage>& zqVectorImages::levels(const QString& name) const
{
    static const std::vector<zqVectorImage> none;
    auto found = m_images.find(name);
    if (found == m_images.end())
        found = m_images.find(Fallback);
    if (found != m_images.end())
        return found.value();
    if (!m_missing.contains(name)) {
        m_missing.insert(name);
        qWarning() << "No picture" << name;
    }
    return none;
}
