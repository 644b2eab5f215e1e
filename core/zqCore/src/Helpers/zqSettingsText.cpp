#include "zqSettingsText.h"

#include <QDataStream>

#include <cctype>
#include <cstring>
#include <optional>

static bool isBlank(char sign)
{
    return sign == ' ' || sign == '\t';
}

namespace {
/// A line can hold others in quotes, and goes on behind a backslash at its end.
struct Line
{
    Line(const QByteArray& text, int& place)
    {
        const int start = place;
        bool isQuoted = false;
        for (; place < text.size(); ++place) {
            const char sign = text[place];
            if (sign == '\\')
                ++place;
            else if (sign == '"')
                isQuoted = !isQuoted;
            else if (!isQuoted && sign == '=' && equals < 0)
                equals = place - start;
            else if (!isQuoted && (sign == '\n' || sign == '\r' || sign == ';'))
                break;
        }
        content = text.mid(start, place - start);
    }

    QByteArray content;
    int equals = -1; ///< its place, -1 for none
};

/// The texts behind the equals sign: one, or a list with commas between.
class Texts
{
public:
    explicit Texts(const QByteArray& text)
        : m_text(text)
    {
        skipBlanks();
        while (m_place < m_text.size())
            takeNext();
        endText();
    }

    QStringList all;

private:
    void skipBlanks()
    {
        while (m_place < m_text.size() && isBlank(m_text[m_place]))
            ++m_place;
    }

    void takeNext()
    {
        const char sign = m_text[m_place];
        if (sign == '\\') {
            ++m_place;
            takeEscape();
            m_kept = m_current.size();
        } else if (sign == '"') {
            ++m_place;
            m_wasQuoted = true;
            m_isQuoted = !m_isQuoted;
            if (!m_isQuoted)
                skipBlanks();
        } else if (sign == ',' && !m_isQuoted) {
            ++m_place;
            endText();
            skipBlanks();
        } else {
            takePlain();
        }
    }

    void takePlain()
    {
        const int start = m_place++;
        while (m_place < m_text.size() && !strchr("\\\",", m_text[m_place]))
            ++m_place;
        m_current += QString::fromUtf8(m_text.constData() + start, m_place - start);
    }

    void takeEscape()
    {
        static constexpr char Signs[] = "abfnrtv\"?'\\";
        static constexpr char Meanings[] = "\a\b\f\n\r\t\v\"?'\\";
        if (m_place >= m_text.size())
            return;
        const char sign = m_text[m_place];
        const char* known = sign ? strchr(Signs, sign) : nullptr;
        if (sign >= '0' && sign <= '7') {
            takeNumber(8);
            return;
        }
        ++m_place;
        if (known)
            m_current += QLatin1Char(Meanings[known - Signs]);
        else if (sign == 'x')
            takeNumber(16);
    }

    void takeNumber(uint base)
    {
        const int start = m_place;
        uint number = 0;
        for (; m_place < m_text.size(); ++m_place) {
            bool isDigit = false;
            const uint digit = m_text.mid(m_place, 1).toUInt(&isDigit, int(base));
            if (!isDigit)
                break;
            number = number * base + digit;
        }
        if (m_place > start)
            m_current += QChar(ushort(number));
    }

    void endText()
    {
        while (!m_wasQuoted && m_current.size() > m_kept && isBlank(m_current.back().toLatin1()))
            m_current.chop(1);
        all.append(m_current);
        m_current.clear();
        m_kept = 0;
        m_wasQuoted = false;
    }

    const QByteArray& m_text;
    int m_place = 0;
    QString m_current;
    int m_kept = 0; ///< so many of its letters stay, blanks or not
    bool m_isQuoted = false;
    bool m_wasQuoted = false;
};
} // namespace

/// Groups are parted by a slash, and what is no plain letter or digit stands there as a number.
static QString keyOf(const QByteArray& text)
{
    QString key;
    for (int place = 0; place < text.size(); ++place) {
        const bool isLong = text.mid(place + 1, 1) == "U";
        const int digits = isLong ? 4 : 2;
        const QByteArray number = text.mid(place + (isLong ? 2 : 1), digits);
        bool isNumber = false;
        const ushort letter = number.toUShort(&isNumber, 16);
        if (text[place] == '%' && isNumber && number.size() == digits) {
            key += QChar(letter);
            place += digits + (isLong ? 1 : 0);
        } else {
            key += text[place] == '\\' ? QLatin1Char('/') : QLatin1Char(text[place]);
        }
    }
    return key;
}

