namespace Vexal.UI;

/// <summary>
/// A tooltip: shows the name of a button without text while the pointer is on it. <c>says</c> is the name's key in the language table.
/// </summary>
public class ButtonTooltip : Component, ITakesEnter, ITakesExit, ITakesDown
{
    [Kept] string says = "";

    /// <summary>Key of the text, for buttons whose target changes.</summary>
    internal string TextKey { get => says; set => says = value; }

    void ITakesEnter.OnEnter(PointerEvent at) => TooltipPanel.Show(this, Language.Get(says));
    void ITakesExit.OnExit(PointerEvent at) => TooltipPanel.Hide(this);
    void ITakesDown.OnDown(PointerEvent at) => TooltipPanel.Hide(this);
    protected override void OnDisabled() => TooltipPanel.Hide(this);
}

/// <summary>The panel that shows the tooltip's text.</summary>
public partial class TooltipPanel : Component
{
    const float Distance = 6, Margin = 12;

    Label m_Name;
    static TooltipPanel? instance;
    ButtonTooltip? currentTooltip;

    protected override void OnCreated()
    {
        instance = this;
        Owner.Active = false;
    }

    internal static void Show(ButtonTooltip tooltip, string name)
    {
        if (instance.IfAlive() is not { } panel || tooltip.Owner.Get<UIRect>() is not { } buttonRect) return;
        panel.currentTooltip = tooltip;
        panel.m_Name.Text = name;
        var box = panel.Owner.GetOrAdd<UIRect>();
        box.Width = panel.m_Name.PreferredWidth + 2 * Margin;
        // Shown above the button if that is near the lower edge of the screen.
        bool isNearLowerEdge = tooltip.At.Position.Y < -ScreenSpace.Units.Y / 4;
        var position = tooltip.At.ToWorld(
            new(buttonRect.Inner.Center.X, isNearLowerEdge ? buttonRect.Inner.Y + buttonRect.Height + Distance + box.Height : buttonRect.Inner.Y
            - Distance, 0));
        float edge = (ScreenSpace.Units.X - box.Width) / 2 - Distance;
        panel.At.Position = new(Math.Clamp(position.X, -edge, edge), position.Y, position.Z);
        panel.Owner.Active = true;
    }

    internal static void Hide(ButtonTooltip tooltip)
    {
        if (instance.IfAlive() is { } panel && panel.currentTooltip == tooltip) panel.Owner.Active = false;
    }
}
