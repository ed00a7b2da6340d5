/// <summary>
/// Moves the hero by the player's input, which is the stick or the keys, or a click on the ground. Also reports the hero's position to the
/// server.
/// </summary>
public partial class UserInputHandler : Component
{
    const int TapEffectId = 1060;
    /// <summary>
    /// Real seconds between two effects on the ground, length of the ray from the screen, and squared distance within which two clicks count as
    /// the same place.
    /// </summary>
    const float TapEffectSeconds = 0.5f, RayLength = 100, SamePlaceSquared = 0.05f;
    const float HundredthsPerUnit = 100;
    /// <summary>A stick movement that is shorter has no direction.</summary>
    const float MinStickLength = 0.001f;
    /// <summary>Squared distance from the last reported position.</summary>
    const float ReportDistanceSquared = 0.25f;

    float m_LastClickTime = float.NegativeInfinity;
    /// <summary>Number of frames for which the player has held the stick in a direction.</summary>
    int heldFrames;
    /// <summary>The frame in which the player has released the stick, if the hero hasn't moved yet; otherwise 0.</summary>
    long earlyReleaseFrame;
    static Vector2? clickBehindStick;

    /// <summary>True while the player moves the hero with stick or keys. No automatic movement is allowed then.</summary>
    public static bool isTouched { get; private set; }

    /// <summary>Raised when the player has clicked on the ground.</summary>
    public static event Action<Vector3>? OnClickedFloor;
    /// <summary>Raised when the player touches, moves or releases the stick.</summary>
    public static event Action? OnCirclePanelTouched;

    static GA_Hero? Hero => PlayerDatas.Instance.hero;

    /// <summary>True if the player's input may move the hero now.</summary>
    public static bool IsMoveValid() => !GA_Hero.s_MapSwitching && Hero?.CanMove() == true && DungeonOpenTimeConfig.CanMove;

    protected override void OnEnabled()
    {
        StickAxes.Touched += OnTouched;
        StickAxes.Moved += OnMoved;
        StickAxes.Lifted += OnLifted;
    }

    protected override void OnDisabled()
    {
        StickAxes.Touched -= OnTouched;
        StickAxes.Moved -= OnMoved;
        StickAxes.Lifted -= OnLifted;
        isTouched = false;
    }

    protected override void OnStep()
    {
        if (earlyReleaseFrame != 0 && earlyReleaseFrame < Clocks.Frame) OnTouchLefted();
        // A click on an actor doesn't also count for the ground behind it.
        if (clickBehindStick is null && (!Input.ButtonDown() || Pointer.IsOverInterface
            || Pointer.FindInWorld?.Invoke(Input.Position) is not null)) return;
        var click = clickBehindStick ?? Input.Position;
        clickBehindStick = null;
        if (IsInputBlocked || CameraController.Instance.IfAlive()?.CameraObject.IfAlive() is not { } eye) return;
        if (Vexal.UI.Overheads.FindNamedActor(click) is { } named) { named.Click(); return; }
        // Icon and name hang above the drop. The ground behind them is some steps farther away.
        if (DropItemManager.FindPlace(click) is { } drop) { OnGroundTapped(drop); return; }
        var (start, direction) = eye.Ray(click);
        if (RayQuery.Cast(start, direction, RayLength, LayerUtility.WalkbleMask, out var hit)) OnGroundTapped(hit.Point);
    }

    /// <summary>Called when the mouse has clicked on the ground through the stick, or on a drop in front of an actor.</summary>
    internal static void ClickGround(Vector2 screen) => clickBehindStick = screen;

    void OnGroundTapped(Vector3 place)
    {
        if (Clocks.Real - m_LastClickTime > TapEffectSeconds)
        {
            SFXPlayUtility.Instance.PlayBattleEffect(TapEffectId, place, Vector3.UnitZ, 1);
            m_LastClickTime = Clocks.Real;
        }
        if (IsOnWayTo(place)) return;
        MapTransferUtility.Instance.Clear();
        GA_Hero.startAutoHazyRegion = false;
        Signals.RaiseEach(OnClickedFloor, place);
        if (!IsMoveValid())
        {
            // The hero first ends his attack or roll. While he flinches, he goes at once. If the player attacks again meanwhile, he stays.
            if (Hero is { } fighter && (fighter.IsReacting || fighter.State is E_ActorState.CommonAtk or E_ActorState.CastSkill)
                && !fighter.aiHandler.IsAuto()) MapTransferUtility.Instance.WalkAfterSkill(place);
            return;
        }
        if (Hero!.aiHandler.IsAuto()) Hero.MoveToPosition(place, 0, false);
        else MapTransferUtility.Instance.WalkTo(Hero, place);
    }

    /// <summary>Another click on the same place doesn't begin the way again.</summary>
    static bool IsOnWayTo(Vector3 place) => Hero is { State: E_ActorState.AutoRun } hero && !hero.aiHandler.IsAuto()
        && MapTransferUtility.Instance.PlaceOfTrip is { } destination && MathUtility.DistanceSqrtXZ(destination, place) < SamePlaceSquared;

    static bool IsMoveAllowed(GA_Hero hero) => StatusMgr.Instance.CanMove(hero.ServerInstID);

