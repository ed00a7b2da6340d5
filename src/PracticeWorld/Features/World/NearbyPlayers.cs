namespace PracticeWorld.Features;

/// <summary>Shows heroes on the same map to each other, with their movement, equipment and changes.</summary>
sealed class NearbyPlayers : Feature
{
    /// <summary>Simulated players have health in proportion to their power.</summary>
    internal const uint HealthPerPower = 2;
    const ushort MillisecondsPerCell = 100;
    const byte SittingState = 1, RidingState = 2;
    const double UpdateSeconds = 0.25;

    /// <summary>Values of a hero that other players see, except his equipment.</summary>
    readonly record struct Appearance(uint Health, uint MaxHealth, ushort Level, uint ShowSwitch, int Realm, uint Team);

    sealed class SeenPlayer
    {
        internal Appearance Appearance;
        internal HashSet<uint> Equipment = [];
    }

    readonly Dictionary<uint, SeenPlayer> lastSent = [];
    double nextUpdate;

    // Must run before other features move a disconnected hero, so that he disappears where the others see him.
    protected override int Order => -300;

    IEnumerable<Hero> GetOthers(Hero hero) => World.HeroesOn(Place.Of(hero)).Where(one => one != hero);
    SeenPlayer GetLastSent(Hero hero) => lastSent.TryGetValue(hero.ID, out var known) ? known : lastSent[hero.ID] = new();
    void SendToOthers(Hero hero, GameNetPackBasic record) { foreach (var other in GetOthers(hero)) other.Send(record); }

    public override void OnMapEntered(Hero hero)
    {
        lastSent[hero.ID] = new() { Appearance = GetAppearance(hero), Equipment = [.. Packs.GetVisibleEquipment(hero)] };
        foreach (var other in GetOthers(hero))
        {
            Show(other, hero);
            Show(hero, other);
        }
    }

    void Show(Hero viewer, Hero shownHero)
    {
        var record = CreatePlayerRecord(shownHero.ID, shownHero.Name, shownHero.Job, shownHero.Level, 0, MillisecondsPerCell, Place.Of(shownHero),
            Packs.GetVisibleEquipment(shownHero));
        var heroHealth = World.Get<HeroHealth>();
        (record.HP, record.MaxHP, record.IsAlive) =
            (heroHealth.GetHealth(shownHero), (uint)heroHealth.GetAttributes(shownHero)[HeroAttributes.Health],
            (byte)(heroHealth.IsDead(shownHero) ? 0 : 1));
        (record.CurDienstgradID, record.OfficialRank) = (Titles.GetShownTitle(shownHero), (byte)Realms.GetRealm(shownHero));
        (record.TeamID, record.Faction) = (World.Get<Teams>().GetTeamId(shownHero), shownHero.Side);
        record.PlayerState = World.Get<Mounts>().IsRiding(shownHero) ? RidingState
            : World.Get<GuildFeast>().IsSitting(shownHero) ? SittingState : (byte)0;
        record.EquipShowSwitch = EquipSuits.GetShowSwitch(shownHero);
        if (World.Get<Guilds>().GetGuild(shownHero) is { } guild)
            (record.FamilyID, record.FamilyName, record.FamilyMemberLV) = (guild.Id, guild.Name, guild.GetMember(shownHero.ID)!.Duty);
        viewer.Send(record);
        World.Get<Statuses>().Show(viewer, shownHero.ID);
    }

    internal static H0434_tagAreaPlayerAppearEx CreatePlayerRecord(uint id, string name, byte job, ushort level, uint power,
        ushort millisecondsPerCell, Place at, IEnumerable<uint> equipment) => new()
    {
        PlayerID = id, PlayerName = name, Job = job, LV = level, OfficialRank = (byte)Realms.GetRealmAtLevel(level),
        HP = power * HealthPerPower, MaxHP = power * HealthPerPower, IsAlive = 1, IsVisible = 1, Speed = millisecondsPerCell,
        PosX = at.CellX, PosY = at.CellY,
        EquipInfo = [.. equipment.Select(static item => new H0434_tagAreaPlayerAppearEx.tagEquipInfo { ItemID = item })],
    };

    Appearance GetAppearance(Hero hero) =>
        new(World.Get<HeroHealth>().GetHealth(hero), World.Get<HeroHealth>().MaxHealth(hero), hero.Level, EquipSuits.GetShowSwitch(hero),
            Realms.GetRealm(hero), World.Get<Teams>().GetTeamId(hero));

