using Newtonsoft.Json.Linq;

/// <summary>What lies on the ground, until somebody picks it up or it is gone.</summary>
public static partial class DropItemManager
{
    /// <summary>Keys of a drop's user data: only its owner sees it; the players to whom it belongs.</summary>
    const string OwnerOnly = "5", Owners = "3";
    const float Milliseconds = 0.001f, CheckEvery = 0.5f, Reach = 1;

    public class DropObject
    {
        public DropItem dropItem;
        public int dropID, itemID, ownerType;
        public uint ownerID;
        /// <summary>Seconds.</summary>
        public float remainTime;
        public JObject? userData;
    }

    static readonly Dictionary<int, DropObject> m_MapItemDict = [];
    static float s_ChkPickupInterval;

    /// <summary>The hero has picked something up.</summary>
    public static Action<int>? pickUpCallBack;

    public static void Request(H0701_tagItemDrop drop)
    {
        if (m_MapItemDict.ContainsKey(drop.DropID))
        {
            DebugEx.LogErrorFormat("掉落物Id: {0} 已经存在与列表中, 是否出现bug?", drop.DropID);
            return;
        }
        var data = RecordReading.TryParse(UIHelper.ServerStringTrim(drop.UserData)) as JObject;
        if (data?[OwnerOnly]?.ToString() == "1" && !IsOwner(drop.OwnerType, drop.OwnerID, data)) return;
        var place = GActor.OnGround(GActor.ToWorld(drop.PosX, drop.PosY));
        if (DropItem.Drop((int)drop.ItemTypeID, place) is not { } shown) return;
        m_MapItemDict[drop.DropID] = new()
        {
            dropItem = shown, dropID = drop.DropID, itemID = (int)drop.ItemTypeID, ownerType = drop.OwnerType, ownerID = drop.OwnerID,
            remainTime = drop.RemainTime * Milliseconds, userData = data,
        };
    }

    static bool IsOwner(int kind, uint id, JObject? data)
    {
        var hero = PlayerDatas.Instance;
        return kind switch
        {
            1 => id == hero.PlayerId,
            2 => id == hero.hero?.ActorInfo.teamID,
            5 => id == hero.baseData.faction,
            6 => (data?[Owners] as JArray)?.Any(one => one.ToString() == $"{hero.PlayerId}") == true,
            _ => true,
        };
    }

    /// <summary>Asks for what lies under the hero's feet; the server decides.</summary>
    public static void Update()
    {
        foreach (var drop in m_MapItemDict.Values) drop.remainTime = MathF.Max(0, drop.remainTime - Clocks.Step);
        if (Clocks.Game - s_ChkPickupInterval < CheckEvery || PlayerDatas.Instance.hero is not { ActorInfo.serverDie: false } hero) return;
        s_ChkPickupInterval = Clocks.Game;
        foreach (var drop in m_MapItemDict.Values)
            if ((UserInputHandler.isTouched || CheckCanPickUp(drop)) && MathUtility.DistanceSqrtXZ(drop.dropItem.At.Position, hero.Pos) < Reach)
                GameNetSystem.Instance.SendToHeroServer(new C0701_tagPickUpItem { MapItemID = (uint)drop.dropID });
    }

    public static bool TryGetItemIdFromInstanceId(int instanceId, out int itemId)
    {
        itemId = m_MapItemDict.GetValueOrDefault(instanceId)?.itemID ?? 0;
        return itemId != 0;
    }

    public static void Release(int dropId) { if (m_MapItemDict.Remove(dropId, out var drop)) DropItem.Reycle(drop.dropItem); }
    public static void ReleaseAll() { foreach (int id in m_MapItemDict.Keys.ToArray()) Release(id); }
}

/// <summary>A thing on the ground, lit by its quality.</summary>
public partial class DropItem : Component
{
    const int Glow = 999996;

    Vexal.UI.HeadUpName? m_Name;
    SFXController? m_Glow;

    public static DropItem? Drop(int itemId, Vector3 position)
    {
        var shown = new TreeObject(nameof(DropItem)).Add<DropItem>();
        shown.At.Position = position;
        shown.m_Glow = SFXPlayUtility.Instance.Play(Glow, shown.At, 1);
        shown.m_Name = Vexal.UI.HeadUpName.RequireHeadUpName(Vexal.UI.HeadUpName.Pattern.FunctionNPC, shown.At, 0.5f,
            CameraController.Instance?.CameraObject);
        shown.m_Name?.SetNPCName(ItemConfig.Get(itemId)?.ItemName ?? "");
        return shown;
    }

    public static void Reycle(DropItem drop)
    {
        if (drop.Live() is not { } shown) return;
        Vexal.UI.HeadUpName.Recycle(shown.m_Name);
        SFXPlayUtility.Instance.Release(shown.m_Glow);
        shown.Owner.Destroy();
    }
}
