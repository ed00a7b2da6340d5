using Newtonsoft.Json.Linq;

/// <summary>The drops on the current map.</summary>
public static partial class DropItemManager
{
    /// <summary>Keys of a drop's user data. 5: only the owner can see the drop. 3: the players to whom it belongs.</summary>
    const string OwnerOnly = "5", Owners = "3";
    const float Milliseconds = 0.001f, CheckSeconds = 0.5f;
    /// <summary>Squared distance at which the hero picks a drop up.</summary>
    const float PickupRangeSquared = 1;

    public class DropObject
    {
        public DropItem dropItem;
        public int dropID, itemID, ownerType;
        public uint ownerID;
        /// <summary>In seconds.</summary>
        public float remainTime;
        public JObject? userData;
        /// <summary>The position where the item was dropped.</summary>
        internal Vector3 place;
        /// <summary>Time of the last tip that the drop belongs to another player.</summary>
        internal float lastTipTime = float.MinValue;
        /// <summary>Seconds for which the hero has waited for the drop without getting it or coming nearer.</summary>
        internal float waitedSeconds;
        float nearest = float.MaxValue;

        /// <summary>
        /// Called in each frame in which the hero wants this drop. He may stand still, or run to and fro below a wall on which it lies. A way around
        /// an obstacle can also lead away from it for a while.
        /// </summary>
        internal void NoteWait(GA_Hero hero)
        {
            const float detourShare = 0.3f;
            float distance = MathUtility.DistanceSqrtXZ(hero.Pos, dropItem.Place);
            if (distance < nearest) nearest = distance;
            else waitedSeconds += hero.PathFindStatus == GActor.E_PathFindStatus.Stop ? Clocks.Step : Clocks.Step * detourShare;
        }
    }

    static readonly Dictionary<int, DropObject> m_MapItemDict = [];
    static float s_ChkPickupInterval;

    /// <summary>Called when the hero has picked up a drop.</summary>
    public static Action<int>? pickUpCallBack;

    public static void Request(H0701_tagItemDrop drop)
    {
        if (m_MapItemDict.ContainsKey(drop.DropID))
        {
            DebugEx.LogErrorFormat("掉落物Id: {0} 已经存在与列表中, 是否出现bug?", drop.DropID);
            return;
        }
        var data = RecordReading.TryParse(UIHelper.ServerStringTrim(drop.UserData)) as JObject;
        // Drops of a guild are visible to all players.
        if (data?[OwnerOnly]?.ToString() == "1" && drop.OwnerType != GuildOwner && !IsOwner(drop.OwnerType, drop.OwnerID, data)) return;
        var place = GActor.SnapToGround(GActor.ToWorld(drop.PosX, drop.PosY));
        if (DropItem.Drop((int)drop.ItemTypeID, place, CameraController.Instance?.CameraObject) is not { } item) return;
        m_MapItemDict[drop.DropID] = new()
        {
            dropItem = item, dropID = drop.DropID, itemID = (int)drop.ItemTypeID, ownerType = drop.OwnerType, ownerID = drop.OwnerID,
            remainTime = drop.RemainTime * Milliseconds, userData = data, place = place,
        };
    }

    /// <summary>Requests the drops at the hero's position. The server decides whether he gets them.</summary>
    public static void Update()
    {
        foreach (var drop in m_MapItemDict.Values) drop.remainTime = MathF.Max(0, drop.remainTime - Clocks.Step);
        if (Clocks.Game - s_ChkPickupInterval <= CheckSeconds || PlayerDatas.Instance.hero is not { ActorInfo.serverDie: false } hero) return;
        s_ChkPickupInterval = Clocks.Game;
        CheckPickupItem(hero.Pos);
    }

    /// <summary>
    /// If the player steers the hero with the stick or the keys, the hero picks up everything that he walks over. Otherwise the settings decide.
    /// </summary>
    public static void CheckPickupItem(Vector3 checkPosition)
    {
        bool isSteering = UserInputHandler.isTouched;
        bool isAutomatic = !SettingEffectMgr.Instance.GetSettingEffect() || IsSettingOn(HangUpSetModel.HangUpAutoBoolType.isAutoDrop);
        foreach (var drop in m_MapItemDict.Values)
        {
            if (MathUtility.DistanceSqrtXZ(drop.dropItem.Place, checkPosition) >= PickupRangeSquared) continue;
            if (!isSteering && !(isAutomatic && CheckCanPickUp(drop, false))) continue;
            GameNetSystem.Instance.SendToHeroServer(new C0701_tagPickUpItem { MapItemID = (uint)drop.dropID });
        }
    }

    /// <summary>The place of the drop whose icon or name is at this point of the screen; null if there is none.</summary>
    internal static Vector3? FindPlace(Vector2 screen, bool onlyIcon = false)
    {
        foreach (var drop in m_MapItemDict.Values) if (drop.dropItem.IsAt(screen, onlyIcon)) return drop.dropItem.Place;
        return null;
    }

    public static bool TryGetItemIdFromInstanceId(int instanceId, out int itemId)
    {
        itemId = m_MapItemDict.GetValueOrDefault(instanceId)?.itemID ?? 0;
        return itemId != 0;
    }

    public static bool TryGetDropPositionFromInstanceId(int instanceId, out Vector3 position)
    {
        bool isFound = m_MapItemDict.TryGetValue(instanceId, out var drop);
        position = drop?.place ?? default;
        return isFound;
    }

    public static void Release(int dropId) { if (m_MapItemDict.Remove(dropId, out var drop)) DropItem.Reycle(drop.dropItem); }
    public static void ReleaseAll() { foreach (int id in m_MapItemDict.Keys.ToArray()) Release(id); }
}
