namespace PracticeWorld.Features;

/// <summary>Travel between maps, by portals and by the world map.</summary>
sealed class MapTransfers : Feature
{
    /// <summary>How far from the portal the hero may still be, because his client is ahead of the position that the server knows.</summary>
    const float PortalTolerance = 10;

    void Answer(Hero hero, C0807_tagCChangeMap request)
    {
        if (ServerTables<maptransportConfig>.Get((int)request.TransportID) is not { } portal || portal.OriginalMapID != hero.MapID) return;
        var from = new Place(hero.MapID, portal.OriginalPosX, portal.OriginalPosY);
        if (Place.Of(hero).DistanceTo(from) > portal.TransportDiameter + PortalTolerance) return;
        Travel(hero, GetArrivalPlace(portal));
    }

    /// <summary>A place beside the portal that leads back. Inside it the hero would return at once.</summary>
    static Place GetArrivalPlace(maptransportConfig portal)
    {
        var map = (ushort)portal.TargetMapID;
        var back = ServerTables<maptransportConfig>.All.FirstOrDefault(one => one.OriginalMapID == map && one.TargetMapID == portal.OriginalMapID);
        var (spawnPoint, backPortal) =
            (Place.SpawnPoint(map), back is null ? Place.SpawnPoint(map) : new Place(map, back.OriginalPosX, back.OriginalPosY));
        return backPortal.MoveTowards(spawnPoint, (back?.TransportDiameter ?? 0) + 8);
    }

    void Answer(Hero hero, CB005_tagCMWorldTransfer request)
    {
        var map = (ushort)request.MapID;
        // The cross-server has only one line of each map, so a request to change the line only confirms the position.
        if (map == hero.MapID && CrossServer.IsOnCrossServer(hero)) { World.Get<Login>().Travel(hero, Place.Of(hero)); return; }
        if (map == MapIds.BossHome) { World.Get<BossHome>().Enter(hero, (int)request.ExData1); return; }
        var goal = request.PosX > 0 || request.PosY > 0 ? new Place(map, request.PosX, request.PosY) : Place.SpawnPoint(map);
        if (request.ExData1 != 0 && NpcTalk.GetNpcPlace((int)request.ExData1, map) is { } npcPosition)
            goal = npcPosition.MoveTowards(Place.SpawnPoint(map), 5);
        Travel(hero, goal, request.Type == (byte)MapTransferType.MissionTransport);
    }

    /// <summary>Pays for a teleport with an item or diamonds. Some VIP ranks travel for free.</summary>
    bool TryPayTeleport(Hero hero)
    {
        const int teleportItem = 2109;
        const uint price = 5;
        return Vip.GetPrivilege(hero, (int)VipPrivilegeType.FreeTransfer) > 0 || World.Get<Packs>().TryTake(hero, teleportItem)
            || World.Get<Wallet>().Pay(hero, Money.BoundDiamonds, price);
    }

    /// <summary>True if this is a map of the open world and the hero's level is high enough for it.</summary>
    internal static bool IsOpenFor(Hero hero, int map) => ServerTables<MapConfig>.Get(map) is { MapFBType: 0 } row && row.LV <= hero.Level;

    void Travel(Hero hero, Place to, bool isTeleport = false)
    {
        bool canGo = IsOpenFor(hero, to.Map) && !World.Get<HeroHealth>().IsDead(hero);
        if (canGo && (!isTeleport || TryPayTeleport(hero))) { World.Get<Login>().Travel(hero, to); return; }
        if (!canGo) Notices.Send(hero, "Map_Delivery");
        hero.Send(new HA125_tagMCChangeMapFail());
    }
}
