namespace PracticeWorld.Features;

/// <summary>Movement of heroes. Clients report positions; a hero who could not have come that far is put back.</summary>
sealed class HeroMovement : Feature
{
    /// <summary>
    /// Maximum speed in cells per second, with a tolerance, and the greatest distance that can be saved up while the connection is slow.
    /// </summary>
    const float Speed = 14, MaxSavedDistance = 24;

    readonly Dictionary<uint, (float Distance, double At)> distanceBudgets = [];

    public override void OnMapEntered(Hero hero)
    {
        distanceBudgets[hero.ID] = (MaxSavedDistance, Clocks.ExactReal);
        // A skill movement that began before belongs to the old place, even on the same map.
        skillMoves.Remove(hero.ID);
    }

    /// <summary>Distance of a dash in server cells, and the minimum seconds between two dashes.</summary>
    const float DashDistance = 30, DashCooldown = 5;
    readonly Dictionary<uint, double> dashes = [];

    public override void OnDisconnected(Hero hero) => distanceBudgets.Remove(hero.ID);

    void Answer(Hero hero, CB409_tagCMPyMove move) =>
        Move(hero, move.SeverPosX, move.SeverPosY, _ => World.Get<NearbyPlayers>().OnWalked(hero, move));
    /// <summary>A skill has moved the hero.</summary>
    void Answer(Hero hero, CB406_tagCMFightMove request) => Move(hero, request.DestX, request.DestY);

    /// <summary>A dash can exceed the normal speed, but not twice in a row.</summary>
    void Answer(Hero hero, CB404_tagCMRush dash)
    {
        double now = Clocks.ExactReal;
        if (now - dashes.GetValueOrDefault(hero.ID) >= DashCooldown) (dashes[hero.ID], distanceBudgets[hero.ID]) = (now, (DashDistance, now));
        Move(hero, dash.PosX, dash.PosY, _ => World.Get<NearbyPlayers>().OnDashed(hero));
    }

    /// <summary>
    /// Duration in seconds of a skill that moves the hero, and for how long after its start the client may still report the old position.
    /// </summary>
    const double SkillMoveSeconds = 0.5, SkillMoveDelay = 0.15;
    readonly Dictionary<uint, (Hero Hero, Place Goal, double Began)> skillMoves = [];

    /// <summary>How far the real position of a hero may be from the known one, because his client has not reported since a skill moved him.</summary>
    readonly Dictionary<uint, float> uncertainty = [];
    internal float GetUncertainty(Hero hero) => uncertainty.GetValueOrDefault(hero.ID);

    /// <summary>
    /// Some skills move the hero without a report from the client. The new position is calculated from the target and the skill's range.
    /// </summary>
    internal void MoveBySkill(Hero hero, Place goal, float maxDistance)
    {
        if (!IsInOwnScene(hero)) skillMoves[hero.ID] = (hero, Place.Of(hero).MoveTowards(goal, maxDistance), Clocks.ExactReal);
    }

    /// <summary>Where the hero is now. While a skill moves him, that is between his known position and the goal.</summary>
    internal Place GetCurrentPlace(Hero hero)
    {
        var known = Place.Of(hero);
        if (!skillMoves.TryGetValue(hero.ID, out var move) || hero.MapID != move.Goal.Map) return known;
        double share = Math.Min(1, (Clocks.ExactReal - move.Began) / SkillMoveSeconds);
        return known.MoveTowards(move.Goal, known.DistanceTo(move.Goal) * (float)share);
    }

    public override void OnUpdate(double seconds)
    {
        foreach (var (hero, _, began) in skillMoves.Values) if (Clocks.ExactReal - began >= SkillMoveSeconds) FinishSkillMove(hero);
    }

    /// <summary>If a skill is moving the hero, he is at its goal now.</summary>
    internal void FinishSkillMove(Hero hero)
    {
        if (!skillMoves.Remove(hero.ID, out var move) || !hero.IsInWorld || hero.MapID != move.Goal.Map) return;
        var from = Place.Of(hero);
        (hero.X, hero.Y) = (move.Goal.CellX, move.Goal.CellY);
        uncertainty[hero.ID] = from.DistanceTo(move.Goal);
        World.Get<NearbyPlayers>().OnMoved(hero, from);
    }

    /// <summary>In server cells. Smaller differences between the known and the reported position are normal.</summary>
    const float MaxDeviation = 2;

    /// <summary>
    /// Called with the position from which the client asks to gather or to talk. The known position is wrong if a skill should have moved the hero
    /// but was interrupted, and the client reports nothing until he walks again.
    /// </summary>
    internal void CorrectPosition(Hero hero, ushort x, ushort y)
    {
        if (Place.Of(hero).DistanceTo(new(hero.MapID, x, y)) > MaxDeviation) Move(hero, x, y);
    }

    const float CellsPerStep = 2;
    readonly Dictionary<uint, float> partialSteps = [];

    void CountSteps(Hero hero, float steps)
    {
        float sum = partialSteps.GetValueOrDefault(hero.ID) + steps;
        partialSteps[hero.ID] = sum % 1;
        World.ReportActivity(hero, HeroActivity.Walked, (int)sum);
    }

    /// <summary>True while the client simulates a scene. The hero's real position doesn't change then.</summary>
    bool IsInOwnScene(Hero hero) => World.Get<CustomScenes>().IsHidden(hero);

    /// <param name="informOthers">Informs the players nearby; it gets the hero's old position.</param>
    internal void Move(Hero hero, ushort x, ushort y, Action<Place>? informOthers = null)
    {
        if (IsInOwnScene(hero)) return;
        var (left, at) = distanceBudgets.GetValueOrDefault(hero.ID);
        // The client reports its position again, so the calculated one is no longer needed.
        uncertainty.Remove(hero.ID);
        if (skillMoves.TryGetValue(hero.ID, out var skillMove) && Clocks.ExactReal - skillMove.Began > SkillMoveDelay) skillMoves.Remove(hero.ID);
        left = Math.Min(MaxSavedDistance, left + (float)(Clocks.ExactReal - at) * Speed);
        var from = Place.Of(hero);
        float distance = from.DistanceTo(new(hero.MapID, x, y));
        bool isPossible = distance <= left && !World.Get<HeroHealth>().IsDead(hero);
        if (isPossible)
        {
            (hero.X, hero.Y) = (x, y);
            CountSteps(hero, distance / CellsPerStep);
            if (informOthers is null) World.Get<NearbyPlayers>().OnMoved(hero, from); else informOthers(from);
        }
        else hero.Send(new H0429_tagObjResetPos { ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, PosX = hero.X, PosY = hero.Y });
        distanceBudgets[hero.ID] = (isPossible ? left - distance : left, Clocks.ExactReal);
    }
}
