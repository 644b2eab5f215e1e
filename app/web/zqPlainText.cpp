#include "zqPlainText.h"

#include <QHash>
#include <QRegularExpression>
#include <QTextCodec>

static constexpr int MaxLength = 500; ///< with its markup
static constexpr QChar HangulFiller(0x3164); ///< fills the titles of some feeds without being seen

/// Of the characters from 160 on.
static constexpr char LatinNames[]
    = "nbsp iexcl cent pound curren yen brvbar sect uml copy ordf laquo not shy reg macr deg plusmn sup2 sup3 acute "
      "micro para middot cedil sup1 ordm raquo frac14 frac12 frac34 iquest Agrave Aacute Acirc Atilde Auml Aring "
      "AElig Ccedil Egrave Eacute Ecirc Euml Igrave Iacute Icirc Iuml ETH Ntilde Ograve Oacute Ocirc Otilde Ouml "
      "times Oslash Ugrave Uacute Ucirc Uuml Yacute THORN szlig agrave aacute acirc atilde auml aring aelig ccedil "
      "egrave eacute ecirc euml igrave iacute icirc iuml eth ntilde ograve oacute ocirc otilde ouml divide oslash "
      "ugrave uacute ucirc uuml yacute thorn yuml";
static constexpr uint FirstLatin = 160;

static QHash<QString, uint> entities()
{
    QHash<QString, uint> entities{{"amp", '&'}, {"lt", '<'}, {"gt", '>'}, {"quot", '"'}, {"apos", '\''},
        {"OElig", 0x152}, {"oelig", 0x153}, {"Scaron", 0x160}, {"scaron", 0x161}, {"Yuml", 0x178}, {"ensp", 0x2002},
        {"emsp", 0x2003}, {"thinsp", 0x2009}, {"zwnj", 0x200C}, {"zwj", 0x200D}, {"ndash", 0x2013}, {"mdash", 0x2014},
        {"lsquo", 0x2018}, {"rsquo", 0x2019}, {"sbquo", 0x201A}, {"ldquo", 0x201C}, {"rdquo", 0x201D},
        {"bdquo", 0x201E}, {"bull", 0x2022}, {"hellip", 0x2026}, {"lsaquo", 0x2039}, {"rsaquo", 0x203A},
        {"euro", 0x20AC}, {"trade", 0x2122}};
    uint character = FirstLatin;
    for (const QString& name : QString(LatinNames).split(' '))
        entities[name] = character++;
    return entities;
}

/// Numbers of Windows' characters are meant as such, whatever the standard says.
static QString characterOf(uint number)
{
    if (number >= 0x80 && number < FirstLatin)
        return QTextCodec::codecForName("windows-1252")->toUnicode(QByteArray(1, char(number)));
    const bool isCharacter = number > 0 && number <= QChar::LastValidCodePoint && !QChar::isSurrogate(number);
    return isCharacter ? QString::fromUcs4(&number, 1) : QString();
}

/// What is none stays as it is.
static QString decoded(const QString& text)
{
    static const QHash<QString, uint> names = entities();
    static const QRegularExpression entity("&(?:#([0-9]{1,7})|#[xX]([0-9a-fA-F]{1,6})|([a-zA-Z][a-zA-Z0-9]*));");
    QString result;
    int end = 0;
    for (auto found = entity.globalMatch(text); found.hasNext();) {
        const QRegularExpressionMatch match = found.next();
        const QString name = match.captured(3);
        if (!name.isEmpty() && !names.contains(name))
            continue;
        const uint number = !name.isEmpty() ? names[name]
            : match.capturedLength(2) > 0   ? match.captured(2).toUInt(nullptr, 16)
                                            : match.captured(1).toUInt();
        result += text.midRef(end, match.capturedStart() - end) + characterOf(number);
        end = match.capturedEnd();
    }
    return result + text.midRef(end);
}

/// A layout engine would do it, too, but a single table in a title can keep one busy for seconds.
static QString withoutTags(QString html)
{
    static const QRegularExpression unseen("<!--.*?(-->|\\z)|<(style|script)\\b.*?(</\\2\\s*>|\\z)",
        QRegularExpression::CaseInsensitiveOption | QRegularExpression::DotMatchesEverythingOption);
    static const QRegularExpression separator(
        "<(?=/?(br|hr|p|div|li|t[dhr]|h[1-6])\\b)", QRegularExpression::CaseInsensitiveOption);
    static const QRegularExpression tag("<[a-zA-Z/!?](?:[^>\"']|\"[^\"]*(?:\"|\\z)|'[^']*(?:'|\\z))*+>?");
    return html.remove(unseen).replace(separator, " <").remove(tag);
}

QString plainText(const QString& html)
{
    return decoded(withoutTags(html.trimmed().left(MaxLength))).remove(HangulFiller).simplified();
}
