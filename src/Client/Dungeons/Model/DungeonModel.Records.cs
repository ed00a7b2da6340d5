using System.Diagnostics.CodeAnalysis;
using Vexal.UI;

// How often the hero has entered each dungeon today, and how many entries he has left.
public partial class DungeonModel
{
    readonly Dictionary<int, DungeonRecord> dungeonRecords = [];
    readonly Dictionary<int, DateTime> dungeonCountRemainTimes = [];
    readonly Dictionary<int, int> dungeonCoverCount = [], dungeonCollectNpcInfos = [], dungeonNpcAttackInfos = [];

    /// <summary>Raised with the data map.</summary>
    public event Action<int>? dungeonRecordChangeEvent, countRemainTimeChangeEvent;
    public event Action? updateDungeonBuyCnt, onCollectNpcInfoRefresh, onAttackNpcInfoRefresh;

    public bool TryGetRecord(int dataMapId, [NotNullWhen(true)] out DungeonRecord? record) => dungeonRecords.TryGetValue(dataMapId, out record);
    public int GetEnterTimes(int dataMapId) => dungeonRecords.GetValueOrDefault(dataMapId)?.enterTimes ?? 0;
    public int GetBoughtTimes(int dataMapId) => dungeonRecords.GetValueOrDefault(dataMapId)?.buyTimes ?? 0;
    /// <summary>Price of the next entry that the player buys today, in diamonds; null if none are sold.</summary>
    public int? GetEntryPrice(int dataMapId) =>
        TryGetBuyCountCost(dataMapId, out var formula) ? DungeonOpenTimeConfig.GetEntryPrice(formula, GetBoughtTimes(dataMapId)) : null;

    public int GetGrade(Dungeon dungeon) => dungeonRecords.GetValueOrDefault(dungeon.mapId)?.lineGrades.GetValueOrDefault(dungeon.lineId) ?? 0;

    /// <summary>Number of entries for today, including the used ones.</summary>
    public int GetTotalTimes(int dataMapId)
    {
        if (DungeonOpenTimeConfig.Get(dataMapId) is not { } row) return 0;
        var record = dungeonRecords.GetValueOrDefault(dataMapId);
        int bought = dataMapId == MapIds.ElderGods ? VipModel.Instance.GetVipPrivilegeCnt(VipPrivilegeType.ForbiddenArea) : record?.buyTimes ?? 0;
        return row.DayTimes + (record?.recoverTimes ?? 0) + (record?.extraTimes ?? 0) + bought + GetCoverCountYet(dataMapId);
    }

    /// <summary>Entries per day without those that were bought. Entries that come back with time don't exceed this number.</summary>
    public int GetRegularTimes(int dataMapId) =>
        (DungeonOpenTimeConfig.Get(dataMapId)?.DayTimes ?? 0) + (dungeonRecords.GetValueOrDefault(dataMapId)?.extraTimes ?? 0);

    /// <summary>How many entries a player with the highest VIP level can buy.</summary>
    public int GetBuyTimesLimit(int dataMapId) =>
        DungeonOpenTimeConfig.Get(dataMapId) is { BuyTimesID: not 0 and var privilege }
            ? VipPrivilegeConfig.GetVipPrivilegeData(privilege, VipModel.Instance.vipMaxLv) : 0;

    /// <summary>When the next entry comes back. Returns false if none is expected.</summary>
    public bool TryGetCountRemainTime(int dataMapId, out DateTime time) =>
        dungeonCountRemainTimes.TryGetValue(dataMapId, out time) && time > TimeUtility.ServerNow;

    /// <summary>How many entries have come back today.</summary>
    public int GetCoverCountYet(int dataMapId) => dungeonCoverCount.GetValueOrDefault(dataMapId);
    /// <summary>How many entries can still come back today.</summary>
    public int GetCoverCount(int dataMapId) => FBCoverCountDict.TryGetValue(dataMapId, out var counts) ? counts[0] - GetCoverCountYet(dataMapId) : 0;

    public int GetDugneonNpcCollectCount(int npcId) => dungeonCollectNpcInfos.GetValueOrDefault(npcId);
    public int GetDungeonNpcAttackCount(int npcId) => dungeonNpcAttackInfos.GetValueOrDefault(npcId);

    public void UpdateRecords(HA320_tagMCPlayerFBInfoData.tagMCFBInfo[] records)
    {
        foreach (var entry in records)
        {
            int map = (int)entry.FBID;
            if (dungeonRecords.TryGetValue(map, out var record)) record.UpdateRecord(entry); else dungeonRecords[map] = new(entry);
            Signals.RaiseEach(dungeonRecordChangeEvent, map);
        }
    }

    public void UpdateRecords(HA3BD_tagMCBuyEnterInfo.tagMCBuyInfo[] bought)
    {
        foreach (var buyInfo in bought)
            if (dungeonRecords.TryGetValue((int)buyInfo.FBID, out var record)) record.UpdateRecord(buyInfo);
            else dungeonRecords[(int)buyInfo.FBID] = new(buyInfo);
        entryPrice.OnAnswer();
        Signals.RaiseEach(updateDungeonBuyCnt);
    }

    public void UpdateCountRemaintime(HB209_tagMCFBCntRegainRemainTime record)
    {
        foreach (var info in record.InfoList ?? [])
        {
            int map = (int)info.DataMapID;
            dungeonCountRemainTimes[map] = TimeUtility.ServerNow.AddSeconds(info.RemainTime);
            dungeonCoverCount[map] = info.RegainCnt;
            Signals.RaiseEach(countRemainTimeChangeEvent, map);
        }
    }

    public void UpdateDungeonCollectNpcInfo(HA326_tagMCNPCIDCollectionCntInfo record)
    {
        foreach (var collCount in record.NPCCollCntList ?? []) dungeonCollectNpcInfos[(int)collCount.NPCID] = collCount.CollectionCnt;
        Signals.RaiseEach(onCollectNpcInfoRefresh);
    }

    public void UpdateDungeonAttackNpcInfo(HA325_tagMCNPCAttackCountInfo record)
    {
        foreach (var attackCount in record.NPCAttackCountList ?? []) dungeonNpcAttackInfos[(int)attackCount.NPCID] = attackCount.AttackCount;
        Signals.RaiseEach(onAttackNpcInfoRefresh);
    }
}
