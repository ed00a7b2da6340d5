/// <summary>Loads the materials of clothes. Copies made for single characters are returned here and used again.</summary>
public static class MaterialLoader
{
    const string CopySuffix = " (Instance)";
    static readonly Dictionary<string, ObjectPool<Material>> s_MatDict = [];

    public static Material? LoadClothesMaterial(int id, bool isUI, bool isSuit)
    {
        if (ModelResConfig.Get(id) is not { } model) return null;
        var name = (isUI, isSuit) switch
        {
            (true, true) => model.Material_UI_Suit,
            (false, true) => model.Material_Fight_Suit,
            (true, false) => model.Material_UI_Normal,
            _ => model.Material_Fight_Normal,
        };
        if (name == "") return null;
        // A returned material may have been unloaded with its pack meanwhile.
        if (s_MatDict.TryGetValue(name, out var pool))
            while (pool.inactivedCount > 0)
                if (pool.Get().IfAlive() is { } returned) return returned;
        var pack = ResourcesPath.MOB_FOLDER_NAME + InstanceResourcesLoader.raceSuffix + InstanceResourcesLoader.GetModel(model);
        var material = AssetPacks.Load<Material>(pack, name);
        if (material is null) DebugEx.LogErrorFormat("MaterialLoader.Load() => 加载不到资源: {0}", name);
        return material;
    }

    public static void Release(Material? material)
    {
        if (material.IfAlive() is not { } returned) return;
        var name = returned.Name.Replace(CopySuffix, "");
        if (!s_MatDict.TryGetValue(name, out var pool)) s_MatDict[name] = pool = new();
        pool.Add(returned);
    }
}
