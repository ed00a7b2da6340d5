namespace Vexal.UI;

/// <summary>Result window of a victory: time, grade and rewards. Derived windows show a part of that.</summary>
public partial class DungeonVictoryWin : DungeonEndWin
{
    const float SecondsPerMillisecond = 0.001f;
    const int Copper = (int)Money.Copper, MagicEssenceMoney = 14, EssenceMoney = 23;
    /// <summary>Reasons why the hero gets no assist coins.</summary>
    const int LimitReached = 1, NoHelp = 2;

    protected TreeObject m_ContainerPassTime, m_GradeBottom, m_ContainerKillMonster, m_ContainerNewRecord, m_ContainerSP;
    protected TreeObject m_ContainerExp, m_ContainerMoney, m_ContainerEssence, m_ContainerMagicEssence, m_ContainerXianyuanCoins;
    protected Label m_PassTime, m_Experience, m_Money, m_Essence, m_MagicEssence, m_XianyuanCoins, m_KillMonsterCnt, m_Record, m_SP;
    protected Picture m_Grade;
    protected Label m_GradeScore;

    protected override int EndedMap => Result.dataMapID;

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        foreach (var line in (TreeObject?[])[m_ContainerMagicEssence, m_ContainerEssence, m_ContainerMoney, m_ContainerReward, m_ContainerNewRecord,
            m_ContainerKillMonster])
            Show(line, false);
    }

    protected static void Show(TreeObject? line, bool on) { if (line.IfAlive() is { } live) live.Active = on; }

    protected override void Display()
    {
        m_ContainerPoivt.Active = true;
        RequireDungeonExit();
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

    protected virtual void RequireDungeonExit()
    {
        m_Exit.SetActive(true);
        shownSeconds = -1;
    }

    protected virtual void DrawPassTime()
    {
        m_ContainerPassTime.Active = Result.costTime > 0;
        m_PassTime.Text = TimeUtility.SecondsToDHMSCHS(Math.Max(1, (int)(Result.costTime * SecondsPerMillisecond)));
    }

    protected virtual void DrawGetExp(bool force)
    {
        if (m_ContainerExp.IfAlive() is not { } line) return;
        line.Active = force || Result.totalExp >= 1;
        m_Experience.Text = UIHelper.ReplaceLargeNum(Result.totalExp);
    }

    protected virtual void DrawGetMoney()
    {
        foreach (var line in (TreeObject?[])[m_ContainerMoney, m_ContainerEssence, m_ContainerMagicEssence]) Show(line, false);
        foreach (var gain in Result.money ?? [])
        {
            var (line, text) = gain.moneyType switch
            {
                Copper => (m_ContainerMoney, m_Money),
                MagicEssenceMoney => (m_ContainerMagicEssence, m_MagicEssence),
                EssenceMoney => (m_ContainerEssence, m_Essence),
                _ => default,
            };
            if (gain.moneyValue < 1 || line.IfAlive() is null) continue;
            Show(line, true);
            text.Text = UIHelper.ReplaceLargeNum(gain.moneyValue);
        }
    }

    protected virtual void DrawPassGrade()
    {
        if (m_Grade.IfAlive() is not { } badge) return;
        int grade = Result.grade;
        m_GradeBottom.Active = grade >= 1;
        if (m_GradeScore is { } score) score.Text = "";
        if (grade < 1) return;
        if (UIHelper.GetStar(grade) is { Length: > 0 } gradeName) badge.SetSprite("Remark_" + gradeName);
        if (m_GradeScore is null) return;
        bool hasBonus = MapId == MapIds.PersonalBoss;
        m_GradeScore.SetActive(hasBonus);
        if (hasBonus && Model.GetRewardRateWithGrade(MapIds.PersonalBoss, grade, out int rate))
            m_GradeScore.Text = Language.Get("PersonalBossGrade", rate);
    }

    protected virtual void DrawSP()
    {
        m_ContainerSP.Active = Result.sp >= 1;
        if (Result.sp >= 1) m_SP.Text = Result.sp.ToString();
    }

    protected virtual void DrawKillMonster()
    {
        m_ContainerKillMonster.Active = Result.npcTotal >= 1;
        if (Result.npcTotal >= 1) m_KillMonsterCnt.Text = Result.npcTotal.ToString();
    }

    protected virtual void DrawNewRecord()
    {
        m_ContainerNewRecord.Active = Result.upPer >= 1;
        if (Result.upPer >= 1) m_Record.Text = Language.Get("FairyLand_Func26", Result.upPer);
    }

    protected virtual void DrawGetXianYuanCoins()
    {
        if (m_ContainerXianyuanCoins.IfAlive() is not { } line) return;
        line.Active = Result.xianyuanCoin is { Length: > 0 };
        if (!line.Active) return;
        var text = Result.xianyuanCoin switch
        {
            [var coins, 0, ..] when coins >= 1 || Result.dataMapID != MapIds.NuwaTower => UIHelper.ReplaceLargeNum(coins),
            [_, NoHelp, ..] => UIHelper.AppendColor(TextColType.Red, Language.Get("DungeonAssist144")),
            [_, LimitReached, ..] => UIHelper.AppendColor(TextColType.Red, Language.Get("DungeonAssist145")),
            _ => null,
        };
        if (text is not null) m_XianyuanCoins.Text = text;
        else if (Result.dataMapID == MapIds.NuwaTower) line.Active = false;
    }
}
