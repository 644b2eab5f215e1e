local still = require "still"

return still.picture(function()
    color(cyan, -0.6, 0, azure, 0.7, 0)
    line {-0.76, -0.26, -0.26, 0.56, -0.02, 0.16, 0.22, 0.8, 0.78, -0.26}
    color(white)
    curve {-0.76, -0.4, -0.42, -0.3, 0, -0.4, 0.42, -0.5, 0.78, -0.4}
    still.write("FJORVANE", 0, -0.88, 0.24)
end)
