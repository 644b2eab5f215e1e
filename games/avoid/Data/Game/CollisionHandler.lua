-- Tells when the head of the line touches something.
class "CollisionHandler" (Object)

function CollisionHandler:__init(curve, spawner, OnHit)
    Object.__init(self)
    self.curve = curve
    self.spawner = spawner
    self.OnHit = OnHit
end

function CollisionHandler:IsHit(head)
    local is_hit = head.x < Walls.LEFT or head.x > Walls.RIGHT
    self.spawner:GetChildren():ForEach(function(obstacle) is_hit = is_hit or obstacle:Contains(head) end)
    return is_hit
end

function CollisionHandler:OnUpdate()
    if self:IsHit(self.curve:GetHead()) then self.OnHit() end
end
