/// <summary>
/// A component with a script. The script runs in its own environment with the variables "transform" and "behavior". It may define any of the
/// functions OnCreated, OnEnabled, OnFirstFrame, OnFixedStep, OnStep, OnLateStep, OnDisabled and OnDestroyed.
/// </summary>
public class LuaBehaviour : WidgetBehavior
{
    public string fileName = "";
    readonly ScriptHooks script = new("OnCreated", "OnEnabled", "OnFirstFrame", "OnFixedStep", "OnStep", "OnLateStep", "OnDisabled", "OnDestroyed");

    protected override void OnCreated()
    {
        InitWidgts();
        script.Run(fileName, fileName, ("transform", At), ("behavior", this));
        script.CallHook();
    }

    protected override void OnEnabled() => script.CallHook();
    protected override void OnFirstFrame() => script.CallHook();
    protected override void OnFixedStep() => script.CallHook();
    protected override void OnStep() => script.CallHook();
    protected override void OnLateStep() => script.CallHook();
    protected override void OnDisabled() => script.CallHook();
    protected override void OnDestroyed() => script.Release();
}
