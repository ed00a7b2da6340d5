using System.Collections;
using Vexal.UI;

/// <summary>An effect over the cell of an item. It plays again whenever the cell is shown again.</summary>
public abstract class ItemEffectLayer : Component
{
    /// <summary>Effects of cells are drawn for a cell of this width.</summary>
    internal const float DrawnFor = 70;

    UIEffect? m_Effect;
    protected UIEffect? effect => m_Effect.Live() ?? (m_Effect = Owner.Get<UIEffect>());
    public int itemId { get; private set; }

    protected static T? Create<T>(Box cell) where T : ItemEffectLayer
    {
        if (UIUtility.CreateWidget(typeof(T).Name, typeof(T).Name) is not { } widget) return null;
        var layer = widget.GetOrAdd<T>();
        widget.GetOrAdd<Box>().MatchWhith(cell);
        widget.At.MoveLast();
        layer.FixOrder();
        return layer;
    }

    /// <param name="dirty">The cell stands in another place of the tree than before.</param>
    public void Display(int itemId, bool dirty)
    {
        if (ItemConfig.Get(itemId) is not { } item) return;
        this.itemId = itemId;
        Play(item);
        if (dirty) FixOrder();
    }

    /// <summary>Each kind knows what plays for the item, if anything.</summary>
    protected abstract void Play(ItemConfig item);

    protected void Play(bool plays)
    {
        if (effect is not { } shown) return;
        shown.effectScl = new(Owner.GetOrAdd<Box>().Width / DrawnFor);
        if (plays) shown.Play(); else shown.StopImediatly();
    }

    protected override void OnEnabled() { if (itemId != 0) Display(itemId, false); }

    /// <summary>Above the window that holds the cell, and cut where that cuts its lists: known when the cell has come to its place.</summary>
    void FixOrder()
    {
        VexalGame.Instance.StartRoutine(NextFrame());

        IEnumerator NextFrame()
        {
            yield return null;
            if (this == null || effect is not { } shown) yield break;
            shown.ResetOrder(0);
            if (shown.maskArea is null) shown.SetMask();
        }
    }
}

/// <summary>The light over a piece that belongs to a suit.</summary>
public class EquipSuitEffect : ItemEffectLayer
{
    public static EquipSuitEffect? Create(Box cell) => Create<EquipSuitEffect>(cell);
    protected override void Play(ItemConfig item) => Play(ItemLogicUtility.Instance.IsSuitEquip(item.ID));
}

/// <summary>The light over a thing that has one of its own.</summary>
public class ItemBaseEffect : ItemEffectLayer
{
    public static ItemBaseEffect? Create(Box cell) => Create<ItemBaseEffect>(cell);

    protected override void Play(ItemConfig item)
    {
        if (effect is { } shown) shown.effect = item.BaseEffectID;
        Play(item.BaseEffectID != 0);
    }
}
