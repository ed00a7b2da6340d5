using Vexal.UI;

// The guard that flies beside the hero picks up drops for him.
public static partial class DropItemManager
{
    /// <summary>Seconds until the guard requests the same drop again.</summary>
    const double RetrySeconds = 3;

    /// <summary>A drop that the guard has requested.</summary>
    public record struct GuardDropItem(double sendTime, Vector3 dropItemPos);

    static readonly Dictionary<int, GuardDropItem> guardSendedItemDict = [];
    static readonly List<ushort> guardSendPickList = [];
    static readonly List<Vector3> guardDropItemPosList = [];

    /// <summary>Raised with the positions of the drops that the guard has picked up. The list is reused for the next event.</summary>
    public static event Action<List<Vector3>>? guardPickupCallBack;

    static GuardModel Guard => GuardModel.Instance;

    static bool CanGuardPickUp(DropObject drop, Vector3 position, float pickRange) => drop.ownerType != GuildOwner
        && MathUtility.DistanceSqrtXZ(drop.dropItem.Place, position) <= pickRange && CheckCanPickUp(drop, true);

    public static bool CheckCanGuardPickUp(Vector3 position)
    {
        foreach (var drop in m_MapItemDict.Values) if (CanGuardPickUp(drop, position, Guard.pickUpViewRange)) return true;
        return false;
    }

    public static bool TryGetGuardPickUpItem(Vector3 position, ref List<int> dropRefItemList)
    {
        foreach (var drop in m_MapItemDict.Values) if (CanGuardPickUp(drop, position, Guard.pickUpViewRange)) dropRefItemList.Add(drop.dropID);
        return dropRefItemList.Count > 0;
    }

    /// <summary>Requests all drops in the guard's reach.</summary>
    public static void CheckGuardPickUpItem(Vector3 position)
    {
        guardSendPickList.Clear();
        foreach (var drop in m_MapItemDict.Values)
        {
            if (guardSendedItemDict.TryGetValue(drop.dropID, out var request) && Clocks.ExactReal - request.sendTime <= RetrySeconds)
                continue;
            guardSendedItemDict.Remove(drop.dropID);
            if (!CanGuardPickUp(drop, position, Guard.pickUpAreaRange)) continue;
            guardSendPickList.Add((ushort)drop.dropID);
            guardSendedItemDict[drop.dropID] = new(Clocks.ExactReal, drop.place);
        }
        if (guardSendPickList.Count > 0)
            GameNetSystem.Instance.SendToHeroServer(new CA312_tagCMGuardPickupItem { MapItemID = [.. guardSendPickList] });
    }

    public static void GuardPickupItemSucc(ushort[] mapItemID)
    {
        guardDropItemPosList.Clear();
        foreach (ushort id in mapItemID) if (guardSendedItemDict.Remove(id, out var request)) guardDropItemPosList.Add(request.dropItemPos);
        if (guardDropItemPosList.Count > 0) Signals.RaiseEach(guardPickupCallBack, guardDropItemPosList);
    }
}
