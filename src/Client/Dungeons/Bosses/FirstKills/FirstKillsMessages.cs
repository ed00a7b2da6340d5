using Vexal.UI;

/// <summary>Gives the first-kill state of each boss by NPC id.</summary>
public class HAB01_tagMCBossFirstKillStateInfo : GameNetPackBasic
{
    [BYTE] public byte BossCount;
    [Many(nameof(BossCount))] public tagMCBossFirstKillState[] FirstKillStateList;

    public class tagMCBossFirstKillState
    {
        [DWORD] public uint NPCID, FKState;
    }
}

public class DTCAB01_tagMCBossFirstKillStateInfo : DtcBasic<HAB01_tagMCBossFirstKillStateInfo>
{
    public override void Done(HAB01_tagMCBossFirstKillStateInfo record) => BossFirstBloodModel.Instance.BossFirstKillStateInfo(record);
}
