/// <summary>Bodies for those whom the NPC table knows. They come from a pool and go back to it.</summary>
static class NpcFigure
{
    static GameObjectPoolManager Pools => GameObjectPoolManager.Instance;

    /// <summary>Whoever has no model of his own gets the one that stands in for his kind.</summary>
    internal static TreeObject? Take(GActor actor, NPCConfig npc, InstanceResourcesLoader.Default standIn)
    {
        if (actor.Root is not { } root) return null;
        root.Owner.Layer = LayerUtility.Monster;
        if (npc.ModeProportion > 0) root.Scale = new(npc.ModeProportion);
        if ((Pools.RequestNpcGameObject(npc.NPCID) ?? Pools.RequestGameObject(InstanceResourcesLoader.Load(standIn))) is not { } body)
        {
            DebugEx.LogErrorFormat("加载Npc模型资源出错: {0}", npc.NPCID);
            return null;
        }
        body.At.SetParent(root, false);
        (body.At.LocalPosition, body.At.LocalRotation, body.At.Scale) = (default, Quaternion.Identity, Vector3.One);
        body.SetLayer(LayerUtility.Monster, true);
        if (body.Below<MotionMachine>(true) is { } machine)
            (machine.Asset, machine.Enabled) = (AnimatorControllerLoader.LoadMobController(AnimatorControllerLoader.controllerSuffix, npc.MODE), true);
        return body;
    }

    internal static void Return(NPCConfig npc, InstanceResourcesLoader.Default standIn, TreeObject? body) =>
        Pools.ReleaseGameObject(InstanceResourcesLoader.LoadNpcPrefab(npc.NPCID) ?? InstanceResourcesLoader.Load(standIn), body);

    /// <summary>Room on the screen for the player's finger.</summary>
    internal static void LetClick(GActor actor, float height, float radius)
    {
        if (actor.Root is not { } root) return;
        var post = root.Owner.GetOrAdd<SolidPost>();
        (post.Centre, post.Radius, post.Height) = (new(0, height / 2, 0), radius, height);
        root.Owner.GetOrAdd<Evt_PlayerClick>().ownerSID = actor.ServerInstID;
    }
}
