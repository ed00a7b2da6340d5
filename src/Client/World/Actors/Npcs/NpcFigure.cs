/// <summary>Loads and prepares the models of NPCs. The models are pooled.</summary>
static class NpcFigure
{
    static GameObjectPoolManager Pools => GameObjectPoolManager.Instance;

    /// <summary>Returns the NPC id from the record that announced the actor, or 0 if there is none.</summary>
    internal static int GetNpcId(GameNetPackBasic? package) => (int)(package switch
    {
        H0406_tagNPCAppear record => record.NPCID,
        H0408_tagPlayerSummonNPCAppear record => record.NPCID,
        H0435_tagPetAppear record => record.NPCID,
        _ => 0u,
    });

    /// <summary>Sets the layer, the size and the clickable area of the actor's root, before the model is loaded.</summary>
    internal static void PrepareRoot(GActor actor, NPCConfig npc, bool canBeSelected)
    {
        if (actor.Root is not { } root) return;
        root.Owner.Layer = LayerUtility.Monster;
        if (npc.ModeProportion > 0) root.Scale = new(npc.ModeProportion);
        if (canBeSelected) AddClickArea(actor, npc.ModleHeight, npc.ModelRadius);
    }

    /// <summary>Takes a model from the pool and puts it under the actor's root. Returns false if there is none.</summary>
    internal static bool AttachModel(PooledModel pooledModel, GActor actor, NPCConfig npc, TreeObject template, bool isFallback,
        InstanceResourcesLoader.Default fallback)
    {
        if (actor.Root is not { } root) return false;
        if (!(isFallback ? pooledModel.UseModel(template) : pooledModel.UseModel(template, Pools.RequestNpcGameObject(npc.NPCID)))) return false;
        pooledModel.AttachTo(root);
        pooledModel.Model!.SetLayer(LayerUtility.Monster, true);
        if (pooledModel.Machine is not { } machine) return true;
        var animations = isFallback ? AnimatorControllerLoader.Load(fallback)
            : AnimatorControllerLoader.LoadMobController(AnimatorControllerLoader.controllerSuffix, GetJobModel(npc.MODE) ?? npc.MODE);
        if (animations is not null) machine.Asset = animations;
        return true;
    }

    /// <summary>Returns the model of a hero's job on which this model is based, or null. Such NPCs use the animations of heroes.</summary>
    internal static string? GetJobModel(string model) => Array.Find(jobModels, model.Contains);
    static readonly string[] jobModels = ["A_Zs", "A_Fs"];

    /// <summary>Gives the NPC the clothes that the end of its model's name says.</summary>
    internal static void ApplyClothes(TreeObject? body, string model)
    {
        if (GetJobModel(model) is null || ModelResConfig.GetClothesConfig(model[model.LastIndexOf("A_")..]) is not { } clothes) return;
        if (body?.FindBelow<ModelRenderer>(true) is { } renderer && MaterialLoader.LoadClothesMaterial(clothes.ID, false, false) is { } cloth)
            renderer.Material = cloth;
    }

    /// <summary>Space above a head in which the name stands.</summary>
    const float NameHeight = 0.6f;

    /// <summary>Adds the area on which the player can click. The name belongs to it.</summary>
    internal static void AddClickArea(GActor actor, float height, float radius)
    {
        if (actor.Root is not { } root) return;
        height += NameHeight;
        var collider = root.Owner.GetOrAdd<CapsuleCollider>();
        (collider.Centre, collider.Radius, collider.Height) = (new(0, height / 2, 0), radius, height);
        root.Owner.GetOrAdd<Evt_PlayerClick>().ownerSID = actor.ServerInstID;
    }
}
