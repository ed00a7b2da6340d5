namespace Vexal.UI;

// What scripts and set pieces want a guide window to show. They fill these and open the window of the same name.

/// <summary>A talk of <see cref="DialogConfig"/>.</summary>
public partial class GuideDialogueModel : Model
{
    public const int Nothing = -1;

    public int dialogID { get; set; }
    /// <summary>When the talk is over.</summary>
    public Action? onClose { get; set; }

    internal Action? TakeOnClose()
    {
        var told = onClose;
        onClose = null;
        return told;
    }
}

/// <summary>A line that stands on the screen for a while.</summary>
public partial class GuideMessageModel : Model
{
    public const float UntilClosed = -1;

    public string content { get; set; } = "";
    /// <summary>Seconds.</summary>
    public float duration { get; set; }
}

/// <summary>A finger that points at one thing.</summary>
public partial class NewGuideModel : Model
{
    public string content { get; set; } = "";
    /// <summary>Everything but the thing is dark.</summary>
    public bool showMask { get; set; }
    /// <summary>The window's name, then the way to the thing within it.</summary>
    public string componentPath { get; set; } = "";
    public Vector2 size { get; set; }
    /// <summary>A press on the thing is enough; at once or when it is let go.</summary>
    public bool clickClosed { get; set; }
    public bool pressedClose { get; set; }
    public Action? onClose { get; set; }
    /// <summary>Where the arrow stands: above, below, left or right.</summary>
    public byte direction { get; set; }
    public float arrowScale { get; set; } = 1;

    public override void UnInit() => onClose = null;

    internal Action? TakeOnClose()
    {
        var told = onClose;
        onClose = null;
        return told;
    }
}
