using System.Runtime.CompilerServices;

/// <summary>Loads data assets that are edited visually: timelines of skills, projectiles, steps of guides. Each kind has its own ids.</summary>
public static class ScriptableObjectLoader
{
    public const string bundleName = "config/scriptableobjects";
    public const string SoSkill_Suffix = "SoSkill_", SoFlyObject_Suffix = "SoFlyObject_", SoSweepHit_Suffix = "SoSweepHit_",
        SoBodyControl_Suffix = "SoBodyControl_", SoCameraSFX_Suffix = "SoCameraSFX_", SoDeadFly_Suffix = "SoDeadFly_",
        SoGhostShadow_Suffix = "SoGhostShadow_",
        SoActor_Suffix = "SoActor_", SoMapObjectGenerate_Suffix = "SoMapObjectGenerate_",
        SoNewBieGuide_Suffix = "NewBieGuideStep_", SoFunctionalGuide_Suffix = "FunctionalGuideStep_",
        SoTreasureMeridian_Suffix = "SoTreasureMeridian_", SoTreasure3D_Suffix = "SoTreasure3D_",
        SoDemonDungeon_Suffix = "SoDemonDungeon_", SoHazyMapNpc_Suffix = "SoHazyMapNpc_";

    // Many ids have none of these assets, so a missing one is not logged.
    public static SoSkill? LoadSoSkill(int skillId) => LoadOptional<SoSkill>(SoSkill_Suffix, skillId);
    [PublicApi] public static Treasure3DConfig? LoadSoTreasure3DConfig(int id) => LoadOptional<Treasure3DConfig>(SoTreasure3D_Suffix, id);
    public static DemonDungeonScriptable? LoadSoDemonDungeon(int id) => LoadOptional<DemonDungeonScriptable>(SoDemonDungeon_Suffix, id);
    [PublicApi]
    public static HazyMapNpcScriptableObject? LoadSoHazyMapNpc(int mapId) => LoadOptional<HazyMapNpcScriptableObject>(SoHazyMapNpc_Suffix, mapId);

    [PublicApi] public static SoActor? LoadSoActor(int raceId) => LogIfMissing(Load<SoActor>(SoActor_Suffix, raceId), raceId, DebugEx.LogErrorFormat);
    public static SoMap? LoadSoMapObjectGenerate(int mapID) =>
        LogIfMissing(Load<SoMap>(SoMapObjectGenerate_Suffix, mapID), mapID, DebugEx.LogErrorFormat);

    public static SoFlyObject? LoadSoFlyObject(int id) => LogIfMissing(Load<SoFlyObject>(SoFlyObject_Suffix, id), id);
    public static SoSweepHit? LoadSoSweepHit(int id) => LogIfMissing(Load<SoSweepHit>(SoSweepHit_Suffix, id), id);
    public static SoBodyControl? LoadSoBodyControl(int id) => LogIfMissing(Load<SoBodyControl>(SoBodyControl_Suffix, id), id);
    public static SoCameraSFX? LoadSoCameraSFX(int id) => LogIfMissing(Load<SoCameraSFX>(SoCameraSFX_Suffix, id), id);
    public static SoDeadFly? LoadSoDeadFly(int id) => LogIfMissing(Load<SoDeadFly>(SoDeadFly_Suffix, id), id);
    public static SoGhostShadow? LoadSoGhostShadow(int id) => LogIfMissing(Load<SoGhostShadow>(SoGhostShadow_Suffix, id), id);
    public static NewBieGuideScriptableObject? LoadSoNewBieGuideStep(int id) =>
        LogIfMissing(Load<NewBieGuideScriptableObject>(SoNewBieGuide_Suffix, id), id);
    public static NewBieGuideScriptableObject? LoadSoFunctionalGuideStep(int id) =>
        LogIfMissing(Load<NewBieGuideScriptableObject>(SoFunctionalGuide_Suffix, id), id);
    [PublicApi] public static TreasureMeridianConfig? LoadSoTreasureMeridian(int id) =>
        LogIfMissing(Load<TreasureMeridianConfig>(SoTreasureMeridian_Suffix, id), id, caller: nameof(TreasureMeridianConfig));

    static T? Load<T>(string prefix, int id) where T : DataAsset => AssetPacks.Load<T>(bundleName, $"{prefix}{id}");

    static T? LoadOptional<T>(string prefix, int id) where T : DataAsset =>
        AssetBundleUtility.Instance.ContainsAsset(bundleName, $"{prefix}{id}") ? Load<T>(prefix, id) : null;

    /// <param name="log">Default: <see cref="LogBook.Error"/>, which logs even if the log of <see cref="DebugEx"/> is switched off.</param>
    static T? LogIfMissing<T>(T? found, int id, Action<string, object?[]>? log = null, [CallerMemberName] string caller = "") where T : DataAsset
    {
        if (found is null) (log ?? LogBook.Error)("ScriptableObjectLoader." + caller + "() => 加载不到资源: {0}.", [id]);
        return found;
    }
}
