using Vexal.UI;

// What the server tells of guilds.

public class DTC0F03_tagRoleFamilyInfo : DtcBasic<H0F03_tagRoleFamilyInfo>
{
    public override void Done(H0F03_tagRoleFamilyInfo info)
    {
        PlayerDatas.Instance.fairyData.OnRefreshFairy(info);
        // Of a crowd, members of the hero's guild are shown first.
        GAMgr.Instance.OnPlayerSyncCountChange();
    }
}

public class DTC0F04_tagFamilyAskIfJoin : DtcBasic<H0F04_tagFamilyAskIfJoin>
{
    public override void Done(H0F04_tagFamilyAskIfJoin ask) => ModelCenter.Instance.GetModel<FairyModel>().UpdateFairyRequest(ask);
}

public class DTC0F05_tagFamilyChange : DtcBasic<H0F05_tagFamilyChange>
{
    public override void Done(H0F05_tagFamilyChange change) => PlayerDatas.Instance.fairyData.OnRefreshFairy(change);
}

public class DTC0F07_tagFamilyRenameResult : DtcBasic<H0F07_tagFamilyRenameResult>
{
    public override void Done(H0F07_tagFamilyRenameResult result) => ModelCenter.Instance.GetModel<FairyModel>().UpdateFairyChangeName(result);
}

/// <summary>The hero has a guild now, or none any more, or another rank in it.</summary>
public class DTC0430_tagPlayerInFamilyInfoRefresh : DtcBasic<H0430_tagPlayerInFamilyInfoRefresh>
{
    public override void Done(H0430_tagPlayerInFamilyInfoRefresh member)
    {
        if (member.PlayerID == PlayerDatas.Instance.PlayerId) PlayerDatas.Instance.fairyData.OnRefreshFairy(member);
    }
}
