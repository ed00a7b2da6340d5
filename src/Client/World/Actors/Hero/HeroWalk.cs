/// <summary>The player's hand on the hero: keys steer him, a click on the ground sends him there. Either ends what he does by himself.</summary>
sealed class HeroWalk
{
    internal void Step(GA_Hero hero)
    {
        if (hero.ActorInfo.serverDie || GA_Hero.s_MapSwitching) return;
        bool steers = Input.Stick != default;
        if (steers) Steer(hero, Ahead(Input.Stick));
        else if (UserInputHandler.isTouched) LetGo(hero);
        else if (Input.ButtonDown() && !Pointer.OverInterface && Pointer.World?.Invoke(Input.Position) is null) Send(hero);
        UserInputHandler.isTouched = steers;
    }

    /// <summary>Up on the keys is away from the camera.</summary>
    static Vector3 Ahead(Vector2 stick) =>
        Vector3.Transform(new(stick.X, 0, stick.Y), Angle.ToRotation(new(0, CameraController.Instance.Live()?.At.Angles.Y ?? 0, 0)));

    static void TakeOver(GA_Hero hero)
    {
        hero.Behaviour.StopHandupAI(true);
        hero.Behaviour.StopKillUntilDieAI();
    }

    static void Steer(GA_Hero hero, Vector3 way)
    {
        UserInputHandler.TellStick();
        TakeOver(hero);
        hero.StopPathFind();
        hero.State = E_ActorState.CtrlRun;
        hero.Run();
        hero.Pos = GActor.OnGround(Slide(hero.Pos, way * (hero.ActorInfo.moveSpeed * Clocks.Step)));
        hero.TurnTo(Vector3.Normalize(way));
    }

    static void LetGo(GA_Hero hero)
    {
        hero.State = E_ActorState.Idle;
        hero.Idle();
        UserInputHandler.Send_CB409_tagCMPyMove(0);
    }

    /// <summary>Along a wall instead of into it.</summary>
    static Vector3 Slide(Vector3 from, Vector3 way)
    {
        foreach (var part in (Vector3[])[way, way with { Z = 0 }, way with { X = 0 }])
            if (part != default && !WalkRay.Blocked(from, from + part, out _)) return from + part;
        return from;
    }

    static void Send(GA_Hero hero)
    {
        if (CameraController.Instance.Live()?.CameraObject.Live() is not { } eye) return;
        var (start, along) = eye.Ray(Input.Position);
        if (!RayQuery.Cast(start, along, eye.Far, LayerUtility.WalkbleMask, out var hit)) return;
        TakeOver(hero);
        UserInputHandler.TellFloor(hit.Point);
        hero.MoveToPosition(hit.Point, 0, false);
    }
}
