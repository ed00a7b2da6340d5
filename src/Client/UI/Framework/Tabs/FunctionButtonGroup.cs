namespace Vexal.UI;

/// <summary>A bar of tabs, one of which is selected.</summary>
public class FunctionButtonGroup : Component
{
    const int MaxTabsWithoutScrolling = 5;

    ScrollArea? m_ScrollRect;
    UIRect? m_Container;
    int currentOrder;
    readonly SortedDictionary<int, FunctionButton> functionButtons = [];
    /// <summary>All tabs that <see cref="Show"/> has shown or hidden, by order. A hidden tab unregisters itself.</summary>
    readonly Dictionary<int, FunctionButton> conditionalTabs = [];

    public int unLockedCount => functionButtons.Values.Count(button => button.state != TitleBtnState.Locked);

    public void Register(FunctionButton button)
    {
        functionButtons[button.order] = button;
        ChangeHorizontal(functionButtons.Count > MaxTabsWithoutScrolling);
    }

    public void UnRegister(FunctionButton button)
    {
        functionButtons.Remove(button.order);
        ChangeHorizontal(functionButtons.Count > MaxTabsWithoutScrolling);
    }

    /// <summary>Called when a tab was selected. Deselects all others that aren't locked.</summary>
    public void NotifyToggleOn(FunctionButton button)
    {
        if (button.state != TitleBtnState.Click) return;
        currentOrder = button.order;
        foreach (var other in functionButtons.Values.ToArray())
            if (other != button && other.state != TitleBtnState.Locked) other.state = TitleBtnState.Normal;
    }

    public void ChangeHorizontal(bool move) { if (m_ScrollRect.IfAlive() is { } view && !view.Vertical) view.Horizontal = move; }
    [PublicApi] public void ChangeHorizontalPos(float index) { if (m_ScrollRect.IfAlive() is { } view) view.HorizontalPosition = index; }

    /// <summary>Returns the given tab, or the first one that isn't locked if the given one is locked or missing.</summary>
    internal int GetUsableOrder(int order) => functionButtons.GetValueOrDefault(order) is { state: not TitleBtnState.Locked } ? order
        : functionButtons.Values.FirstOrDefault(static button => button.state != TitleBtnState.Locked)?.order ?? order;

    public void TriggerByOrder(int targetOrder) { if (functionButtons.TryGetValue(targetOrder, out var button)) button.Invoke(true); }
    public void TriggerLast() => SelectNeighbour(-1);
    public void TriggerNext() => SelectNeighbour(1);

    void SelectNeighbour(int direction)
    {
        var orders = functionButtons.Keys.ToArray();
        int index = Array.IndexOf(orders, currentOrder);
        if (index < 0) return;
        for (int steps = 0; steps < orders.Length; steps++)
        {
            index = (index + direction + orders.Length) % orders.Length;
            if (functionButtons[orders[index]] is not { state: not TitleBtnState.Locked } button) continue;
            button.Invoke(false);
            return;
        }
    }

    [PublicApi] public bool IsFirst() => functionButtons.Count > 0 && functionButtons.Keys.First() == currentOrder;
    [PublicApi] public bool IsLast() => functionButtons.Count > 0 && functionButtons.Keys.Last() == currentOrder;

    /// <summary>Scrolls the bar until the tab is visible.</summary>
    public void GotoOrder(int order)
    {
        int index = Array.IndexOf([.. functionButtons.Keys], order);
        if (index < 0 || m_ScrollRect.IfAlive() is not { } view) return;
        float share = (float)index / functionButtons.Count;
        if (view.Horizontal) view.HorizontalPosition = share; else if (view.Vertical) view.VerticalPosition = 1 - share;
    }

    public FunctionButton? AddFunction(string pattern, int order, int functionId, string title, int redpointId)
    {
        if (m_Container.IfAlive() is not { } container || UIUtility.CreateWidget(pattern, "Function_" + order) is not { } widget) return null;
        var button = widget.GetOrAdd<FunctionButton>();
        (button.order, button.functionId) = (order, functionId);
        widget.At.SetParentEx(container.At, Vector3.Zero, Quaternion.Identity, Vector3.One);
        if (button.title.IfAlive() is { } text) text.Text = title;
        button.group = this;
        if (button.redpoint.IfAlive() is { } dot) dot.redpointId = redpointId;
        return button;
    }

    /// <summary>Shows or hides a tab, for tabs that only exist under certain conditions.</summary>
    internal void Show(int order, bool on)
    {
        if (!functionButtons.TryGetValue(order, out var button) && (button = conditionalTabs.GetValueOrDefault(order)) is null) return;
        if (on && button.Owner.Active && button.state == TitleBtnState.Click) return;
        (conditionalTabs[order], button.state) = (button, on ? TitleBtnState.Normal : TitleBtnState.Locked);
        button.Owner.Active = on;
    }

    public void SetFunctionListener(int order, Action callBack) { if (functionButtons.TryGetValue(order, out var button)) button.SetListener(callBack); }
}
