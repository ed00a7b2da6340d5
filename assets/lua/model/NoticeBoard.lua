-- Notices of the notice board. The window requests them, and this module stores them.
local kinds = LuaGameNetSystem.NetDataType
local NoticeBoard = { notices = {}, changed = function() end }

function NoticeBoard.Ask()
    local pack = LuaGameNetSystem.New()
    pack.cmd, pack.combineCmd = 0xF001, 0x03FE
    pack:Send()
end

function NoticeBoard.OnNotices(bytes)
    local pack = LuaGameNetSystem.New()
    local notices = {}
    for i = 1, pack:TransByteBytes(bytes, kinds.BYTE) do
        local length = pack:TransUshortBytes(bytes, kinds.WORD)
        notices[i] = pack:TransStringBytes(bytes, kinds.Chars, length)
    end
    NoticeBoard.notices = notices
    NoticeBoard.changed()
end

return NoticeBoard
