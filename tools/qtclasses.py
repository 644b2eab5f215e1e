"""qtclasses.py FOLDER INCLUDES SOURCE...: what Qt's moc makes from the classes in these sources, a file for each.

INCLUDES are the project's own folders. CMake's way has moc read Qt's headers too, a third of a second for each source.
"""

import os
import re
import subprocess
import sys
from concurrent.futures import ThreadPoolExecutor

MOC = "/usr/lib/qt5/bin/moc"


def headers_of_named_classes(text):
    """QML can't use an object whose class isn't known as a whole where moc's code is compiled."""
    for name in re.findall(r"^class (\w+);", text, re.M):
        yield f"#include <{name}>\n" if name[0] == "Q" else f'#if __has_include("{name}.h")\n#include "{name}.h"\n#endif\n'


def make(out, options, source):
    """Returns the files that have been read, written as in a make file."""
    with open(source, encoding="utf-8") as file:
        text = file.read()
    code = ""
    read = [source.replace(" ", "\\ ")]
    if re.search(r"^ *Q_(OBJECT|GADGET|NAMESPACE)\b", text, re.M):
        code = "".join(headers_of_named_classes(text)) + subprocess.run(
            [MOC, *options, "--output-dep-file", "--dep-file-path", out + ".d", source],
            check=True, capture_output=True, encoding="utf-8").stdout
        with open(out + ".d", encoding="utf-8") as file:
            read += re.findall(r"(?:\\ |\S)+", file.read().replace("\\\n", " ").split(": ", 1)[1])
    if not os.path.exists(out) or open(out, encoding="utf-8").read() != code:
        with open(out, "w", encoding="utf-8") as file:
            file.write(code)
    return read


def main(folder, includes, *sources):
    os.makedirs(folder, exist_ok=True)
    options = ["-nn", *("-I" + include for include in includes.split(":") if include)]
    stems = [os.path.splitext(os.path.basename(source)) for source in sources]
    outs = [os.path.join(folder, name + (".moc" if ending == ".cpp" else ".cpp")) for name, ending in stems]
    with ThreadPoolExecutor() as pool:
        read = {file for files in pool.map(lambda *files: make(files[0], options, files[1]), outs, sources)
                for file in files if not file.endswith(".moc")}
    with open(os.path.join(folder, "read.d"), "w", encoding="utf-8") as file:
        file.write(" ".join([outs[0].replace(" ", "\\ ") + ":", *sorted(read)]) + "\n")


main(*sys.argv[1:])
