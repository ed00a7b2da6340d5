public class H0401_tagPlayerMapInit : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort PosX, PosY;
}

/// <summary>Puts the hero at the position that the server has sent for this map.</summary>
public partial class DTC0401_tagPlayerMapInit : DtcBasic<H0401_tagPlayerMapInit>
{
    public static event Action? OnMapInitEvent;

    public override void Done(H0401_tagPlayerMapInit init)
    {
        var data = PlayerDatas.Instance;
        (data.baseData.PosX, data.baseData.PosY) = (init.PosX, init.PosY);
        HideLineChange(BossFakeLineUtility.Instance);
        if (data.hero is { } hero)
        {
            DTC0102_tagCDBPlayer.SubscribeTravelUtility(hero);
            // During the opening scene a script decides the hero's position. In client-side dungeons the server doesn't know it.
            if (PreFightMission.Instance.IsFinished() && !ClientDungeonStageUtility.isClientDungeon && !AdventureStage.IsInAdventureStage)
                MoveToMapPosition(hero, init.PosX, init.PosY);
        }
        data.maliciousAtkPlayer.Clear();
        Signals.RaiseEach(OnMapInitEvent);
    }

    /// <summary>
    /// If nobody can stand at the position, the hero is put at the nearest place where he can, however far away it is. The server does the same.
    /// </summary>
    internal static void MoveToMapPosition(GActorFight hero, ushort x, ushort y)
    {
        const float Anywhere = 10000;
        var position = GActor.ToWorld(x, y);
        hero.InitBornPos(x, y);
        if (WalkMap.IsOpen && !GActor.TryGetValidPos(position, out _))
            hero.Pos = GActor.SnapToGround(WalkMap.FindNearest(position, Anywhere, out var walkable) ? walkable with { Y = hero.Pos.Y } : position);
        // The pet has to be moved here as well, because the map isn't loaded again.
        if (hero is GA_Hero { petSid: not 0 and var pet } && GAMgr.Instance.GetBySID(pet) is GA_Pet petActor) petActor.Pos = hero.Pos;
    }

    static void HideLineChange(BossFakeLineUtility lines)
    {
        lines.showFakeLine = lines.makeFakeLineTimes > 0;
        lines.makeFakeLineTimes--;
    }
}
