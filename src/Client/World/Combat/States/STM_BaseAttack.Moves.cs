// Movement of the caster during an attack, and the glowing copies that the caster leaves behind.
public partial class STM_BaseAttack
{
    /// <summary>
    /// Length of the ray from the camera through the pointer that finds the clicked ground.
    /// </summary>
    const float RayLength = 100;
    /// <summary>Squared distance. Shorter movements aren't reported to the server.</summary>
    const float ReportDistanceSquared = 0.25f;

    /// <summary>
    /// Both in seconds. m_MoveEscape is the time since the movement began; DesiceFightMove sets it
    /// to 0 and MoveBySkill advances it.
    /// </summary>
    float m_MoveDuration, m_MoveEscape;
    /// <summary>
    /// Gives the speed at a time since the start of the movement, not a position.
    /// </summary>
    Curve? m_MoveCurve;
    /// <summary>
    /// True while a movement runs. OnFininshedFightMove does nothing without it, so the end of a
    /// movement is handled once, by the curve or by OnExit.
    /// </summary>
    bool m_NeedMove;
    /// <summary>
    /// True for skills whose end position the server calculates itself. It is stored, because the skill may end before the movement does.
    /// </summary>
    bool m_ServerKnowsMove;
    /// <summary>
    /// m_ClickedEndPosition stays at default until the player has clicked a valid place.
    /// </summary>
    Vector3 m_EndPosition, m_ClickedEndPosition;
    float m_GhostCreateDuration, m_GhostLastTime, m_GhostCreateInterval, m_GhostCreateCalculateTime, m_Intensity;
    Tint m_GhostColor;

    void InitGhostShadow(int id)
    {
        // An unknown id leaves the current settings as they are. The config is in milliseconds,
        // the fields in seconds.
        if (ScriptableObjectLoader.LoadSoGhostShadow(id) is not { } ghost) return;
        (m_GhostCreateDuration, m_GhostLastTime, m_GhostCreateInterval) =
            (ghost.duration * Milliseconds, ghost.eachLastTime * Milliseconds, ghost.interval * Milliseconds);
        (m_GhostColor, m_Intensity) = (ghost.color, ghost.intensity);
    }

    void UpdateGhosts(GActorFight actor)
    {
        if (m_GhostCreateDuration <= 0) return;
        m_GhostCreateDuration -= Clocks.Step;
        // With an interval of 0.1 and steps of 0.04 the sum reaches 0.04, 0.08 and 0.12, so each
        // third step leaves a copy.
        if ((m_GhostCreateCalculateTime += Clocks.Step) <= m_GhostCreateInterval) return;
        m_GhostCreateCalculateTime = 0;
        XRayShadow.Request(actor.Body, m_GhostColor, m_Intensity, m_GhostLastTime);
    }

    void HandleInputMove(GActorFight actor)
    {
        // Skills that accept input never follow a curve, even if a hit has set one.
        if (m_CacheSkill?.skillInfo.soFile is { acceptInput: true })
        {
            if (actor is GA_Hero hero) UpdateInputMove(hero);
            return;
        }
        // The frame's time is split, so that the curve is read and the way checked at shorter
        // distances. m_NeedMove is tested each time because MoveBySkill may end the movement
        // midway.
        int steps = Clocks.ShortSteps;
        for (int i = 0; i < steps && m_NeedMove && m_MoveCurve is { } speed; i++) MoveBySkill(actor, speed, Clocks.Step / steps);
    }

    void MoveBySkill(GActorFight actor, Curve speed, float seconds)
    {
        m_MoveEscape += seconds;
        var goal = MoveTowards(actor.Pos, m_EndPosition, speed.ValueAt(m_MoveEscape) * seconds);
        // The ray check may change the goal, so it must come before the actor is moved.
        CollisionUtility.NM_RayCast(actor.Pos, goal, ref goal);
        MoveOnGround(actor, goal);
        if (m_MoveEscape > m_MoveDuration) OnFininshedFightMove(actor);
    }

    /// <summary>
    /// Moves in the plane only and keeps the height of the start. From (0, 0, 0) to (3, 0, 4) with
    /// a step of 1 the length is 5, which gives (0.6, 0, 0.8). A longer step ends exactly at the
    /// goal. The test for a length of 0 prevents a division by zero if the step is negative.
    /// </summary>
    static Vector3 MoveTowards(Vector3 from, Vector3 to, float step)
    {
        var path = (to - from) with { Y = 0 };
        float length = path.Length();
        return length <= step || length == 0 ? from + path : from + path * (step / length);
    }

    /// <summary>Moves the hero by the player's input during skills that allow it.</summary>
    void UpdateInputMove(GA_Hero hero)
    {
        float step = hero.WalkingSpeed * Clocks.Step;
        if (UserInputHandler.isTouched) MoveOnGround(hero, hero.Pos + hero.Forward * step);
        else
        {
            if (Input.ButtonDown() && !Pointer.IsOverInterface && CameraController.Instance.IfAlive()?.CameraObject.IfAlive() is { } eye)
            {
                var (start, direction) = eye.Ray(Input.Position);
                // The click counts only if the ray meets walkable ground and a valid place is
                // found there. Otherwise the earlier goal stays.
                if (RayQuery.Cast(start, direction, RayLength, LayerUtility.WalkbleMask, out var hit)
                    && GActor.TryGetValidPos(hit.Point, out var place))
                    m_ClickedEndPosition = place;
            }
            if (m_ClickedEndPosition != default) MoveOnGround(hero, MoveTowards(hero.Pos, m_ClickedEndPosition, step));
        }
        // PrevPos is the last reported place and changes only with a report, so slow movement adds
        // up to the limit of half a unit.
        if (MathUtility.DistanceSqrtXZ(hero.PrevPos, hero.Pos) <= ReportDistanceSquared) return;
        hero.PrevPos = hero.Pos;
        UserInputHandler.Send_CB409_tagCMPyMove(1);
    }

    void OnFininshedFightMove(GActor actor)
    {
        if (!m_NeedMove) return;
        m_NeedMove = false;
        if (actor is not GActorFight || ClientDungeonStageUtility.isClientDungeon) return;
        // Other actors, and heroes whose movement isn't to be reported, skip this block and only
        // update PrevPos.
        if (actor is GA_Hero hero && PreFightMission.Instance.IsFinished() && (ClientSceneManager.Instance.IsClientFightMode || !m_ServerKnowsMove))
        {
            // Short movements add up until they are long enough to be reported.
            if (MathUtility.DistanceSqrtXZ(hero.PrevPos, hero.Pos) <= ReportDistanceSquared) return;
            ReportMove(hero);
        }
        actor.PrevPos = actor.Pos;
    }

    /// <summary>
    /// Must run before PrevPos is updated, because it takes the start of the movement from it.
    /// </summary>
    static void ReportMove(GA_Hero hero)
    {
        var (from, to) = (UserInputHandler.ToServerCell(hero.PrevPos), UserInputHandler.ToServerCell(hero.Pos));
        GA_Hero.recordServerPos = new(to.X, 0, to.Y);
        GameNetSystem.Instance.SendToHeroServer(new CB406_tagCMFightMove
        {
            StartX = from.X, StartY = from.Y, DestX = to.X, DestY = to.Y, WorldTick = Data.GetWorldTick(),
        });
    }
}
