namespace PracticeWorld.Features;

/// <summary>Where heroes walk. Clients say it themselves, and are put back when nobody could have come so far.</summary>
sealed class HeroMovement : Feature
{
    /// <summary>Cells a second, with something to spare; and how much of it can be saved up while the line is slow.</summary>
    const float Speed = 14, Saved = 24;

    readonly Dictionary<uint, (float Left, double At)> ways = [];

    public override void OnMapEntered(Hero hero)
    {
        ways[hero.ID] = (Saved, Clocks.ExactReal);
        // What carried him before he went belongs to the old place, even on the same map.
        carried.Remove(hero.ID);
    }

    /// <summary>Cells, and seconds from one to the next.</summary>
    const float DashReach = 30, DashEvery = 5;
    readonly Dictionary<uint, double> dashes = [];

    public override void OnDisconnected(Hero hero) => ways.Remove(hero.ID);

    void Answer(Hero hero, CB409_tagCMPyMove move) => Move(hero, move.SeverPosX, move.SeverPosY, _ => World.Get<NearbyPlayers>().Walked(hero, move));
    /// <summary>A skill has carried him there.</summary>
    void Answer(Hero hero, CB406_tagCMFightMove leap) => Move(hero, leap.DestX, leap.DestY);

    /// <summary>A dash brings him far, but not twice in a row.</summary>
    void Answer(Hero hero, CB404_tagCMRush dash)
    {
        double now = Clocks.ExactReal;
        if (now - dashes.GetValueOrDefault(hero.ID) >= DashEvery) (dashes[hero.ID], ways[hero.ID]) = (now, (DashReach, now));
        Move(hero, dash.PosX, dash.PosY, _ => World.Get<NearbyPlayers>().Dashed(hero));
    }

    /// <summary>Seconds that such a skill takes, and within which its client still tells where it began.</summary>
    const double CarryLasts = 0.5, CarryBegins = 0.15;
    readonly Dictionary<uint, (Hero Hero, Place Goal, double Began)> carried = [];

    /// <summary>Since a skill carried them they have not said where they are: somewhere on that way.</summary>
    readonly Dictionary<uint, float> unsure = [];
    internal float Unsure(Hero hero) => unsure.GetValueOrDefault(hero.ID);

    /// <summary>Some skills carry their hero, and no client says where to: it is where he aimed, as far as the skill goes.</summary>
    internal void Carry(Hero hero, Place goal, float most) { if (!IsAway(hero)) carried[hero.ID] = (hero, Place.Of(hero).MoveTowards(goal, most), Clocks.ExactReal); }

    public override void OnUpdate(double seconds)
    {
        foreach (var (id, (hero, goal, began)) in carried)
        {
            if (Clocks.ExactReal - began < CarryLasts) continue;
            carried.Remove(id);
            if (!hero.IsInWorld || hero.MapID != goal.Map) continue;
            var from = Place.Of(hero);
            (hero.X, hero.Y) = (goal.CellX, goal.CellY);
            unsure[id] = from.DistanceTo(goal);
            World.Get<NearbyPlayers>().Moved(hero, from);
        }
    }

    const float CellsOfAStep = 2;
    readonly Dictionary<uint, float> paces = [];

    void CountSteps(Hero hero, float steps)
    {
        float sum = paces.GetValueOrDefault(hero.ID) + steps;
        paces[hero.ID] = sum % 1;
        World.ReportActivity(hero, HeroActivity.Walked, (int)sum);
    }

    /// <summary>In a room of his own he walks on ground that is not here.</summary>
    bool IsAway(Hero hero) => World.Get<CustomScenes>().Holds(hero);

    /// <param name="tell">How others hear of it; they are told where he came from.</param>
    internal void Move(Hero hero, ushort x, ushort y, Action<Place>? tell = null)
    {
        if (IsAway(hero)) return;
        var (left, at) = ways.GetValueOrDefault(hero.ID);
        // He walks on already, and says himself where.
        unsure.Remove(hero.ID);
        if (carried.TryGetValue(hero.ID, out var carry) && Clocks.ExactReal - carry.Began > CarryBegins) carried.Remove(hero.ID);
        left = Math.Min(Saved, left + (float)(Clocks.ExactReal - at) * Speed);
        var from = Place.Of(hero);
        float way = from.DistanceTo(new(hero.MapID, x, y));
        bool possible = way <= left && !World.Get<HeroHealth>().IsDead(hero);
        if (possible)
        {
            (hero.X, hero.Y) = (x, y);
            CountSteps(hero, way / CellsOfAStep);
            if (tell is null) World.Get<NearbyPlayers>().Moved(hero, from); else tell(from);
        }
        else hero.Send(new H0429_tagObjResetPos { ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, PosX = hero.X, PosY = hero.Y });
        ways[hero.ID] = (possible ? left - way : left, Clocks.ExactReal);
    }
}
