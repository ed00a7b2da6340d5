using Vexal.UI;

/// <summary>Icon of a drop.</summary>
public enum DropItemType { Pattern0, Pattern1, Pattern2, Pattern3 }

/// <summary>An item on the ground: icon and name in the colour of its quality. Valuable items have a light effect.</summary>
public partial class DropItem : HUDBehaviour
{
    const float TraceHeight = 0.5f;
    /// <summary>Number of light effects that are shown now.</summary>
    static int hasAppearCount;

    /// <summary>Raised when a drop of this client disappears in the soul dungeon, with its position.</summary>
    public static event Action<Vector3>? onDropItemDisappear;

    Label m_ItemName;
    Picture m_Sign;
    TreeObject? m_Ground;
    SFXController? _itemDropEffect;
    float dispearTime;

    /// <summary>Only the name fades out with the distance. The icon stays.</summary>
    private protected override TreeObject FadingPart => m_ItemName.Owner;
    private protected override Extent CoveredArea => new(-m_ItemName.PreferredWidth / 2, 22, m_ItemName.PreferredWidth, 18);
    private protected override float MaxDistance => 26;

    public DropItemType dropItemType { get; private set; }
    public int itemId { get; private set; }
    /// <summary>True if the item flies to the hero after some time.</summary>
    public bool AutoPickUp { get; private set; }
    /// <summary>Position in the world.</summary>
    public Vector3 Place => m_Ground.IfAlive()?.At.Position ?? default;

    /// <summary>True if the icon or the name is at this point of the screen.</summary>
    internal bool IsAt(Vector2 screen, bool onlyIcon)
    {
        const float margin = 8, iconSize = 22;
        var (width, height) = onlyIcon ? (iconSize, iconSize) : (m_ItemName.PreferredWidth + 2 * margin, CoveredArea.Top + margin);
        return Owner.Get<UIRect>() is { } rect && rect.ToLocal(screen, null, out var point)
            && MathF.Abs(point.X) < width / 2 && point.Y > -margin && point.Y < height;
    }

    public static DropItemType ItemToDropType(int id) => (DropItemType)(ItemConfig.Get(id)?.DropItemPattern ?? 0);
    static string GetLayoutName(DropItemType type) => $"DropItem_Pattern_{(int)type}";

    /// <summary>Returns null if there is no interface yet.</summary>
    public static DropItem? Drop(int id, Vector3 position, Camera? camera)
    {
        if (GActor.TryGetValidPos(position, out var walkable)) position = GActor.SnapToGround(walkable);
        return Create(id, position, camera);
    }

    /// <summary>Creates a drop that exists only on this client. It flies to the hero after <c>time</c> seconds.</summary>
    public static DropItem? DropFake(int id, Vector3 position, Camera? camera, float time)
    {
        if (Create(id, position, camera) is not { } drop) return null;
        (drop.AutoPickUp, drop.dispearTime) = (true, Clocks.Game + time);
        return drop;
    }

    static DropItem? Create(int id, Vector3 position, Camera? camera)
    {
        var ground = new TreeObject(nameof(DropItem));
        ground.At.Position = position;
        var type = ItemToDropType(id);
        if (CreateAbove<DropItem>(GetLayoutName(type), ground.At, 0, camera, static root => root.nameCanvas) is not { } drop)
        {
            ground.Destroy();
            return null;
        }
        drop.m_Ground = ground;
        drop.dropItemType = type;
        drop.itemId = id;
        drop.AutoPickUp = false;
        var item = ItemConfig.Get(id);
        drop.m_ItemName.Text = item?.ItemName ?? "";
        drop.m_ItemName.Colour = drop.m_Sign.Colour = UIHelper.GetUIColor(item?.ItemColor ?? 0);
        drop.CheckPlayEffect(id);
        return drop;
    }

    public static void Reycle(DropItem? dropItem)
    {
        if (dropItem.IfAlive() is not { } drop) return;
        drop.RecyleEffect();
        drop.m_Ground.IfAlive()?.Destroy();
        drop.m_Ground = null;
        ReturnToPool(drop, GetLayoutName(drop.dropItemType));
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
        if (m_Ground is null || hasAppearCount >= GeneralDefine.maxItemDropEffectCount || ItemConfig.Get(id) is not { } item || !HasLightEffect(item)
            || !GeneralDefine.dropEffectQuality.TryGetValue(item.ItemColor, out int effect)) return;
        _itemDropEffect = SFXPlayUtility.Instance.PlayBattleEffect(effect, m_Ground.At, 1);
        if (_itemDropEffect is not null) hasAppearCount++;
    }

    /// <summary>True if the item deserves a light effect. The higher the hero's level, the better the item must be.</summary>
    internal static bool HasLightEffect(ItemConfig item)
    {
        var hero = PlayerDatas.Instance.baseData;
        if (GeneralDefine.DropItemEffectMapID.TryGetValue(item.ID, out var maps) && !maps.Contains(hero.MapID)) return false;
        var rules = item.Type switch { 109 => GeneralDefine.xllyDropEffect, 110 or 111 => GeneralDefine.xqryDropEffect, _ =>
            GeneralDefine.itemDropEffect };
        foreach (var (maxLevel, minimum) in rules)
            if (hero.LV < maxLevel && item.LV >= minimum[0] && item.ItemColor >= minimum[1] && item.StarLevel >= minimum[2]) return true;
        return item.Type is < 109 or > 111
            && GeneralDefine.customDropEffect.Any(rule => hero.LV < rule.Key && rule.Value.Exists(ids => item.ID >= ids[0] && item.ID <= ids[^1]));
    }

    protected override void OnLateStep()
    {
        base.OnLateStep();
        if (AutoPickUp && Clocks.Game > dispearTime) Disappear();
    }

    /// <summary>The drop flies to the hero. In the soul dungeon its icon flies to a button instead.</summary>
    internal void Disappear()
    {
        var place = Place;
        AutoPickUp = false;
        if (DungeonModel.Instance.GetDataMapIdByMapId(PlayerDatas.Instance.baseData.MapID) == MapIds.SoulsDungeon) Signals.RaiseEach(
            onDropItemDisappear, place);
        else if (PlayerDatas.Instance.hero is { } hero) DropItemTrace.Fly(place, hero, new(0, TraceHeight, 0));
        ClientDropItemUtility.RemoveDropItem(this);
        Reycle(this);
    }
}
