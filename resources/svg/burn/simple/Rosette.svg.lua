local still = require "still"

return still.picture(function()
    still.around(0, 0, 12, function() circle(0, 0.46, 0.46) end)
end)
