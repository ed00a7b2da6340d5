using Vexal.UI;

// The two ceremonies, Fairyland Ceremony and New Year, have records of their own with the same fields.

/// <summary>Start and end date of a ceremony, and the server's world level when it began.</summary>
public abstract class CeremonyInfo : GameNetPackBasic
{
    [Chars(10)] public string StartDate;
    [Chars(10)] public string EndtDate;
    [WORD] public ushort WorldLV, LimitLV;
    [BYTE] public byte ResetType;
}

public class HAC09_tagGCFairyCeremonyInfo : CeremonyInfo;
public class HAC0B_tagGCNewFairyCeremonyInfo : CeremonyInfo;

/// <summary>The hero's state of the free gift and his fireworks score.</summary>
public class HAA14_tagMCXJSDRecharge : GameNetPackBasic
{
    [BYTE] public byte State;
    [DWORD] public uint CTGTotal;
    [WORD] public ushort FireworksBuyCount;
    [DWORD] public uint FirewordsScore;
}

public class HAA22_tagMCNewXJSDRecharge : GameNetPackBasic { [BYTE] public byte State; }

/// <summary>The hero's party points, his finished tasks, and a bit for each reward that he has claimed.</summary>
public abstract class AllPeoplePartyInfo : GameNetPackBasic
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

public class HAA15_tagMCAllPeoplePartyInfo : AllPeoplePartyInfo;
public class HAA23_tagMCNewAllPeoplePartyInfo : AllPeoplePartyInfo;

public class DTCAC09_tagGCFairyCeremonyInfo : DtcBasic<HAC09_tagGCFairyCeremonyInfo>
{
    public override void Done(HAC09_tagGCFairyCeremonyInfo record) =>
        FairylandCeremonyModel.Instance.GetServerActiveInfo(record);
}

public class DTCAC0B_tagGCNewFairyCeremonyInfo : DtcBasic<HAC0B_tagGCNewFairyCeremonyInfo>
{
    public override void Done(HAC0B_tagGCNewFairyCeremonyInfo record) =>
        NewYearFairylandCeremonyModel.Instance.GetServerActiveInfo(record);
}

public class DTCAA14_tagMCXJSDRecharge : DtcBasic<HAA14_tagMCXJSDRecharge>
{
    public override void Done(HAA14_tagMCXJSDRecharge record) =>
        FairylandCeremonyModel.Instance.GetServerRechargeInfo(record);
}

public class DTCAA22_tagMCNewXJSDRecharge : DtcBasic<HAA22_tagMCNewXJSDRecharge>
{
    public override void Done(HAA22_tagMCNewXJSDRecharge record) =>
        NewYearFairylandCeremonyModel.Instance.GetServerRechargeInfo(record);
}

public class DTCAA15_tagMCAllPeoplePartyInfo : DtcBasic<HAA15_tagMCAllPeoplePartyInfo>
{
    public override void Done(HAA15_tagMCAllPeoplePartyInfo record) =>
        FairylandCeremonyModel.Instance.GetServerPeopleInfo(record);
}

public class DTCAA23_tagMCNewAllPeoplePartyInfo : DtcBasic<HAA23_tagMCNewAllPeoplePartyInfo>
{
    public override void Done(HAA23_tagMCNewAllPeoplePartyInfo record) =>
        NewYearFairylandCeremonyModel.Instance.GetServerPeopleInfo(record);
}
