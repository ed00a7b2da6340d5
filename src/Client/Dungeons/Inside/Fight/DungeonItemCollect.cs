namespace Vexal.UI;

/// <summary>Counter for the item that the hero collects. While the player presses it, a text says what the item is for.</summary>
public class DungeonItemCollect : Component
{
    static DungeonItemCollect? m_Instance;

    Label m_ItemName, m_CollectCount1, m_CollectCount2;
    TreeObject m_ContainerDetails;
    PointerDownUp m_PointerDownUp;

    public int collectCount { get; private set; }

    /// <summary>The counter in the current interface. It is searched again if the old one has been removed.</summary>
    public static DungeonItemCollect? Instance =>
        m_Instance.IfAlive() ?? (m_Instance = WindowCenter.Instance.uiRoot.Owner.FindBelow<DungeonItemCollect>(true));

    public void Init(int itemId)
    {
        collectCount = 0;
        m_ItemName.Text = ItemConfig.Get(itemId)?.ItemName ?? "";
        DrawCount();
        HideDetails();
        m_PointerDownUp.RemoveAllPointerDownListeners();
        m_PointerDownUp.RemoveAllPointerUpListeners();
        m_PointerDownUp.AddPointerDownListener(ShowDetails);
        m_PointerDownUp.AddPointerUpListener(HideDetails);
    }

    [PublicApi] public void UnInit() { }

    public void OnCollect()
    {
        collectCount++;
        DrawCount();
    }

    void DrawCount() => (m_CollectCount1.Text, m_CollectCount2.Text) = ($"X{collectCount}", collectCount.ToString());

    public void ShowDetails() => m_ContainerDetails.Active = true;
    public void HideDetails() => m_ContainerDetails.Active = false;
    protected override void OnEnabled() => HideDetails();
}

/// <summary>An item icon that flies from the drop's position to the counter.</summary>
public class DungeonItemCollectFlyObject : Component
{
    const float MaxSideOffset = 0.7f, CurveOffset = 0.4f;

    Action? endCallBack;

    BezierMove m_BezierMove => Get<BezierMove>()!;

    /// <summary>Sets the icon's parent and resets its transform.</summary>
    public void AttachTo(Transform parent)
    {
        At.SetParent(parent, false);
        (At.LocalPosition, At.LocalAngles, At.Scale) = (default, default, Vector3.One);
    }

    public void Begin(Vector3 from, Vector3 to, Action? callBack) => Begin(from, to, MaxSideOffset, callBack);

    /// <param name="modulus">How far the curve may bend to the side, as a share of the distance.</param>
    public void Begin(Vector3 from, Vector3 to, float modulus, Action? callBack)
    {
        var start = @from with { Z = 0 };
        float distance = Vector3.Distance(start, to);
        var direction = distance > 0 ? (to - start) / distance : default;
        float sideOffset = Chance.Float(-distance, distance) * modulus;
        var controlPoint = start + new Vector3(-direction.Y, direction.X, 0) * sideOffset + direction * distance * CurveOffset;
        endCallBack = callBack;
        At.Position = start;
        m_BezierMove.Begin(start, controlPoint, to, OnReach);
    }

    void OnReach()
    {
        var callback = endCallBack;
        endCallBack = null;
        DungeonItemCollectFlyObjectPool.Recycle(this);
        callback?.Invoke();
    }
}

public static class DungeonItemCollectFlyObjectPool
{
    static GameObjectPoolManager.GameObjectPool? pool;

    /// <summary>Returns null if the prefab is missing.</summary>
    public static DungeonItemCollectFlyObject? Require()
    {
        pool ??= GameObjectPoolManager.Instance.RequestPool(UILoader.LoadPrefab(nameof(DungeonItemCollectFlyObject)));
        return pool?.Request().Get<DungeonItemCollectFlyObject>();
    }

    public static void Recycle(DungeonItemCollectFlyObject icon)
    {
        if (pool is null) return;
        icon.Owner.Active = false;
        pool.Release(icon.Owner);
    }

    public static void Clear()
    {
        pool?.Clear();
        pool = null;
    }
}
