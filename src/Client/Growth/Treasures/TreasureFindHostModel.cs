using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json.Linq;

namespace Vexal.UI;

/// <summary>Treasures that the hero gets by wearing the required equipment. Each condition also has a reward.</summary>
public class TreasureFindHostModel : Model, IBeforePlayerDataInitialize
{
    public class FindTreasureInfo
    {
        public int id, treasureId, type, targetNum, jumpId;
        public HostEquipment[] findHostEquips = [];
        /// <summary>Reward items and money with their counts.</summary>
        public List<Item> findHostItems = [], findHostMoneys = [];
        /// <summary>Job → recommended items.</summary>
        public Dictionary<int, List<int>> findRecommandItems = [];
        public bool IsCompleted;
    }

    const int BitsPerRecord = 31, WearEquipType = 1;
    const byte EquipRewardType = 6;
    internal const int Function = FuncIds.EquipmentTreasures;

    readonly OrderedDictionary<int, List<FindTreasureInfo>> infos = [];
    /// <summary>Treasure to select when the window opens, or 0 for none.</summary>
    public int jumpTreasureId { get; set; }
    public List<int> adviceIds { get; private set; } = [];
    public event Action<int>? OnCompletedAct;

    public override void Init()
    {
        foreach (var row in TreasureFindHostConfig.GetValues())
        {
            if (!infos.TryGetValue(row.MagicWeaponID, out var treasureInfos)) infos[row.MagicWeaponID] = treasureInfos = [];
            treasureInfos.Add(new()
            {
                id = row.ID, treasureId = row.MagicWeaponID, type = row.Type, targetNum = row.NeedCnt, jumpId = row.JumpID,
                findHostEquips = row.Equipment, findHostItems = row.Items, findHostMoneys = row.Moneys,
                findRecommandItems = RecordReading.Parse(row.AdviceIds) is JObject byJob
                    ? (Dictionary<int, List<int>>)TunableReader.FromJson(typeof(Dictionary<int, List<int>>), byJob) : [],
            });
        }
    }

    public void OnBeforePlayerDataInitialize()
    {
        foreach (var info in infos.Values.SelectMany(static own => own)) info.IsCompleted = false;
        jumpTreasureId = 0;
    }

    public List<int> treasures => [.. infos.Keys];
    public List<FindTreasureInfo> GetFindTreasureInfos(int treasure) => infos.GetValueOrDefault(treasure) ?? [];
    public bool TryGetFindTreasureInfo(int findId, [NotNullWhen(true)] out FindTreasureInfo? info) =>
        (info = infos.Values.SelectMany(static own => own).FirstOrDefault(one => one.id == findId)) is not null;

    /// <summary>Returns whether the hero wears one of the required pieces of equipment.</summary>
    public bool IsReachCondition(FindTreasureInfo info) => info.type == WearEquipType && info.findHostEquips.Any(static condition =>
        EquipPlaceMapConfig.TryGetServerPlace(condition.level, condition.place, out int serverPlace)
        && PackModel.Instance.GetItemByIndex(PackType.Equip, serverPlace)?.config is { } worn && condition.Fits(worn));

    /// <summary>Returns whether all conditions are completed, so that the hero can get the treasure.</summary>
    public bool IsReachUnlock(int treasureId, out int completed)
    {
        var treasureInfos = GetFindTreasureInfos(treasureId);
        completed = treasureInfos.Count(static info => info.IsCompleted);
        return treasureInfos.Count > 0 && completed == treasureInfos.Count;
    }

    /// <summary>Returns whether the treasure's conditions can be viewed. If so, the window will open with this treasure.</summary>
    public bool IsUnlockTreasure(int treasureId)
    {
        if (!FuncOpen.Instance.IsFuncOpen(Function) || !infos.ContainsKey(treasureId)) return false;
        jumpTreasureId = treasureId;
        return true;
    }

    public void SetAdviceIdlist(List<int> ids) { if (ids.Count > 0) adviceIds = [.. ids]; }

    public void SendGetRewardQuest(int id) =>
        GameNetSystem.Instance.SendInfo(new CA504_tagCMPlayerGetReward { RewardType = EquipRewardType, DataEx = (uint)id, DataExStr = "" });

    /// <summary>Returns whether the condition is met and its reward wasn't claimed yet.</summary>
    internal bool IsClaimable(FindTreasureInfo info) => !info.IsCompleted && IsReachCondition(info);

    /// <summary>Returns whether the player can claim one of the treasure's rewards, or the treasure itself after all of them.</summary>
    internal bool CanClaimFor(int treasureId) => FuncOpen.Instance.IsFuncOpen(Function)
        && (IsReachUnlock(treasureId, out _) || GetFindTreasureInfos(treasureId).Exists(IsClaimable));

    public void GetServerAwardRecord(HA348_tagMCXBXZAwardRecordList record)
    {
        foreach (var awardRecord in record.RecordList ?? [])
            for (int bit = 0; bit < BitsPerRecord; bit++)
            {
                if (!TryGetFindTreasureInfo(awardRecord.RecordIndex * BitsPerRecord + bit, out var info)) continue;
                bool done = (awardRecord.Record & 1u << bit) != 0, isNew = done && !info.IsCompleted;
                info.IsCompleted = done;
                if (isNew) Signals.RaiseEach(OnCompletedAct, info.id);
            }
    }
}

/// <summary>Opens the conditions of the treasure given by the jump.</summary>
[Jumps(JumpUIType.TreasureFindHostFunc1, JumpUIType.TreasureFindHostFunc1Type2, JumpUIType.TreasureFindHostFunc2, JumpUIType.TreasureFindHostFunc2Type2,
    JumpUIType.TreasureFindHostFunc3, JumpUIType.TreasureFindHostFunc3Type2, JumpUIType.TreasureFindHost_LLBT_Type1,
    JumpUIType.TreasureFindHost_LLBT_Type2)]
sealed class TreasureFindHostJump : JumpRule
{
    public override bool CanJump(Jump jump)
    {
        var model = TreasureFindHostModel.Instance;
        bool open = model.IsUnlockTreasure(jump.OptionalArgument);
        if (!open) model.jumpTreasureId = 0;
        return open;
    }
}
