-- One face after another grows out of the same few lines.

-- Right halves; the left ones mirror them. Every list has as many points in each face.
local faces = {
    { -- a man with a quiff
        tone = yellow, outline = {0, 0.62, 0.25, 0.6, 0.42, 0.42, 0.45, 0.1, 0.4, -0.2, 0.24, -0.5, 0, -0.6},
        top = {0, 0.8, 0.2, 0.78, 0.4, 0.62, 0.5, 0.35, 0.44, 0.12}, topTone = orange,
        brow = {0.08, 0.24, 0.2, 0.29, 0.31, 0.23}, eye = {0.2, 0.12, 0.075, 0.045}, nose = {0, 0.1, 0.03, -0.05,
            0.07, -0.13, 0, -0.15},
        mouth = {0, -0.3, 0.1, -0.29, 0.2, -0.25, 0.1, -0.35, 0, -0.37},
    }, { -- a cat
        tone = magenta, outline = {0, 0.42, 0.2, 0.43, 0.42, 0.3, 0.54, 0.02, 0.46, -0.24, 0.26, -0.42, 0, -0.47},
        top = {0.14, 0.43, 0.26, 0.6, 0.44, 0.82, 0.5, 0.5, 0.46, 0.24}, topTone = magenta,
        brow = {0.12, -0.18, 0.4, -0.12, 0.72, -0.08}, eye = {0.22, 0.1, 0.1, 0.085}, nose = {0, -0.08, 0.03, -0.08,
            0.06, -0.08, 0, -0.15},
        mouth = {0, -0.15, 0.03, -0.24, 0.15, -0.22, 0.08, -0.27, 0, -0.2},
    }, { -- a robot
        tone = cyan, outline = {0, 0.5, 0.3, 0.5, 0.5, 0.5, 0.5, 0.1, 0.5, -0.3, 0.42, -0.5, 0, -0.5},
        top = {0, 0.5, 0.01, 0.6, 0.01, 0.72, 0.06, 0.78, 0, 0.84}, topTone = red,
        brow = {0.5, 0.14, 0.6, 0.05, 0.5, -0.06}, eye = {0.22, 0.16, 0.11, 0.11}, nose = {0, 0.02, 0.05, 0.02, 0.05,
            -0.08, 0, -0.08},
        mouth = {0, -0.22, 0.15, -0.22, 0.3, -0.22, 0.3, -0.36, 0, -0.36},
    }, { -- a clown
        tone = white, outline = {0, 0.55, 0.24, 0.52, 0.4, 0.36, 0.45, 0.08, 0.4, -0.22, 0.24, -0.46, 0, -0.54},
        top = {0.36, 0.46, 0.72, 0.66, 0.6, 0.34, 0.86, 0.14, 0.45, 0.06}, topTone = orange,
        brow = {0.1, 0.34, 0.19, 0.44, 0.28, 0.34}, eye = {0.19, 0.15, 0.06, 0.1}, nose = {0, 0.06, 0.1, 0.02, 0.1,
            -0.08, 0, -0.12},
        mouth = {0, -0.24, 0.2, -0.2, 0.34, -0.1, 0.24, -0.36, 0, -0.42},
    }, { -- a skull
        tone = azure, outline = {0, 0.66, 0.28, 0.6, 0.48, 0.36, 0.46, 0.02, 0.3, -0.16, 0.24, -0.48, 0, -0.52},
        top = {0, 0.66, 0.1, 0.65, 0.2, 0.63, 0.3, 0.58, 0.38, 0.5}, topTone = azure,
        brow = {0.26, -0.3, 0.2, -0.31, 0.14, -0.32}, eye = {0.19, 0.12, 0.13, 0.13}, nose = {0, 0, 0.02, -0.03,
            0.055, -0.11, 0, -0.08},
        mouth = {0, -0.3, 0.12, -0.29, 0.22, -0.26, 0.12, -0.41, 0, -0.42},
    },
}

-- What each face does while it is looked at, and the colour of its eyes.
local eyeTones = {cyan, lime, red, azure, orange}
local function hop(t) return t > 0 and t < 1 and sin(math.pi * t) or 0 end

return {beats = 15, framesPerBeat = 3, draw = function(beat)
    local step, t = floor(beat / 3), beat % 3
    -- Half of them for its act, half to change.
    local change = ease(1.4, 3, t)
    local a, b = faces[step % #faces + 1], faces[(step + 1) % #faces + 1]
    local act = t < 1.5 and hop(t * 2 % 1) or 0
    local function list(name)
        local result = {}
        for i, value in ipairs(a[name]) do result[i] = lerp(value, b[name][i], change) end
        return result
    end
    local function mirrored(points)
        local result = {table.unpack(points)}
        for i = #points - 1, 1, -2 do
            if points[i] > 0.005 then result[#result + 1], result[#result + 2] = -points[i], points[i + 1] end
        end
        return result
    end
    turn(5 * sin(tau * beat / 7.5))
    scale(1.05)
    move(0, -0.1 + 0.02 * act)
    color(mix(a.tone, b.tone, change))
    blob(mirrored(list "outline"))
    color(mix(a.topTone, b.topTone, change))
    local top = list "top"
    for i = 2, #top, 2 do top[i] = top[i] + 0.04 * act * (top[i] - 0.1) end
    curve(top)
    for i = 1, #top, 2 do top[i] = -top[i] end
    curve(top)
    local eye, brow = list "eye", list "brow"
    local blink = 1 - 0.9 * hop((t - 0.8) / 0.4)
    local gaze = 0.4 * eye[3] * (ease(0.2, 0.5, t) - 2 * ease(0.8, 1.1, t) + ease(1.4, 1.7, t))
    for _, side in ipairs {-1, 1} do
        color(mix(eyeTones[step % #faces + 1], eyeTones[(step + 1) % #faces + 1], change))
        circle(side * eye[1], eye[2], eye[3], eye[4] * blink)
        if blink > 0.6 then
            color(white)
            line {side * eye[1] + gaze, eye[2] - eye[4] * 0.5, side * eye[1] + gaze, eye[2] + eye[4] * 0.5}
        end
        color(mix(a.topTone, b.topTone, change))
        curve {side * brow[1], brow[2] + 0.04 * act, side * brow[3], brow[4] + 0.05 * act, side * brow[5],
            brow[6] + 0.04 * act}
    end
    color(mix(a.tone, b.tone, change))
    local nose = mirrored(list "nose")
    nose[#nose + 1], nose[#nose + 2] = nose[1], nose[2]
    curve(nose)
    color(red)
    -- The lower lip drops with each word.
    local mouth = list "mouth"
    mouth[8], mouth[10] = mouth[8] - 0.07 * act, mouth[10] - 0.09 * act
    loop(mirrored(mouth))
end}
