/*
 * Contains a model that answers with random numbers, a window whose two requests share one
 * controller, and a component that walks an object to a clicked point. In the window, dodo1 and
 * dodo2 start a request, which runs its check, asks the model and logs the outcome. In the walking
 * component, OnStep reads the input first; WalkTo finds a path, and Walk then follows its corners
 * step by step until Stop.
 */
namespace Vexal.UI
{
    /// <summary>Model for the sample window; it answers with random numbers.</summary>
    public class TestModel : Model
    {
        const int Numbers = 10;

        public event Action<int>? test1ResultEvent, test2ResultEvent;

        public void Test1() => Signals.RaiseEach(test1ResultEvent, Chance.Int(0, Numbers));
        public void Test2(int heroId, int heroLevel) => Signals.RaiseEach(test2ResultEvent, Chance.Int(0, Numbers));
    }

    /// <summary>Sample window that shows how two requests share a controller.</summary>
    public class TestWin : Window
    {
        const int Refused = 1;

        TestModel? m_Model;
        readonly BusinessEquationController controller = new();
        /// <summary>
        /// Both are filled in BindController, which has to run before dodo1 or dodo2.
        /// </summary>
        BusinessEquation test1 = null!, test2 = null!;

        TestModel Model => m_Model ??= TestModel.Instance;

        protected override void BindController()
        {
            test1 = Request("test1", () => Model.Test1());
            test2 = Request("test2", () => Model.Test2(0, 1));
        }

        BusinessEquation Request(string name, Action ask) => new BusinessEquation(controller).When(Allows)
            .Do(result =>
            {
                ask();
                // This reports success at once, without waiting for the model's event. The call is
                // also what frees the shared controller; without it, both requests would stay
                // blocked.
                result(true, 0);
            })
            .OnExpect(() => DebugEx.Log(name + "成功啦！")).OnOutExpect(error => DebugEx.Log($"{name}失败啦！原因是： {error}"));

        /// <summary>
        /// Zero lets the request run. Another number refuses it and is passed to the failure
        /// callback as the error, and the model is not asked.
        /// </summary>
        static bool Allows(out int error) => (error = Chance.Int(0, Refused + 1)) == 0;

        public void dodo1() => test1.Invoke();
        public void dodo2() => test2.Invoke();
    }
}

/// <summary>Test component for maps without actors. A click moves the object to that point, F1 switches the camera position.</summary>
[PublicApi] public class TestPlayerController : Component
{
    /// <summary>
    /// Walk casts its ground ray from 50 above the next position over a length of 100, so it finds
    /// ground from 50 above to 50 below that point.
    /// </summary>
    const float Reach = 100, SearchDistance = 10, RayHeight = 50;
    static readonly (float Distance, float X, float Y) steepView = (11, -110, 50), normalView = (9, -45, 40);

    public float speed = 5;
    readonly WalkPath m_Path = new();
    AnimationStateMachine m_Animator = null!;
    int m_CurrentIndex;
    bool m_IsStartFinding, m_StartedRotateCamera;

    protected override void OnCreated()
    {
        CameraController.Create();
        CameraController.Instance!.SetLookTarget(At);
        m_Animator = Owner.GetOrAdd<AnimationStateMachine>();
        SystemSetting.SetQualityLevel(GameQuality.High, false);
        ActorShadowCaster.Cast(Owner.FindDeep("A_Name")?.At ?? At, Owner);
    }

    protected override void OnStep()
    {
        // Without a camera the whole step is skipped, including a walk that has already begun.
        if (CameraController.Instance.IfAlive() is not { } camera) return;
        if (Input.Down(Key.F1)) SwitchView(camera);
        if (Input.ButtonDown() && camera.CameraObject.IfAlive() is { } eye) WalkTo(eye.Ray(Input.Position));
        if (m_IsStartFinding) Walk();
    }

    void SwitchView(CameraController camera)
    {
        // The flag starts as false, so the first press chooses the steep view and the second the
        // normal one.
        m_StartedRotateCamera = !m_StartedRotateCamera;
        (camera.Distance, camera.rotationX, camera.rotationY) = m_StartedRotateCamera ? steepView : normalView;
    }

    void WalkTo((Vector3 Start, Vector3 Along) ray)
    {
        if (!RayQuery.Cast(ray.Start, ray.Along, Reach, LayerUtility.WalkbleMask, out var hit)) return;
        // If the walk map has no point within 10 of the click, the object is put straight onto the
        // clicked point. The search is done at height 0; the real height comes from the ground ray
        // in Walk.
        if (!WalkMap.FindNearest(hit.Point with { Y = 0 }, SearchDistance, out var goal)) { At.Position = hit.Point; return; }
        if (!m_Path.Find(At.Position with { Y = 0 }, goal)) return;
        (m_CurrentIndex, m_IsStartFinding) = (0, true);
        m_Animator[GAStaticDefine.Param_Action] = GAStaticDefine.Act_Run;
    }

    void Walk()
    {
        // A path without corners ends here, before the index is used.
        if (m_CurrentIndex >= m_Path.Corners.Count) { Stop(); return; }
        var offset = (m_Path.Corners[m_CurrentIndex] - At.Position) with { Y = 0 };
        float distance = offset.Length(), step = speed * Clocks.Step;
        // A corner directly at the object's position gives no direction, and the check avoids a
        // division by zero.
        if (distance > 0) At.Forward = offset / distance;
        // At speed 5, a step of 0.02 seconds covers 0.1. If the corner is only 0.08 away, the
        // object lands exactly on it instead of passing it, and the rest of the step is dropped.
        if (step >= distance)
        {
            At.Position += offset;
            if (++m_CurrentIndex >= m_Path.Corners.Count) Stop();
        }
        else if (RayQuery.Cast(At.Position + offset * (step / distance) + new Vector3(0, RayHeight, 0), -Vector3.UnitY, Reach,
            LayerUtility.WalkbleMask,
            out var ground))
            At.Position = ground.Point;
    }

    void Stop()
    {
        m_IsStartFinding = false;
        m_Animator[GAStaticDefine.Param_Action] = GAStaticDefine.Act_Idle;
    }
}