    void OnTouched()
    {
        if (IsInputBlocked) return;
        isTouched = true;
        heldFrames = 0;
        earlyReleaseFrame = 0;
        Signals.RaiseEach(OnCirclePanelTouched);
        MapTransferUtility.Instance.Clear();
        if (Hero is not { } hero) return;
        hero.Behaviour.StopKillUntilDieAfterSkill();
        if (hero.State == E_ActorState.AutoRun && IsMoveAllowed(hero)) hero.StopPathFind();
    }

    /// <summary>Called every frame while the stick is held.</summary>
    void OnMoved()
    {
        if (IsInputBlocked)
        {
            if (isTouched) OnTouchLefted();
            return;
        }
        // A dialogue has been closed while the keys were still held.
        if (!isTouched) OnTouched();
        GA_Hero.startAutoHazyRegion = false;
        Signals.RaiseEach(OnCirclePanelTouched);
        var stick = new Vector3(StickAxes.Value(StickAxes.Horizontal), 0, StickAxes.Value(StickAxes.Vertical));
        if (Hero is not { } hero || stick.Length() <= MinStickLength) return;
        hero.destForward = Vector3.Normalize(ToWorldDirection(stick));
        if (!IsMoveValid() || hero.SkillMgr is { DoingPrepareSkill: true } or { CurCastSkill.SkillCompelete: false }) return;
        // The player has sent the hero somewhere while steering. He sets out again when the player lets go.
        if (hero.State == E_ActorState.AutoRun) hero.StopPathFind();
        hero.Run();
        hero.State = E_ActorState.CtrlRun;
        heldFrames++;
    }

    /// <summary>Converts the stick's direction to the world: up on the stick is away from the camera.</summary>
    static Vector3 ToWorldDirection(Vector3 stick) =>
        Vector3.Transform(stick, Angle.ToRotation(new(0, CameraController.Instance.IfAlive()?.At.Angles.Y ?? 0, 0)));

    /// <summary>The hero starts to run one frame after the press. On a slow computer, a short press would otherwise not move him.</summary>
    void OnLifted() { if (heldFrames == 1) earlyReleaseFrame = Clocks.Frame; else OnTouchLefted(); }

    void OnTouchLefted()
    {
        earlyReleaseFrame = 0;
        if (!isTouched) return;
        isTouched = false;
        Signals.RaiseEach(OnCirclePanelTouched);
        if (Hero is not { } hero || hero.State != E_ActorState.CtrlRun && !hero.IsRun() && !hero.IsIdle() && !hero.IsHurt()) return;
        if (hero.State == E_ActorState.AutoRun) hero.StopPathFind();
        hero.State = E_ActorState.Idle;
        // A skill, also while it is charged, a daze and the fall of a defeated hero go on.
        if (hero.NextAction is not (GAStaticDefine.Act_Show or GAStaticDefine.Act_Stun or GAStaticDefine.Act_Dead
            or >= GAStaticDefine.Act_Skill1 and <= GAStaticDefine.Act_Skill9)) hero.Idle();
        if (!IsMoveAllowed(hero) || hero.IsRushing || GA_Hero.s_MapSwitching) return;
        if (MathUtility.DistanceSqrtXZ(hero.PrevPos, hero.Pos) > ReportDistanceSquared) hero.PrevPos = hero.Pos;
        Send_CB409_tagCMPyMove(0);
    }

    /// <summary>True while a dialogue or a large window is open, or a boss's entrance plays. The hero then ignores stick, keys and clicks.</summary>
    static bool IsInputBlocked => !Vexal.UI.WindowCenter.Instance.CanSteerHeroByKeys() || !Vexal.UI.TaskModel.IsOPenAutoResolve();

    /// <summary>Converts a position in the world to cells of the server's map.</summary>
    public static (ushort X, ushort Y) ToServerCell(Vector3 place) =>
        ((ushort)(int)(place.X * 2 + GA_Hero.MapOffset.X), (ushort)(int)(place.Z * 2 + GA_Hero.MapOffset.Z));

    /// <param name="moveOrStop">1 if the hero is moving, 0 if he has stopped.</param>
    public static void Send_CB409_tagCMPyMove(byte moveOrStop)
    {
        if (Hero is not { SkillMgr.DoingPrepareSkill: false } hero || ClientDungeonStageUtility.isClientDungeon || AdventureStage.IsInAdventureStage
            || !PreFightMission.Instance.IsFinished())
            return;
        var (x, y) = ToServerCell(hero.Pos);
        float angle = hero.Root?.Angles.Y ?? 0;
        GameNetSystem.Instance.SendToHeroServer(new CB409_tagCMPyMove
        {
            Dir = (ushort)((angle < 0 ? angle + 360 : angle) * HundredthsPerUnit), ClientPosX = (ushort)(int)(hero.Pos.X * HundredthsPerUnit),
            ClientPosY = (ushort)(int)(hero.Pos.Z * HundredthsPerUnit),
            SeverPosX = x, SeverPosY = y, WorldTick = PlayerDatas.Instance.GetWorldTick(), MoveType = moveOrStop,
        });
    }
}
