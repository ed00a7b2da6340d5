/// <summary>
/// Loads the prefabs of models and effects: characters, equipment, monsters, pets and mounts. Each model has a pack "mob/prefab_race_NAME". The
/// name of the prefab in it begins with the kind of model; raceSuffix and the other constants are these beginnings, in spite of their names.
/// </summary>
public static partial class InstanceResourcesLoader
{
    public const string raceSuffix = "Prefab_Race_", horseSuffix = "Prefab_Horse_", weaponSuffix = "Prefab_Weapon_",
        secondarySuffix = "Prefab_Secondary_", handSuffix = "Prefab_Hand_", wingSuffix = "Prefab_Wing_";
    /// <summary>Placeholder model for players that are hidden by the settings.</summary>
    public const string emptyJyName = "Prefab_Race_JY";
    internal static readonly AssetInfo HiddenPlayerModel = new("mob/prefab_race_jy", emptyJyName);
    const string NoModelName = "0", WindowSuffix = "_UI";

    /// <summary>Name of the pack that contains a model. The model's detailed version for windows is in the same pack.</summary>
    static string GetPackName(string name) => ResourcesPath.MOB_FOLDER_NAME + ResourcesPath.MOB_SUFFIX + name.Replace(WindowSuffix, "");

    public static TreeObject? LoadModelPrefab(string prefix, string name) => LoadMob(GetPackName(name), prefix + name);
    /// <param name="ui">True to prefer the more detailed model for windows, if there is one.</param>
    public static TreeObject? LoadModelPrefab(string prefix, string name, bool ui) =>
        LoadModelPrefab(prefix, ui && AssetBundleUtility.Instance.ContainsAsset(GetPackName(name), prefix + name + WindowSuffix)
            ? name + WindowSuffix : name);

    public static TreeObject? LoadMob(string bundleName, string assetName)
    {
        var template = AssetPacks.Load<TreeObject>(bundleName, assetName);
        if (template is null) DebugEx.LogErrorFormat("InstanceResourcesLoader.LoadModel() => 加载不到资源: {0}/{1} ", bundleName, assetName);
        return template;
    }

    internal static TreeObject? LoadMob(AssetInfo model) => LoadMob(model.assetBundleName, model.name);
    public static void AsyncLoadNpc(string bundleName, string assetName, Action<bool, LiveObject?>? callBack) =>
        AssetBundleUtility.Instance.Co_LoadAsset(bundleName, assetName, callBack);
    public static TreeObject? LoadEmptyJY() => LoadMob(HiddenPlayerModel);
    /// <summary>Loads the model for the creation of a hero: "Fs" is the mage, "Zs" the warrior.</summary>
    public static void LoadCreateRole(int job, Action<bool, LiveObject?>? callBack) =>
        AssetBundleUtility.Instance.Co_LoadAsset("mob/createrole", job == 2 ? "Fs" : "Zs", callBack);

    /// <summary>Unloads a prefab with its whole pack. Existing copies of the prefab stay but lose their materials.</summary>
    public static void UnloadAsset(string bundleName, string assetName)
    {
        AssetBundleUtility.Instance.UnloadAsset(bundleName, assetName);
        AssetBundleUtility.Instance.UnloadAssetBundle(bundleName, true, false);
    }

    /// <summary>The first part of the prefab's name, which depends on the type of model.</summary>
    static string GetPrefix(ModelResConfig model) => model.Type switch
    {
        1 => weaponSuffix, 2 => wingSuffix, 3 => horseSuffix, 4 => raceSuffix, 6 => secondarySuffix, 7 => handSuffix, _ => "",
    };

    /// <summary>The part behind the slash in "race/model".</summary>
    internal static string GetModel(ModelResConfig model) => model.ResourcesName[(model.ResourcesName.IndexOf('/') + 1)..];

    public static TreeObject? LoadModelRes(int id, bool ui = false) =>
        ModelResConfig.Get(id) is { } model && GetPrefix(model) is { Length: > 0 } prefix ? LoadModelPrefab(prefix, GetModel(model), ui) : null;

    /// <summary>Never calls back if the table has no such id.</summary>
    public static void AsyncLoadModelRes(int id, Action<bool, LiveObject?>? callBack)
    {
        if (ModelResConfig.Get(id) is { } model)
            AssetBundleUtility.Instance.Co_LoadAsset(GetPackName(GetModel(model)), GetPrefix(model) + GetModel(model), callBack);
    }

    /// <summary>The asset of an NPC's model; null if the NPC has no model.</summary>
    internal static AssetInfo? GetNpcModel(int npcId)
    {
        if (NPCConfig.Get(npcId) is not { } npc || npc.MODE == NoModelName) return null;
        if (!GAMgr.s_NpcID2Assetname.TryGetValue(npcId, out var asset))
        {
            GAMgr.s_NpcID2Assetname[npcId] = asset = raceSuffix + npc.MODE;
            GAMgr.s_NpcID2BundleName[npcId] = ResourcesPath.MOB_FOLDER_NAME + asset;
        }
        return new(GAMgr.s_NpcID2BundleName[npcId], asset);
    }

    public static TreeObject? LoadNpc(int npcId) =>
        NPCConfig.Get(npcId) is { MODE: not ("" or NoModelName) } npc ? LoadModelPrefab(raceSuffix, npc.MODE) : null;
    public static TreeObject? LoadNpcPrefab(int npcId) => GetNpcModel(npcId) is { } model ? LoadMob(model) : null;

    public static void AsyncLoadNpc(int npcId, Action<bool, LiveObject?>? callBack) => LoadAsync(GetNpcModel(npcId), callBack);

    /// <summary>Kinds of NPCs for which there is a default model, shown if the real one can't be loaded.</summary>
    internal enum Default { FuncNpc, FightNpc, Pet, Horse }
    internal static AssetInfo? GetModel(Default kind) =>
        GeneralDefine.ModeDefaultConfig.ElementAtOrDefault((int)kind) is [var bundle, var asset, ..] ? new(bundle, asset) : null;
    internal static TreeObject? Load(Default kind) => GetModel(kind) is { } model ? LoadMob(model) : null;
    static void LoadAsync(AssetInfo? model, Action<bool, LiveObject?>? callBack)
    {
        if (model is null) callBack?.Invoke(false, null); else AssetBundleUtility.Instance.Co_LoadAsset(model, callBack);
    }

    public static TreeObject? LoadDefaultFuncNPC() => Load(Default.FuncNpc);
    public static TreeObject? LoadDefaultFightNPC() => Load(Default.FightNpc);
    public static TreeObject? LoadDefaultPet() => Load(Default.Pet);
    public static TreeObject? LoadDefaultHorse() => Load(Default.Horse);
    internal static void AsyncLoad(Default kind, Action<bool, LiveObject?>? callBack) => LoadAsync(GetModel(kind), callBack);
    [PublicApi] public static void AsyncLoadDefaultFuncNpc(Action<bool, LiveObject?>? callBack) => LoadAsync(GetModel(Default.FuncNpc), callBack);
    [PublicApi] public static void AsyncLoadDefaultFightNpc(Action<bool, LiveObject?>? callBack) => LoadAsync(GetModel(Default.FightNpc), callBack);
    [PublicApi] public static void AsyncLoadDefaultPet(Action<bool, LiveObject?>? callBack) => LoadAsync(GetModel(Default.Pet), callBack);
}
