/// <summary>Appearance of enabled and disabled buttons.</summary>
public partial class EnableButtonConfig : DataAsset
{
    public enum EnableButtonType { Default }

    [Serializable]
    public class EnableButtonStyle
    {
        public string iconKey = "";
        public Tint fontColor;
        public int fontSize;
    }

    public EnableButtonType type;
    public EnableButtonStyle enableButton = new(), unEnableButton = new();
    static readonly Dictionary<EnableButtonType, EnableButtonConfig?> dict = [];

    public static EnableButtonConfig? GetEnableButtonCfg(EnableButtonType type)
    {
        if (!dict.TryGetValue(type, out var known))
            dict[type] = known = BuiltInLoader.LoadScriptableObject<EnableButtonConfig>("EnableButton_" + type);
        return known;
    }

    public static void SetEnable(PressButton? btn, Label? text, bool enable, EnableButtonType type)
    {
        if (btn.IfAlive() is not { } button) return;
        button.Interactable = enable;
        // The sprite already has the colours of a disabled button, so it isn't tinted as well.
        button.DisabledTint = Tint.White;
        if (GetEnableButtonCfg(type) is not { } config) return;
        var style = enable ? config.enableButton : config.unEnableButton;
        (button.Target as Picture).SetSprite(style.iconKey);
        if (text.IfAlive() is { } label) (label.Size, label.Colour) = (style.fontSize, style.fontColor);
    }
}
