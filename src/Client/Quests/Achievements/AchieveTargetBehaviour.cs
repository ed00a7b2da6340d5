namespace Vexal.UI;

/// <summary>Shows the next achievement in each of the two chains of the old battlefield.</summary>
public class AchieveTargetBehaviour : Component
{
    AchievementDesc[] m_Achievements;
    int currentDungeonId;

    static AchievementModel Model => AchievementModel.Instance;

    protected override void OnEnabled()
    {
        Model.achievementCompletedEvent += OnAchievementChanged;
        Model.achievementProgressUpdateEvent += OnAchievementChanged;
    }

    protected override void OnDisabled()
    {
        Model.achievementCompletedEvent -= OnAchievementChanged;
        Model.achievementProgressUpdateEvent -= OnAchievementChanged;
    }

    public void Init(int mapId)
    {
        currentDungeonId = mapId;
        m_Achievements[0].Display(GeneralDefine.ancientGrandTotalAchievements);
        m_Achievements[1].Display(GeneralDefine.ancientContinueKillAchievements);
    }

    void OnAchievementChanged(int id)
    {
        if (currentDungeonId != MapIds.OldBattlefield) return;
        if (GeneralDefine.ancientGrandTotalAchievements.Contains(id) || GeneralDefine.ancientContinueKillAchievements.Contains(id))
            Init(currentDungeonId);
    }
}

/// <summary>The first achievement of a chain that is not completed yet, and its reward.</summary>
public class AchievementDesc : Component
{
    ItemCell m_ItemCell;
    Label m_AwardDesc, m_AchieveTarget;
    TreeObject m_ContainerUnComplete, m_ContainerComplete;

    static AchievementModel Model => AchievementModel.Instance;

    public void Display(List<int> chain)
    {
        var next = chain.Select(static id => Model.TryGetAchievement(id, out var achievement) ? achievement : null)
            .FirstOrDefault(static one => one is { IsReached: false, completed: false });
        (m_ContainerUnComplete.Active, m_ContainerComplete.Active) = (next is not null, next is null);
        if (next is null || SuccessConfig.Get(next.id) is not { } row) return;
        m_AwardDesc.Text = AchievementModel.ParseAchievementDescription(next.id);
        m_AchieveTarget.Text = $"{next.progress}/{row.NeedCnt}";
        m_ItemCell.SetActive(next.rewardItem.Length > 0);
        if (next.rewardItem is not [var gift, ..]) return;
        m_ItemCell.Init(new ItemCellModel(gift.id, false, (ulong)gift.count));
        m_ItemCell.button?.SetListener(() => ItemTipUtility.Show(gift.id));
    }
}
