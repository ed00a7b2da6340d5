namespace PracticeWorld.Features;

/// <summary>The login, from the first record of a connection until the hero is on his map. The cross-server takes the same steps.</summary>
sealed class Login : Feature
{
    const uint ServerVersion = 1;
    const string ClientVersion = "10.1000.1";
    const byte NoRole = 1, HasRole = 2;
    const byte WrongVersion = 2, LoggedInElsewhere = 110;
    const ushort MaxLevel = 200;

    protected override int Order => -100;

    void Answer(Session session, C0123_tagCClientPackVersion version)
    {
        if (version.Version == ScramblerKeys.Mask) session.Send(new H0101_tagServerPrepared { Version = ServerVersion });
        else session.Kick(WrongVersion);
    }

    void Answer(Session session, C0101_tagCPlayerLogin login)
    {
        var name = UIHelper.ServerStringTrim(login.AccID).Trim();
        if (name == "" || session.Account is not null) return;
        var account = World.Accounts.GetOrCreate(name);
        foreach (var other in World.Sessions.Where(other => other.Account == account && other.Server == session.Server).ToArray())
        {
            other.Kick(LoggedInElsewhere);
            World.OnSessionEnded(other);
        }
        if (session.Server == ServerType.CrossSever && (account.Hero is not { } accountHero || !CrossServer.IsOnCrossServer(accountHero)))
        {
            session.Close();
            return;
        }
        session.Account = account;
        session.Send(new H0115_tagAskClientVersion());
    }

    void Answer(Session session, C010D_tagCClientVersion version)
    {
        if (session.Account is not { } account) return;
        if (version.Version != ClientVersion)
        {
            session.Kick(WrongVersion);
            return;
        }
        if (account.Hero is { } hero && session.Server == ServerType.Main) SendInfo(session, hero);
        session.Send(new H0107_tagShowLoginFrm { Type = account.Hero is null ? NoRole : HasRole });
    }

    void Answer(Session session, C0105_tagCCreateRole request)
    {
        if (session.Account is not { Hero: null } account) return;
        var name = UIHelper.ServerStringTrim(request.Name).Trim();
        if (UIHelper.GetNameError(name) is not null || request.Job is not (1 or 2) || World.Get<HeroRenaming>().IsTaken(name))
        {
            session.Send(new H0105_tagCreateRoleFail());
            return;
        }
        var newHero = account.Hero = new()
        {
            ID = World.Accounts.NewID(), Name = name, Job = request.Job, Created = Clocks.Now, MapID = MapIds.Village,
            X = Place.SpawnPoint(MapIds.Village).CellX, Y = Place.SpawnPoint(MapIds.Village).CellY,
        };
        newHero.StartLevel = newHero.Level = GetStartLevel(account.Name);
        World.ForEachFeature(feature => feature.OnHeroCreated(newHero));
        // Otherwise he would drink those from the gifts of the first levels, which no longer help him.
        if (newHero.StartLevel > 1) World.Get<Packs>().TryAdd(newHero, Loot.GetPotion(newHero), StartPotions);
        World.Save();
        session.Send(new H0132_tagCreateRoleSucess { PlayerID = newHero.ID, PlayerName = newHero.Name });
        SendInfo(session, newHero);
    }

    /// <summary>Number of potions that a hero gets who begins at a higher level.</summary>
    const int StartPotions = 20;

    /// <summary>Accounts with a name like "ann@120" create their heroes at that level. This is for tests and screenshots.</summary>
    static ushort GetStartLevel(string account) =>
        account.LastIndexOf('@') is >= 0 and var atIndex && ushort.TryParse(account.AsSpan(atIndex + 1), out ushort level)
            ? Math.Clamp(level, (ushort)1, MaxLevel) : (ushort)1;

    void Answer(Session session, C0108_tagCRoleLoginAsk request)
    {
        if (request.Type != HasRole || session.Account?.Hero is not { } hero) return;
        // The hero was sent home while his client was connecting.
        if (session.Server == ServerType.CrossSever && !CrossServer.IsOnCrossServer(hero))
        {
            session.Close();
            return;
        }
        session.AttachHero(hero);
        // The server may have been stopped while the hero was in a dungeon.
        if (session.Server == ServerType.Main && !CrossServer.IsOnCrossServer(hero)
            && ServerTables<MapConfig>.Get(hero.MapID) is { MapFBType: not 0 }) Dungeons.ReturnOffline(hero);
        if (session.Server == ServerType.Main) LeaveSpawnPoint(hero);
        SendHero(session, hero);
    }

    /// <summary>New heroes begin at the same point. If another hero is still standing there, the one who logs in is placed beside him.</summary>
    void LeaveSpawnPoint(Hero hero)
    {
        if (CrossServer.IsOnCrossServer(hero) || Place.Of(hero) != Place.SpawnPoint(hero.MapID)) return;
        var freePosition = World.Get<ArrivalPlaces>().FindFree(hero, Place.Of(hero));
        (hero.X, hero.Y) = (freePosition.CellX, freePosition.CellY);
    }

