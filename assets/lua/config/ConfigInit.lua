-- Tables that only scripts read are loaded here.
function ConfigInit()
end
