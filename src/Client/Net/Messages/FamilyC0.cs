// The cross-server arena.

/// <summary>A duel was found; the first of the matched players is the opponent.</summary>
public class HC001_tagGCCrossRealmPKMatchOK : GameNetPackBasic
{
    [WORD] public ushort RoomID;
    [BYTE] public byte NameLen;
    [Chars(nameof(NameLen))] public string PlayerName;
    [BYTE] public byte Number, MatchPlayerCount;
    [Many(nameof(MatchPlayerCount))] public tagGCCrossRealmPKMatchPlayer[] MatchPlayer;

    public class tagGCCrossRealmPKMatchPlayer
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte NameLen;
        [Chars(nameof(NameLen))] public string PlayerName;
        [BYTE] public byte Job;
        [WORD] public ushort LV;
        [DWORD] public uint MaxHP, MaxProDef;
    }
}

/// <summary>The hero comes home: the cross-server could not be reached.</summary>
[Wrapped(0x1801)] public class CC003_tagCGForceQuitCrossState : GameNetPackBasic;
