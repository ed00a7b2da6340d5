using Newtonsoft.Json.Linq;
using Vexal.UI;

// Records about what players do and wear, as far as others can see it.

/// <summary>Knows which players sit in meditation.</summary>
public partial class PlayerSitHandler : Singleton<PlayerSitHandler>
{
    public const byte SitsDown = 0, StandsUp = 1;

    public bool isSit { get; set; }

    /// <summary>Last received state by player id. Null until the first player has sat down.</summary>
    public Dictionary<uint, byte>? playerSitDict { get; private set; }

    internal void Clear() => playerSitDict = null;
    /// <summary>Called when a player comes into view who isn't sitting. He may have stood up while the hero couldn't see him.</summary>
    internal void OnPlayerAppearedStanding(uint player) => playerSitDict?.Remove(player);

    public void ReceivePackage(H0411_tagPlayerSit sit)
    {
        (playerSitDict ??= [])[sit.PlayerID] = sit.Type;
        if (GAMgr.Instance.GetBySID(sit.PlayerID) is not GActorPlayerBase player) return;
        if (sit.Type == StandsUp) player.IdleImmediate();
        if (sit.Type != SitsDown) return;
        (player as GA_Player)?.StopMoveToPosition();
        player.Dazuo();
    }
}

/// <summary>Type is 0 when the player sits down to meditate, and 1 when the player stands up.</summary>
public class H0411_tagPlayerSit : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Type;
}

public class DTC0411_tagPlayerSit : DtcBasic<H0411_tagPlayerSit>
{
    public override void Done(H0411_tagPlayerSit sit)
    {
        PlayerSitHandler.Instance.ReceivePackage(sit);
        FairyFeastModel.Instance.UpdateTransmitState(sit);
    }
}

/// <summary>Values of <see cref="ItemConfig.EquipPlace"/>: the slots whose items other players can see.</summary>
static class EquipSlots
{
    internal const int Weapon = 1, Secondary = 2, FirstOfSuit = 3, Clothes = 4, LastOfSuit = 7, Wing = 13, Guard = 14, Mount = 19,
        FashionWeapon = 20, FashionClothes = 21, FashionSecondary = 22;

    /// <summary>Key of the awakened form in the data of a mount item.</summary>
    const string AwakeningKey = "210";

    /// <summary>Returns the awakened form of a mount, or -1 if the data have none.</summary>
    internal static int ReadAwakening(string? userData) =>
        RecordReading.TryParse(UIHelper.ServerStringTrim(userData)) is JObject data && data[AwakeningKey] is JArray { Count: > 0 } shapes
            && Numbers.TryRead($"{shapes[0]}", out int shape) ? shape : -1;
}

public class H0413_tagPlayerChangeEquip : GameNetPackBasic
{
    [DWORD] public uint PlayerID, EquipID;
    [BYTE] public byte EquipIndex, ItemStarLV, HoleCount, StoneCount;
    [DWORD] public uint UserDataLen;
    [Chars(nameof(UserDataLen))] public string UserData;
}

public class DTC0413_tagPlayerChangeEquip : DtcBasic<H0413_tagPlayerChangeEquip>
{
    public override void Done(H0413_tagPlayerChangeEquip record)
    {
        if (GAMgr.Instance.GetBySID(record.PlayerID) is not GActorPlayerBase player || ItemConfig.Get((int)record.EquipID) is not { } item) return;
        player.PutonEquip(record.EquipID);
        switch (item.EquipPlace)
        {
            case EquipSlots.Guard: player.SwitchGuard(record.EquipID); if (player is GA_Player other) other.serverGuardId = record.EquipID; break;
            case EquipSlots.Mount: ChangeMount(player, record); break;
            case var slot: ShowEquipment(player, record.EquipID, slot); break;
        }
    }

