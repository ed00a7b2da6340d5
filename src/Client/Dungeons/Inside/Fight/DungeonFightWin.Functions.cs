namespace Vexal.UI;

// The window's buttons move when the main interface switches between skills and function buttons.
public partial class DungeonFightWin
{
    Box m_ContainerFuncBtn, m_ContainerFuncUp, m_ContainerFuncBottom;

    PositionTween? m_Tweener => m_ContainerFuncBtn.Get<PositionTween>();
    Box PlaceNow => MainPositionTween.isDefaultState ? m_ContainerFuncBottom : m_ContainerFuncUp;

    void PlaceFunctions(Box? place = null)
    {
        m_Tweener?.Stop();
        m_ContainerFuncBtn.Anchored = m_ContainerFuncBtn.Anchored with { Y = (place ?? PlaceNow).Anchored.Y };
    }

    void OnSwitchFunctions(bool immediately)
    {
        if (immediately || m_Tweener is not { } move) { PlaceFunctions(); return; }
        var from = m_ContainerFuncBtn.Anchored;
        (move.from, move.to) = (new(from, 0), new(from.X, PlaceNow.Anchored.Y, 0));
        move.Play();
    }

    /// <summary>A full-screen window may have interrupted the movement.</summary>
    void OnWindowClosed(Window window) => PlaceFunctions();
}
