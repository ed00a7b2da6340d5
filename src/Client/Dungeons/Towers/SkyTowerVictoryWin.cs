namespace Vexal.UI;

/// <summary>Result of a sky tower floor. If the hero has enough power, a button leads to the next floor.</summary>
public class SkyTowerVictoryWin : DungeonVictoryWin
{
    TreeObject m_NextLevelContainer;
    PressButton m_NextLevel;
    Label m_NextLevelTimer, m_Floor;

    static SkyTowerModel Tower => SkyTowerModel.Instance;

    protected override void AddListeners()
    {
        m_NextLevel.SetListener(ChallengeNext);
        m_Exit?.SetListener(ExitDungeon);
    }

    protected override void OnPreOpen()
    {
        m_ContainerPoivt.Active = false;
        shownSeconds = -1;
    }

    protected override void Display()
    {
        RequireDungeonExit();
        m_ContainerPoivt.Active = true;
        DrawPassTime();
        DrawGetExp(false);
        DrawItemRewards();
        DrawPassGrade();
        m_Floor.Text = Language.Get("SkyTowerChallenge2", Tower.highestPassFloor);
        m_NextLevelContainer.Active = Tower.IsRecommendNextLevel();
    }

    protected override void DrawExitTimer(int seconds)
    {
        int left = Math.Max(0, seconds);
        m_NextLevelTimer.Text = HeroControl.Instance.IsAutoOn ? Language.Get("SkyTowerNextLevel", left) : Language.Get("DemonDungeonChallengeNext");
        if (m_ExitTimer is { } text)
            text.Text = Tower.IsRecommendNextLevel() ? Language.Get("DemonDungeonExit") : Language.Get("DungeonVictoryWin_Btn_Exit_1", left);
    }

    void ChallengeNext()
    {
        if (StageLoad.Instance.currentStage is not SkyTowerDungeonStage stage) return;
        stage.PerformChallengeNextLevel();
        Model.UpdateCoolDown(DungeonCoolDownType.LeaveMap, 0);
        Model.UpdateCoolDown(DungeonCoolDownType.FightStart, 0);
    }
}
