-- Classes. `class "Ball"` makes a global class, `class "RedBall" (Ball)` one that inherits. `Ball(...)` makes an
-- instance and runs its `__init`.

function class(name)
    local new = {}
    new.__index = new
    setmetatable(new, {
        __call = function(_, ...)
            local instance = setmetatable({}, new)
            instance:__init(...)
            return instance
        end
    })
    _G[name] = new
    return function(base)
        if base then extends(new, base) end
    end
end

-- Operators like __add only work on instances of classes without a base.
function extends(derived, base)
    setmetatable(derived, {
        __index = base,
        __call = function(_, ...)
            local instance = setmetatable({}, { __index = derived })
            instance:__init(...)
            return instance
        end
    })
end

-- `implements(Shape) "Ball"`: every method of Shape that Ball doesn't define later fails when it is called.
function implements(...)
    local interfaces = { ... }
    return function(name)
        for _, interface in ipairs(interfaces) do
            for key in pairs(interface) do
                if key ~= "__init" and key ~= "__index" then
                    _G[name][key] = function()
                        assert(false, "Method " .. name .. ":" .. key .. " did not implemented!")
                    end
                end
            end
        end
    end
end
