/// <summary>How buttons look while they can and while they cannot be pressed.</summary>
public partial class EnableButtonConfig
{
    public enum EnableButtonType { Default }

    public static void SetEnable(PressButton? btn, Label? text, bool enable, EnableButtonType type)
    {
        if (btn.Live() is { } live) live.Interactable = enable;
    }
}
