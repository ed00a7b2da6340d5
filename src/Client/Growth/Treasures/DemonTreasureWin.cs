namespace Vexal.UI;

/// <summary>A demon treasure. The hero gets it by defeating all its bosses in order. Each victory gives attributes.</summary>
public class DemonTreasureWin : TreasurePageWin
{
    DemonBossCell?[] m_Levels = [];
    Label? m_Boss, m_Gives, m_Power, m_Defense, m_Note, m_FightPower;
    PropertyBehaviour?[] m_Properties = [];
    PressButton m_Challenge, m_Advice;
    PressButton?[] m_Ways = [];
    UIRect m_Sum;
    int selected;

    protected override void AddListeners()
    {
        base.AddListeners();
        m_Challenge.AddListener(Challenge);
        m_Advice.AddListener(static () => WindowCenter.Instance.Open<RoleStrongerFrameWin>());
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), (PlayerDataType type) =>
        {
            if (type is PlayerDataType.LV or PlayerDataType.FightPower && Model.TryGetTreasureDungeon(Model.selectedTreasure, out var dungeon))
                Refresh(dungeon);
        });
    }

    protected override void OnPreOpen() => Model.demonTreasureDungeonUpdate += OnDungeonChanged;

    protected override void OnPreClose()
    {
        base.OnPreClose();
        Model.demonTreasureDungeonUpdate -= OnDungeonChanged;
    }

    void OnDungeonChanged(int treasure) { if (treasure == Model.selectedTreasure) Display(isNew: false); }

    protected override void Display(bool isNew)
    {
        if (!Model.TryGetTreasureDungeon(Model.selectedTreasure, out var dungeon)) return;
        selected = Math.Min(dungeon.currentLevel + 1, dungeon.maxLevel);
        int power = Model.GetTreasureFightPower(dungeon.treasureId, onlyReached: true);
        m_Sum.SetActive(power > 0);
        m_FightPower.Write($"{power}");
        Refresh(dungeon);
    }

    void Refresh(TreasureDungeon dungeon)
    {
        var positions = ScriptableObjectLoader.LoadSoDemonDungeon(dungeon.treasureId);
        for (int i = 0; i < m_Levels.Length; i++)
        {
            int level = i + 1;
            m_Levels[i].SetActive(level <= dungeon.maxLevel);
            if (level > dungeon.maxLevel) continue;
            if (positions is not null && m_Levels[i].IfAlive()?.Owner.Get<UIRect>() is { } row)
                row.Anchored = new(positions.GetPosition(i).X, positions.GetPosition(i).Y);
            m_Levels[i].IfAlive()?.Display(dungeon, level, level == selected, () =>
            {
                selected = level;
                Refresh(dungeon);
            });
        }
        var boss = dungeon.Get(selected);
        var hero = PlayerDatas.Instance;
        bool hasFightPower = hero.baseData.FightPoint >= (ulong)boss.fightPower, hasDefense = hero.extersion.DEF >= boss.defense,
            isDefeated = selected <= dungeon.currentLevel;
        m_Boss.Write(TreasureDungeonConfig.Get(boss.key)?.bossName ?? "");
        m_Gives.Write(Language.Get(isDefeated ? "Treasure_Gave" : "Treasure_WillGive"));
        Write(m_Properties, boss.propertyDict);
        m_Power.Write(UIHelper.AppendColor(hasFightPower ? TextColType.Green : TextColType.Red, $"{boss.fightPower}", true));
        m_Defense.Write(UIHelper.AppendColor(hasDefense ? TextColType.Green : TextColType.Red, $"{boss.defense}", true));
        bool isNext = selected == dungeon.currentLevel + 1, isUnlocked = Model.TryGetTreasure(dungeon.treasureId, out var treasure)
            && treasure.state != TreasureState.Locked;
        m_Challenge.SetActive(isNext && isUnlocked);
        m_Advice.SetActive(isNext && isUnlocked && !hasFightPower && !hasDefense);
        ShowRecommendedFeatures(dungeon.treasureId, isNext && isUnlocked && !hasFightPower);
        m_Note.Write(isDefeated ? Language.Get("Treasure_MovedOut") : !isUnlocked ? GetLockedReason(treasure?.Row) : isNext ? ""
            : Language.Get("Treasure_NotYourTurn"));
    }

    /// <summary>Shows links to the features that help most against this treasure's bosses.</summary>
    void ShowRecommendedFeatures(int treasure, bool shown)
    {
        int[] featureIds = DemonRecommondPropertyConfig.Get(treasure)?.RecommendWay ?? [];
        for (int i = 0; i < m_Ways.Length; i++)
        {
            var feature = shown && i < featureIds.Length ? RoleStrongerConfig.Get(featureIds[i]) : null;
            bool open = feature is not null && (feature.funcId == 0 || FuncOpen.Instance.IsFuncOpen(feature.funcId));
            m_Ways[i].SetActive(open);
            if (!open || m_Ways[i].IfAlive() is not { } link) continue;
            link.Owner.FindAllBelow<Label>().FirstOrDefault().Write(feature!.Name);
            link.SetListener(() => WindowJumpMgr.Instance.WindowJumpTo((JumpUIType)feature.OpenUI));
        }
    }

    static string GetLockedReason(TreasureConfig? row) => row is null ? ""
        : PlayerDatas.Instance.baseData.LV < row.ChallengeLevel ? Language.Get("Treasure_FromLevel", row.ChallengeLevel)
            : Language.Get("Treasure_After", UIHelper.GetNameInSentence(TreasureModel.GetName(row.PreTreasure)));

    void Challenge()
    {
        if (TreasureConfig.Get(Model.selectedTreasure) is not { } row || !Model.TryGetTreasureDungeon(row.ID, out var dungeon)) return;
        var boss = dungeon.Get(dungeon.currentLevel + 1);
        DemonDungeonChallengeConfirmWin.line = row.LineId;
        if (PlayerDatas.Instance.baseData.FightPoint < (ulong)boss.fightPower
            && !Model.CanFaceDemon(row.ID)) WindowCenter.Instance.Open<DemonDungeonChallengeConfirmWin>();
        else DemonDungeonChallengeConfirmWin.StartFight();
    }
}

/// <summary>One boss of a demon treasure in the list.</summary>
public class DemonBossCell : Component
{
    PressButton m_Button;
    Picture m_Icon;
    Label m_Name, m_State;
    UIRect m_Chosen, m_Won, m_Closed;

    internal void Display(TreasureDungeon dungeon, int level, bool isChosen, Action choose)
    {
        var row = TreasureDungeonConfig.Get(dungeon.Get(level).key);
        bool isDefeated = level <= dungeon.currentLevel, closed = level > dungeon.currentLevel + 1;
        m_Icon.SetSprite(row?.icon ?? "");
        m_Name.Write(row?.bossName ?? "");
        m_State.Write(Language.Get(isDefeated ? "Treasure_LodgerGone" : closed ? "Treasure_LodgerWaits" : "Treasure_LodgerNext"));
        m_Won.SetActive(isDefeated);
        m_Closed.SetActive(closed);
        m_Chosen.SetActive(isChosen);
        m_Button.SetListener(choose);
    }
}
