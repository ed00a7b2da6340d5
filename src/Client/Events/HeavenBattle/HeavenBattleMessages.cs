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
    /// <summary>Raised for every record; each feature handles only its own type.</summary>
    public static event Action<HA003_tagUniversalGameRecInfo>? onGetUniversalGameInfo;

    public override void Done(HA003_tagUniversalGameRecInfo record)
    {
        HeavenBattleModel.Instance.RefreshBattleInfo(record);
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
    public override void Done(HAC02_tagGCXMZZInfo record) => HeavenBattleModel.Instance.SetHeavenBattleModel(record);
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
    public override void Done(HAC03_tagGCXMZZSelfInfo record) => HeavenBattleModel.Instance.SetHeavenBattlePlayerModel(record);
}

/// <summary>A bet on one stage of the Heaven Battle.</summary>
[Wrapped(0x03FE)]
public class CAB03_tagCMXMZZBet : GameNetPackBasic
{
    [BYTE] public byte BetIndex, BetResult;
}

/// <summary>Joins the Heaven Battle.</summary>
[Wrapped(0x1801)] public class CAC01_tagCGJoinXMZZ : GameNetPackBasic;

/// <summary>Requests the scores of both camps.</summary>
[Wrapped(0x1801)] public class CAC03_tagCGXMZZInfoQuery : GameNetPackBasic;

/// <summary>The opponent of the next fight in the Heaven Battle.</summary>
public class HAC04_tagGCXMZZFightInfo : GameNetPackBasic
{
    [DWORD] public uint PlayerID, PropDataSize;
    [Chars(nameof(PropDataSize))] public string PropData;
    [DWORD] public uint ItemDataSize;
    [Chars(nameof(ItemDataSize))] public string ItemData;
}

public class DTCAC04_tagGCXMZZFightInfo : DtcBasic<HAC04_tagGCXMZZFightInfo>
{
    /// <summary>NPC id of the object that represents a real player.</summary>
    const uint RealPlayerId = 30403001;
    const int Clothes = 4, Weapon = 1, Secondary = 2, Wings = 13;

    /// <summary>Stores the opponent's appearance. The record arrives before he enters the map, so that his model gets the right equipment.</summary>
    public override void Done(HAC04_tagGCXMZZFightInfo record)
    {
        var robots = Read<int[]>(FuncConfigConfig.Get("XMZZRobot")?.Numerical1) ?? [];
        var opponent = PlayerLooks.Read(record.PropData) is not { } looks ? null
            : record.PlayerID < robots.Length ? CreateRobot(robots[record.PlayerID], looks) : CreatePlayer(looks);
        if (opponent is null) DebugEx.LogErrorFormat("DTCAC04_tagGCXMZZFightInfo.Done: no opponent in {0}", record.PropData);
        else GA_PlayerXMZZ.xmzzDict[(int)opponent.playerID] = opponent;
    }

    static T? Read<T>(string? text) where T : class => RecordReading.TryParse(text) is { } value ? RecordReading.ReadLenient<T>(value) : null;

    static GA_PlayerXMZZ.XmzzTargetInfo? CreatePlayer(PlayerLooks looks) =>
        looks is { Name: null } or { EquipShowID: null } or { MaxHP: 0 } ? null : new()
    {
        playerID = RealPlayerId, job = looks.Job, level = looks.LV, name = looks.Name!, FamilyName = looks.FamilyName, hp = looks.MaxHP,
        maxHp = looks.MaxHP,
        itemDatas = looks.EquipShowID.Length == 0 ? null : [.. looks.EquipShowID.Select(static id => (id, ItemConfig.Get(id)?.EquipPlace ?? 0))],
    };

    /// <summary>A simulated opponent gets the equipment that the table lists for his job and level. The record only has his health.</summary>
    static GA_PlayerXMZZ.XmzzTargetInfo? CreateRobot(int npcId, PlayerLooks looks)
    {
        var row = FuncConfigConfig.Get("XMZZGuardCloth");
        var equipmentByLevel = Read<Dictionary<string, int[]>>(
            looks.Job switch { 1 => row?.Numerical1, 2 => row?.Numerical2, 3 => row?.Numerical3, _ => null });
        string band = looks.LV switch { <= 100 => "100", <= 200 => "200", _ => "300" };
        if (NPCConfig.Get(npcId) is not { } npc
            || equipmentByLevel?.GetValueOrDefault(band) is not [var clothes, var weapon, var secondary, var wings])
            return null;
        return new()
        {
            playerID = (uint)npcId, job = looks.Job, level = looks.LV, name = npc.charName,
            itemDatas = [(clothes, Clothes), (weapon, Weapon), (secondary, Secondary), (wings, Wings)],
        };
    }
}
