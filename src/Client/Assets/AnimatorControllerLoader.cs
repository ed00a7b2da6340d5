/// <summary>
/// Loads the animator controllers and animation clips of models. A model has one controller for the game world and another for windows and
/// cutscenes. In spite of their names, the "Suffix" constants are the beginnings of the controllers' names.
/// </summary>
public static class AnimatorControllerLoader
{
    public const string controllerSuffix = "AnimatorController_", controllerUISuffix = "AnimatorController_UI_",
        controllerShowSuffix = "AnimatorController_Show_", controllerRealmSuffix = "AnimatorController_Realm_";

    static string GetPackName(string name) => ResourcesPath.MOB_FOLDER_NAME + ResourcesPath.MOB_SUFFIX + name;

    public static MachineAsset? LoadMobController(string prefix, string name)
    {
        var machine = AssetPacks.Load<MachineAsset>(GetPackName(name), prefix + name);
        if (machine is null) DebugEx.LogErrorFormat("AnimatorControllerLoader.Load() => 加载不到资源: {0}.", name);
        return machine;
    }

    /// <summary>In "race/model" only the race counts: all models of a race share one controller.</summary>
    public static MachineAsset? Load(string prefix, int id) =>
        ModelResConfig.Get(id) is { } model ? LoadMobController(prefix, model.ResourcesName.Split('/')[0]) : null;

    [PublicApi] public static MotionClip? LoadAnimationClip(string name, string clipName)
    {
        var clip = AssetPacks.Load<MotionClip>(GetPackName(name), clipName);
        if (clip is null) DebugEx.LogErrorFormat("LoadAnimationClip.Load() => 加载不到资源: {0} => {1}.", name, clipName);
        return clip;
    }

    public static MachineAsset? LoadDefaultMobAnimatorController_Func() => Load(InstanceResourcesLoader.Default.FuncNpc);
    public static MachineAsset? LoadDefaultMobAnimatorController_Fight() => Load(InstanceResourcesLoader.Default.FightNpc);
    public static MachineAsset? LoadDefaultMobAnimatorController_Pet() => Load(InstanceResourcesLoader.Default.Pet);
    public static MachineAsset? LoadDefaultMobAnimatorController_Horse() =>
        Load(InstanceResourcesLoader.Default.Horse, InstanceResourcesLoader.horseSuffix);

    internal static MachineAsset? Load(InstanceResourcesLoader.Default kind, string prefix = InstanceResourcesLoader.raceSuffix) =>
        InstanceResourcesLoader.GetModel(kind) is { } model ? LoadMobController(controllerSuffix, model.name.Replace(prefix, "")) : null;
}
