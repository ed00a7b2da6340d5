namespace Vexal.UI;

/// <summary>Achievements of the Heaven Battle.</summary>
public class XMZZAchieveWin : Window
{
    ScrollerController achieveCtrl;
    PressButton closeBtn;

    static HeavenBattleModel Model => HeavenBattleModel.Instance;

    protected override void AddListeners()
    {
        achieveCtrl.OnRefreshCell += static (_, cell) => RefreshAchieveCell((TaskRow)cell);
        ListenWhileOpen(HeavenBattleModel.AchieveModel, nameof(AchievementModel.achievementCompletedEvent), (int _) => CreateCell());
        ListenWhileOpen(HeavenBattleModel.AchieveModel, nameof(AchievementModel.achievementProgressUpdateEvent),
            (int _) => achieveCtrl.m_Scorller.RefreshVisible());
    }

    protected override void OnPreOpen() => CreateCell();

    void CreateCell()
    {
        achieveCtrl.Refresh();
        foreach (var row in Model.GetAchievelist()) if (Model.GetCurrentAchievement(row) is { } achievement)
            achieveCtrl.AddCell(ScrollerDataType.Header, achievement.id);
        achieveCtrl.Restart();
    }

    static void RefreshAchieveCell(TaskRow line)
    {
        var achievements = HeavenBattleModel.AchieveModel;
        if (!achievements.TryGetAchievement(line.index, out var achievement) || SuccessConfig.Get(achievement.id) is not { } row) return;
        line.Show(AchievementModel.ParseAchievementDescription(achievement.id), achievement.completed ? row.NeedCnt
            : achievement.progress, row.NeedCnt, achievement.GetAllBehaviourItems(), achievement.completed,
            take: () => achievements.GetAchievementReward(achievement.id));
    }
}

/// <summary>Rewards for the players of the winning and the losing camp.</summary>
public class XMZZCampVicRewardWin : Window
{
    CommonItemBaisc[] getItemParent = [], failParent = [];
    PressButton closeBtn;

    static HeavenBattleModel Model => HeavenBattleModel.Instance;

    protected override void AddListeners() => closeBtn.AddListener(() => CloseImmediately());

    protected override void OnPreOpen()
    {
        getItemParent.ShowItems([.. Model.campVicRewardDict.Select(static one => new Item(one.Key, one.Value))]);
        failParent.ShowItems([.. Model.campFailRewardDict.Select(static one => new Item(one.Key, one.Value))]);
    }
}

/// <summary>Objectives during a fight, with an icon if the hero has already won one.</summary>
public class XMZZMissionDetailsWin : DungeonMissionDetailsWin
{
    TreeObject winIconObj;

    protected override void DrawMissions()
    {
        base.DrawMissions();
        winIconObj.Active = DungeonModel.Instance.mission.winCnt > 0;
    }
}

/// <summary>Shows two lines that explain the goal of the battle.</summary>
public class DungeonXMZZTargetWin : Window
{
    Label des1Text, des2Text;

    protected override void OnPreOpen()
    {
        string[] words = HeavenBattleModel.Instance.heavenBattleTargets;
        (des1Text.Text, des2Text.Text) = (words.ElementAtOrDefault(0) ?? "", words.ElementAtOrDefault(1) ?? "");
    }
}
