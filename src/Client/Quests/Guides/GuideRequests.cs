namespace Vexal.UI;

// Requests of scripts and cutscenes for guide windows. The caller fills a model and opens the window with the same name.

/// <summary>A dialogue from <see cref="DialogConfig"/>.</summary>
public partial class GuideDialogueModel : Model
{
    public const int NoDialogue = -1;

    public int dialogID { get; set; }
    /// <summary>Called at the end of the dialogue.</summary>
    public Action? onClose { get; set; }

    internal Action? TakeOnClose()
    {
        var callback = onClose;
        onClose = null;
        return callback;
    }
}

/// <summary>A text that is shown for some seconds.</summary>
public partial class GuideMessageModel : Model
{
    public const float NoTimeLimit = -1;

    public string content { get; set; } = "";
    /// <summary>Seconds.</summary>
    public float duration { get; set; }
}

/// <summary>A pointer at one control.</summary>
public partial class NewGuideModel : Model
{
    public string content { get; set; } = "";
    /// <summary>True if the rest of the screen is dimmed.</summary>
    public bool showMask { get; set; }
    /// <summary>Name of the window, followed by the path of the control in it.</summary>
    public string componentPath { get; set; } = "";
    public Vector2 size { get; set; }
    /// <summary>
    /// clickClosed: a click on the control closes the hint. pressedClose: it closes when the pointer goes down, not when it is released.
    /// </summary>
    public bool clickClosed { get; set; }
    public bool pressedClose { get; set; }
    public Action? onClose { get; set; }
    /// <summary>Side on which the arrow is placed: 0 above, 1 below, 2 left, 3 right.</summary>
    public byte direction { get; set; }
    public float arrowScale { get; set; } = 1;

    public override void UnInit() => onClose = null;

    internal Action? TakeOnClose()
    {
        var callback = onClose;
        onClose = null;
        return callback;
    }
}
