using Vexal.UI;

public class HAA01_tagMCTotalLoginDayCntInfo : GameNetPackBasic
{
    [WORD] public ushort DayCnt, AwardInfo;
}

public class DTCAA01_tagMCTotalLoginDayCntInfo : DtcBasic<HAA01_tagMCTotalLoginDayCntInfo>
{
    public override void Done(HAA01_tagMCTotalLoginDayCntInfo record) => ModelCenter.Instance.GetModel<InSevenDayModel>().GetAwardMessage(record.DayCnt, record.AwardInfo);
}

[Wrapped(0x03FE)]
public class CAA01_tagCMGetTotalLoginDayAward : GameNetPackBasic
{
    [BYTE] public byte Index;
}

/// <summary>The ceremony's recharge gift state.</summary>
public class HAA14_tagMCXJSDRecharge : GameNetPackBasic
{
    [BYTE] public byte State;
    [DWORD] public uint CTGTotal;
    [WORD] public ushort FireworksBuyCount;
    [DWORD] public uint FirewordsScore;
}

public class DTCAA14_tagMCXJSDRecharge : DtcBasic<HAA14_tagMCXJSDRecharge>
{
    public override void Done(HAA14_tagMCXJSDRecharge record) => ModelCenter.Instance.GetModel<FairylandCeremonyModel>().GetServerRechargeInfo(record);
}

public class HAA15_tagMCAllPeoplePartyInfo : GameNetPackBasic
{
    [DWORD] public uint CurPoint, AwardRecord;
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCAllPeoplePartyCount[] BuyCountList;

    public class tagMCAllPeoplePartyCount
    {
        [DWORD] public uint ActID;
        [WORD] public ushort CurTimes;
    }
}

public class DTCAA15_tagMCAllPeoplePartyInfo : DtcBasic<HAA15_tagMCAllPeoplePartyInfo>
{
    public override void Done(HAA15_tagMCAllPeoplePartyInfo record) => ModelCenter.Instance.GetModel<FairylandCeremonyModel>().GetServerPeopleInfo(record);
}

/// <summary>The recharge gift state of the new-year ceremony.</summary>
public class HAA22_tagMCNewXJSDRecharge : GameNetPackBasic
{
    [BYTE] public byte State;
}

public class DTCAA22_tagMCNewXJSDRecharge : DtcBasic<HAA22_tagMCNewXJSDRecharge>
{
    public override void Done(HAA22_tagMCNewXJSDRecharge record) => ModelCenter.Instance.GetModel<NewYearFairylandCeremonyModel>().GetServerRechargeInfo(record);
}

public class HAA23_tagMCNewAllPeoplePartyInfo : GameNetPackBasic
{
    [DWORD] public uint CurPoint, AwardRecord;
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCNewAllPeoplePartyCount[] BuyCountList;

    public class tagMCNewAllPeoplePartyCount
    {
        [DWORD] public uint ActID;
        [WORD] public ushort CurTimes;
    }
}

public class DTCAA23_tagMCNewAllPeoplePartyInfo : DtcBasic<HAA23_tagMCNewAllPeoplePartyInfo>
{
    public override void Done(HAA23_tagMCNewAllPeoplePartyInfo record) => ModelCenter.Instance.GetModel<NewYearFairylandCeremonyModel>().GetServerPeopleInfo(record);
}

/// <summary>The ceremony's dates, its world level, its level limit and its reset type.</summary>
public class HAC09_tagGCFairyCeremonyInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [WORD] public ushort WorldLV, LimitLV;
    [BYTE] public byte ResetType;
}

public class DTCAC09_tagGCFairyCeremonyInfo : DtcBasic<HAC09_tagGCFairyCeremonyInfo>
{
    public override void Done(HAC09_tagGCFairyCeremonyInfo record) => ModelCenter.Instance.GetModel<FairylandCeremonyModel>().GetServerActiveInfo(record);
}

public class HAC0B_tagGCNewFairyCeremonyInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [WORD] public ushort WorldLV, LimitLV;
    [BYTE] public byte ResetType;
}

public class DTCAC0B_tagGCNewFairyCeremonyInfo : DtcBasic<HAC0B_tagGCNewFairyCeremonyInfo>
{
    public override void Done(HAC0B_tagGCNewFairyCeremonyInfo record) => ModelCenter.Instance.GetModel<NewYearFairylandCeremonyModel>().GetServerActiveInfo(record);
}

[Wrapped(0x1801)]
public class CA901_tagCGGetBossFirstKillAward : GameNetPackBasic
{
    [DWORD] public uint NPCID;
    [BYTE] public byte AwardType;
}
