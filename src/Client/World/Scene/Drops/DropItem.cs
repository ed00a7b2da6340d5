using Vexal.UI;

/// <summary>Which sign a thing has on the ground.</summary>
public enum DropItemType { Pattern0, Pattern1, Pattern2, Pattern3 }

/// <summary>A thing on the ground: its sign and name in the colour of its quality, and a light over what is worth a way.</summary>
public partial class DropItem : HUDBehaviour
{
    const float TraceHeight = 0.5f;
    /// <summary>Where finds don't fly to the hero.</summary>

    static int hasAppearCount;

    /// <summary>A find of this client is gone; there it lay.</summary>
    public static event Action<Vector3>? onDropItemDisappear;

    Label m_ItemName;
    Picture m_Sign;
    TreeObject? m_Ground;
    SFXController? _itemDropEffect;
    float dispearTime;

    /// <summary>Its sign lies there whether one can read the name or not.</summary>
    private protected override TreeObject FadingPart => m_ItemName.Owner;
    private protected override Extent CoveredArea => new(-m_ItemName.PreferredWidth / 2, 22, m_ItemName.PreferredWidth, 18);
    private protected override float MaxDistance => 26;

    public DropItemType dropItemType { get; private set; }
    public int itemId { get; private set; }
    /// <summary>It flies to the hero by itself, after a while.</summary>
    public bool AutoPickUp { get; private set; }
    /// <summary>In the world.</summary>
    public Vector3 Place => m_Ground.Live()?.At.Position ?? default;

    public static DropItemType ItemToDropType(int id) => (DropItemType)(ItemConfig.Get(id)?.DropItemPattern ?? 0);
    static string LayoutOf(DropItemType type) => $"DropItem_Pattern_{(int)type}";

    /// <summary>None when there is no interface to show it.</summary>
    public static DropItem? Drop(int id, Vector3 position, Viewer? camera)
    {
        if (GActor.TryGetValidPos(position, out var free)) position = free with { Y = position.Y };
        return Make(id, position, camera);
    }

    /// <summary>One that only this client has: after so many seconds the hero has it.</summary>
    public static DropItem? DropFake(int id, Vector3 position, Viewer? camera, float time)
    {
        if (Make(id, position, camera) is not { } drop) return null;
        (drop.AutoPickUp, drop.dispearTime) = (true, Clocks.Game + time);
        return drop;
    }

    static DropItem? Make(int id, Vector3 position, Viewer? camera)
    {
        var ground = new TreeObject(nameof(DropItem));
        ground.At.Position = position;
        var type = ItemToDropType(id);
        if (CreateAbove<DropItem>(LayoutOf(type), ground.At, TraceHeight, camera, static root => root.nameCanvas) is not { } drop) { ground.Destroy(); return null; }
        (drop.m_Ground, drop.dropItemType, drop.itemId, drop.AutoPickUp) = (ground, type, id, false);
        var item = ItemConfig.Get(id);
        drop.m_ItemName.Text = item?.ItemName ?? "";
        drop.m_ItemName.Colour = drop.m_Sign.Colour = UIHelper.GetUIColor(item?.ItemColor ?? 0);
        drop.CheckPlayEffect(id);
        return drop;
    }

    public static void Reycle(DropItem? dropItem)
    {
        if (dropItem.Live() is not { } drop) return;
        drop.RecyleEffect();
        drop.m_Ground.Live()?.Destroy();
        drop.m_Ground = null;
        ReturnToPool(drop, LayoutOf(drop.dropItemType));
    }

    public void RecyleEffect()
    {
        if (_itemDropEffect is null) return;
        SFXPlayUtility.Instance.Release(_itemDropEffect);
        _itemDropEffect = null;
        hasAppearCount--;
    }

    void CheckPlayEffect(int id)
    {
        if (m_Ground is null || hasAppearCount >= GeneralDefine.maxItemDropEffectCount || ItemConfig.Get(id) is not { } item || !Shines(item)
            || !GeneralDefine.dropEffectQuality.TryGetValue(item.ItemColor, out int light)) return;
        _itemDropEffect = SFXPlayUtility.Instance.PlayBattleEffect(light, m_Ground.At, 1);
        if (_itemDropEffect is not null) hasAppearCount++;
    }

    /// <summary>The higher the hero, the better a thing must be.</summary>
    internal static bool Shines(ItemConfig item)
    {
        var hero = PlayerDatas.Instance.baseData;
        if (GeneralDefine.DropItemEffectMapID.TryGetValue(item.ID, out var maps) && !maps.Contains(hero.MapID)) return false;
        var rules = item.Type switch { 109 => GeneralDefine.xllyDropEffect, 110 or 111 => GeneralDefine.xqryDropEffect, _ => GeneralDefine.itemDropEffect };
        foreach (var (below, least) in rules)
            if (hero.LV < below && item.LV >= least[0] && item.ItemColor >= least[1] && item.StarLevel >= least[2]) return true;
        return item.Type is < 109 or > 111 && GeneralDefine.customDropEffect.Any(rule => hero.LV < rule.Key && rule.Value.Exists(ids => item.ID >= ids[0] && item.ID <= ids[^1]));
    }

    protected override void OnLateStep()
    {
        base.OnLateStep();
        if (AutoPickUp && Clocks.Game > dispearTime) Disappear();
    }

    /// <summary>To the hero, or into nothing.</summary>
    internal void Disappear()
    {
        var place = Place;
        AutoPickUp = false;
        if (DungeonModel.Instance.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID) == MapIds.SoulsDungeon) Signals.RaiseEach(onDropItemDisappear, place);
        else if (PlayerDatas.Instance.hero is { } hero) DropItemTrace.Fly(place, hero, new(0, TraceHeight, 0));
        ClientDropItemUtility.RemoveDropItem(this);
        Reycle(this);
    }
}
