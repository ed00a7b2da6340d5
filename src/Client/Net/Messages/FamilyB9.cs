// Teams by what they want to do.

/// <summary>Asks for the teams with a certain aim.</summary>
[Wrapped(0x1801)] public class CB906_tagCGQueryTagMapTeam : GameNetPackBasic
{
    [DWORD] public uint TagMapID;
    [WORD] public ushort TagMapEx;
    [BYTE] public byte IsTagEx, MatchState;
}
