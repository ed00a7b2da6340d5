using System.Collections;

namespace Vexal.UI;

/// <summary>Result of a short adventure. When it closes, the hero leaves.</summary>
public class DungeonAdventureVictoryWin : Window
{
    const float totalTime = 8, Delay = 3;

    TreeObject m_ContainerPoivt;
    List<DungeonRewardBehavour> m_Items = [];
    PressButton m_Exit;
    Label m_ExitTimer, m_Note;
    float timer;
    int shownSeconds;

    protected override void AddListeners() => m_Exit.AddListener(CloseClick);

    protected override void OnPreOpen()
    {
        m_ContainerPoivt.Active = false;
        (timer, shownSeconds) = (0, -1);
    }

    protected override void OnActived()
    {
        base.OnActived();
        StartRoutine(ShowLater());
    }

    protected override void OnPreClose()
    {
        StopRoutines();
        UI3DModelExhibition.Instance.StopShow();
        AdventureStage.Exit();
    }

    IEnumerator ShowLater()
    {
        yield return Waits.Seconds(Delay);
        Pointer.IgnoreLatePress(Owner);
        m_ContainerPoivt.Active = true;
        DungeonEndWin.ShowHero(m_ContainerPoivt);
        m_Exit.SetActive(true);
        m_Note.Text = Language.Get(DungeonGetTreasureVictoryWin.GetRewardNote(DungeonModel.Instance.dungeonResult));
        var found = DungeonModel.Instance.dungeonResult.itemInfo ?? [];
        for (int i = 0; i < m_Items.Count; i++)
        {
            m_Items[i].SetActive(i < found.Length);
            if (i < found.Length) m_Items[i].Display(new Item(found[i].ItemID, found[i].Count));
        }
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!IsShown) return;
        bool isCounting = HazyRegionModel.Instance.auto || HeroControl.Instance.IsAutoOn;
        timer = isCounting ? timer + Clocks.Step : 0;
        int left = isCounting ? (int)MathF.Ceiling(MathF.Max(0, totalTime - timer)) : 0;
        if (left != shownSeconds)
            m_ExitTimer.Text = isCounting ? Language.Get("DungeonVictoryWin_Btn_Exit_1", left) : Language.Get("Dungeon_Leave");
        shownSeconds = left;
        if (timer >= totalTime) CloseClick();
    }
}
