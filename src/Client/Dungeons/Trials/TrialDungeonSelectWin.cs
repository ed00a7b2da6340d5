namespace Vexal.UI;

/// <summary>All trials side by side, and how many of them the hero has done today.</summary>
public class TrialDungeonSelectWin : Window
{
    readonly List<Dungeon> dungeons = [];
    CyclicScroll m_BossSelect;
    Label trialChallengeCntTxt, m_BuyText;
    PressButton m_BuyTimes;

    public event Action<Dungeon>? dungeonSelectEvent;

    static DungeonModel Model => DungeonModel.Instance;

    public Dungeon currentSelectDungeon
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Signals.RaiseEach(dungeonSelectEvent, value);
        }
    }

    protected override void AddListeners()
    {
        m_BuyTimes.AddListener(static () => WindowCenter.Instance.Open<DungeonBuyTimesWin>());
        ListenWhileOpen(Model, nameof(DungeonModel.dungeonRecordChangeEvent), UpdateDungeonTimes);
        ListenWhileOpen(Model, nameof(DungeonModel.updateDungeonBuyCnt), DisplayTrialChallengeCount);
        // The number of visits arrives before the pets and mounts that a trial asks for.
        RefreshAfterReconnect(() => UpdateDungeonTimes(MapIds.Trial));
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type == PlayerDataType.LV) m_BossSelect.RefreshVisible(); });
    }

    protected override void OnPreOpen()
    {
        int map = Model.currentDungeon.mapId;
        dungeons.Clear();
        dungeons.AddRange((Model.GetDungeonIds(map) ?? []).Select(id => new Dungeon(map, DungeonConfig.Get(id)!.LineID)));
        currentSelectDungeon = dungeons.FirstOrDefault();
        DisplayTrialChallengeCount();
    }

    protected override void OnActived()
    {
        base.OnActived();
        m_BossSelect.Init(dungeons);
    }

    protected override void OnPreClose() => m_BossSelect.Dispose();

    void UpdateDungeonTimes(int map)
    {
        if (map != MapIds.Trial) return;
        DisplayTrialChallengeCount();
        m_BossSelect.RefreshVisible();
    }

    void DisplayTrialChallengeCount()
    {
        trialChallengeCntTxt.Text = GetTimesText(TextColType.NavyBrown);
        m_BuyText.Text = Language.Get("Dungeon_BuyPriced", Model.GetEntryPrice(MapIds.Trial));
    }

    /// <summary>Text with the number of entries left today and the limit.</summary>
    internal static string GetTimesText(TextColType colourIfLeft)
    {
        var day = DailyQuestModel.Instance;
        int total = day.GetDailyQuestTotalTimes(DailyQuestType.Trial);
        int left = Math.Max(0, total - day.GetDailyQuestCompletedTimes(DailyQuestType.Trial));
        return Language.Get("TrialChallengeCnt", UIHelper.AppendColor(left > 0 ? colourIfLeft : TextColType.Red, $"{left}", true), total);
    }
}

/// <summary>One trial: its boss and its conditions.</summary>
public class TrialDungeonSelectBehaviour : ScrollItem
{
    static readonly Tint shadow = Tint.Parse("#2c3440");

    Label m_DungeonName, m_PlayerLevel, m_PetHorseLevel, m_ChallengeRemind, m_Words;
    ModelView m_Boss;
    PressButton m_SelectButton;
    ImageEx m_Grade;
    Dungeon dungeon;

    static DungeonModel Model => DungeonModel.Instance;
    static TrialDungeonModel Trials => TrialDungeonModel.Instance;

    public override void Display(object _data)
    {
        base.Display(_data);
        dungeon = (Dungeon)_data;
        if (DungeonConfig.Get(Model.GetDungeonId(dungeon)) is not { } row) return;
        m_SelectButton.SetListener(Select);
        int requiredLevel = Trials.GetDungeonRequirePetHorseLevel(dungeon.lineId), petMountLevel = Trials.GetPetHorseLevel(),
            level = PlayerDatas.Instance.baseData.LV;
        bool hasPassedPrevious = dungeon.lineId == 0 || Trials.CompleteTrialFloor(dungeon.lineId - 1);
        bool unlocked = level >= row.LVLimitMin && petMountLevel >= requiredLevel && hasPassedPrevious;
        m_DungeonName.Text = row.FBName;
        m_Words.Text = row.Description;
        (m_PlayerLevel.Text, m_PlayerLevel.Colour) = (Language.Get("Trial_AsksLevel", row.LVLimitMin), GetConditionColour(level >= row.LVLimitMin));
        (m_PetHorseLevel.Text, m_PetHorseLevel.Colour) =
            (Language.Get("Trial_Company", petMountLevel, requiredLevel), GetConditionColour(petMountLevel >= requiredLevel));
        m_PetHorseLevel.SetActive(requiredLevel > 0);
        m_ChallengeRemind.Text = Language.Get(unlocked ? "TrialDungeonUnLock" : "TrialDungeonLock");
        m_ChallengeRemind.Colour = UIHelper.GetUIColor(unlocked ? TextColType.NavyBrown : TextColType.Red, true);
        if (row.BossActorID is [var boss, ..] && NPCConfig.Get(boss) is { } npc) m_Boss.Show(npc.MODE);
        m_Boss.Colour = unlocked ? Tint.White : shadow;
        int grade = Model.GetGrade(dungeon);
        m_Grade.SetActive(grade > 0);
        if (UIHelper.GetStar(grade) is { Length: > 0 } gradeName) m_Grade.SetSprite("Remark_" + gradeName);
    }

    static Tint GetConditionColour(bool isMet) => UIHelper.GetUIColor(isMet ? TextColType.Green : TextColType.Red, true);

    void Select()
    {
        if (WindowCenter.Instance.Get<TrialDungeonSelectWin>() is { } window) window.currentSelectDungeon = dungeon;
        Model.selectedTrialDungeon = Model.currentDungeon = dungeon;
        WindowCenter.Instance.Open<TrialDungeonEntranceWin>();
    }
}

/// <summary>An equipment level in a selection list, or "all".</summary>
public class TrialClassSelectCell : CellView
{
    const int AllLevels = 1;

    Label m_Class;

    [PublicApi] public void Display(int level) =>
        m_Class.Text = level == AllLevels ? Language.Get("TrialClassSeleclAll") : Language.Get("EquipSuitLV", Language.Get($"Num_CHS_{level}"));
}
