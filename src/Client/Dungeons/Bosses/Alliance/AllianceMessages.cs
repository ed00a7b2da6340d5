using Vexal.UI;

/// <summary>1 when the guild alliance boss activity is over.</summary>
public class HA40C_tagGCAllFamilyBossInfo : GameNetPackBasic
{
    [BYTE] public byte IsEnd;
}

public class DTCA40C_tagGCAllFamilyBossInfo : DtcBasic<HA40C_tagGCAllFamilyBossInfo>
{
    public override void Done(HA40C_tagGCAllFamilyBossInfo record) => AllianceBossModel.Instance.ReceivePackage(record);
}