    /// <param name="itemId">Item id; 0 if the slot is now empty.</param>
    internal static void ShowEquipment(GActorPlayerBase player, uint itemId, int slot)
    {
        switch (slot)
        {
            case EquipSlots.Wing: player.SwitchWing(itemId); break;
            case EquipSlots.Weapon or EquipSlots.FashionWeapon: player.SwitchWeapon(itemId, slot); break;
            case EquipSlots.Secondary or EquipSlots.FashionSecondary: player.SwitchSecondary(itemId, slot); break;
            case EquipSlots.Clothes or EquipSlots.FashionClothes: player.SwitchClothes(itemId, slot); break;
        }
        if (slot is >= EquipSlots.FirstOfSuit and <= EquipSlots.LastOfSuit) player.SyncSuitEffect(true);
    }

    static void ChangeMount(GActorPlayerBase player, H0413_tagPlayerChangeEquip record)
    {
        player.ActorInfo.horseItemID = record.EquipID;
        if (EquipSlots.ReadAwakening(record.UserData) is >= 0 and int shape) player.horseAwakeId = shape;
        if (player.MovingState != E_MovingState.Ride) return;
        player.OnHorse(false);
        player.OnHorse(true);
    }
}

public class H0415_tagPlayerUnEquipItem : GameNetPackBasic
{
    [DWORD] public uint PlayerID, EquipID;
    [BYTE] public byte EquipIndex;
}

public class DTC0415_tagPlayerUnEquipItem : DtcBasic<H0415_tagPlayerUnEquipItem>
{
    public override void Done(H0415_tagPlayerUnEquipItem record)
    {
        if (GAMgr.Instance.GetBySID(record.PlayerID) is not GActorPlayerBase player
            || ItemConfig.Get((int)record.EquipID) is not { EquipPlace: var slot })
            return;
        player.TakeoffEquip(slot);
        if (slot != EquipSlots.Guard) { DTC0413_tagPlayerChangeEquip.ShowEquipment(player, 0, slot); return; }
        player.SwitchGuard(0);
        if (player is GA_Player other) other.serverGuardId = 0;
    }
}

public class H0436_tagPlayerFamilyNameRefresh : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte FamilyNameLen;
    [Chars(nameof(FamilyNameLen))] public string FamilyName;
}

public class DTC0436_tagPlayerFamilyNameRefresh : DtcBasic<H0436_tagPlayerFamilyNameRefresh>
{
    /// <summary>Raised with a player's id and the new name of that player's guild.</summary>
    public static event Action<uint, string>? familyNameRefreshEvent;

    public override void Done(H0436_tagPlayerFamilyNameRefresh record)
    {
        Signals.RaiseEach(familyNameRefreshEvent, record.PlayerID, UIHelper.FormatPlayerText(record.FamilyName));
        if (record.PlayerID == PlayerDatas.Instance.PlayerId) PlayerDatas.Instance.baseData.FamilyName = record.FamilyName;
        if (GAMgr.Instance.GetBySID(record.PlayerID) is not GActorPlayerBase player) return;
        player.ActorInfo.familyName = record.FamilyName;
        player.RequestName();
    }
}

/// <summary>The title that a player wears.</summary>
public class H0439_tagPlayerChangeDienstgrad : GameNetPackBasic
{
    [DWORD] public uint PlayerID, GradID;
}

public class DTC0439_tagPlayerChangeDienstgrad : DtcBasic<H0439_tagPlayerChangeDienstgrad>
{

    /// <summary>Raised with a player's id and the id of the new title.</summary>
    public static event Action<uint, uint>? playerDienstgradChangeEvent;

    public override void Done(H0439_tagPlayerChangeDienstgrad title)
    {
        if (title.PlayerID == PlayerDatas.Instance.PlayerId) TitleModel.Instance.OnRoleTitleRefresh(title);
        Signals.RaiseEach(playerDienstgradChangeEvent, title.PlayerID, title.GradID);
        if (GAMgr.Instance.GetBySID(title.PlayerID) is GActorPlayerBase player)
            player.SwitchTitle(PlayerDatas.Instance.baseData.MapID == MapIds.OldBattlefield ? 0 : title.GradID);
    }
}
