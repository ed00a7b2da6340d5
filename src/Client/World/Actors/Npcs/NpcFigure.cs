/// <summary>Loads and prepares the models of NPCs. The models are pooled.</summary>
static class NpcFigure
{
    static GameObjectPoolManager Pools => GameObjectPoolManager.Instance;

    /// <summary>Returns the NPC id from the record that announced the actor, or 0 if there is none.</summary>
    internal static int GetNpcId(GameNetPackBasic? package) => (int)(package switch
    {
        H0406_tagNPCAppear seen => seen.NPCID,
        H0408_tagPlayerSummonNPCAppear seen => seen.NPCID,
        H0435_tagPetAppear seen => seen.NPCID,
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
    internal static bool AttachModel(PooledModel lent, GActor actor, NPCConfig npc, TreeObject template, bool standsIn,
        InstanceResourcesLoader.Default kind)
    {
        if (actor.Root is not { } root) return false;
        if (!(standsIn ? lent.UseModel(template) : lent.UseModel(template, Pools.RequestNpcGameObject(npc.NPCID)))) return false;
        lent.AttachTo(root);
        lent.Model!.SetLayer(LayerUtility.Monster, true);
        if (lent.Machine is not { } machine) return true;
        var moves = standsIn ? AnimatorControllerLoader.Load(kind)
            : AnimatorControllerLoader.LoadMobController(AnimatorControllerLoader.controllerSuffix, GetJobModel(npc.MODE) ?? npc.MODE);
        if (moves is not null) machine.Asset = moves;
        return true;
    }

    /// <summary>Returns the model of a hero's job on which this model is based, or null. Such NPCs use the animations of heroes.</summary>
    internal static string? GetJobModel(string model) => Array.Find(jobs, model.Contains);
    static readonly string[] jobs = ["A_Zs", "A_Fs"];

    /// <summary>Gives the NPC the clothes that the end of its model's name says.</summary>
    internal static void ApplyClothes(TreeObject? body, string model)
    {
        if (GetJobModel(model) is null || ModelResConfig.GetClothesConfig(model[model.LastIndexOf("A_")..]) is not { } clothes) return;
        if (body?.FindBelow<ModelRenderer>(true) is { } figure && MaterialLoader.LoadClothesMaterial(clothes.ID, false, false) is { } cloth)
            figure.Material = cloth;
    }

    /// <summary>Adds the area on which the player can click.</summary>
    internal static void AddClickArea(GActor actor, float height, float radius)
    {
        if (actor.Root is not { } root) return;
        var post = root.Owner.GetOrAdd<CapsuleCollider>();
        (post.Centre, post.Radius, post.Height) = (new(0, height / 2, 0), radius, height);
        root.Owner.GetOrAdd<Evt_PlayerClick>().ownerSID = actor.ServerInstID;
    }
}
