namespace Vexal.UI;

// The window's buttons move when the main interface switches between skills and function buttons.
public partial class DungeonFightWin
{
    UIRect m_ContainerFuncBtn, m_ContainerFuncUp, m_ContainerFuncBottom;

    PositionTween? m_Tweener => m_ContainerFuncBtn.Get<PositionTween>();
    UIRect TargetPosition => MainPositionTween.isDefaultState ? m_ContainerFuncBottom : m_ContainerFuncUp;

    void SetButtonPosition(UIRect? target = null)
    {
        m_Tweener?.Stop();
        m_ContainerFuncBtn.Anchored = m_ContainerFuncBtn.Anchored with { Y = (target ?? TargetPosition).Anchored.Y };
    }

    void OnSwitchFunctions(bool immediately)
    {
        if (immediately || m_Tweener is not { } move) { SetButtonPosition(); return; }
        var from = m_ContainerFuncBtn.Anchored;
        (move.from, move.to) = (new(from, 0), new(from.X, TargetPosition.Anchored.Y, 0));
        move.Play();
    }

    /// <summary>A full-screen window may have interrupted the movement.</summary>
    void OnWindowClosed(Window window) => SetButtonPosition();
}
