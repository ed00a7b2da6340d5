namespace Vexal.UI;

/// <summary>
/// Catches clicks between the buttons in the grid of functions. It is only as large as the visible buttons, so that clicks beside them still
/// reach the world.
/// </summary>
public class RayAccepterNull : Component
{
    [Kept] TreeObject m_LowSettingTipGroup;
    [Kept] UIRect m_RayAccepterNull;
    /// <summary>Size of one button, and the number of buttons in a row.</summary>
    public float Long = 87, Wide = 87;
    public int Number = 4;
    int ButtonNumbers = -1;

    protected override void OnEnabled() => UpdateSize();
    // Checked every frame, because buttons appear when their functions open.
    protected override void OnLateStep() => UpdateSize();

    void UpdateSize()
    {
        int visibleCount = 0;
        foreach (var button in m_LowSettingTipGroup.At.Children) if (button.Owner.Active) visibleCount++;
        if (visibleCount == ButtonNumbers) return;
        ButtonNumbers = visibleCount;
        m_RayAccepterNull.SizeDelta =
            Number <= 0 ? default : new(Long * Math.Min(visibleCount, Number), Wide * ((visibleCount + Number - 1) / Number));
    }
}
