using Vexal.UI;

[Wrapped(0x1801)]
public class CA001_tagViewUniversalGameRec : GameNetPackBasic
{
    [BYTE] public byte ViewType;
}

/// <summary>The world level the guild league war uses after grouping.</summary>
public class HAC01_tagGCFamilyWarInfo : GameNetPackBasic
{
    [WORD] public ushort WorldLV;
}

public class DTCAC01_tagGCFamilyWarInfo : DtcBasic<HAC01_tagGCFamilyWarInfo>
{
    public override void Done(HAC01_tagGCFamilyWarInfo record) => FairyLeagueModel.Instance.OnReceivePackage(record);
}

/// <summary>The guild the hero fights the league war for.</summary>
public class HA40B_tagGCPlayerJoinFamilyWarInfo : GameNetPackBasic
{
    [DWORD] public uint JoinFamilyID;
    [BYTE] public byte JoinFamilyNameLen;
    [Chars(nameof(JoinFamilyNameLen))] public string JoinFamilyName;
}

public class DTCA40B_tagGCPlayerJoinFamilyWarInfo : DtcBasic<HA40B_tagGCPlayerJoinFamilyWarInfo>
{
    public override void Done(HA40B_tagGCPlayerJoinFamilyWarInfo record) => FairyLeagueModel.Instance.UpdateFairyLeagueFairy(record);
}

[Wrapped(0x1801)]
public class CA412_tagCGPySearchFamily : GameNetPackBasic
{
    [BYTE] public byte MsgLen;
    [Chars(nameof(MsgLen))] public string Msg;
    [BYTE] public byte LV, MaxCount, IsSearching;
}

/// <summary>The guild league war billboard of one group.</summary>
public class HB210_tagMCFamilyWarBillboard : GameNetPackBasic
{
    [BYTE] public byte GroupID, WinFaction;
    [WORD] public ushort TotalFightTime;
    [BYTE] public byte BillboardCount;
    [Many(nameof(BillboardCount))] public tagMCFamilyWarPlayer[] FBBillboardPlayer;

    public class tagMCFamilyWarPlayer
    {
        [DWORD] public uint PlayerID;
        [BYTE] public byte PlayerNameLen;
        [Chars(nameof(PlayerNameLen))] public string PlayerName;
        [BYTE] public byte Faction, CrystalCount, RandBuffCount, KillPlayerCount;
        [WORD] public ushort FightTime;
        [DWORD] public uint Point;
    }
}

public class DTCB210_tagMCFamilyWarBillboard : DtcBasic<HB210_tagMCFamilyWarBillboard>
{
    public override void Done(HB210_tagMCFamilyWarBillboard record) => FairyLeagueModel.Instance.UpdateFairyResult(record);
}

/// <summary>1 when the champion guild's daily salary has been taken today.</summary>
public class HA535_tagMCChampionFamilyDailyReward : GameNetPackBasic
{
    [BYTE] public byte GetState;
}

public class DTCA535_tagMCChampionFamilyDailyReward : DtcBasic<HA535_tagMCChampionFamilyDailyReward>
{
    public override void Done(HA535_tagMCChampionFamilyDailyReward record) => KingFairyModel.Instance.UpdateDailySalary(record.GetState);
}

/// <summary>The member who receives the league-war winning reward.</summary>
[Wrapped(0x1801)]
public class CA410_tagCGFamilyWarWinRewardAllot : GameNetPackBasic
{
    [DWORD] public uint MemPlayerID;
}
