using System.Collections;
using Vexal.UI;

/// <summary>Base of the effects over an item cell. The effect starts again whenever the cell becomes visible.</summary>
public abstract class ItemEffectLayer : Component
{
    /// <summary>Cell width for which the effects are designed.</summary>
    internal const float DesignWidth = 70;

    UIEffect? m_Effect;
    protected UIEffect? effect => m_Effect.IfAlive() ?? (m_Effect = Owner.Get<UIEffect>());
    public int itemId { get; private set; }

    protected static T? Create<T>(UIRect cell) where T : ItemEffectLayer
    {
        if (UIUtility.CreateWidget(typeof(T).Name, typeof(T).Name) is not { } widget) return null;
        var layer = widget.GetOrAdd<T>();
        widget.GetOrAdd<UIRect>().MatchWhith(cell);
        widget.At.MoveLast();
        layer.UpdateLayering();
        return layer;
    }

    /// <param name="dirty">True if the cell has been moved to another parent.</param>
    public void Display(int itemId, bool dirty)
    {
        if (ItemConfig.Get(itemId) is not { } item) return;
        this.itemId = itemId;
        Play(item);
        if (dirty) UpdateLayering();
    }

    /// <summary>Starts the effect if the item has one.</summary>
    protected abstract void Play(ItemConfig item);

    protected void Play(bool isPlaying)
    {
        if (effect is not { } shown) return;
        shown.effectScl = new(Owner.GetOrAdd<UIRect>().Width / DesignWidth);
        if (isPlaying) shown.Play(); else shown.StopImediatly();
    }

    protected override void OnEnabled() { if (itemId != 0) Display(itemId, false); }

    /// <summary>
    /// Puts the effect above its window and clips it like the surrounding list. This waits for the next frame, when the cell has its final
    /// parent.
    /// </summary>
    void UpdateLayering()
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

/// <summary>Light effect of items that belong to a suit.</summary>
public class EquipSuitEffect : ItemEffectLayer
{
    public static EquipSuitEffect? Create(UIRect cell) => Create<EquipSuitEffect>(cell);
    protected override void Play(ItemConfig item) => Play(ItemLogicUtility.Instance.IsSuitEquip(item.ID));
}

/// <summary>Light effect of items that have their own.</summary>
public class ItemBaseEffect : ItemEffectLayer
{
    public static ItemBaseEffect? Create(UIRect cell) => Create<ItemBaseEffect>(cell);

    protected override void Play(ItemConfig item)
    {
        if (effect is { } shown) shown.effect = item.BaseEffectID;
        Play(item.BaseEffectID != 0);
    }
}
