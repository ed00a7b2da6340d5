/// <summary>Takes the hero where the keys point or where the player clicked, over the scene's walk map.</summary>
sealed class HeroWalk
{
    const float Speed = 5, TurnTime = 0.08f, Above = 30, Below = 100;
    const int Standing = 0, Running = 1;

    readonly WalkPath path = new();
    /// <summary>
    /// Index of the corner to which the hero walks next; at the end of the list he stands still.
    /// </summary>
    int corner;
    float turnSpeed;

    /// <summary>
    /// The stick takes precedence over a clicked path. Both ways set the position first; height and
    /// facing follow from it.
    /// </summary>
    internal void Step(GA_Hero hero)
    {
        var from = hero.Pos;
        float reach = Speed * Clocks.Step;
        if (Input.Stick != default)
        {
            // Otherwise the hero would resume the old path when the stick is released.
            path.Clear();
            hero.Pos = Slide(from, Ahead(Input.Stick) * reach);
        }
        else
        {
            if (Input.ButtonDown() && !Pointer.OverInterface) Plan(from);
            hero.Pos = Follow(from, reach);
        }
        StandOnGround(hero);
        Face(hero, hero.Pos - from);
    }

    /// <summary>Up on the keys is away from the camera.</summary>
    static Vector3 Ahead(Vector2 stick) =>
        Vector3.Transform(new(stick.X, 0, stick.Y), Angle.ToRotation(new(0, CameraController.Instance.Live()?.At.Angles.Y ?? 0, 0)));

    /// <summary>Along a wall instead of into it.</summary>
    static Vector3 Slide(Vector3 from, Vector3 way)
    {
        // Tries the whole step, then only its X part, then only its Z part. A zero part is
        // skipped, because it would pass as a free step and end the search.
        foreach (var part in (Vector3[])[way, way with { Z = 0 }, way with { X = 0 }])
            if (part != default && !WalkRay.Blocked(from, from + part, out _)) return from + part;
        return from;
    }

    void Plan(Vector3 from)
    {
        if (CameraController.Instance.Live()?.CameraObject.Live() is not { } eye) return;
        var (start, along) = eye.Ray(Input.Position);
        if (RayQuery.Cast(start, along, eye.Far, LayerUtility.WalkbleMask, out var hit) && path.Find(from, hit.Point)) corner = 1;
    }

    /// <summary>
    /// Spends the frame's reach across corners: with 0.1 to go and a corner 0.04 away, the
    /// remaining 0.06 leads towards the next one. The result has height 0 until StandOnGround
    /// corrects it.
    /// </summary>
    Vector3 Follow(Vector3 from, float reach)
    {
        var at = new Vector3(from.X, 0, from.Z);
        while (corner < path.Corners.Count && reach > 0)
        {
            var left = path.Corners[corner] - at;
            float length = left.Length();
            if (length > reach) return at + left * (reach / length);
            (at, reach) = (path.Corners[corner++], reach - length);
        }
        return at;
    }

    /// <summary>
    /// Searches from height 30 down to -70. Without a hit the position stays unchanged.
    /// </summary>
    internal void StandOnGround(GA_Hero hero)
    {
        var over = hero.Pos with { Y = Above };
        if (RayQuery.Cast(over, -Vector3.UnitY, Below, LayerUtility.WalkbleMask, out var ground)) hero.Pos = ground.Point;
    }

    void Face(GA_Hero hero, Vector3 way)
    {
        // Height is ignored, so that settling on the ground doesn't count as running.
        bool moves = way with { Y = 0 } != default;
        if (hero.Animator is { } machine) machine[MachineAsset.Action] = moves ? Running : Standing;
        if (!moves || hero.Root is not { } body) return;
        // Measured from the Z axis: a move along +X gives 90 degrees.
        float wanted = MathF.Atan2(way.X, way.Z) * (180 / MathF.PI);
        body.Angles = new(0, Smoothing.DampAngle(body.Angles.Y, wanted, ref turnSpeed, TurnTime, Clocks.Step), 0);
    }
}
