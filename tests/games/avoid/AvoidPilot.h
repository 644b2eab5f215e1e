#pragma once

#include "zqAvoidVisualizer.h"

/// Avoid with a player that looks ahead and keeps away from walls and obstacles.
class AvoidPilot : public zqAvoidVisualizer
{
public:
    using zqAvoidVisualizer::run;

    void takeOver()
    {
        run(R"(
            local function IsFree(curve, spawner, left, ticks)
                local direction = Vector(left and -1 or 1, -1) * (curve.speed * math.sqrt(0.5))
                for i = 1, ticks do
                    local head = curve:GetHead() + direction * i
                    if head.x < 215 or head.x > 585 then return i end
                    local hit = false
                    spawner:GetChildren():ForEach(function(obstacle)
                        for _, side in ipairs { -12, 0, 12 } do hit = hit or obstacle:Contains(head + Vector(side, 0)) end
                    end)
                    if hit then return i end
                end
                return ticks
            end
            local Steer = Curve.Steer
            function Curve:Steer()
                local spawner = self:GetParent():GetChild("Obj2")
                local left = IsFree(self, spawner, true, 60)
                local right = IsFree(self, spawner, false, 60)
                local stay = self.is_left and left or right
                if stay < 25 then
                    InputEvents.LeftKeyPress = left >= right
                    InputEvents.RightKeyPress = left < right
                end
                Steer(self)
            end
        )",
            "pilot");
    }
};
