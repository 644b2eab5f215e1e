-- Colours as channels and as packed numbers.
Colorise = {}

-- { 255, 0, 16 } is 0xFF0010.
function Colorise.rgb2hex(channels)
    local packed = 0
    for _, channel in ipairs(channels) do packed = packed << 8 | channel end
    return packed
end

-- "0xFF0010" is 255, 0, 16.
function Colorise.hex2rgb(text)
    local digits = text:gsub("0x", "")
    return tonumber(digits:sub(1, 2), 16), tonumber(digits:sub(3, 4), 16), tonumber(digits:sub(5, 6), 16)
end