    /// <summary>
    /// Sends all data of the hero. The client then loads his map and reports when it is ready. The cross-server sends only his attributes.
    /// </summary>
    void SendHero(Session session, Hero hero)
    {
        bool isMainServer = session.Server == ServerType.Main;
        hero.IsInWorld = false;
        if (!isMainServer) World.Get<CrossServer>().ConfirmArrival(session, hero);
        // If the hero is on the cross-server, the client gets the place to which he will return, because it takes his home map from this record.
        var position = isMainServer && CrossServer.IsOnCrossServer(hero) ? Dungeons.ReturnPlaceOf(hero) : Place.Of(hero);
        var record = new H0102_tagCDBPlayer
        {
            AccID = session.Account!.Name, PlayerID = hero.ID, PlayerName = hero.Name, Job = hero.Job, LV = hero.Level,
            MapID = position.Map, PosX = position.CellX, PosY = position.CellY,
        };
        World.ForEachFeature(feature => feature.FillRecord(hero, record));
        session.Send(record);
        if (isMainServer) World.ForEachFeature(feature => feature.OnLogin(hero)); else World.Get<HeroHealth>().OnLogin(hero);
        session.Send(new H0109_tagServerPrepareOK());
    }

    /// <summary>
    /// The client requests the full data again after a new hero's first map, and when it returns from the cross-server or from a scene that it
    /// simulated.
    /// </summary>
    void Answer(Session session, CA108_tagCMRefreshMainServerRole request)
    {
        if (session.Hero is { } hero && session == hero.MainSession && !CrossServer.IsOnCrossServer(hero)) SendHero(session, hero);
    }

    /// <summary>Moves the hero to another map, or to another place on this one. Players around him see him disappear.</summary>
    /// <param name="line">The line of a dungeon, which the client needs for its mission data.</param>
    public void Travel(Hero hero, Place to, int line = 0)
    {
        if (hero.MainSession is not { } home) return;
        if (CrossServer.IsOnCrossServer(hero) && to.Map != hero.MapID) { World.Get<CrossServer>().SendHome(hero); return; }
        World.Get<NearbyPlayers>().OnDisconnected(hero);
        bool isSameMap = hero.MapID == to.Map && hero.InstanceId == to.InstanceId;
        // Otherwise the hero would be in his simulated scene again after the next login.
        if (!isSameMap) World.Get<CustomScenes>().Leave(hero);
        // Inside an instance the place must be exact, for example at the start of a duel.
        if (!isSameMap || to.InstanceId == 0) to = World.Get<ArrivalPlaces>().FindFree(hero, to);
        (hero.MapID, hero.X, hero.Y) = (to.Map, to.CellX, to.CellY);
        hero.InstanceId = to.InstanceId;
        if (isSameMap)
        {
            hero.Send(new H0429_tagObjResetPos { ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, PosX = hero.X, PosY = hero.Y });
            World.Get<HeroMovement>().OnMapEntered(hero);
            World.Get<NearbyPlayers>().OnMovedOnMap(hero);
            return;
        }
        hero.IsInWorld = false;
        home.Send(new HA126_tagMCPrepareChangeMap { MapID = hero.MapID, FuncLineID = (ushort)line });
        // The client puts the hero there as soon as it has loaded the map. On a slow connection he would otherwise jump there later.
        hero.SendValue(PlayerDataType.PosX, hero.X);
        hero.SendValue(PlayerDataType.PosY, hero.Y);
        home.Send(new HA127_tagMCStartChangeMap { MapID = hero.MapID, FuncLineID = (ushort)line });
        home.Send(new H0109_tagServerPrepareOK());
    }

    void Answer(Session session, C0107_tagCInitMapOK loaded)
    {
        if (session.Hero is not { } hero || session != (hero.CrossSession ?? hero.MainSession)) return;
        session.Send(new H0401_tagPlayerMapInit { MapID = hero.MapID, PosX = hero.X, PosY = hero.Y });
        session.Send(new H0403_tagPlayerLoginLoadOK());
        // After a disconnect in a duel the client first loads the hero's home map. He is back when it has connected to the cross-server, too.
        if (session.Server == ServerType.Main && CrossServer.IsOnCrossServer(hero)) return;
        hero.IsInWorld = true;
        // A hero in a simulated scene must not see the players and monsters of his map.
        if (!World.Get<CustomScenes>().IsHidden(hero)) World.ForEachFeature(feature => feature.OnMapEntered(hero));
    }

    void Answer(Session session, C0103_tagCPlayerLogOut leave) => session.Close();

    public override void OnDisconnected(Hero hero)
    {
        hero.IsInWorld = false;
        World.Save();
    }

    /// <summary>Sends the data for the role selection screen, and whether the hero is on the cross-server.</summary>
    internal void SendInfo(Session session, Hero hero)
    {
        var info = new H0309_tagPlayerLoginInfo
        {
            PlayerID = hero.ID, PlayerName = hero.Name, Job = hero.Job, LV = hero.Level,
            IP = PracticeServer.Address, Port = (ushort)World.CrossPort, CrossState = (byte)hero.CrossState,
        };
        World.ForEachFeature(feature => feature.FillRecord(hero, info));
        session.Send(info);
    }
}
