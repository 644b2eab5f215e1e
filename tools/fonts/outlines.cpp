// Prints the letters of a font: for each, its code, its width and its outline as SVG path data, in font units.
// Of a variable font INSTANCE names the look; for others it is 0.
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <cstdio>
#include <cstdlib>

static int moveTo(const FT_Vector* to, void*)
{
    return std::printf(" M %ld %ld", to->x, to->y) < 0;
}

static int lineTo(const FT_Vector* to, void*)
{
    return std::printf(" L %ld %ld", to->x, to->y) < 0;
}

static int quadraticTo(const FT_Vector* control, const FT_Vector* to, void*)
{
    return std::printf(" Q %ld %ld %ld %ld", control->x, control->y, to->x, to->y) < 0;
}

static int cubicTo(const FT_Vector* control1, const FT_Vector* control2, const FT_Vector* to, void*)
{
    return std::printf(" C %ld %ld %ld %ld %ld %ld", control1->x, control1->y, control2->x, control2->y, to->x, to->y)
        < 0;
}

int main(int argc, char** argv)
{
    FT_Library library;
    FT_Face face;
    if (argc != 3 || FT_Init_FreeType(&library) != 0
        || FT_New_Face(library, argv[1], std::atol(argv[2]) << 16, &face) != 0) {
        std::fprintf(stderr, "usage: %s FONT INSTANCE\n", argv[0]);
        return 1;
    }
    const FT_Outline_Funcs pen = {moveTo, lineTo, quadraticTo, cubicTo, 0, 0};
    FT_UInt glyph = 0;
    for (FT_ULong code = FT_Get_First_Char(face, &glyph); glyph != 0; code = FT_Get_Next_Char(face, code, &glyph)) {
        if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_SCALE) != 0)
            return 1;
        std::printf("%lu %ld", code, face->glyph->advance.x);
        if (FT_Outline_Decompose(&face->glyph->outline, &pen, nullptr) != 0)
            return 1;
        std::printf("\n");
    }
    FT_Done_FreeType(library);
    return 0;
}
