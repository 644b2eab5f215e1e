-- A line of text in game coordinates. Include it after the game's "Data/Graphics.lua".
class "TextLabel" (Object)

local MAX_VAL = 0.99
local WIDTH = SCREEN_WIDTH

-- Labels lie between 0 and 1, y up.
local function toLabel(position) return zqVec2.new(position.x / WIDTH, MAX_VAL - position.y / WIDTH) end

function TextLabel:__init(txt, size, position, color)
    Object.__init(self)
    self.txt = txt or "Message"
    self.size = size or 0.1
    self.label = zqTextLabel.new(QString.fromStdString(self.txt), self.size, toLabel(position or Vector()))
    self:SetColor(color or Colors.GREEN)
end

function TextLabel:OnDraw() Graphics.render_text(self.label) end

function TextLabel:SetPosition(position) self.label:setPosition(toLabel(position)) end
function TextLabel:GetPosition() return self.label:getPosition() end

function TextLabel:SetSize(size)
    assert(size > 0 and size <= 1, size)
    self.size = size
    self.label:setFontSize(size)
end
function TextLabel:GetSize() return self.size end

function TextLabel:SetColor(color)
    self.color = color
    self.label:setColor(color)
end

function TextLabel:SetText(txt)
    assert(txt ~= "", "a label needs a text")
    self.txt = txt
    self.label:setText(QString.fromStdString(txt))
end
function TextLabel:GetText() return self.txt end