static QString groupOf(const QByteArray& name)
{
    if (name.compare("general", Qt::CaseInsensitive) == 0)
        return {};
    return (name.compare("%general", Qt::CaseInsensitive) == 0 ? QString(name.mid(1)) : keyOf(name)) + '/';
}

/// Whether the stream holds a variant that settings know: the sound input, or a plain number.
static bool skipOwnVariant(QDataStream& stream, const QList<QByteArray>& types)
{
    static constexpr quint32 Nothing = 0;
    static constexpr quint32 Named = 127;
    static constexpr quint32 Float = 135;
    quint32 type = Nothing;
    float decimal = 0;
    qint32 number = 0;
    QByteArray name;
    QString text;
    stream >> type;
    if (type == Nothing)
        stream >> text;
    else if (type == Float)
        stream >> decimal;
    else if (type == Named)
        stream >> name >> number >> text;
    else
        return false;
    if (stream.status() != QDataStream::Ok)
        return false;
    if (type != Named)
        return true;
    name.chop(1); // its closing zero
    if (!types.contains(name))
        return false;
    return name == "zqMidiInfo" ? skipOwnVariant(stream, {})
                                : skipOwnVariant(stream, {"zqMidiInfo"}) && skipOwnVariant(stream, {});
}

static std::optional<QVariant> readVariant(const QByteArray& content)
{
    QDataStream trial(content);
    trial.setVersion(QDataStream::Qt_4_0);
    if (!skipOwnVariant(trial, {"zqSoundDeviceInfo"}))
        return std::nullopt;
    QDataStream stream(content);
    stream.setVersion(QDataStream::Qt_4_0);
    QVariant value;
    stream >> value;
    return value;
}

/// Nothing for a foreign type.
static std::optional<QVariant> valueOf(const QString& text)
{
    if (!text.startsWith('@'))
        return text;
    if (text.startsWith("@@"))
        return text.mid(1);
    const int open = text.indexOf('(');
    if (open < 0 || !text.endsWith(')'))
        return text;
    const QString type = text.mid(1, open - 1);
    const QString content = text.mid(open + 1, text.size() - open - 2);
    if (type == "String")
        return content;
    if (type == "ByteArray")
        return content.toLatin1();
    if (type == "Invalid")
        return QVariant();
    if (type == "Variant")
        return readVariant(content.toLatin1());
    static const QStringList foreign{"DateTime", "Point", "Rect", "Size"};
    return foreign.contains(type) ? std::nullopt : std::optional<QVariant>(text);
}

/// A list is one of texts.
static std::optional<QVariant> valueOf(const QStringList& texts)
{
    if (texts.size() == 1)
        return valueOf(texts[0]);
    QStringList list;
    for (const QString& text : texts) {
        const auto value = valueOf(text);
        if (!value || value->type() != QVariant::String)
            return std::nullopt;
        list.append(value->toString());
    }
    return list;
}

zqSettingsText::zqSettingsText(const QByteArray& text)
{
    QString group;
    for (int place = 0; place < text.size();) {
        if (isspace(uchar(text[place]))) {
            ++place;
            continue;
        }
        if (text[place] == ';') {
            while (place < text.size() && text[place] != '\n' && text[place] != '\r')
                ++place;
            continue;
        }
        const Line line(text, place);
        if (line.content.startsWith('[')) {
            const int end = line.content.indexOf(']');
            isRight = isRight && end > 0;
            group = groupOf(line.content.mid(1, end - 1).trimmed());
        } else if (line.equals < 0) {
            isRight = false;
        } else if (const auto value = valueOf(Texts(line.content.mid(line.equals + 1)).all)) {
            values.insert(group + keyOf(line.content.left(line.equals).trimmed()), *value);
        } else {
            hasForeignTypes = true;
        }
    }
}
