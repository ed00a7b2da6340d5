namespace Vexal.UI;

/// <summary>
/// The result of a fight at the demon jar. The hero with the most damage gets the chest. A hero who has helped another one has no rank of his
/// own, so the window shows a text about helping instead.
/// </summary>
public class DemonJarVictoryWin : DungeonEndWin
{
    const int SparklingItemType = 13;

    UIRect m_FirstRankRewardTip, m_KillRewardExplain, m_VictoryFontContainer, m_DoubleReward, m_DoubleChallenge, m_RankTitle, m_AssistTitle;
    UIRect m_DamageFirstEffect;
    Label? m_Rank, m_Winner;
    CyclicScroll m_RewardsScroll;

    static DemonJarModel Jars => DemonJarModel.Instance;
    protected override int EndedMap => Result.dataMapID;

    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        bool isHelper = Result.isAssist == 1, first = !isHelper && Result.rank == 1;
        m_RankTitle.SetActive(!isHelper);
        m_Rank.SetActive(!isHelper);
        m_AssistTitle.SetActive(isHelper);
        m_Rank.Write(Language.Get("DemonJar7", Result.rank));
        foreach (var element in (UIRect?[])[m_FirstRankRewardTip, m_KillRewardExplain, m_DoubleReward, m_DamageFirstEffect]) element.SetActive(first);
        m_VictoryFontContainer.SetActive(!first);
        m_DoubleChallenge.SetActive(!isHelper && Jars.isDoubleAward
            && DemonJarConfig.Get(Jars.GetBossIdByLine(Result.lineID)) is { CanEnterTimes: 0 });
        m_RewardsScroll.IfAlive()?.Init(GetRewards());
        string winner = Model.mission.hurtInfo?.Where(static one => one.rank == 1)
            .Select(static one => UIHelper.ServerStringTrim(one.playerName ?? ""))
            .FirstOrDefault() ?? "";
        m_Winner.Write(winner == "" ? Language.Get("Jar_Chest") : Language.Get("Jar_Winner", Texts.Escape(winner)));
    }

    protected override void OnAfterClose()
    {
        base.OnAfterClose();
        if (Jars.demonJarSoulIncreaseDelta > 0) PopupWindowsProcessor.Instance.Add(nameof(DemonJarSoulIncreaseWin));
    }

    static List<Item> GetRewards()
    {
        var rewards = (Result.itemInfo ?? []).Select(static item => new Item(item.ItemID, item.Count)).ToList();
        foreach (var gain in Result.money ?? [])
            if (GeneralDefine.moneyDisplayIds.TryGetValue(gain.moneyType, out int displayItemId)) rewards.Add(new(displayItemId, gain.moneyValue));
        return [.. rewards.Order(Comparer<Item>.Create(RewardSort))];
    }

    /// <summary>Sorts guaranteed items first, then other items, then equipment, each by quality.</summary>
    internal static int RewardSort(Item a, Item b) => GetSortKey(b).CompareTo(GetSortKey(a));

    static (bool Sure, bool Thing, bool Sparkles, int Colour, int Level) GetSortKey(Item reward)
    {
        bool isGuaranteed = DemonJarRewardBehaviour.IsGuaranteed(reward.id);
        if (ItemConfig.Get(reward.id) is not { } row) return (isGuaranteed, true, false, 0, 0);
        return row.EquipPlace == 0 ? (isGuaranteed, true, row.Type == SparklingItemType, row.ItemColor, 0)
            : (isGuaranteed, false, false, row.ItemColor, row.LV);
    }
}
