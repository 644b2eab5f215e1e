-- The usual tweens.
TweenTemplates = {}

-- Moves a number of an object, as its "size", and ends by itself. A new tween of the field takes the place of an old one.
function TweenTemplates.ChangeField(object, field, from, to, duration, Easing, OnFinish)
    local function Setter(value) object[field] = value end
    object[field] = from
    object:ReplaceComponent("Change of " .. field, Tween({ from }, { to }, duration, false, Easing, Setter, function()
        object:ReplaceComponent("Change of " .. field, nil)
        if OnFinish then OnFinish() end
    end))
end

-- The same, back and forth for ever; `duration` is that of one way.
function TweenTemplates.SwingField(object, field, from, to, duration, Easing)
    local function Setter(value) object[field] = value end
    object[field] = from
    object:ReplaceComponent("Change of " .. field, Tween({ from }, { to }, duration, true, Easing, Setter))
end

-- Those that follow are added to an object as components.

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