    /// <summary>Sends the values of a hero that have changed to the players around him.</summary>
    public override void OnUpdate(double seconds)
    {
        if (Clocks.ExactReal < nextUpdate) return;
        nextUpdate = Clocks.ExactReal + UpdateSeconds;
        foreach (var hero in World.Heroes)
        {
            var (sent, now) = (GetLastSent(hero), GetAppearance(hero));
            if (sent.Appearance == now) continue;
            var before = sent.Appearance;
            sent.Appearance = now;
            if (now.MaxHealth != before.MaxHealth) SendValueToOthers(hero, PlayerDataType.MaxHP, now.MaxHealth);
            if (now.Level != before.Level) SendValueToOthers(hero, PlayerDataType.LV, now.Level);
            if (now.Health != before.Health) SendValueToOthers(hero, PlayerDataType.HP, now.Health);
            if (now.ShowSwitch != before.ShowSwitch) SendValueToOthers(hero, PlayerDataType.EquipShowSwitch, now.ShowSwitch);
            if (now.Realm != before.Realm) SendValueToOthers(hero, PlayerDataType.RealmLevel, (uint)now.Realm);
            if (now.Team != before.Team) SendValueToOthers(hero, PlayerDataType.TeamID, now.Team);
        }
    }

    void SendValueToOthers(Hero hero, PlayerDataType type, uint value) =>
        SendToOthers(hero, new H0418_tagObjInfoRefresh { ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, RefreshType = (byte)type,
            Value = value });

    /// <summary>Shows changed equipment to all players nearby and to the hero himself.</summary>
    internal void OnEquipmentChanged(Hero hero)
    {
        var (sent, now) = (GetLastSent(hero), Packs.GetVisibleEquipment(hero).ToHashSet());
        var slots = now.Select(GetSlot).ToHashSet();
        foreach (uint removed in sent.Equipment.Except(now)) if (!slots.Contains(GetSlot(removed)))
            SendToAll(new H0415_tagPlayerUnEquipItem { PlayerID = hero.ID, EquipID = removed });
        foreach (uint added in now.Except(sent.Equipment))
            SendToAll(new H0413_tagPlayerChangeEquip { PlayerID = hero.ID, EquipID = added, UserData = "{}" });
        sent.Equipment = now;

        void SendToAll(GameNetPackBasic record)
        {
            hero.Send(record);
            SendToOthers(hero, record);
        }

        static int GetSlot(uint item) => ServerTables<ItemConfig>.Get((int)item)?.EquipPlace ?? 0;
    }

    internal static H0501_tagObjMove CreateMoveRecord(uint id, ushort millisecondsPerCell, Place from, Place to) => new()
    {
        ObjID = id, ObjType = (byte)GameObjType.gotPlayer, Speed = millisecondsPerCell, StartPosX = from.CellX, StartPosY = from.CellY,
        DestPosX = to.CellX, DestPosY = to.CellY,
    };

    public void OnMoved(Hero hero, Place from) => SendToOthers(hero, CreateMoveRecord(hero.ID, MillisecondsPerCell, from, Place.Of(hero)));

    /// <summary>Forwards the client's own position, which is more exact than server cells. The server has checked it before.</summary>
    internal void OnWalked(Hero hero, CB409_tagCMPyMove move) => SendToOthers(hero, new HB40A_tagMCPYPlayerMove
    {
        ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, Speed = MillisecondsPerCell, MoveType = move.MoveType, Dir = move.Dir,
        ClientPosX = move.ClientPosX, ClientPosY = move.ClientPosY, SeverPosX = move.SeverPosX, SeverPosY = move.SeverPosY,
    });

    internal void OnDashed(Hero hero) => SendToOthers(hero, new HB402_tagMCRush { ID = hero.ID, PosX = hero.X, PosY = hero.Y });
    internal void OnJumped(Hero hero) => SendToOthers(hero, new HB414_tagMCMoveByType { ID = hero.ID, PosX = hero.X, PosY = hero.Y });

    /// <summary>Called when the hero disconnects or changes the map. His pet and helpers disappear with him.</summary>
    public override void OnDisconnected(Hero hero)
    {
        foreach (var other in GetOthers(hero)) Hide(other, hero);
        World.Get<Summons>().OnDisconnected(hero);
    }

    void Hide(Hero viewer, Hero hiddenHero)
    {
        viewer.Send(new H0405_tagPlayerDisappear { Players = [hiddenHero.ID] });
        if (World.Get<Pets>().GetObjectId(hiddenHero) is { } pet) viewer.Send(new H0407_tagNPCDisappear { NPCID = [pet] });
    }

    /// <summary>The hero and the players around him no longer see each other.</summary>
    internal void Separate(Hero hero)
    {
        foreach (var other in GetOthers(hero)) Hide(hero, other);
        OnDisconnected(hero);
    }

    /// <summary>The hero was moved to another place on the same map.</summary>
    internal void OnMovedOnMap(Hero hero)
    {
        OnMapEntered(hero);
        World.Get<Pets>().OnMapEntered(hero);
    }
}
