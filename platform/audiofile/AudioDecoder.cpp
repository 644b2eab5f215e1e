#include "AudioDecoder.h"

#include "LateLibrary.h"

bool AudioDecoder::open(const std::string& fileName)
{
    static const auto openFile = findLate<File*(const char*)>("libmusicfile.so", "openMusicFile");
    m_file.reset(openFile ? openFile(fileName.c_str()) : nullptr);
    return bool(m_file);
}
