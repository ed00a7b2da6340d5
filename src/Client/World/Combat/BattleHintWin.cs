using System.Collections;

namespace Vexal.UI;

/// <summary>Shows the banners of the old battlefield one after the other, and next to them the kills in a row.</summary>
public partial class BattleHintWin : Window
{
    TreeObject m_ContainerBattleHint, m_ContainerKing, m_ContainerEnemy, m_ContainerAncientRemind, m_ContainerEvenKill, m_KillSign, m_EvenKillSign;
    ScaleTween m_BattleHintTween, m_EvenKillTween;
    Label m_EvenKill;
    float m_KeepTime = 2, m_EvenKillTime = 2;
    bool isBattleHint, isEvenKill;

    static BattleHint Hints => BattleHint.Instance;

    protected override void OnPreOpen()
    {
        m_ContainerBattleHint.Active = m_ContainerEvenKill.Active = false;
        isBattleHint = isEvenKill = false;
    }

    protected override void OnActived()
    {
        base.OnActived();
        DisplayBattleHint();
        DisplayEvenKill();
        Hints.battleHintUpdate += BattleHintUpdate;
        Hints.evenKillUpdate += EvenKillUpdate;
        WindowCenter.Instance.windowBeforeOpenEvent += WindowBeforeOpenEvent;
    }

    protected override void OnPreClose()
    {
        StopRoutines();
        Hints.Clear();
        Hints.battleHintUpdate -= BattleHintUpdate;
        Hints.evenKillUpdate -= EvenKillUpdate;
        WindowCenter.Instance.windowBeforeOpenEvent -= WindowBeforeOpenEvent;
    }

    void BattleHintUpdate() { if (!isBattleHint) DisplayBattleHint(); }
    void EvenKillUpdate() { if (!isEvenKill) DisplayEvenKill(); }
    void WindowBeforeOpenEvent(Window window) { if (BattleHint.CoversBanners(window.Name)) CloseImmediately(); }

    void DisplayBattleHint()
    {
        if (!Hints.TryGetBattleHint(out int kind)) return;
        isBattleHint = m_ContainerBattleHint.Active = true;
        m_ContainerKing.Active = kind == BattleHint.King;
        m_ContainerEnemy.Active = kind == BattleHint.Enemy;
        m_ContainerAncientRemind.Active = kind == BattleHint.Reminder;
        if (kind != BattleHint.Reminder)
        {
            m_BattleHintTween.SetEndState();
            StartRoutine(EndHintAfterDelay());
            return;
        }
        m_BattleHintTween.SetStartState();
        m_BattleHintTween.Play(() => StartRoutine(EndHintAfterDelay()));
    }

    IEnumerator EndHintAfterDelay()
    {
        yield return Waits.Seconds(m_KeepTime);
        isBattleHint = m_ContainerBattleHint.Active = false;
        DisplayBattleHint();
    }

    void DisplayEvenKill()
    {
        if (!Hints.TryGetEvenKill(out string message)) return;
        isEvenKill = m_ContainerEvenKill.Active = true;
        m_EvenKill.Text = message;
        m_KillSign.Active = message == "1";
        m_EvenKillSign.Active = !m_KillSign.Active;
        m_EvenKillTween.SetStartState();
        m_EvenKillTween.Play(() => StartRoutine(EndKillsAfterDelay()));
    }

    IEnumerator EndKillsAfterDelay()
    {
        yield return Waits.Seconds(m_EvenKillTime);
        isEvenKill = m_ContainerEvenKill.Active = false;
        DisplayEvenKill();
    }
}
