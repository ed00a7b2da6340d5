using Vexal.UI;

/// <summary>The items a collect NPC gave.</summary>
public class HA718_tagMCCollectAwardItemInfo : GameNetPackBasic
{
    [DWORD] public uint CollectNPCID;
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagMCCollectAwardItem[] AwardItemList;

    public class tagMCCollectAwardItem
    {
        [DWORD] public uint ItemID;
        [BYTE] public byte Count, IsAuctionItem;
    }
}

public class DTCA718_tagMCCollectAwardItemInfo : DtcBasic<HA718_tagMCCollectAwardItemInfo>
{
    public static event Action<HA718_tagMCCollectAwardItemInfo>? onCollectSucc;

    public override void Done(HA718_tagMCCollectAwardItemInfo record) => Signals.RaiseEach(onCollectSucc, record);
}

/// <summary>Per NPC id, how many times the hero has attacked (fought) it.</summary>
public class HA325_tagMCNPCAttackCountInfo : GameNetPackBasic
{
    [BYTE] public byte Count;
    [Many(nameof(Count))] public tagNPCAttackCount[] NPCAttackCountList;

    public class tagNPCAttackCount
    {
        [DWORD] public uint NPCID;
        [BYTE] public byte AttackCount;
    }
}

public class DTCA325_tagMCNPCAttackCountInfo : DtcBasic<HA325_tagMCNPCAttackCountInfo>
{
    public override void Done(HA325_tagMCNPCAttackCountInfo record) => DungeonModel.Instance.UpdateDungeonAttackNpcInfo(record);
}

/// <summary>Per collectable NPC id, how many times the hero has collected it.</summary>
public class HA326_tagMCNPCIDCollectionCntInfo : GameNetPackBasic
{
    [BYTE] public byte CollNPCCnt;
    [Many(nameof(CollNPCCnt))] public tagNPCCollCnt[] NPCCollCntList;

    public class tagNPCCollCnt
    {
        [DWORD] public uint NPCID;
        [BYTE] public byte CollectionCnt;
    }
}

public class DTCA326_tagMCNPCIDCollectionCntInfo : DtcBasic<HA326_tagMCNPCIDCollectionCntInfo>
{
    public override void Done(HA326_tagMCNPCIDCollectionCntInfo record)
    {
        var boss = CrossServerBossModel.Instance;
        var found = record.NPCCollCntList ?? [];
        int big = found.Where(one => one.NPCID == boss.bigBoxNpcId).Sum(static one => one.CollectionCnt);
        int small = found.Where(one => one.NPCID == boss.smallBoxNpcId).Sum(static one => one.CollectionCnt);
        DungeonModel.Instance.UpdateDungeonCollectNpcInfo(record);
        boss.bigBoxCollectCount = big;
        boss.smallBoxCollectCount = small;
    }
}
