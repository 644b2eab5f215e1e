Colors = {
    WHITE = 0xFFFFFF,
    BLACK = 0x000000,
    RED = 0xFF0000,
    GREEN = 0x00FF00,
    BLUE = 0x0000FF,
    YELLOW = 0xFFFF00,
    CYAN = 0x00FFFF,
    MAGENTA = 0xFF1493,
    ORANGE = 0xFFA500
}

-- Every pair of colours that a laser shows well, for gradients.
ColorPairs = {}

local bright = {
    Colors.WHITE, Colors.RED, Colors.GREEN, Colors.BLUE, Colors.YELLOW,
    Colors.CYAN, Colors.MAGENTA, Colors.ORANGE, 0x8000FF, 0x00FF80
}
for i = 1, #bright do
    for k = i + 1, #bright do table.insert(ColorPairs, { bright[i], bright[k] }) end
end
