namespace Vexal.UI;

/// <summary>
/// Base of notices about an item in the bag. The model decides which item is shown and whether notices are allowed on the current map.
/// </summary>
public abstract class ItemPushPanel : PushPanel
{
    protected static PackModel Packs => GetModel<PackModel>();
    protected static T GetModel<T>() where T : Model, new() => ModelCenter.Instance.GetModel<T>();

    public override bool IsForDungeons => true;
    protected abstract UIRect? Body { get; }
    /// <summary>True if the model has an item to show and the map allows notices.</summary>
    protected abstract bool HasItem { get; }
    /// <summary>
    /// The entry that the notice shows. While it stays the same, refreshes don't extend the time after which the notice closes. Null if the model
    /// only raises its event for a new entry.
    /// </summary>
    protected virtual object? ShownEntry => null;
    internal override object? Content => ShownEntry;

    protected abstract void SetSubscribed(Action onChanged, bool subscribe);
    protected abstract void Show();
    /// <summary>The three buttons of the notice: use the item, show its details, close the notice.</summary>
    protected abstract (PressButton? Button, Action Press)[] Buttons { get; }

    public sealed override void Init()
    {
        SetSubscribed(OnChanged, true);
        Refresh();
    }

    public sealed override void UnInit() => SetSubscribed(OnChanged, false);
    public sealed override bool IsActive() => Owner.Active && Body.IfAlive()?.Owner.Active == true;

    void OnChanged()
    {
        if (ShownEntry is null) SecondsShown = 0;
        Refresh();
    }

    void Refresh()
    {
        if (!HasItem) { Owner.Active = false; return; }
        Owner.Active = true;
        if (ShownEntry is { } entry) StartTimeFor(entry);
        Show();
    }

    protected override void OnEnabled() { foreach (var (button, press) in Buttons) button.SetListener(press); }

    protected override void OnDisabled() { foreach (var (button, _) in Buttons) button.RemoveAllListeners(); }

    /// <summary>Shows the item. A press on its picture shows the details, like one on the text beside it.</summary>
    protected void ShowItemCell(ItemModel item, ItemCell? cell, Label? name)
    {
        if (item.config is not { } row) return;
        name.Write(row.ItemName, UIHelper.GetUIColor(row.ItemColor, true));
        cell.IfAlive()?.Init(item, true);
        cell.IfAlive()?.button.SetListener(Buttons[1].Press);
    }
}
