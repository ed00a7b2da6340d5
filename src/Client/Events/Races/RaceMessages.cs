using Vexal.UI;

public class HAB17_tagMCOpenServerCampaignAwardList : GameNetPackBasic
{
    [BYTE] public byte OSCAwardCnt;
    [Many(nameof(OSCAwardCnt))] public tagMCOpenServerCampaignAward[] OSCAwardList;

    public class tagMCOpenServerCampaignAward
    {
        [BYTE] public byte CampaignType, BillAwardRecord;
        [DWORD] public uint TagAwardRecord, RecordData;
    }
}

public class DTCAB17_tagMCOpenServerCampaignAwardList : DtcBasic<HAB17_tagMCOpenServerCampaignAwardList>
{
    public override void Done(HAB17_tagMCOpenServerCampaignAwardList record) =>
        ImpactRankModel.Instance.UpdateGetState(record);
}

[Wrapped(0x03FE)]
public class CAB11_tagCMOpenServerCampaignAward : GameNetPackBasic
{
    [DWORD] public uint CampaignType;
    [BYTE] public byte AwardType, AwardIndex;
}
