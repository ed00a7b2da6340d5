namespace Vexal.UI;

/// <summary>
/// A tooltip: shows the name of a button without text while the pointer is on it. <c>says</c> is the name's key in the language table.
/// </summary>
public class ButtonTooltip : Component, ITakesEnter, ITakesExit, ITakesDown
{
    [Kept] string says = "";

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
    ButtonTooltip? currentSign;

    protected override void OnCreated()
    {
        instance = this;
        Owner.Active = false;
    }

    internal static void Show(ButtonTooltip sign, string name)
    {
        if (instance.OrNullIfDestroyed() is not { } one || sign.Owner.Get<UIRect>() is not { } place) return;
        one.currentSign = sign;
        one.m_Name.Text = name;
        var box = one.Owner.GetOrAdd<UIRect>();
        box.Width = one.m_Name.PreferredWidth + 2 * Margin;
        // Shown above the button if that is near the lower edge of the screen.
        bool low = sign.At.Position.Y < -ScreenSpace.Units.Y / 4;
        var beside = sign.At.ToWorld(
            new(place.Inner.Center.X, low ? place.Inner.Y + place.Height + Distance + box.Height : place.Inner.Y - Distance, 0));
        float edge = (ScreenSpace.Units.X - box.Width) / 2 - Distance;
        one.At.Position = new(Math.Clamp(beside.X, -edge, edge), beside.Y, beside.Z);
        one.Owner.Active = true;
    }

    internal static void Hide(ButtonTooltip sign)
    {
        if (instance.OrNullIfDestroyed() is { } one && one.currentSign == sign) one.Owner.Active = false;
    }
}
