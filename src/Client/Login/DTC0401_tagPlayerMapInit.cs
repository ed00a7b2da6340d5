public class H0401_tagPlayerMapInit : GameNetPackBasic
{
    [DWORD] public uint MapID;
    [WORD] public ushort PosX, PosY;
}

/// <summary>The place on the map that the server has just put the hero on.</summary>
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
            DTC0102_tagCDBPlayer.FollowWithTravel(hero);
            // Until then a script says where he stands; in a room of his own the server has never seen him.
            if (PreFightMission.Instance.IsFinished() && !ClientDungeonStageUtility.isClientDungeon && !AdventureStage.IsInAdventureStage)
                Place(hero, init.PosX, init.PosY);
        }
        data.maliciousAtkPlayer.Clear();
        Signals.RaiseEach(OnMapInitEvent);
    }

    /// <summary>Where nobody can stand, he comes to the nearest place where one can, however far: the server has him there too.</summary>
    internal static void Place(GActorFight hero, ushort x, ushort y)
    {
        const float Anywhere = 10000;
        var wanted = GActor.ToWorld(x, y);
        hero.InitBornPos(x, y);
        if (WalkMap.IsOpen && !GActor.TryGetValidPos(wanted, out _))
            hero.Pos = GActor.OnGround(WalkMap.Nearest(wanted, Anywhere, out var near) ? near with { Y = hero.Pos.Y } : wanted);
        // Where the scene stays as it is, nobody else would tell his pet.
        if (hero is GA_Hero { petSid: not 0 and var pet } && GAMgr.Instance.GetBySID(pet) is GA_Pet friend) friend.Pos = hero.Pos;
    }

    static void HideLineChange(BossFakeLineUtility lines)
    {
        lines.showFakeLine = lines.makeFakeLineTimes > 0;
        lines.makeFakeLineTimes--;
    }
}
