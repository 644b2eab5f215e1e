-- A colour of three channels, 0 to 255.
class "Color"

function Color:__init(r, g, b)
    for _, channel in ipairs { r, g, b } do assert(channel >= 0 and channel <= 255, channel) end
    self.channels = { r, g, b }
end

function Color:Get() return self.channels end
