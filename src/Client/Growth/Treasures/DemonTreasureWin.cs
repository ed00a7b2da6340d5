namespace Vexal.UI;

/// <summary>A treasure with lodgers: whoever beats them all, from the first to the last, has it to himself. Each leaves something behind.</summary>
public class DemonTreasureWin : TreasurePageWin
{
    DemonLodger?[] m_Levels = [];
    Label? m_Boss, m_Gives, m_Power, m_Defense, m_Note, m_FightPower;
    PropertyBehaviour?[] m_Properties = [];
    PressButton? m_Challenge, m_Advice;
    Box? m_Sum;
    int selected;

    protected override void AddListeners()
    {
        base.AddListeners();
        m_Challenge.AddListener(Challenge);
        m_Advice.AddListener(static () => WindowCenter.Instance.Open<RoleStrongerFrameWin>());
    }

    protected override void OnPreOpen() => Model.demonTreasureDungeonUpdate += OnDungeon;

    protected override void OnPreClose()
    {
        base.OnPreClose();
        Model.demonTreasureDungeonUpdate -= OnDungeon;
    }

    void OnDungeon(int treasure) { if (treasure == Model.selectedTreasure) Display(isNew: false); }

    protected override void Display(bool isNew)
    {
        if (!Model.TryGetTreasureDungeon(Model.selectedTreasure, out var dungeon)) return;
        selected = Math.Min(dungeon.currentLevel + 1, dungeon.maxLevel);
        int power = Model.GetTreasureFightPower(dungeon.treasureId, real: true);
        m_Sum.SetActive(power > 0);
        m_FightPower.Write($"{power}");
        Refresh(dungeon);
    }

    void Refresh(TreasureDungeon dungeon)
    {
        for (int i = 0; i < m_Levels.Length; i++)
        {
            int level = i + 1;
            m_Levels[i].SetActive(level <= dungeon.maxLevel);
            if (level > dungeon.maxLevel) continue;
            m_Levels[i].Live()?.Display(dungeon, level, level == selected, () =>
            {
                selected = level;
                Refresh(dungeon);
            });
        }
        var lodger = dungeon.Get(selected);
        var hero = PlayerDatas.Instance;
        bool strong = hero.baseData.FightPoint >= (ulong)lodger.fightPower, safe = hero.extersion.DEF >= lodger.defense, won = selected <= dungeon.currentLevel;
        m_Boss.Write(TreasureDungeonConfig.Get(lodger.key)?.bossName ?? "");
        m_Gives.Write(Language.Get(won ? "Treasure_Gave" : "Treasure_WillGive"));
        Write(m_Properties, lodger.propertyDict);
        m_Power.Write(UIHelper.AppendColor(strong ? TextColType.Green : TextColType.Red, $"{lodger.fightPower}", true));
        m_Defense.Write(UIHelper.AppendColor(safe ? TextColType.Green : TextColType.Red, $"{lodger.defense}", true));
        bool next = selected == dungeon.currentLevel + 1, may = Model.TryGetTreasure(dungeon.treasureId, out var treasure) && treasure.state != TreasureState.Locked;
        m_Challenge.SetActive(next && may);
        m_Advice.SetActive(next && !strong && !safe);
        m_Note.Write(won ? Language.Get("Treasure_MovedOut") : !may ? WhyClosed(treasure?.Row) : next ? "" : Language.Get("Treasure_NotYourTurn"));
    }

    static string WhyClosed(TreasureConfig? row) => row is null ? ""
        : PlayerDatas.Instance.baseData.LV < row.ChallengeLevel ? Language.Get("Treasure_FromLevel", row.ChallengeLevel) : Language.Get("Treasure_After", TreasureModel.NameOf(row.PreTreasure));

    void Challenge()
    {
        if (TreasureConfig.Get(Model.selectedTreasure) is not { } row || !Model.TryGetTreasureDungeon(row.ID, out var dungeon)) return;
        var lodger = dungeon.Get(dungeon.currentLevel + 1);
        DemonDungeonChallengeConfirmWin.line = row.LineId;
        if (PlayerDatas.Instance.baseData.FightPoint < (ulong)lodger.fightPower && !Model.CanFaceDemon(row.ID)) WindowCenter.Instance.Open<DemonDungeonChallengeConfirmWin>();
        else DemonDungeonChallengeConfirmWin.Go();
    }
}

/// <summary>One lodger in the list.</summary>
public class DemonLodger : Component
{
    PressButton? m_Button;
    Picture? m_Icon;
    Label? m_Name, m_State;
    Box? m_Chosen, m_Won, m_Closed;

