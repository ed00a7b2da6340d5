namespace Vexal.UI;

/// <summary>
/// The furnace treasure. Each of its achievements lights one hole. When all are lit, the player can activate the treasure, which opens the
/// alchemy feature. From then on this view shows the stove's level.
/// </summary>
public class FairyTreasureCollectPanelPattern5 : FairyTreasureCollect
{
    const int ActivateEffect = 5160, HoleEffect = 5161, EffectQueue = 2700;

    UIRect m_ContainerAchievement, m_ContainerHoles, m_ContainerFunc, m_ContainerFurnace;
    FurnacesAchievement?[] m_FurnacesAchievements = [];
    Picture?[] m_FurnacesIcons = [];
    PressButton m_AchievementGetBtn, m_ActiveBtn, m_GotoStove;
    Label m_FuncTitle, m_FurnaceLv, m_Progress;
    Picture m_FuncIcon;
    SlideBar m_StoveSlider;
    Achievement? currentAchievement;
    /// <summary>Achievement whose reward was just claimed. Its hole lights up with an effect.</summary>
    int completedAchivement;

    static AlchemyModel Stove => AlchemyModel.Instance;
    static AchievementModel AchievementsModel => AchievementModel.Instance;
    static List<int> RequiredAchievements => Model.GetFurnacesAchievements();
    static bool IsDone(int achievementId) => AchievementsModel.TryGetAchievement(achievementId, out var achievement) && achievement.completed;
    int Level => IsOwn ? treasure!.level : 0;

    protected override void OnCreated()
    {
        m_AchievementGetBtn.AddListener(OnAchievementGet);
        m_ActiveBtn.AddListener(() => GameNetSystem.Instance.SendInfo(new CA515_tagCMMagicWeaponUp { MWID = (uint)treasureId }));
        m_GotoStove.AddListener(static () =>
        {
            WindowCenter.Instance.Close<TreasureBaseWin>();
            MainScreenButton.OpenWindow("AlchemyBaseWin");
        });
    }

    public override void Display(int treasureId, bool tween)
    {
        base.Display(treasureId, tween);
        m_ContainerFight.SetActive(false);
        m_GotoBtnText.Write(Language.Get("GotoComplete"));
        completedAchivement = 0;
        Refresh();
        AchievementsModel.achievementCompletedEvent += OnAchievementChanged;
        AchievementsModel.achievementProgressUpdateEvent += OnAchievementChanged;
        Model.treasureStageUpEvent += OnStageUp;
    }

    void OnAchievementChanged(int achievementId) { if (RequiredAchievements.Contains(achievementId)) Refresh(); }

    void Refresh()
    {
        if (treasure is null) return;
        currentAchievement = RequiredAchievements.Select(static achievementId =>
            AchievementsModel.TryGetAchievement(achievementId, out var achievement) ? achievement
            : null).FirstOrDefault(static one => one is { completed: false });
        bool isInProgress = IsOwn && Level < 2 && currentAchievement is not null;
        m_ContainerLocked.SetActive(!IsOwn);
        m_LockedDescription.Write(Language.Get("BlastFurnaceGet", treasure.Row?.ChallengeLevel ?? 0));
        m_AchievementGetBtn.SetActive(isInProgress && currentAchievement!.IsReached);
        m_GotoGet.SetActive(isInProgress && !currentAchievement!.IsReached);
        m_ActiveBtn.SetActive(currentAchievement is null && Level == 1);
        m_GotoStove.SetActive(Level > 1);
        ShowAchievements();
        ShowHoles();
        ShowStove();
        ShowFunction();
    }

    void ShowAchievements()
    {
        m_ContainerAchievement.SetActive(IsOwn && Level < 2);
        for (int i = 0; i < m_FurnacesAchievements.Length && i < RequiredAchievements.Count; i++)
            m_FurnacesAchievements[i].IfAlive()?.Display(RequiredAchievements[i]);
    }

    void ShowHoles()
    {
        m_ContainerHoles.SetActive(IsOwn);
        for (int i = 0; i < m_FurnacesIcons.Length; i++)
        {
            var icon = m_FurnacesIcons[i];
            int achievementId = RequiredAchievements.ElementAtOrDefault(i);
            bool isLit = Level > 1 || IsDone(achievementId);
            if (isLit && achievementId == completedAchivement && achievementId != 0 && icon?.At.Parent is { } hole
                && EffectMgr.Instance.PlayUIEffect(HoleEffect, EffectQueue, hole, false) is { } effect)
            {
                completedAchivement = 0;
                effect.OnComplete += () => icon.SetActive(true);
            }
            else icon.SetActive(isLit);
        }
    }

    void ShowStove()
    {
        m_ContainerFurnace.SetActive(Level > 1);
        m_FurnaceLv.Write(Language.Get("Alchemy_StoveLevel", Stove.stoveLevel));
        m_Progress.Write(Stove.ProgressText);
        if (m_StoveSlider.IfAlive() is { } bar) bar.Value = Stove.Progress;
    }

