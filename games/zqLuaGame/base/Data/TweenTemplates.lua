-- The usual tweens, to be added to an object as components.
TweenTemplates = {}

function TweenTemplates.ChangePosition(object, from, to, duration, cyclic, Easing, OnFinish)
    local function Setter(x, y) object:SetPosition(Vector(x, y)) end
    return Tween({ from.x, from.y }, { to.x, to.y }, duration, cyclic, Easing, Setter, OnFinish)
end

function TweenTemplates.ChangeSize(object, from, to, duration, cyclic, Easing, OnFinish)
    local function Setter(x, y) object:SetSize(Vector(x, y)) end
    return Tween({ from.x, from.y }, { to.x, to.y }, duration, cyclic, Easing, Setter, OnFinish)
end

-- A number of any kind; the object is only named.
function TweenTemplates.ChangeValue(object, from, to, duration, cyclic, Easing, OnChangeValue, OnFinish)
    return Tween({ from }, { to }, duration, cyclic, Easing, OnChangeValue, OnFinish)
end
