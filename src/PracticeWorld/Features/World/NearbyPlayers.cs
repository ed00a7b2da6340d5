namespace PracticeWorld.Features;

/// <summary>Shows heroes on the same map to each other, with their movement, equipment and changes.</summary>
sealed class NearbyPlayers : Feature
{
    const ushort Run = 100;
    const byte Riding = 2;
    const double LookEvery = 0.25;

    /// <summary>Values of a hero that other players see, except his equipment.</summary>
    readonly record struct Appearance(uint Health, uint MaxHealth, ushort Level, uint Shine);

    sealed class SeenPlayer
    {
        internal Appearance Face;
        internal HashSet<uint> Worn = [];
    }

    readonly Dictionary<uint, SeenPlayer> sights = [];
    double looks;

    // Must run before other features move a disconnected hero, so that he disappears where the others see him.
    protected override int Order => -300;

    IEnumerable<Hero> Others(Hero hero) => World.HeroesOn(Place.Of(hero)).Where(one => one != hero);
    SeenPlayer SightOf(Hero hero) => sights.TryGetValue(hero.ID, out var known) ? known : sights[hero.ID] = new();
    void Tell(Hero hero, GameNetPackBasic record) { foreach (var other in Others(hero)) other.Send(record); }

    public override void OnMapEntered(Hero hero)
    {
        sights[hero.ID] = new() { Face = AppearanceOf(hero), Worn = [.. Packs.WornBy(hero)] };
        foreach (var other in Others(hero))
        {
            Show(other, hero);
            Show(hero, other);
        }
    }

    void Show(Hero to, Hero who)
    {
        var seen = Appears(who.ID, who.Name, who.Job, who.Level, 0, Run, Place.Of(who), Packs.WornBy(who));
        var life = World.Get<HeroHealth>();
        (seen.HP, seen.MaxHP, seen.IsAlive) = (life.HealthOf(who), (uint)life.AttributesOf(who)[HeroAttributes.Health], (byte)(life.IsDead(who) ? 0 : 1));
        seen.CurDienstgradID = Titles.WornBy(who);
        (seen.TeamID, seen.Faction) = (World.Get<Teams>().IdOf(who), who.Side);
        (seen.PlayerState, seen.EquipShowSwitch) = (World.Get<Mounts>().IsRiding(who) ? Riding : (byte)0, EquipSuits.Shown(who));
        if (World.Get<Guilds>().Of(who) is { } house) (seen.FamilyID, seen.FamilyName, seen.FamilyMemberLV) = (house.Id, house.Name, house.Of(who.ID)!.Duty);
        to.Send(seen);
    }

    internal static H0434_tagAreaPlayerAppearEx Appears(uint id, string name, byte job, ushort level, uint power, ushort speed, Place at, IEnumerable<uint> worn) => new()
    {
        PlayerID = id, PlayerName = name, Job = job, LV = level, HP = power * 2, MaxHP = power * 2, IsAlive = 1, IsVisible = 1, Speed = speed, PosX = at.CellX, PosY = at.CellY,
        EquipInfo = [.. worn.Select(static item => new H0434_tagAreaPlayerAppearEx.tagEquipInfo { ItemID = item })],
    };

    Appearance AppearanceOf(Hero hero) =>
        new(World.Get<HeroHealth>().HealthOf(hero), World.Get<HeroHealth>().MaxHealth(hero), hero.Level, EquipSuits.Shown(hero));

    /// <summary>Sends a hero's health, level and shown set to the players around him when they have changed.</summary>
    public override void OnUpdate(double seconds)
    {
        if (Clocks.ExactReal < looks) return;
        looks = Clocks.ExactReal + LookEvery;
        foreach (var hero in World.Heroes)
        {
            var (sight, now) = (SightOf(hero), AppearanceOf(hero));
            if (sight.Face == now) continue;
            var before = sight.Face;
            sight.Face = now;
            if (now.MaxHealth != before.MaxHealth) Refresh(hero, PlayerDataType.MaxHP, now.MaxHealth);
            if (now.Level != before.Level) Refresh(hero, PlayerDataType.LV, now.Level);
            if (now.Health != before.Health) Refresh(hero, PlayerDataType.HP, now.Health);
            if (now.Shine != before.Shine) Refresh(hero, PlayerDataType.EquipShowSwitch, now.Shine);
        }
    }

    void Refresh(Hero hero, PlayerDataType what, uint value) =>
        Tell(hero, new H0418_tagObjInfoRefresh { ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, RefreshType = (byte)what, Value = value });

    /// <summary>Shows changed equipment to all players nearby and to the hero himself.</summary>
    internal void Dressed(Hero hero)
    {
        var (sight, now) = (SightOf(hero), Packs.WornBy(hero).ToHashSet());
        var places = now.Select(PlaceOf).ToHashSet();
        foreach (uint gone in sight.Worn.Except(now)) if (!places.Contains(PlaceOf(gone))) Say(new H0415_tagPlayerUnEquipItem { PlayerID = hero.ID, EquipID = gone });
        foreach (uint put in now.Except(sight.Worn)) Say(new H0413_tagPlayerChangeEquip { PlayerID = hero.ID, EquipID = put, UserData = "{}" });
        sight.Worn = now;

        void Say(GameNetPackBasic record)
        {
            hero.Send(record);
            Tell(hero, record);
        }

        static int PlaceOf(uint item) => ServerTables<ItemConfig>.Get((int)item)?.EquipPlace ?? 0;
    }

    internal static H0501_tagObjMove Walks(uint id, ushort speed, Place from, Place to) => new()
    {
        ObjID = id, ObjType = (byte)GameObjType.gotPlayer, Speed = speed, StartPosX = from.CellX, StartPosY = from.CellY, DestPosX = to.CellX, DestPosY = to.CellY,
    };

    public void Moved(Hero hero, Place from) => Tell(hero, Walks(hero.ID, Run, from, Place.Of(hero)));

    /// <summary>Forwards the client's own position, which is more exact than server cells. The server has checked it before.</summary>
    internal void Walked(Hero hero, CB409_tagCMPyMove move) => Tell(hero, new HB40A_tagMCPYPlayerMove
    {
        ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, Speed = Run, MoveType = move.MoveType, Dir = move.Dir,
        ClientPosX = move.ClientPosX, ClientPosY = move.ClientPosY, SeverPosX = move.SeverPosX, SeverPosY = move.SeverPosY,
    });

    internal void Dashed(Hero hero) => Tell(hero, new HB402_tagMCRush { ID = hero.ID, PosX = hero.X, PosY = hero.Y });
    internal void Leapt(Hero hero) => Tell(hero, new HB414_tagMCMoveByType { ID = hero.ID, PosX = hero.X, PosY = hero.Y });

    /// <summary>Called when the hero disconnects or changes the map. His pet and helpers disappear with him.</summary>
    public override void OnDisconnected(Hero hero)
    {
        Tell(hero, new H0405_tagPlayerDisappear { Players = [hero.ID] });
        if (World.Get<Pets>().Beside(hero) is { } pet) Tell(hero, new H0407_tagNPCDisappear { NPCID = [pet] });
        World.Get<Summons>().OnDisconnected(hero);
    }

    /// <summary>The hero was moved to another place on the same map.</summary>
    internal void Returns(Hero hero)
    {
        OnMapEntered(hero);
        World.Get<Pets>().OnMapEntered(hero);
    }
}