    void ShowFunction()
    {
        // The feature that the treasure opens is shown before the hero has it and after it was activated. In between, the achievements take up
        // the space.
        m_ContainerFunc.SetActive(!IsOwn || Level > 1);
        m_FuncTitle.Write(Language.Get(Level > 1 ? "FairyTreasureOpenFunc" : "FairyTreasureUnOpenFunc"));
        if (FuncOpenLVConfig.Get(treasure!.treasureStages.Find(static stage => stage.unlockType == TreasureStageUnlock.Func)?.func
            ?? 0) is { } function)
            m_FuncIcon.SetSprite(function.Icon);
    }

    void OnAchievementGet()
    {
        if (currentAchievement is not { IsReached: true } achievement) return;
        completedAchivement = achievement.id;
        AchievementsModel.GetAchievementReward(achievement.id);
    }

    public override void GotoGet() { if (currentAchievement is { } achievement) AchievementsModel.GotoCompleteAchievement(achievement.id); }

    public override void OnTreasureStateChange(int id) { if (id == treasureId) Refresh(); }

    void OnStageUp(int id)
    {
        if (id != treasureId) return;
        Refresh();
        if (!Model.isServerReady) return;
        EffectMgr.Instance.PlayUIEffect(ActivateEffect, EffectQueue, At, false);
        StartRoutine(BeginFly());
    }

    /// <summary>Keeps a screenshot in the background while the icon of the new feature flies to its button.</summary>
    static System.Collections.IEnumerator BeginFly()
    {
        yield return Waits.Seconds(0.8f);
        CameraUtility.ScreenShotCut(static picture =>
        {
            TreasureStageUpTriggerWin.screenShotCut = picture;
            WindowJumpMgr.Instance.ClearJumpData();
            WindowCenter.Instance.Close<TreasureBaseWin>();
            WindowCenter.Instance.Open<TreasureStageUpTriggerWin>(forceSync: true);
            WindowCenter.Instance.Open<MainInterfaceWin>();
        });
    }

    public override void Dispose()
    {
        base.Dispose();
        AchievementsModel.achievementCompletedEvent -= OnAchievementChanged;
        AchievementsModel.achievementProgressUpdateEvent -= OnAchievementChanged;
        Model.treasureStageUpEvent -= OnStageUp;
    }
}

/// <summary>One achievement of the furnace treasure. They are done in order.</summary>
public class FurnacesAchievement : Component
{
    const float InactiveAlpha = 0.6f;

    Label m_TaskName, m_Description, m_Progress;
    UIRect m_Complete, m_Processing, m_UnStart;
    GroupFade m_CanvaGroup;

    static AchievementModel AchievementsModel => AchievementModel.Instance;

    public void Display(int id)
    {
        if (!AchievementsModel.TryGetAchievement(id, out var achievement) || SuccessConfig.Get(id) is not { } row) return;
        var all = TreasureModel.Instance.GetFurnacesAchievements();
        bool isNext = all.IndexOf(id) is var at && (at <= 0 || !AchievementsModel.TryGetAchievement(all[at - 1], out var before) || before.completed);
        var quest = PyTaskConfig.Get(row.Condition.FirstOrDefault())?.name ?? "";
        m_TaskName.Write(TASKINFOConfig.Get(quest)?.show_writing ?? "");
        m_Description.Write(AchievementModel.ParseAchievementDescription(id));
        m_Complete.SetActive(achievement.completed);
        m_Processing.SetActive(isNext && !achievement.completed);
        m_UnStart.SetActive(!isNext && !achievement.completed);
        if (m_CanvaGroup.IfAlive() is { } group) group.Alpha = isNext || achievement.completed ? 1 : InactiveAlpha;
        m_Progress.Write($"{(achievement.completed ? row.NeedCnt : Math.Clamp(achievement.progress, 0, row.NeedCnt))} / {row.NeedCnt}");
    }
}

/// <summary>An item that a treasure requires, with the counts held and needed.</summary>
public class FairyTreasureCollectConditionBehaviour1 : Component
{
    ItemBehaviour m_ItemBehaviour;
    Label m_ItemName, m_Progress;
    Picture m_State;
    PressButton m_ItemPath;

    [PublicApi] public void Display(int itemId, int need)
    {
        int have = PackModel.Instance.GetItemCountByID(PackType.Item, itemId, true);
        m_ItemBehaviour.IfAlive()?.SetItem(itemId, 0);
        m_ItemName.Write(ItemConfig.Get(itemId)?.ItemName ?? "");
        m_Progress.Write($"{Math.Clamp(have, 0, need)} / {need}", UIHelper.GetUIColor(have < need ? TextColType.Red : TextColType.Green, true));
        m_State.SetSprite(have < need ? "TreasureNo" : "TreasureYes");
        m_ItemPath.SetListener(() => ItemTipUtility.Show(itemId));
    }

    public void Dispose() => m_ItemPath.RemoveAllListeners();
}
