before = true
function (
