/// <summary>Helpers for widgets that may be null: listeners, appearance, components.</summary>
public static class ComponentExtersion
{
    /// <summary>Finds a component by its class name on the descendant at the path "a/b/c".</summary>
    public static Component? FindComponent(this Component? component, string type, string? path) =>
        path is null ? null : component.IfAlive()?.Owner.Find(path)?.Get(type);

    public static T? AddMissingComponent<T>(this Component? component) where T : Component => component.IfAlive()?.Owner.GetOrAdd<T>();
    public static T? AddMissingComponent<T>(this Transform? transform) where T : Component => transform?.Owner.IfAlive()?.GetOrAdd<T>();
    public static T? AddMissingComponent<T>(this TreeObject? gameObject) where T : Component => gameObject.IfAlive()?.GetOrAdd<T>();

    /// <summary>Replaces all listeners of the button with this one.</summary>
    public static void AddListener(this PressButton? button, Action action) => SetListener(button, action);

    public static void SetListener(this PressButton? button, Action action)
    {
        RemoveAllListeners(button);
        button.IfAlive()?.Clicked.Add(action);
    }

    public static void RemoveAllListeners(this PressButton? button) => button.IfAlive()?.Clicked.RemoveAll();

    public static void AddListener(this TickBox? toggle, Action<bool> action) => toggle.IfAlive()?.Changed.Add(action);
    public static void SetListener(this TickBox? toggle, Action<bool> action) => toggle.IfAlive()?.Changed.ReplaceWith(action);
    public static void RemoveAllListeners(this TickBox? toggle) => toggle.IfAlive()?.Changed.RemoveAll();

    public static void AddListener(this SlideBar? slider, Action<float> action) => slider.IfAlive()?.Changed.Add(action);
    public static void SetListener(this SlideBar? slider, Action<float> action) => slider.IfAlive()?.Changed.ReplaceWith(action);
    public static void RemoveAllListeners(this SlideBar? slider) => slider.IfAlive()?.Changed.RemoveAll();

    public static void AddListener(this TextEntry? inputField, Action<string> action) => inputField.IfAlive()?.Changed.Add(action);
    public static void SetListener(this TextEntry? inputField, Action<string> action) => inputField.IfAlive()?.Changed.ReplaceWith(action);
    public static void RemoveAllListeners(this TextEntry? inputField) => inputField.IfAlive()?.Changed.RemoveAll();

    static void ReplaceWith<T>(this EventSlots<T> slots, Action<T> action)
    {
        slots.RemoveAll();
        slots.Add(action);
    }

    [PublicApi] public static void SetEnable(this PressButton? button, Label? text, bool enable,
        EnableButtonConfig.EnableButtonType type = EnableButtonConfig.EnableButtonType.Default) =>
        EnableButtonConfig.SetEnable(button, text, enable, type);

    public static void SetColorful(this PressButton? button, Label? text, bool colorful, int pattern = 1)
    {
        SetGray(button, !colorful);
        SetTextColour(text, !colorful ? TextColType.White : pattern == 1 ? TextColType.LightYellow : TextColType.NavyBrown);
    }

    public static void SetInteractable(this PressButton? button, Label? text, bool interactable)
    {
        if (button.IfAlive() is { } live) live.Interactable = interactable;
        SetGray(button, !interactable);
        // An enabled button is golden and needs dark text. UIHelper has no dark colour, because labels brighten its colours for dark panels.
        if (text.IfAlive() is { } label) label.Colour = interactable ? Theme.Colour("ink") : UIHelper.GetUIColor(TextColType.White);
    }

    /// <summary>Sets the text on the button.</summary>
    public static void SetCaption(this PressButton? button, string text) => button.IfAlive()?.Owner.FindBelow<Label>(true).Write(text);

    /// <summary>Writes the price of one more entry or reward on a BuyMore button. It looks disabled while the player can't buy any.</summary>
    public static void ShowPriceOfOne(this PressButton? button, int? price, bool canBuy)
    {
        button.SetCaption(price is { } diamonds ? $"{diamonds}" : "-");
        if (button.IfAlive() is { } live) live.LooksDisabled = !canBuy || price is null;
    }

    public static void SetGray(this PressButton? button, bool gray)
    {
        if (button.IfAlive()?.Target is ImageEx image) image.gray = gray;
    }

    static void SetTextColour(Label? text, TextColType colour)
    {
        if (text.IfAlive() is { } live) live.Colour = UIHelper.GetUIColor(colour);
    }

    public static void SetSprite(this Picture? image, string id) { if (image.IfAlive() is { } live) live.Override = UILoader.LoadSprite(id); }
    public static void SetSprite(this TextImage? textImage, string id) { if (textImage.IfAlive() is { } live) live.sprite = UILoader.LoadSprite(id); }

    public static void SetActive(this Component? component, bool active) { if (component.IfAlive() is { } live) live.Owner.Active = active; }
}
