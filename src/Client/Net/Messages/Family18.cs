// The game server's general wrapper.

public class H1801_tagGameServerGeneralPack : GameNetPackBasic
{
    [WORD] public ushort DataLen;
    [Chars(nameof(DataLen))] public string Data;
}
