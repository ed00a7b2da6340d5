namespace Vexal.UI;

/// <summary>
/// The dungeon is won: how fast, how well, and what it brought, one thing after another. Windows of other dungeons derive from it
/// and show some of its lines, or others; a line that a layout does not have is left out.
/// </summary>
public class DungeonVictoryWin : DungeonEndWindow
{
    const int Copper = 3, MagicEssence = 14, Essence = 23, TrialTower = 31130, Trial = 60010, PersonalBoss = 31240, FirstPiece = 101, LastPiece = 109;

    protected Box? m_ContainerPassTime, m_ContainerExp, m_ContainerMoney, m_ContainerEssence, m_ContainerMagicEssence, m_ContainerXianyuanCoins;
    protected Box? m_GradeBottom, m_ContainerKillMonster, m_ContainerNewRecord, m_ContainerSP, m_ContainerReward;
    protected Label? m_PassTime, m_Experience, m_Money, m_Essence, m_MagicEssence, m_XianyuanCoins, m_Grade, m_GradeScore, m_KillMonsterCnt, m_Record, m_SP, m_Place;
    protected DungeonRewardItem[] passRewardBehaviours = [];

    protected static DungeonResult Result => dungeonModel.dungeonResult;

    protected override void Display()
    {
        Write(m_Place, DungeonConfig.Get(dungeonModel.GetDungeonId(Result.dataMapID, Result.lineID))?.FBName ?? "");
        DrawPassTime();
        DrawGetExp(false);
        DrawGetMoney();
        DrawItemRewards();
        DrawPassGrade();
        DrawSP();
        DrawKillMonster();
        DrawNewRecord();
        DrawGetXianYuanCoins();
    }

    protected static void Write(Label? label, string text) { if (label.Live() is { } there) there.Text = text; }

    protected static void Line(Box? line, Label? value, bool shown, string text)
    {
        line.SetActive(shown);
        if (shown) Write(value, text);
    }

    public virtual void DrawPassTime() => Line(m_ContainerPassTime, m_PassTime, Result.costTime > 0, TimeUtility.SecondsToMS(Result.costTime / 1000));
    public virtual void DrawGetExp(bool force) => Line(m_ContainerExp, m_Experience, force || Result.totalExp > 0, UIHelper.ReplaceLargeNum(Result.totalExp));
    public virtual void DrawSP() => Line(m_ContainerSP, m_SP, Result.sp > 0, Result.sp.ToString());
    public virtual void DrawKillMonster() => Line(m_ContainerKillMonster, m_KillMonsterCnt, Result.npcTotal > 0, Result.npcTotal.ToString());
    public virtual void DrawNewRecord() => Line(m_ContainerNewRecord, m_Record, Result.upPer > 0, Language.Get("FairyLand_Func26", Result.upPer));

    public virtual void DrawGetMoney()
    {
        long Of(int type) => Result.money?.LastOrDefault(one => one.moneyType == type && one.moneyValue > 0).moneyValue ?? 0;
        Line(m_ContainerMoney, m_Money, Of(Copper) > 0, UIHelper.ReplaceLargeNum(Of(Copper)));
        Line(m_ContainerEssence, m_Essence, Of(Essence) > 0, UIHelper.ReplaceLargeNum(Of(Essence)));
        Line(m_ContainerMagicEssence, m_MagicEssence, Of(MagicEssence) > 0, UIHelper.ReplaceLargeNum(Of(MagicEssence)));
    }

    public virtual void DrawPassGrade()
    {
        int grade = Result.grade;
        Line(m_GradeBottom, m_Grade, grade >= 1, UIHelper.GetStar(Math.Min(grade, 5)));
        Write(m_GradeScore, DataMap == PersonalBoss && dungeonModel.GetRewardRateWithGrade(PersonalBoss, grade, out int rate) ? Language.Get("PersonalBossGrade", rate) : "");
    }

    /// <summary>How many coins, or why there are none.</summary>
    public virtual void DrawGetXianYuanCoins()
    {
        if (Result.xianyuanCoin is not [var amount, var state, ..])
        {
            m_ContainerXianyuanCoins.SetActive(false);
            return;
        }
        var told = state switch
        {
            0 when amount > 0 => UIHelper.ReplaceLargeNum(amount),
            1 => UIHelper.AppendColor(TextColType.Red, Language.Get("DungeonAssist145")),
            2 => UIHelper.AppendColor(TextColType.Red, Language.Get("DungeonAssist144")),
            _ => "",
        };
        Line(m_ContainerXianyuanCoins, m_XianyuanCoins, told != "", told);
    }

