public class C0101_tagCPlayerLogin : GameNetPackBasic
{
    [BYTE] public byte IDType;
    [Chars(65)] public string AccID;
    [Chars(33)] public string Password;
    [DWORD] public uint Version;
    [BYTE] public byte LineNO;
    [Chars(18)] public string MAC;
    [Chars(20)] public string AppID;
    [DWORD] public uint AccountID;
    [Chars(20)] public string TokenExpire;
    [BYTE] public byte Phone;
    [DWORD] public uint ServerID;
    [BYTE] public byte Adult;
    [WORD] public ushort ExtraLen;
    [Chars(nameof(ExtraLen))] public string Extra;
}

/// <summary>Tells the server that the client starts a scene of its own.</summary>
[Wrapped(0x03FE)] public class CA231_tagCMClientStartCustomScene : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort FuncLineID;
}
