namespace Vexal.UI;

// The rewards appear one after another with an animation.
public partial class DungeonVictoryWin
{
    const int FirstGear = 101, LastGear = 109, LastPlainGear = 107, SpecialItemType = 13;

    protected TreeObject m_ContainerReward;
    protected ItemBehaviour? m_SpecialItemCollect;
    protected List<DungeonRewardItem> passRewardBehaviours = [];
    /// <summary>Animations of the collected item (if the layout has a place for it) and of the other rewards.</summary>
    protected readonly List<ScaleTween> m_RewardTweens = [];

    protected readonly List<int> m_RewardIndexs = [];
    protected readonly List<ServerItem> m_RewardSorts = [];

    protected virtual void DrawItemRewards()
    {
        m_ContainerReward.Active = Result.itemInfo is { Length: > 0 } || Model.specialItemCollectRecord.count > 0;
        ShowItems(SortRewards(Result.itemInfo ?? []));
    }

    protected void ShowItems(IEnumerable<ServerItem> items)
    {
        m_RewardSorts.Clear();
        m_RewardSorts.AddRange(items);
        for (int i = 0; i < passRewardBehaviours.Count; i++) passRewardBehaviours[i].serverItem = m_RewardSorts.ElementAtOrDefault(i);
        ShowRewards([.. m_RewardSorts.Select(static item => new ItemCellModel(item.ItemID, false, (ulong)item.Count,
            useDataDic: ConfigParse.Analysis(item.UserData ?? "")))]);
    }

    /// <summary>
    /// The items that the hero has collected in the dungeon are added to the same item of the rewards. If the rewards have none, they are shown
    /// first.
    /// </summary>
    protected void ShowRewards(ItemCellModel[] rewards)
    {
        var collected = Model.specialItemCollectRecord;
        m_RewardIndexs.Clear();
        if (m_RewardTweens.Count == 0)
            m_RewardTweens.AddRange(passRewardBehaviours.Prepend<Component?>(m_SpecialItemCollect)
                .Select(static cell => cell.IfAlive()?.Get<ScaleTween>()).OfType<ScaleTween>());
        foreach (var tween in m_RewardTweens) tween.SetEndState();
        bool isMerged = collected.count > 0 && Array.Find(rewards, reward => reward.itemId == collected.id) is { } reward
            && (reward.count += (ulong)collected.count) > 0;
        for (int i = 0; i < passRewardBehaviours.Count; i++)
        {
            var cell = passRewardBehaviours[i];
            cell.At.Parent!.Owner.Active = i < rewards.Length;
            cell.SetActive(false);
            if (i >= rewards.Length) continue;
            cell.Init(rewards[i]);
            m_RewardIndexs.Add(m_SpecialItemCollect is null ? i : i + 1);
        }
        ShowCollectedItem(collected, collected.count >= 1 && !isMerged);
        PlayRewardTween(0);
    }

    void ShowCollectedItem(Item collected, bool on)
    {
        if (m_SpecialItemCollect.IfAlive() is not { } cell) return;
        cell.At.Parent!.Owner.Active = on;
        cell.SetActive(false);
        if (!on) return;
        cell.SetItem(collected);
        m_RewardIndexs.Insert(0, 0);
    }

    protected virtual void PlayRewardTween(int playIndex)
    {
        if (playIndex >= m_RewardIndexs.Count || m_RewardIndexs[playIndex] is var next && next >= m_RewardTweens.Count) return;
        var tween = m_RewardTweens[m_RewardIndexs[playIndex]];
        tween.SetStartState();
        tween.SetActive(true);
        tween.Play(() => PlayRewardTween(playIndex + 1));
    }

    /// <summary>The rune tower and trials show items first and equipment last, each sorted by quality.</summary>
    static IEnumerable<ServerItem> SortRewards(ServerItem[] items)
    {
        int map = Model.GetDataMapIdByMapId(MapId);
        if (map == MapIds.PersonalBoss) return items.OrderByDescending(static item => GetItemConfig(item)?.ItemColor);
        if (map is not (MapIds.RuneTower or MapIds.Trial)) return items;
        return items.OrderBy(static item => IsGear(item)).ThenByDescending(static item =>
            IsGear(item) ? Math.Max(LastPlainGear, GetItemConfig(item)!.Type) : GetItemConfig(item)?.Type == SpecialItemType ? 1 : 0)
            .ThenByDescending(static item => GetItemConfig(item)?.ItemColor)
            .ThenByDescending(static item => IsGear(item) ? GetItemConfig(item)!.StarLevel : 0)
            .ThenByDescending(static item => IsGear(item) ? GetItemConfig(item)!.LV : 0).ThenBy(static item => item.ItemID);
    }

    static ItemConfig? GetItemConfig(ServerItem item) => ItemConfig.Get(item.ItemID);
    static bool IsGear(ServerItem item) => GetItemConfig(item)?.Type is >= FirstGear and <= LastGear;
}
