using CrossState = GameNetSystem.CrossServerState;

namespace PracticeWorld.Features;

/// <summary>
/// The world behind the second port, where heroes meet people of other servers. A feature calls somebody there; his client logs in a second
/// time, while his line to the game server stays. He comes home by the way out, and whenever one of his two lines is gone.
/// </summary>
sealed class CrossServer : Feature
{
    /// <summary>The client counts three and more as being there.</summary>
    const uint There = 3, AtHome = 0;

    // Whoever loses the line is home again before his place is saved.
    protected override int Order => -200;

    internal static bool Holds(Hero hero) => hero.CrossState == CrossState.Yes;

    /// <param name="dataMap">Whose name the curtain shows.</param>
    internal void Call(Hero hero, Place to, int dataMap)
    {
        if (!Expect(hero, to)) return;
        hero.Send(new HC104_tagMCPrepareEnterCrossServer { DataMapID = (uint)dataMap });
        hero.Send(new HC105_tagMCStartEnterCrossServer());
    }

    /// <summary>He comes by himself: his client knows already that it has to.</summary>
    internal bool Expect(Hero hero, Place to)
    {
        if (Holds(hero) || hero.InstanceId != 0) return false;
        World.Get<NearbyPlayers>().OnDisconnected(hero);
        Dungeons.Remember(hero);
        to = World.Get<ArrivalPlaces>().FindFree(hero, to);
        (hero.MapID, hero.X, hero.Y) = (to.Map, to.CellX, to.CellY);
        (hero.InstanceId, hero.IsInWorld) = (to.InstanceId, false);
        Tell(hero, CrossState.Yes);
        return true;
    }

    internal void Welcome(Session session, Hero hero) => session.Send(Flag(hero, There));

    /// <summary>To where he was called from, alive. His client then asks for everything about him and loads that map.</summary>
    internal void SendHome(Hero hero)
    {
        if (!Holds(hero)) return;
        World.Get<NearbyPlayers>().OnDisconnected(hero);
        if (World.Get<HeroHealth>().IsDead(hero)) World.Get<HeroHealth>().Revive(hero);
        Dungeons.ReturnOffline(hero);
        hero.IsInWorld = false;
        // In this order: a client that already knows of no other server would not leave it.
        hero.MainSession?.Send(Flag(hero, AtHome));
        Tell(hero, CrossState.No);
    }

    static H0418_tagObjInfoRefresh Flag(Hero hero, uint where) =>
        new() { ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, RefreshType = (byte)PlayerDataType.ExAttr5, Value = where };

    void Tell(Hero hero, CrossState state)
    {
        hero.CrossState = state;
        var there = hero.CrossSession;
        if (state != CrossState.Yes) hero.CrossSession = null;
        if (hero.MainSession is { } home) World.Get<Login>().SendInfo(home, hero);
        if (state != CrossState.Yes) there?.Close();
    }

    /// <summary>A hero who was still loading the map stays: his client connects once more by itself.</summary>
    public override void OnCrossServerDisconnected(Hero hero)
    {
        if (!hero.IsInWorld) return;
        if (!World.Get<CrossServerArena>().Awaits(hero)) { SendHome(hero); return; }
        World.Get<NearbyPlayers>().OnDisconnected(hero);
        hero.IsInWorld = false;
    }

    /// <summary>A duel waits for a hero whose connection broke; from everywhere else he goes home.</summary>
    public override void OnDisconnected(Hero hero) { if (!World.Get<CrossServerArena>().Awaits(hero)) SendHome(hero); }

    void Answer(Hero hero, CC104_tagCMExitCrossRealm exit) => SendHome(hero);

    /// <summary>There he speaks to somebody by another request. It means the same.</summary>
    void Answer(Hero hero, CC106_tagCMCrossNPCTalk talk) => World.Handle(hero, new C0801_tagCNPCTalk { NPCID = talk.ObjID, PosX = talk.PosX, PosY = talk.PosY });

    /// <summary>His client could not get there.</summary>
    void Answer(Session session, CC003_tagCGForceQuitCrossState quit) { if (session.Hero is { } hero) SendHome(hero); }
}
