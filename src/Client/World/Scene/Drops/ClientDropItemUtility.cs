/// <summary>
/// Drops that exist only on this client: those of monsters that the client simulates, and items that the server gives without a position.
/// </summary>
public static partial class ClientDropItemUtility
{
    /// <summary>
    /// Seconds: drops within the first time form one group. After the second the player may be told about the item. After the third it is
    /// removed from <c>recentDrops</c>.
    /// </summary>
    const float GroupSeconds = 0.5f, NoticeDelay = 2.5f, NoteLifetime = 5;
    /// <summary>Squared distance at which the hero picks an item up.</summary>
    const float PickupRangeSquared = 1;

    static readonly List<DropItem> drops = [];
    static readonly List<(int Item, float Time)> recentDrops = [];
    static readonly HashSet<(int, int)> usedCells = [];
    static Vector3 lastPosition, direction = Vector3.UnitX;
    static float lastTime = float.MinValue;

    /// <summary>Several drops in a short time are placed in a spiral around the centre.</summary>
    public static void DropInShortTime(Vector3 center, int itemID)
    {
        if (Clocks.Game - lastTime > GroupSeconds)
        {
            usedCells.Clear();
            (lastPosition, direction) = (center, Vector3.UnitX);
        }
        else
        {
            var turned = MathUtility.Rotate90_XZ_CW(direction);
            if (!usedCells.Contains(ToCell(lastPosition + turned))) direction = turned;
            lastPosition += direction;
        }
        usedCells.Add(ToCell(lastPosition));
        lastTime = Clocks.Game;
        float time = PlayerDatas.Instance.baseData.MapID == MapIds.KylinHalls ? 3 : 2;
        if (DropItem.DropFake(itemID, GActor.SnapToGround(lastPosition), CameraController.Instance?.CameraObject, time) is not { } drop) return;
        drops.Add(drop);
        recentDrops.Add((itemID, Clocks.Game));
        ClientSceneManager.Instance.AwaitPickup();
    }

    internal static bool HasDrops => drops.Count > 0;

    static (int, int) ToCell(Vector3 place) => ((int)MathF.Round(place.X), (int)MathF.Round(place.Z));

    /// <summary>Seconds until the player may be told that he has the item. The drop's animation must end first.</summary>
    public static float GetFakeDropItemShowDelay(int itemId)
    {
        recentDrops.RemoveAll(static note => Clocks.Game - note.Time > NoteLifetime);
        int index = recentDrops.FindIndex(note => note.Item == itemId);
        return index < 0 ? 0 : MathF.Max(0, recentDrops[index].Time + NoticeDelay - Clocks.Game);
    }

    /// <summary>Finds the nearest drop that doesn't fly to the hero by itself.</summary>
    public static bool TryGetDropItem(out DropItem? drop)
    {
        drop = PlayerDatas.Instance.hero is { } hero
            ? drops.Where(static one => !one.AutoPickUp).MinBy(one => MathUtility.DistanceSqrtXZ(one.Place, hero.Pos)) : null;
        return drop is not null;
    }

    public static void Update()
    {
        if (drops.Count == 0 || PlayerDatas.Instance.hero is not { } hero) return;
        for (int i = drops.Count - 1; i >= 0; i--)
            if (!drops[i].AutoPickUp && MathUtility.DistanceSqrtXZ(drops[i].Place, hero.Pos) < PickupRangeSquared) drops[i].Disappear();
    }

    public static void RemoveDropItem(DropItem drop) => drops.Remove(drop);

    public static void ReleaseAll()
    {
        foreach (var drop in drops) DropItem.Reycle(drop);
        drops.Clear();
        usedCells.Clear();
    }
}
