-- A game of all levels in turn, with five lives.
class "World" (Object)

World.levels = nil -- read once

local LIVES = 5

function World:__init()
    Object.__init(self)
    self:Show({ "Zododizarid", Vector(200, 1000), 0.1, 0xf15e75 }, 1, function() self:Begin() end)
end

function World:Begin()
    self.level = 1
    self.lives = LIVES
    self:StartLevel()
end

function World:StartLevel()
    self:AddAction(1, function()
        local countdown
        countdown = Countdown(function()
            self:RemoveChild(countdown)
            self.field = Field(self.levels[self.level], self)
            self:AddChild(self.field)
        end)
        self:AddChild(countdown)
    end)
end

-- With the field goes everything that was still under way in it: a level ends once.
function World:LeaveField()
    self:RemoveChild(self.field)
    self.field = nil
end

function World:CompleteLevel()
    self:LeaveField()
    self.level = self.level % #self.levels + 1
    self:StartLevel()
end

function World:LoseLife()
    self.lives = self.lives - 1
    if self.lives > 0 then
        self.field:GoOn(self.lives)
    else
        self:LeaveField()
        self:Show({ "You lose!", Vector(500, 1100), 0.075, Colors.RED }, 1.5, function() self:Begin() end)
    end
end
