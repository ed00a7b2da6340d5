/// <summary>Shows from where assets are loaded. The switches work only in an editor; anywhere else a press has no effect.</summary>
[PublicApi] public class DebugAsset : Component
{
    TickBox? m_AllAsset, m_Audio, m_Effect, m_Scene, m_Mob, m_Refdata, m_Shader, m_UI, m_BuiltIn;

    (TickBox? Box, Func<bool> IsOn)[] Switches =>
    [
        (m_AllAsset, static () => AssetSource.allFromEditor), (m_Audio, static () => AssetSource.audioFromEditor),
        (m_Effect, static () => AssetSource.effectFromEditor), (m_Scene, static () => AssetSource.sceneFromEditor),
        (m_Mob, static () => AssetSource.mobFromEditor), (m_Refdata, static () => AssetSource.refdataFromEditor),
        (m_Shader, static () => AssetSource.shaderFromEditor), (m_UI, static () => AssetSource.uiFromEditor),
        (m_BuiltIn, static () => AssetSource.builtInFromEditor),
    ];

    protected override void OnEnabled()
    {
        Show();
        foreach (var (box, _) in Switches) box.SetListener(_ => Show());
    }

    void Show() { foreach (var (box, isOn) in Switches) if (box.IfAlive() is { } one && one.IsOn != isOn()) one.IsOn = isOn(); }
}

/// <summary>Calculates whether the overlay is scaled by the height of the screen (1) or by its width (0).</summary>
[PublicApi] public class DebugCanvasAddition : Component
{
    const float ReferenceRatio = 1334f / 750, Slack = 0.0001f;

    Canvas? m_Canvas;

    public float match { get; private set; }

    protected override void OnCreated()
    {
        m_Canvas ??= Get<Canvas>();
        var screen = DeviceFacts.Screen;
        match = screen.Width / (float)Math.Max(1, screen.Height) > ReferenceRatio + Slack ? 1 : 0;
    }
}

/// <summary>Holds a reference to an object for developer tools.</summary>
[PublicApi] public class DebugItem : Component
{
    public TreeObject? target;
}

/// <summary>Error codes and the reaction that belongs to each.</summary>
[PublicApi] public class ErrorProcessor
{
    public enum ErrorType { PopupTip, DiamondLack, GoldLack, ItemLack }

    public record struct ErrorInfo(int error, ErrorType type, string parameter);

    public List<ErrorInfo> errors = [];

    public bool FindError(int error) => errors.Exists(one => one.error == error);
    public bool Process(int error) => FindError(error);
}
