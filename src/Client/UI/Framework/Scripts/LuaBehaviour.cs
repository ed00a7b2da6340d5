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
        script.Call();
    }

    protected override void OnEnabled() => script.Call();
    protected override void OnFirstFrame() => script.Call();
    protected override void OnFixedStep() => script.Call();
    protected override void OnStep() => script.Call();
    protected override void OnLateStep() => script.Call();
    protected override void OnDisabled() => script.Call();
    protected override void OnDestroyed() => script.Release();
}
