-- Reads and writes JSON. An empty table is written as {}: EMPTY_ARRAY stands for [].
json = {
    null = setmetatable({}, { __tostring = function() return "null" end }),
    EMPTY_ARRAY = {},
    EMPTY_OBJECT = {}
}

local escapes = { b = "\b", f = "\f", n = "\n", r = "\r", t = "\t", ["/"] = "/", ["\\"] = "\\", ['"'] = '"' }
local literals = { ["true"] = true, ["false"] = false, null = json.null }

local names = {}
for name, character in pairs(escapes) do
    if name ~= "/" then names[character] = "\\" .. name end
end

local function quote(text)
    return '"' .. text:gsub('[%c"\\]', function(character)
        return names[character] or ("\\u%04x"):format(character:byte())
    end) .. '"'
end

function json.encode(value)
    if value == json.null or value == nil then return "null" end
    if value == json.EMPTY_ARRAY then return "[]" end
    if type(value) == "string" then return quote(value) end
    if type(value) == "number" then
        assert(value == value and math.abs(value) < math.huge, "JSON has no such number")
        return math.type(value) == "integer" and tostring(value) or ("%.14g"):format(value)
    end
    if type(value) == "boolean" then return tostring(value) end
    assert(type(value) == "table", "JSON has no " .. type(value))

    local parts = {}
    if #value > 0 then
        for i, item in ipairs(value) do parts[i] = json.encode(item) end
        return "[" .. table.concat(parts, ",") .. "]"
    end
    for key, item in pairs(value) do table.insert(parts, quote(tostring(key)) .. ":" .. json.encode(item)) end
    table.sort(parts)
    return "{" .. table.concat(parts, ",") .. "}"
end

-- Readers take the text and a position; they return what they read and the position behind it.
local readValue

local function fail(position) error("bad JSON at character " .. position, 0) end

local function skip(text, position) return text:find("%S", position) or #text + 1 end

local function readString(text, position)
    local parts = {}
    position = position + 1
    while true do
        local stop = text:find('["\\]', position) or fail(position)
        table.insert(parts, text:sub(position, stop - 1))
        if text:sub(stop, stop) == '"' then return table.concat(parts), stop + 1 end
        local name = text:sub(stop + 1, stop + 1)
        position = stop + 2
        if name == "u" then
            local code = tonumber(text:match("^%x%x%x%x", position) or fail(position), 16)
            position = position + 4
            -- Characters beyond the first 65536 come as two codes.
            local low = code >= 0xD800 and code < 0xDC00 and text:match("^\\u([dD][c-fC-F]%x%x)", position)
            if low then
                code = 0x10000 + (code - 0xD800) * 0x400 + tonumber(low, 16) - 0xDC00
                position = position + 6
            end
            table.insert(parts, utf8.char(code))
        else
            table.insert(parts, escapes[name] or fail(stop))
        end
    end
end

-- The items between two brackets; `readItem` stores one and returns the position behind it.
local function readItems(text, position, close, readItem)
    position = skip(text, position + 1)
    if text:sub(position, position) == close then return position + 1 end
    while true do
        position = skip(text, readItem(position))
        local sign = text:sub(position, position)
        if sign == close then return position + 1 end
        if sign ~= "," then fail(position) end
        position = skip(text, position + 1)
    end
end

function readValue(text, position)
    position = skip(text, position)
    local first = text:sub(position, position)
    local result = {}
    if first == '"' then return readString(text, position) end
    if first == "[" then
        return result, readItems(text, position, "]", function(start)
            local item, behind = readValue(text, start)
            table.insert(result, item)
            return behind
        end)
    end
    if first == "{" then
        return result, readItems(text, position, "}", function(start)
            if text:sub(start, start) ~= '"' then fail(start) end
            local key, behind = readString(text, start)
            behind = skip(text, behind)
            if text:sub(behind, behind) ~= ":" then fail(behind) end
            result[key], behind = readValue(text, behind + 1)
            return behind
        end)
    end
    local word = text:match("^%a+", position)
    if word and literals[word] ~= nil then return literals[word], position + #word end
    local number = text:match("^-?%d[%d.eE+-]*", position)
    return tonumber(number or fail(position)) or fail(position), position + #number
end

-- The value that begins at `start`, and the position behind it.
function json.decode(text, start) return readValue(text, start or 1) end