    public virtual void DrawItemRewards() => ShowRewards(Sorted());

    /// <summary>Trials show their things before gear, great beasts the rarest first.</summary>
    IEnumerable<Item> Sorted()
    {
        var won = (Result.itemInfo ?? []).Select(static one => new Item(one.ItemID, one.Count));
        static int Colour(Item item) => ItemConfig.Get(item.id)?.ItemColor ?? 0;
        if (DataMap == PersonalBoss) return won.OrderByDescending(Colour);
        if (DataMap is not (TrialTower or Trial)) return won;
        return won.OrderBy(static item => ItemConfig.Get(item.id)?.Type is >= FirstPiece and <= LastPiece).ThenByDescending(Colour).ThenBy(static item => item.id);
    }

    /// <summary>What was gathered on the way is among them.</summary>
    protected void ShowRewards(IEnumerable<Item> won)
    {
        var items = won.ToList();
        if (dungeonModel.specialItemCollectRecord is { count: > 0 } gathered)
        {
            int same = items.FindIndex(item => item.id == gathered.id);
            if (same < 0) items.Insert(0, gathered);
            else items[same] = items[same] with { count = items[same].count + gathered.count };
        }
        m_ContainerReward.SetActive(items.Count > 0);
        for (int i = 0; i < passRewardBehaviours.Length; i++)
        {
            passRewardBehaviours[i].SetActive(false);
            if (i < items.Count) passRewardBehaviours[i].Show(items[i]);
        }
        shownRewards = Math.Min(items.Count, passRewardBehaviours.Length);
        PlayRewardTween(0);
    }

    int shownRewards;

    /// <summary>One pops in after the other.</summary>
    public virtual void PlayRewardTween(int playIndex)
    {
        if (playIndex >= shownRewards) return;
        var cell = passRewardBehaviours[playIndex];
        cell.SetActive(true);
        if (cell.Owner.Get<ScaleTween>() is not { } pop) { PlayRewardTween(playIndex + 1); return; }
        pop.SetStartState();
        pop.Play(() => PlayRewardTween(playIndex + 1));
    }
}

/// <summary>The fairy land is about experience: how much, at which rate, and which levels it brought.</summary>
public class DungeonExpUpVictoryWin : DungeonVictoryWin
{
    const int FairyLand = 31080;

    Box? m_ContainerLevelUp;
    Label? m_BeforeLv, m_CurrentLv, m_GradePer, m_GradeExp;

    protected override void Display()
    {
        base.Display();
        int level = PlayerDatas.Instance.baseData.LV;
        Line(m_ContainerLevelUp, m_BeforeLv, Result.enterLV > 0 && Result.enterLV < level, Result.enterLV.ToString());
        Write(m_CurrentLv, level.ToString());
        Write(m_GradePer, dungeonModel.GetRewardRateWithGrade(FairyLand, Result.grade, out int rate) ? Language.Get("ExpFBGradePer", rate) : "");
        Write(m_GradeExp, Result.totalGradeExp > 0 ? UIHelper.ReplaceLargeNum(Result.totalGradeExp) : "");
    }
}

/// <summary>The ice vein tells the time and what was found.</summary>
public class DungeonIceCrystalVictoryWin : DungeonVictoryWin;

/// <summary>The demons of chaos.</summary>
public class DungeonChaosVictoryWin : DungeonVictoryWin;

/// <summary>Experience and money are shown as things among the others.</summary>
public class DungeonSlayerVictoryWin : DungeonVictoryWin
{
    public override void DrawGetExp(bool force) => m_ContainerExp.SetActive(false);
    public override void DrawGetMoney() { }

    public override void DrawItemRewards()
    {
        List<Item> items = [];
        if (Result.totalExp > 0) items.Add(new(GeneralDefine.expDisplayId, (int)Math.Min(int.MaxValue, Result.totalExp)));
        foreach (var money in Result.money ?? []) if (GeneralDefine.moneyDisplayIds.TryGetValue(money.moneyType, out int shown)) items.Add(new(shown, money.moneyValue));
        ShowRewards([.. items, .. (Result.itemInfo ?? []).Select(static one => new Item(one.ItemID, one.Count))]);
    }
}
