using CrossState = GameNetSystem.CrossServerState;

namespace PracticeWorld.Features;

/// <summary>
/// The cross-server on the second port, where heroes meet players of other servers. A feature sends a hero there. His client then opens a second
/// connection and keeps the first one. He returns when he leaves, or when one of the connections is lost.
/// </summary>
sealed class CrossServer : Feature
{
    /// <summary>The client treats values of 3 and more as being on the cross-server.</summary>
    const uint OnCrossServer = 3, OnOwnServer = 0;

    // Must run before positions are saved: a disconnected player is moved back first.
    protected override int Order => -200;

    internal static bool IsOnCrossServer(Hero hero) => hero.CrossState == CrossState.Yes;

    /// <param name="dataMap">Id of the dungeon whose name the loading screen shows.</param>
    internal void SendHero(Hero hero, Place to, int dataMap)
    {
        if (!PrepareArrival(hero, to)) return;
        hero.Send(new HC104_tagMCPrepareEnterCrossServer { DataMapID = (uint)dataMap });
        hero.Send(new HC105_tagMCStartEnterCrossServer());
    }

    /// <summary>Prepares the hero's place on the cross-server. The client already knows that it has to connect there.</summary>
    internal bool PrepareArrival(Hero hero, Place to)
    {
        if (IsOnCrossServer(hero) || hero.InstanceId != 0) return false;
        // The client reports the end of a conversation while the hero is on no map, so the server ignores that report.
        World.Get<CustomScenes>().Leave(hero);
        World.Get<NearbyPlayers>().OnDisconnected(hero);
        Dungeons.SaveReturnPosition(hero);
        to = World.Get<ArrivalPlaces>().FindFree(hero, to);
        (hero.MapID, hero.X, hero.Y) = (to.Map, to.CellX, to.CellY);
        (hero.InstanceId, hero.IsInWorld) = (to.InstanceId, false);
        SetState(hero, CrossState.Yes);
        return true;
    }

    internal void ConfirmArrival(Session session, Hero hero) => session.Send(CreateStateRecord(hero, OnCrossServer));

    /// <summary>
    /// Returns the hero to his previous place, alive. The client then requests his full data and loads that map. If it is still on the way to the
    /// cross-server, it finds the connection closed and logs in at home.
    /// </summary>
    internal void SendHome(Hero hero)
    {
        if (!IsOnCrossServer(hero)) return;
        World.Get<NearbyPlayers>().OnDisconnected(hero);
        if (World.Get<HeroHealth>().IsDead(hero)) World.Get<HeroHealth>().Revive(hero);
        Dungeons.ReturnOffline(hero);
        hero.IsInWorld = false;
        // This order is necessary: a client that no longer knows about the cross-server would not leave it.
        hero.MainSession?.Send(CreateStateRecord(hero, OnOwnServer));
        SetState(hero, CrossState.No);
    }

    static H0418_tagObjInfoRefresh CreateStateRecord(Hero hero, uint value) =>
        new() { ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, RefreshType = (byte)PlayerDataType.ExAttr5, Value = value };

    void SetState(Hero hero, CrossState state)
    {
        hero.CrossState = state;
        var crossSession = hero.CrossSession;
        if (state != CrossState.Yes) hero.CrossSession = null;
        if (hero.MainSession is { } home) World.Get<Login>().SendInfo(home, hero);
        if (state != CrossState.Yes) crossSession?.Close();
    }

    /// <summary>A hero who was still loading the map stays, because his client connects again by itself.</summary>
    public override void OnCrossServerDisconnected(Hero hero)
    {
        if (!hero.IsInWorld) return;
        if (!World.Get<CrossServerArena>().CanReconnect(hero)) { SendHome(hero); return; }
        World.Get<NearbyPlayers>().OnDisconnected(hero);
        hero.IsInWorld = false;
    }

    /// <summary>A disconnected hero returns to his own server, except during a duel that waits for him.</summary>
    public override void OnDisconnected(Hero hero) { if (!World.Get<CrossServerArena>().CanReconnect(hero)) SendHome(hero); }

    void Answer(Hero hero, CC104_tagCMExitCrossRealm exit) => SendHome(hero);

    /// <summary>On the cross-server the client uses another record for talking to NPCs, with the same meaning.</summary>
    void Answer(Hero hero, CC106_tagCMCrossNPCTalk talk) =>
        World.Handle(hero, new C0801_tagCNPCTalk { NPCID = talk.ObjID, PosX = talk.PosX, PosY = talk.PosY });

    /// <summary>The client could not connect to the cross-server.</summary>
    void Answer(Session session, CC003_tagCGForceQuitCrossState quit) { if (session.Hero is { } hero) SendHome(hero); }
}
