-- The commands that scripts handle, each with the function that takes the record's bytes.
ProtocalRegister = {
    [0xF001] = require('model.NoticeBoard').OnNotices,
    [0xF002] = require('model.SideDoors').OnShown,
}

function OnRecieveNetPackage(cmd, bytes, socketType)
    ProtocalRegister[cmd](bytes, socketType)
end
