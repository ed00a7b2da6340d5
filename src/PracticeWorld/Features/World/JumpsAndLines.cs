namespace PracticeWorld.Features;

/// <summary>Jumps over cliffs and water, and changes between the lines (copies) of a map.</summary>
sealed class JumpsAndLines : Feature
{
    const byte LineCount = 3;
    const ushort MaxPlayersPerLine = 120;
    /// <summary>Maximum distance in server cells between the hero and a jump point.</summary>
    const float JumpPointDistance = 20;

    sealed class ChosenLine { public byte Line; }

    readonly Dictionary<ushort, Place[]> jumpPointsByMap = [];

    public override void FillRecord(Hero hero, H0102_tagCDBPlayer record) => record.FBID = hero.Saved<ChosenLine>().Line;

    /// <summary>Jumps where the map has a path for it.</summary>
    void Answer(Hero hero, CB40B_tagCMMoveByType request)
    {
        if (!jumpPointsByMap.TryGetValue(hero.MapID, out var points))
            jumpPointsByMap[hero.MapID] = points =
                [.. from path in Brindle.MapData.LoadFormFile(hero.MapID)?.transfers ?? [] from point in path.transferPoints
                select new Place(hero.MapID, point.position.X * 2, point.position.Z * 2)];
        var to = new Place(hero.MapID, request.PosX, request.PosY);
        if (!points.Any(point => point.DistanceTo(to) < 2) || !points.Any(point => point.DistanceTo(Place.Of(hero)) < JumpPointDistance)) return;
        (hero.X, hero.Y) = (to.CellX, to.CellY);
        World.Get<HeroMovement>().OnMapEntered(hero);
        World.Get<NearbyPlayers>().OnJumped(hero);
    }

    void Answer(Hero hero, C010B_tagCChangeLine request)
    {
        if (request.Line is < 0 or >= LineCount) return;
        SetLine(hero, (byte)request.Line);
        // The client puts the hero where this record says, also if he is just leaping.
        World.Get<HeroMovement>().FinishSkillMove(hero);
        hero.Send(new H0401_tagPlayerMapInit { MapID = hero.MapID, PosX = hero.X, PosY = hero.Y });
        World.Get<AttackModes>().SendAttackers(hero);
    }

    static void SetLine(Hero hero, byte line)
    {
        hero.Saved<ChosenLine>().Line = line;
        hero.SendValue(PlayerDataType.FBID, line);
    }

    void Answer(Hero hero, CA003_tagPyGetLineState request) => hero.Send(new HA006_tagGCPyServerMapState
    {
        MapStateList =
        [
            new()
            {
                MapID = request.MapID, LineCnt = LineCount, LineMaxPlayerCntList = [.. Enumerable.Repeat((uint)MaxPlayersPerLine, LineCount)],
                LineCurPlayerCntList = [.. Enumerable.Range(0, LineCount)
                    .Select(line => (uint)World.HeroesOn((ushort)request.MapID).Count(one => one.Saved<ChosenLine>().Line == line))],
            },
        ],
    });
}
