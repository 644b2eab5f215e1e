#include "ContentMaker.h"

#include <QCommandLineParser>
#include <QGuiApplication>

int main(int argc, char** argv)
{
    // Drawings may hold text, whose fonts need an application object; a display is not needed.
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication app(argc, argv);

    QCommandLineParser parser;
    parser.setApplicationDescription("Makes content files from drawings: .zqva4, .ild, and with .zqs enciphered ones.");
    parser.addHelpOption();
    parser.addOption({"encipher", "Encipher every file of a folder."});
    parser.addOption({"tidy", "Remove the files of a folder whose sources have gone."});
    parser.addOption({"song", "The moments of the music that a drawing script plays to.", "file"});
    parser.addPositionalArgument("source", "A drawing, an animation, or a folder of them.");
    parser.addPositionalArgument("target", "The file or folder to make.");
    parser.process(app);
    const QStringList paths = parser.positionalArguments();
    if (paths.size() != 2)
        parser.showHelp(1);

    ContentMaker maker;
    maker.isEnciphering = parser.isSet("encipher");
    maker.isTidying = parser.isSet("tidy");
    maker.song = parser.value("song");
    return maker.make(paths[0], paths[1]) ? 0 : 1;
}
