#include "zqPlainText.h"

#include <QHash>
#include <QRegularExpression>
#include <QTextCodec>

static constexpr int MaxLength = 500; ///< with its markup
static constexpr QChar HangulFiller(0x3164); ///< fills the titles of some feeds without being seen

namespace {
struct EntityRow
{
    uint first; ///< character; the others follow it
    const char* names;
};
} // namespace

static constexpr uint FirstLatin = 160;
static constexpr EntityRow EntityRows[] = {
    {FirstLatin,
        "nbsp iexcl cent pound curren yen brvbar sect uml copy ordf laquo not shy reg macr deg plusmn sup2 sup3 "
        "acute micro para middot cedil sup1 ordm raquo frac14 frac12 frac34 iquest Agrave Aacute Acirc Atilde "
        "Auml Aring AElig Ccedil Egrave Eacute Ecirc Euml Igrave Iacute Icirc Iuml ETH Ntilde Ograve Oacute Ocirc "
        "Otilde Ouml times Oslash Ugrave Uacute Ucirc Uuml Yacute THORN szlig agrave aacute acirc atilde auml "
        "aring aelig ccedil egrave eacute ecirc euml igrave iacute icirc iuml eth ntilde ograve oacute ocirc "
        "otilde ouml divide oslash ugrave uacute ucirc uuml yacute thorn yuml"},
    {0x391, "Alpha Beta Gamma Delta Epsilon Zeta Eta Theta Iota Kappa Lambda Mu Nu Xi Omicron Pi Rho"},
    {0x3A3, "Sigma Tau Upsilon Phi Chi Psi Omega"},
    {0x3B1,
        "alpha beta gamma delta epsilon zeta eta theta iota kappa lambda mu nu xi omicron pi rho sigmaf sigma "
        "tau upsilon phi chi psi omega"},
    {0x2190, "larr uarr rarr darr harr"},
    {0x21D0, "lArr uArr rArr dArr hArr"},
};

static QHash<QString, uint> entities()
{
    QHash<QString, uint> entities{{"amp", '&'}, {"lt", '<'}, {"gt", '>'}, {"quot", '"'}, {"apos", '\''},
        {"OElig", 0x152}, {"oelig", 0x153}, {"Scaron", 0x160}, {"scaron", 0x161}, {"Yuml", 0x178}, {"fnof", 0x192},
        {"circ", 0x2C6}, {"tilde", 0x2DC}, {"thetasym", 0x3D1}, {"upsih", 0x3D2}, {"piv", 0x3D6}, {"ensp", 0x2002},
        {"emsp", 0x2003}, {"thinsp", 0x2009}, {"zwnj", 0x200C}, {"zwj", 0x200D}, {"lrm", 0x200E}, {"rlm", 0x200F},
        {"ndash", 0x2013}, {"mdash", 0x2014}, {"lsquo", 0x2018}, {"rsquo", 0x2019}, {"sbquo", 0x201A},
        {"ldquo", 0x201C}, {"rdquo", 0x201D}, {"bdquo", 0x201E}, {"dagger", 0x2020}, {"Dagger", 0x2021},
        {"bull", 0x2022}, {"hellip", 0x2026}, {"permil", 0x2030}, {"prime", 0x2032}, {"Prime", 0x2033},
        {"lsaquo", 0x2039}, {"rsaquo", 0x203A}, {"oline", 0x203E}, {"frasl", 0x2044}, {"euro", 0x20AC},
        {"image", 0x2111}, {"weierp", 0x2118}, {"real", 0x211C}, {"trade", 0x2122}, {"alefsym", 0x2135},
        {"crarr", 0x21B5}, {"forall", 0x2200}, {"part", 0x2202}, {"exist", 0x2203}, {"empty", 0x2205},
        {"nabla", 0x2207}, {"isin", 0x2208}, {"notin", 0x2209}, {"ni", 0x220B}, {"prod", 0x220F}, {"sum", 0x2211},
        {"minus", 0x2212}, {"lowast", 0x2217}, {"radic", 0x221A}, {"prop", 0x221D}, {"infin", 0x221E}, {"ang", 0x2220},
        {"and", 0x2227}, {"or", 0x2228}, {"cap", 0x2229}, {"cup", 0x222A}, {"int", 0x222B}, {"there4", 0x2234},
        {"sim", 0x223C}, {"cong", 0x2245}, {"asymp", 0x2248}, {"ne", 0x2260}, {"equiv", 0x2261}, {"le", 0x2264},
        {"ge", 0x2265}, {"sub", 0x2282}, {"sup", 0x2283}, {"nsub", 0x2284}, {"sube", 0x2286}, {"supe", 0x2287},
        {"oplus", 0x2295}, {"otimes", 0x2297}, {"perp", 0x22A5}, {"sdot", 0x22C5}, {"lceil", 0x2308}, {"rceil", 0x2309},
        {"lfloor", 0x230A}, {"rfloor", 0x230B}, {"lang", 0x2329}, {"rang", 0x232A}, {"loz", 0x25CA}, {"spades", 0x2660},
        {"clubs", 0x2663}, {"hearts", 0x2665}, {"diams", 0x2666}};
    for (const EntityRow& row : EntityRows) {
        uint character = row.first;
        for (const QString& name : QString(row.names).split(' '))
            entities[name] = character++;
    }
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