    internal void Display(TreasureDungeon dungeon, int level, bool isChosen, Action choose)
    {
        var row = TreasureDungeonConfig.Get(dungeon.Get(level).key);
        bool won = level <= dungeon.currentLevel, closed = level > dungeon.currentLevel + 1;
        m_Icon.SetSprite(row?.icon ?? "");
        m_Name.Write(row?.bossName ?? "");
        m_State.Write(Language.Get(won ? "Treasure_LodgerGone" : closed ? "Treasure_LodgerWaits" : "Treasure_LodgerNext"));
        m_Won.SetActive(won);
        m_Closed.SetActive(closed);
        m_Chosen.SetActive(isChosen);
        m_Button.SetListener(choose);
    }
}

/// <summary>The hero is not strong enough by any measure: he may go all the same, or dress better first.</summary>
public class DemonDungeonChallengeConfirmWin : Window
{
    PressButton? m_Go, m_Stronger, m_Close;

    internal static int line;

    protected override void AddListeners()
    {
        m_Close.AddListener(CloseClick);
        m_Go.AddListener(() =>
        {
            CloseImmediately();
            Go();
        });
        m_Stronger.AddListener(() =>
        {
            CloseImmediately();
            RealmRecommandEquipGetWayWin.Show(ConfigParse.GetMultipleStr<int>(FuncConfigConfig.Get("DemonDefenseGetWays")?.Numerical1) ?? []);
        });
    }

    internal static void Go() => ModelCenter.Instance.GetModel<DungeonModel>().SingleChallenge(new Dungeon(MapIds.TreasureHall, line));
}

/// <summary>A lodger has moved out, and the next one already looks round the corner.</summary>
public class DemonTreasureDungeonVictoryWin : DungeonEndWin
{
    Label? m_Boss, m_Next;
    PropertyBehaviour?[] m_Properties = [];
    PressButton? m_GoOn;

    protected override int EndedMap => MapIds.TreasureHall;

    protected override void AddListeners()
    {
        base.AddListeners();
        m_GoOn.AddListener(() =>
        {
            CloseImmediately();
            ModelCenter.Instance.GetModel<TreasureModel>().DemonDungeonChallengeNext(Result.lineID);
        });
    }

    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        if (!ModelCenter.Instance.GetModel<TreasureModel>().TryGetTreasureDungeon(MapIds.TreasureHall, Result.lineID, out var dungeon)) return;
        var (gone, next) = (dungeon.Get(Result.wheel), dungeon.Get(Result.wheel + 1));
        m_Boss.Write(Language.Get("Treasure_HasLeft", TreasureDungeonConfig.Get(gone.key)?.bossName ?? ""));
        m_Next.Write(Language.Get("Treasure_NextLodger", TreasureDungeonConfig.Get(next.key)?.bossName ?? "", next.fightPower));
        for (int i = 0; i < m_Properties.Length; i++)
        {
            m_Properties[i].SetActive(i < gone.propertyDict?.Count);
            if (i < gone.propertyDict?.Count) m_Properties[i].Live()?.DisplayUpper(gone.propertyDict.ElementAt(i).Key, gone.propertyDict.ElementAt(i).Value);
        }
    }
}

/// <summary>Beside the outcome of the fight stands what it was about.</summary>
public class TreasureDungeonVictoryWin : Window
{
    TexturePicture? m_Figure;
    Label? m_Name;

    protected override void OnActived()
    {
        base.OnActived();
        int line = ModelCenter.Instance.GetModel<DungeonModel>().dungeonResult.lineID;
        var row = TreasureConfig.GetValues().Find(row => row.MapId == MapIds.TreasureHall && row.LineId == line) ?? TreasureConfig.GetValues()[0];
        m_Name.Write(row.Name);
        if (m_Figure.Live() is { } stage) UI3DTreasureExhibition.Instance.ShowTreasure(row.ID, stage);
    }

    protected override void OnPreClose() => UI3DTreasureExhibition.Instance.Stop();
}

/// <summary>Inside the hall of treasures: who lives here, and which one it is.</summary>
public class TreasureDungeonMissionHintWin : Window
{
    Label? m_Boss, m_Level;

    protected override void OnActived()
    {
        base.OnActived();
        var dungeons = ModelCenter.Instance.GetModel<TreasureModel>();
        if (!dungeons.TryGetTreasureDungeon(MapIds.TreasureHall, PlayerDatas.Instance.baseData.dungeonLineId, out var dungeon)) { m_Level.Write(""); return; }
        int level = Math.Min(dungeon.currentLevel + 1, dungeon.maxLevel);
        m_Boss.Write(TreasureDungeonConfig.Get(dungeon.Get(level).key)?.bossName ?? "");
        m_Level.Write(Language.Get("Treasure_LodgerOf", level, dungeon.maxLevel));
    }
}
