namespace Vexal.UI;

/// <summary>Detects a click on the control that a guide points at. The control itself still receives the click.</summary>
public abstract class NewBieEventTrigger : Component
{
    readonly UIEvent m_OnClick = new();
    public UIEvent onClick => m_OnClick;

    public static NewBieEventTrigger? SetPointClick(TreeObject? target) => target.IfAlive()?.GetOrAdd<NewBiePointerClickTrigger>();
    public static NewBieEventTrigger? SetPointDown(TreeObject? target) => target.IfAlive()?.GetOrAdd<NewBiePointerDownTrigger>();
    public static void Release(TreeObject? target) => target.IfAlive()?.Get<NewBieEventTrigger>()?.Destroy();
}

/// <summary>Raised when the click is completed on the control.</summary>
public class NewBiePointerClickTrigger : NewBieEventTrigger, ITakesClick
{
    void ITakesClick.OnClick(PointerEvent at) => onClick.Raise();
}

/// <summary>Raised as soon as the pointer goes down on the control.</summary>
public class NewBiePointerDownTrigger : NewBieEventTrigger
{
    UIRect? m_RectTransform;

    protected override void OnStep()
    {
        if (Input.ButtonDown() && (m_RectTransform ??= Owner.GetOrAdd<UIRect>()).ContainsPoint(Input.Position)) onClick.Raise();
    }
}

/// <summary>Finds and follows the controls that guides point at.</summary>
static class GuideTarget
{
    /// <summary>
    /// The path is the name of a window, then names below it. Levels between two names can be left out. Parents of the window are ignored,
    /// because windows move from one canvas to another.
    /// </summary>
    internal static TreeObject? Find(string path)
    {
        var names = path.Split('/');
        int first = Array.FindIndex(names, static name => WindowCenter.Instance.Get(name).IfAlive() is not null);
        var current = first >= 0 ? WindowCenter.Instance.Get(names[first])!.Owner : WindowCenter.Instance.uiRoot.Owner.Find(names[0]);
        for (int i = Math.Max(first, 0) + 1; i < names.Length && current is not null; i++)
            current = current.Find(names[i]) ?? current.FindDeep(names[i]);
        return current;
    }

    /// <summary>Moves a box by the smallest distance that brings it completely onto the screen of its window.</summary>
    internal static void KeepOnScreen(Window window, UIRect element)
    {
        const float margin = 12;
        var maxOffset = Vector2.Max(default, window.rectTransform.Size / 2 - element.Size / 2 - new Vector2(margin));
        var position = element.At.LocalPosition;
        element.At.LocalPosition = new(Vector2.Clamp(new(position.X, position.Y), -maxOffset, maxOffset), position.Z);
    }

    /// <summary>True if the control is active and on the screen, even if another one covers it.</summary>
    internal static bool IsShown(TreeObject? target) =>
        target.IfAlive() is { IsActiveInTree: true } element && HasVisibleScale(element)
            && element.FindAbove<Window>() is not { windowState: Window.WindowState.Closed or Window.WindowState.Closing };

    /// <summary>Cards that are hidden behind others are scaled to zero.</summary>
    static bool HasVisibleScale(TreeObject element) => Vector3.DistanceSquared(element.At.ToWorld(Vector3.UnitX), element.At.Position) > 0.01f;

    internal static Vector3 GetCenter(TreeObject target) => target.Get<UIRect>() is { } box
        ? target.At.ToWorld(new(box.Inner.Center, 0)) : target.At.Position;

    /// <summary>If a step has no size, the size of the control plus a margin is used.</summary>
    internal static Vector2 GetSize(TreeObject target, Vector2 stepSize)
    {
        const float margin = 8;
        return stepSize != default || target.Get<UIRect>() is not { } box ? stepSize : box.Size + new Vector2(margin);
    }
}
