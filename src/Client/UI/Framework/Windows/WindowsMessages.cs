public class C320C_tagCGMCMD : GameNetPackBasic
{
    [BYTE] public byte CmdLen;
    [Chars(nameof(CmdLen))] public string Cmd;
}
