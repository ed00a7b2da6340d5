using Newtonsoft.Json.Linq;
using Vexal.UI;
using Setting = HangUpSetModel.HangUpAutoBoolType;

// To whom drops belong, and which of them the hero picks up automatically, depending on the player's settings.
public static partial class DropItemManager
{
    const int PlayerOwner = 1, TeamOwner = 2, FactionOwner = 5, ListedOwners = 6, GuildOwner = 7;
    const int Coins = 43, Experience = 1, Gem = ItemTypes.Gem, Task = 7;

    /// <summary>True while the hero is on his way to a quest, so that he doesn't stop for drops.</summary>
    public static bool StopMissionPickup { get; set; }

    static bool IsOwner(int kind, uint id, JObject? data)
    {
        var hero = PlayerDatas.Instance;
        return kind switch
        {
            PlayerOwner => id == hero.PlayerId,
            TeamOwner => id == TeamModel.Instance.myTeam.teamId,
            FactionOwner => id == hero.baseData.faction,
            ListedOwners => (data?[Owners] as JArray)?.Any(one => one.ToString() == $"{hero.PlayerId}") == true,
            GuildOwner => id == hero.baseData.FamilyId,
            _ => true,
        };
    }

    /// <summary>On open maps the hero doesn't walk farther than this to a drop.</summary>
    const float MaxWalkToDropDistance = 12;

    /// <summary>Seconds after which the hero gives up a drop that he can't get.</summary>
    const float GiveUpSeconds = 3;

    /// <summary>Finds the nearest drop that belongs to the hero and that the player's settings allow.</summary>
    public static bool HandupTryGetHeroItem(out DropObject drop)
    {
        drop = null!;
        if (PlayerDatas.Instance.hero is not { } hero) return false;
        float nearest = hero.IsDungeon() ? float.MaxValue : MaxWalkToDropDistance * MaxWalkToDropDistance;
        foreach (var candidate in m_MapItemDict.Values)
        {
            float distanceSquared = MathUtility.DistanceSqrtXZ(candidate.dropItem.Place, hero.Pos);
            if (distanceSquared < nearest && candidate.waitedSeconds < GiveUpSeconds && CheckCanPickUp(candidate, true))
                (drop, nearest) = (candidate, distanceSquared);
        }
        return drop is not null;
    }

    /// <summary>True if the drop belongs to the hero, fits into his bag, and is allowed by the player's settings.</summary>
    /// <param name="isNotify">Shows a tip if the drop belongs to another player.</param>
    public static bool CheckCanPickUp(DropObject drop, bool isNotify)
    {
        if (!IsOwner(drop.ownerType, drop.ownerID, drop.userData)) { TipOthersItem(drop.dropID, isNotify); return false; }
        if (ItemConfig.Get(drop.itemID) is not { } item) return false;
        return HasRoom(item) && PlayerDatas.Instance.hero is { } hero && (!hero.aiHandler.IsAuto() || IsSettingOn(Setting.isAutoDrop))
            && IsWanted(item);
    }

    /// <summary>True if the item fits into the bag. In a full bag, coins only fit if they can join others.</summary>
    static bool HasRoom(ItemConfig item)
    {
        if (item.Type == Experience) return true;
        var packs = PackModel.Instance;
        return packs.GetEmptyGridCount(PackType.Item) > 0
            || item.Type == Coins && packs.GetItemsById(PackType.Item, item.ID)?.Exists(stack => stack.count < item.PackCount) == true;
    }

    /// <summary>Shows the tip at most once a second for each drop.</summary>
    public static void TipOthersItem(int id, bool isNotify)
    {
        if (!m_MapItemDict.TryGetValue(id, out var drop) || Clocks.Real - drop.lastTipTime <= 1) return;
        drop.lastTipTime = Clocks.Real;
        if (isNotify) SysNotifyMgr.Instance.ShowTip("OpenHazyRegionError_5");
    }

    static bool IsSettingOn(Setting setting) => HangUpSetModel.Instance.GetBool(setting);

    internal static bool IsWanted(ItemConfig item)
    {
        if (item.IsPlainEquipment) return IsSettingOn(Setting.whiteEquip);
        if (item.Type is >= 101 and <= 107) return item.ItemColor >= 3 && IsSettingOn(Setting.purpleEquip);
        if (item.Type is >= 109 and <= 112 && IsSettingOn(Setting.necklaces) || item.Type == Gem && IsSettingOn(Setting.gem) || item.Type == Coins
            && IsSettingOn(Setting.coins)) return true;
        bool isPotion = GeneralDefine.ImportantItemType.Contains(item.Type) && GeneralDefine.ImportantItemID.Contains(item.ID);
        return isPotion && IsSettingOn(Setting.drug) || item.Type is not (Task or Gem or Coins) && IsSettingOn(Setting.other);
    }
}
