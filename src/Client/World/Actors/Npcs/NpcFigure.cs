/// <summary>Bodies for those whom the NPC table knows. They come from a pool and go back to it.</summary>
static class NpcFigure
{
    static GameObjectPoolManager Pools => GameObjectPoolManager.Instance;

    /// <summary>Whom the server tells of; 0 when nobody does.</summary>
    internal static int KindIn(GameNetPackBasic? package) => (int)(package switch
    {
        H0406_tagNPCAppear seen => seen.NPCID,
        H0408_tagPlayerSummonNPCAppear seen => seen.NPCID,
        H0435_tagPetAppear seen => seen.NPCID,
        _ => 0u,
    });

    /// <summary>Room for him in the scene, before his body is there.</summary>
    internal static void Settle(GActor actor, NPCConfig npc, bool canBeSelected)
    {
        if (actor.Root is not { } root) return;
        root.Owner.Layer = LayerUtility.Monster;
        if (npc.ModeProportion > 0) root.Scale = new(npc.ModeProportion);
        if (canBeSelected) LetClick(actor, npc.ModleHeight, npc.ModelRadius);
    }

    /// <summary>A copy of the model under the actor's root.</summary>
    internal static TreeObject? Take(GActor actor, int npcId, LiveObject? template, bool standsIn, InstanceResourcesLoader.Default kind)
    {
        var body = standsIn ? Pools.RequestGameObject(template as TreeObject) : Pools.RequestNpcGameObject(npcId);
        if (body is null || actor.Root is not { } root) return null;
        Hang(body, root);
        body.SetLayer(LayerUtility.Monster, true);
        if (body.Below<MotionMachine>(true) is not { } machine) return body;
        var moves = standsIn ? AnimatorControllerLoader.Load(kind)
            : AnimatorControllerLoader.LoadMobController(AnimatorControllerLoader.controllerSuffix, NPCConfig.Get(npcId)?.MODE ?? "");
        if (moves is not null) machine.Asset = moves;
        machine.Enabled = true;
        return body;
    }

    internal static void Hang(TreeObject model, Placement parent)
    {
        model.At.SetParent(parent, false);
        (model.At.LocalPosition, model.At.LocalRotation, model.At.Scale) = (default, Quaternion.Identity, Vector3.One);
    }

    /// <summary>Room on the screen for the player's finger.</summary>
    internal static void LetClick(GActor actor, float height, float radius)
    {
        if (actor.Root is not { } root) return;
        var post = root.Owner.GetOrAdd<SolidPost>();
        (post.Centre, post.Radius, post.Height) = (new(0, height / 2, 0), radius, height);
        root.Owner.GetOrAdd<Evt_PlayerClick>().ownerSID = actor.ServerInstID;
    }
}
