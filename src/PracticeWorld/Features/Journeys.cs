namespace PracticeWorld.Features;

/// <summary>Heroes who change the map: by a gate, on the map of the world, for a quest. The login stays as it is.</summary>
sealed class Journeys : Feature
{
    const byte AnyLine = 255, Lines = 3;
    const ushort PlacesOnLine = 120;
    /// <summary>Cells: how near the hero must be to a gate, and how far inside the map he comes out of one.</summary>
    const float AtGate = 10, Inside = 5;

    sealed class OnLine { public byte Line; }

    readonly Dictionary<ushort, Place[]> leaps = [];

    public override void Fill(Hero hero, H0102_tagCDBPlayer record) => record.FBID = hero.Keep<OnLine>().Line;

    static bool IsOpenTo(Hero hero, int map) => Rules<MapConfig>.Get(map) is { MapFBType: 0, BornPoints.Length: > 0 } row && hero.Level >= row.LV;

    void Answer(Hero hero, C0807_tagCChangeMap wish)
    {
        if (Rules<maptransportConfig>.Get((int)wish.TransportID) is not { TransportType: 1 } gate || !IsOpenTo(hero, gate.TargetMapID)
            || Place.Of(hero).To(new((ushort)gate.OriginalMapID, gate.OriginalPosX, gate.OriginalPosY)) > AtGate + gate.TransportDiameter) return;
        var born = Place.Born((ushort)gate.TargetMapID);
        var back = Rules<maptransportConfig>.All.FirstOrDefault(one => one.OriginalMapID == gate.TargetMapID && one.TargetMapID == gate.OriginalMapID);
        Go(hero, back is null ? born : new Place(born.Map, back.OriginalPosX, back.OriginalPosY).Towards(born, back.TransportDiameter + Inside));
    }

    void Answer(Hero hero, CB005_tagCMWorldTransfer wish)
    {
        if (wish.MapID > ushort.MaxValue || !IsOpenTo(hero, (int)wish.MapID) || World.Get<Life>().IsDead(hero))
        {
            hero.Send(new HA125_tagMCChangeMapFail());
            return;
        }
        if (wish.LineID < Lines && wish.LineID != AnyLine) SetLine(hero, wish.LineID);
        Go(hero, new((ushort)wish.MapID, wish.PosX, wish.PosY));
    }

    /// <summary>To another map, or to another place of this one: those around him see him go.</summary>
    public void Go(Hero hero, Place to)
    {
        World.Get<Company>().Leaves(hero);
        bool stays = hero.MapID == to.Map;
        if (!stays)
        {
            hero.Send(new HA126_tagMCPrepareChangeMap { MapID = to.Map });
            hero.InWorld = false;
        }
        (hero.MapID, hero.X, hero.Y) = (to.Map, to.CellX, to.CellY);
        if (stays)
        {
            hero.Send(new H0429_tagObjResetPos { ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, PosX = hero.X, PosY = hero.Y });
            World.Get<Roads>().Arrives(hero);
            World.Get<Company>().Arrives(hero);
            return;
        }
        hero.Send(new HA127_tagMCStartChangeMap { MapID = to.Map });
        hero.Send(new H0109_tagServerPrepareOK());
    }

    /// <summary>Over cliffs and water, where the map has a path for it.</summary>
    void Answer(Hero hero, CB40B_tagCMMoveByType leap)
    {
        if (!leaps.TryGetValue(hero.MapID, out var points))
            leaps[hero.MapID] = points = [.. from path in Brindle.MapData.LoadFormFile(hero.MapID)?.transfers ?? [] from point in path.transferPoints
                select new Place(hero.MapID, point.position.X * 2, point.position.Z * 2)];
        var to = new Place(hero.MapID, leap.PosX, leap.PosY);
        if (!points.Any(point => point.To(to) < 2) || !points.Any(point => point.To(Place.Of(hero)) < AtGate * 2)) return;
        var from = Place.Of(hero);
        (hero.X, hero.Y) = (to.CellX, to.CellY);
        World.Get<Roads>().Arrives(hero);
        World.Get<Company>().Moved(hero, from);
    }

    void Answer(Hero hero, C010B_tagCChangeLine wish)
    {
        if (wish.Line is < 0 or >= Lines) return;
        SetLine(hero, (byte)wish.Line);
        hero.Send(new H0401_tagPlayerMapInit { MapID = hero.MapID, PosX = hero.X, PosY = hero.Y });
    }

    static void SetLine(Hero hero, byte line)
    {
        hero.Keep<OnLine>().Line = line;
        hero.Refresh(PlayerDataType.FBID, line);
    }

    void Answer(Hero hero, CA003_tagPyGetLineState ask) => hero.Send(new HA006_tagGCPyServerMapState
    {
        MapStateList =
        [
            new()
            {
                MapID = ask.MapID, LineCnt = Lines, LineMaxPlayerCntList = [.. Enumerable.Repeat((uint)PlacesOnLine, Lines)],
                LineCurPlayerCntList = [.. Enumerable.Range(0, Lines).Select(line => (uint)World.HeroesOn((ushort)ask.MapID).Count(one => one.Keep<OnLine>().Line == line))],
            },
        ],
    });
}
