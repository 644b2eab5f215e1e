local still = require "still"

return still.picture(function()
    local colors = {magenta, yellow, cyan}
    still.around(0, -0.06, 3, function(i)
        color(colors[i + 1])
        circle(0, 0.36, 0.5)
    end)
end)
