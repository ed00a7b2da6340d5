using Vexal.UI;

public class HA003_tagUniversalGameRecInfo : GameNetPackBasic
{
    [BYTE] public byte Type;
    [WORD] public ushort Count;
    [Many(nameof(Count))] public tagUniversalGameRec[] UniversalGameRec;

    public class tagUniversalGameRec
    {
        [DWORD] public uint Time;
        [WORD] public ushort StrValue1Len;
        [Chars(nameof(StrValue1Len))] public string StrValue1;
        [WORD] public ushort StrValue2Len;
        [Chars(nameof(StrValue2Len))] public string StrValue2;
        [WORD] public ushort StrValue3Len;
        [Chars(nameof(StrValue3Len))] public string StrValue3;
        [DWORD] public uint Value1, Value2, Value3, Value4, Value5;
    }
}

public class DTCA003_tagUniversalGameRecInfo : DtcBasic<HA003_tagUniversalGameRecInfo>
{
    /// <summary>Each feature picks the records of its own kind.</summary>
    public static event Action<HA003_tagUniversalGameRecInfo>? onGetUniversalGameInfo;

    public override void Done(HA003_tagUniversalGameRecInfo record)
    {
        ModelCenter.Instance.GetModel<HeavenBattleModel>().RefreshBattleInfo(record);
        Signals.RaiseEach(onGetUniversalGameInfo, record);
    }
}

public class HAC02_tagGCXMZZInfo : GameNetPackBasic
{
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string StageRecord;
    [DWORD] public uint Score1, Score2, TopScore;
    [Chars(33)] public string TopName;
}

public class DTCAC02_tagGCXMZZInfo : DtcBasic<HAC02_tagGCXMZZInfo>
{
    public override void Done(HAC02_tagGCXMZZInfo record) => ModelCenter.Instance.GetModel<HeavenBattleModel>().SetHeavenBattleModel(record);
}

public class HAC03_tagGCXMZZSelfInfo : GameNetPackBasic
{
    [BYTE] public byte Faction;
    [DWORD] public uint Score;
    [BYTE] public byte WinCnt;
    [DWORD] public uint WinCntAwardRecord;
    [WORD] public ushort Len;
    [Chars(nameof(Len))] public string BetRecord;
}

public class DTCAC03_tagGCXMZZSelfInfo : DtcBasic<HAC03_tagGCXMZZSelfInfo>
{
    public override void Done(HAC03_tagGCXMZZSelfInfo record) => ModelCenter.Instance.GetModel<HeavenBattleModel>().SetHeavenBattlePlayerModel(record);
}

/// <summary>A bet on one stage of the camp battle.</summary>
[Wrapped(0x03FE)]
public class CAB03_tagCMXMZZBet : GameNetPackBasic
{
    [BYTE] public byte BetIndex, BetResult;
}

/// <summary>Joins the camp battle.</summary>
[Wrapped(0x1801)] public class CAC01_tagCGJoinXMZZ : GameNetPackBasic;

/// <summary>Asks for the camp scores.</summary>
[Wrapped(0x1801)] public class CAC03_tagCGXMZZInfoQuery : GameNetPackBasic;

/// <summary>The opponent of the next camp-battle fight.</summary>
public class HAC04_tagGCXMZZFightInfo : GameNetPackBasic
{
    [DWORD] public uint PlayerID, PropDataSize;
    [Chars(nameof(PropDataSize))] public string PropData;
    [DWORD] public uint ItemDataSize;
    [Chars(nameof(ItemDataSize))] public string ItemData;
}

public class DTCAC04_tagGCXMZZFightInfo : DtcBasic<HAC04_tagGCXMZZFightInfo>
{
    [StandIn("heavenbattle")] public override void Done(HAC04_tagGCXMZZFightInfo record) { }
}
