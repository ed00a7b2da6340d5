namespace Vexal.UI;

/// <summary>The ground behind the grid of functions: as large as the buttons that are there, so that a press beside them still reaches the world.</summary>
public class RayAccepterNull : Component
{
    [Kept] TreeObject m_LowSettingTipGroup;
    [Kept] Box m_RayAccepterNull;
    /// <summary>Room of one button, and how many stand side by side.</summary>
    public float Long = 87, Wide = 87;
    public int Number = 4;
    int ButtonNumbers = -1;

    protected override void OnEnabled() => Fit();
    // Buttons come with their functions, and some a moment later.
    protected override void OnLateStep() => Fit();

    void Fit()
    {
        int there = 0;
        foreach (var button in m_LowSettingTipGroup.At.Children) if (button.Owner.Active) there++;
        if (there == ButtonNumbers) return;
        ButtonNumbers = there;
        m_RayAccepterNull.SizeDelta = Number <= 0 ? default : new(Long * Math.Min(there, Number), Wide * ((there + Number - 1) / Number));
    }
}
