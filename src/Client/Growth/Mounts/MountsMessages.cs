using Vexal.UI;

/// <summary>The level that all mounts share, the food eaten since then, and the unlocked mounts as bits.</summary>
public class HA301_tagTrainHorseData : GameNetPackBasic
{
    [BYTE] public byte LV;
    [DWORD] public uint EatItemCount, SkinPlusState;
}

public class DTCA301_tagTrainHorseData : DtcBasic<HA301_tagTrainHorseData>
{
    public override void Done(HA301_tagTrainHorseData record) => MountModel.Instance.MountHA301(record);
}

/// <summary>Unlocks a mount. HorseID is its id in <see cref="HorseSkinPlusConfig"/>.</summary>
[Wrapped(0x03FE)]
public class CA501_tagPlayerActivateHorse : GameNetPackBasic
{
    [DWORD] public uint HorseID;
}

/// <summary>Chooses the mount to ride: by mount level (ChooseType 1), or by the mount's bit (2).</summary>
[Wrapped(0x03FE)]
public class CA502_tagPlayerChooseHorse : GameNetPackBasic
{
    [BYTE] public byte ChooseType, LVID;
}

/// <summary>Feeds the mounts. They share one level.</summary>
[Wrapped(0x03FE)]
public class CA527_tagCMHorseUp : GameNetPackBasic
{
    [WORD] public ushort UseItemCnt;
    [BYTE] public byte IsAutoBuy;
}

/// <summary>A player mounts or dismounts.</summary>
public class H0428_tagPlayerRideHorse : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Ride;
}

/// <summary>A player mounts or dismounts. The hero only does so after the server has confirmed the request.</summary>
public partial class DTC0428_tagPlayerRideHorse : DtcBasic<H0428_tagPlayerRideHorse>
{
    const byte MountFlag = 1;
    const int RidingFunction = FuncIds.Mounts;

    static MountModel MountData => MountModel.Instance;

    public override void Done(H0428_tagPlayerRideHorse ride)
    {
        if (PlayerDatas.Instance.hero is not { } hero) return;
        bool isMounting = ride.Ride == MountFlag;
        if (ride.PlayerID != PlayerDatas.Instance.PlayerId) { (GAMgr.Instance.GetBySID(ride.PlayerID) as GA_Player)?.OnHorse(isMounting); return; }
        if (isMounting && MountData._HorseIDNow == "") return;
        if (isMounting && hero.MovingState != E_MovingState.Ride && !CanMount(hero))
        {
            // Since the request the hero has begun to fight or to gather.
            SendRide(false);
            return;
        }
        hero.OnHorse(isMounting);
        MountData.HorseRidingBool = isMounting;
    }

    /// <summary>Requests mounting or dismounting, if the hero can do so now.</summary>
    public static void Send_tagPlayerRideHorse(bool ride)
    {
        if (PlayerDatas.Instance.hero is not { } hero || !(ride ? CanMount(hero) : hero.MovingState == E_MovingState.Ride)) return;
        if (MountData._HorseIDNow != "" && FuncOpen.Instance.IsFuncOpen(RidingFunction)) SendRide(ride);
    }

    static void SendRide(bool ride) => GameNetSystem.Instance.SendInfo(new C0309_tagCRideHorse { Ride = ride ? MountFlag : (byte)0 });

    /// <summary>After a reconnect the hero is still on his mount. The server has to know it, so that other players see it.</summary>
    internal static void SendRiding()
    {
        if (PlayerDatas.Instance.hero is { MovingState: E_MovingState.Ride }) SendRide(true);
    }

    static bool CanMount(GA_Hero hero) => MapConfig.Get(PlayerDatas.Instance.baseData.MapID) is { CanRide: not 0 }
        && !GA_Hero.s_MapSwitching && !ClientDungeonStageUtility.isClientDungeon
        && hero is { MovingState: not E_MovingState.Ride, IsPolyMorph: false, IsRushing: false } && !hero.IsCollect()
        && (hero.IsIdle() || hero.IsRun());
}

/// <summary>The server has dismounted a player.</summary>
public class H0433_tagDownHorse : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [WORD] public ushort PosX, PosY;
}

public class DTC0433_tagDownHorse : DtcBasic<H0433_tagDownHorse>
{
    public override void Done(H0433_tagDownHorse record) => MountModel.Instance.HorseRidingBool = false;
}

/// <summary>Requests mounting or dismounting.</summary>
public class C0309_tagCRideHorse : GameNetPackBasic
{
    [BYTE] public byte Ride;
}
