namespace Vexal.UI;

/// <summary>Result of a rune tower floor: what it unlocks for the runes, and the button to the next floor.</summary>
public class DungeonRuneTowerVictoryWin : DungeonVictoryWin
{
    TreeObject m_UnLockRuneHoleContainer, m_UnLockRuneComposeContainer;
    Label m_CurrentUnLockRuneHole, m_NextUnLockRuneHole, m_UnLockRuneCompose, m_UnLockRuneType, m_NextTimer;
    PressButton m_RuneTowerNext;

    static RuneTowerModel Tower => RuneTowerModel.Instance;
    static int PassedFloor => RuneModel.Instance.passRuneTowerFloor;

    protected override void AddListeners()
    {
        base.AddListeners();
        m_RuneTowerNext.SetListener(RuneTowerMapRules.ContinueOrAsk);
    }

    protected override void Display()
    {
        RequireDungeonExit();
        m_ContainerPoivt.Active = true;
        DrawPassTime();
        DrawGetExp(false);
        DrawGetMoney();
        DrawItemRewards();
        m_RuneTowerNext.SetActive(Tower.canContinue);
        DisplayRunesUnLock(Tower.allTowerCompleted ? 0 : PassedFloor);
    }

    /// <summary>Shows only one thing that the floor unlocks: a type of runes, otherwise a rune slot, otherwise a recipe.</summary>
    void DisplayRunesUnLock(int floor)
    {
        var row = RuneTowerFloorConfig.Get(floor);
        bool unlocksRuneType = row?.UnLockRune > 0, unlocksSlot = !unlocksRuneType && row?.UnLockHole > 0, unlocksRecipe = !unlocksRuneType
            && !unlocksSlot && row?.UnLockCompose > 0;
        m_UnLockRuneType.SetActive(unlocksRuneType);
        (m_UnLockRuneHoleContainer.Active, m_UnLockRuneComposeContainer.Active) = (unlocksSlot, unlocksRecipe);
        if (unlocksRuneType) m_UnLockRuneType.Text = Language.Get("RuneTower3", RuneText.GetCategory(row!.UnLockRune));
        if (unlocksRecipe) m_UnLockRuneCompose.Text = Language.Get("RuneTower8", RuneText.GetCategory(row!.UnLockCompose));
        int openSlots = Tower.GetAccumulativeUnLockHoleCount(floor);
        (m_CurrentUnLockRuneHole.Text, m_NextUnLockRuneHole.Text) = ($"{openSlots - 1}", $"{openSlots}");
    }

    protected override void DrawExitTimer(int seconds)
    {
        int left = Math.Max(0, seconds);
        m_NextTimer.Text = Tower.canContinue && HeroControl.Instance.IsAutoOn ? Language.Get("RuneDungeonVictory_Btn_Next_1", left)
            : Language.Get("DemonDungeonChallengeNext");
        if (m_ExitTimer is { } label) label.Text = Tower.canContinue ? Language.Get("DemonDungeonExit")
            : Language.Get("DungeonVictoryWin_Btn_Exit_1", left);
    }
}

/// <summary>The types of runes that the tower can drop now.</summary>
public class RuneTowerDropPreviewWin : Window
{
    CyclicScroll m_DropListScroll;

    protected override void OnActived()
    {
        base.OnActived();
        ShowUnLockRuneCategorys();
    }

    void ShowUnLockRuneCategorys() => m_DropListScroll.Init(RuneTowerModel.Instance.GetUnLockedRuneCategorys());
}
