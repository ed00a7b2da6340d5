// Game masters.

public class H3201_tagGMCmdAnswer : GameNetPackBasic
{
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Answer;
}

public class H3202_tagServerResponse : GameNetPackBasic
{
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string Message;
}

public class C320C_tagCGMCMD : GameNetPackBasic
{
    /// <summary>
    /// A one-byte count allows at most 255 bytes of text; left at 0, it is filled in from Cmd when
    /// writing.
    /// </summary>
    [BYTE] public byte CmdLen;
    [Chars(nameof(CmdLen))] public string Cmd;
}
