namespace Vexal.UI;

/// <summary>
/// Asks whether the hero continues, because the next floor needs more fight power than he has. Without an answer he leaves the
/// tower after some seconds.
/// </summary>
public class RuneTowerConfirmWin : PopConfirmWin
{
    const float overTime = 5;

    Label m_Countdown;
    float timer;
    bool executed;

    static RuneTowerModel Model => RuneTowerModel.Instance;

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        (timer, executed, Model.waitNextConfirm) = (0, false, true);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        m_Countdown.SetActive(HeroControl.Instance.IsAutoOn);
        if (!IsShown || !HeroControl.Instance.IsAutoOn) return;
        timer += Clocks.Step;
        m_Countdown.Text = Language.Get("RuneTower26", (int)MathF.Round(Math.Max(0, overTime - timer)));
        if (timer < overTime || executed) return;
        executed = true;
        OnCountDownEnd();
    }

    void OnCountDownEnd()
    {
        DungeonModel.Instance.ExitCurrentDungeon();
        CloseClick();
    }

    protected override void OnPreClose() => Model.waitNextConfirm = false;
}

/// <summary>Shown at the start of each floor: its name and its reward.</summary>
public class RuneTowerDungeonHintWin : Window
{
    const int Essence = 2106;

    Label m_Floor, m_RuneDrop, m_CurrentHoles, m_NextHoles;
    TreeObject m_ContainerNormal, m_ContainerHole, m_ContainerEssence;
    RunePreviewBehaviour m_Rune;
    ItemBehaviour m_Essence;

    static RuneTowerModel Model => RuneTowerModel.Instance;

    protected override void OnPreOpen() => Display();

    void Display()
    {
        int id = Model.currentFloor;
        if (RuneTowerFloorConfig.Get(id) is not { } floor) return;
        m_Floor.Text = RuneTowerConfig.GetFloorTitle(id);
        bool dropsRune = Model.IsTowerLastFloor(id) || floor.Fixed == 1, unlocksSlot = !dropsRune && floor.UnLockHole > 0;
        (m_ContainerNormal.Active, m_ContainerHole.Active, m_ContainerEssence.Active) = (dropsRune, unlocksSlot, !dropsRune && !unlocksSlot);
        if (dropsRune && ItemConfig.Get(floor.RuneDrop) is { } rune)
        {
            m_Rune.Display(rune.ID);
            m_RuneDrop.Text = Language.Get("RuneTower23", UIHelper.AppendColor(rune.ItemColor, rune.ItemName, true));
        }
        else if (unlocksSlot)
        {
            int openSlots = Model.GetAccumulativeUnLockHoleCount(id);
            (m_CurrentHoles.Text, m_NextHoles.Text) = ($"{openSlots - 1}", $"{openSlots}");
        }
        else m_Essence.SetItem(Essence, floor.RuneEssence);
    }
}
