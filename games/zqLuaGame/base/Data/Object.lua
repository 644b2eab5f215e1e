-- The tree of things that make up a game's picture.

-- Things by name, visited in the order in which they came. They may come and go during a visit: each change makes a
-- new order, and the visit keeps to the old one.
class "Children"

function Children:__init()
    self.children = {}
    self.order = {}
end

function Children:Get(name) return self.children[name] end

function Children:Add(name, child)
    assert(not self.children[name], name)
    self.children[name] = child
    self.order = table.move(self.order, 1, #self.order, 1, {})
    table.insert(self.order, name)
end

function Children:Remove(name)
    assert(self.children[name], name)
    self.children[name] = nil
    local order = {}
    for _, other in ipairs(self.order) do
        if other ~= name then table.insert(order, other) end
    end
    self.order = order
end

function Children:ForEach(Action)
    for _, name in ipairs(self.order) do
        local child = self.children[name]
        if child then Action(child) end
    end
end

local ROUNDING = 1e-6 -- seconds

-- A node. Classes add `OnUpdate(delta)` and `OnDraw()`. Components are whatever has an `Update(delta)`.
class "Object"

function Object:__init()
    self.name = nil
    self.child_index = 0
    self.action_index = 0
    self.children = Children()
    self.components = Children()
    self.parent = nil
    self.queue_free_components = {}
    self.pipe_update = State() -- off: frozen
    self.pipe_render = State() -- off: hidden
end

function Object:SetName(name) self.name = name end
function Object:GetName() return self.name end
function Object:SetParent(parent) self.parent = parent end
function Object:GetParent() return self.parent end
function Object:GetChild(name) return self.children:Get(name) end
function Object:GetChildren() return self.children end

function Object:Update(delta)
    if not self.pipe_update:Get() then return end
    self.components:ForEach(function(component)
        if component.Update then component:Update(delta) end
    end)
    self.children:ForEach(function(child) child:Update(delta) end)
    if self.OnUpdate then self:OnUpdate(delta) end
    for name in pairs(self.queue_free_components) do self.components:Remove(name) end
    self.queue_free_components = {}
end

function Object:Draw()
    if not self.pipe_render:Get() then return end
    self.children:ForEach(function(child) child:Draw() end)
    if self.OnDraw then self:OnDraw() end
end

function Object:AddChild(object)
    object:SetParent(self)
    if not object:GetName() then
        self.child_index = self.child_index + 1
        object:SetName("Obj" .. self.child_index)
    end
    self.children:Add(object:GetName(), object)
end

function Object:RemoveChild(child) self.children:Remove(child:GetName()) end
function Object:RemoveChildren() self.children = Children() end

function Object:AddComponent(name, component)
    self.components:Add(name, component)
    return name, component
end

function Object:HasComponent(name) return self.components:Get(name) or false end

-- At once, also during an update. Without a component, the old one only goes.
function Object:ReplaceComponent(name, component)
    if self:HasComponent(name) then self.components:Remove(name) end
    self.queue_free_components[name] = nil
    if component then self.components:Add(name, component) end
end

-- The component goes at the end of the update.
function Object:RemoveComponent(name)
    assert(self:HasComponent(name), name)
    self.queue_free_components[name] = true
end

-- Calls Action once, after `delay` seconds of updates.
function Object:AddAction(delay, Action)
    self.action_index = self.action_index + 1
    local name = "Timer" .. self.action_index
    self:AddComponent(name, Timer(delay, function()
        self:RemoveComponent(name)
        Action()
    end))
end

-- Calls Action after so many seconds of updates, again and again. It may return other seconds for the next time.
function Object:Repeat(seconds, Action)
    self.action_index = self.action_index + 1
    local left = seconds
    self:AddComponent("Timer" .. self.action_index, {
        Update = function(_, delta)
            left = left - delta
            if left > ROUNDING then return end
            seconds = Action() or seconds
            left = left + seconds
        end
    })
end

-- Shows { text, position, size, color } for some seconds, then calls Next, if there is one. Returns the label.
function Object:Show(text, seconds, Next)
    local words, position, size, color = table.unpack(text)
    local label = TextLabel(words, size, position, color)
    self:AddChild(label)
    self:AddAction(seconds, function()
        self:RemoveChild(label)
        if Next then Next() end
    end)
    return label
end
