/// <summary>
/// Pools of models, effects, damage numbers and list cells, one for each template. A released copy is hidden and reused for the next request. It
/// keeps the state in which it was released.
/// </summary>
public partial class GameObjectPoolManager : SingletonMonobehaviour<GameObjectPoolManager>
{
    readonly Dictionary<int, GameObjectPool> m_PoolDict = [];
    readonly HashSet<int> dontDestoryGoInstIDList = [];
    Transform? m_TargetContainer;

    Transform Container => m_TargetContainer ??= new TreeObject(nameof(Container), At).At;
    public void Initialize() => _ = Container;

    /// <summary>Returns the template's pool, which is created if it doesn't exist.</summary>
    public GameObjectPool? RequestPool(TreeObject? prefab)
    {
        if (prefab.IfAlive() is not { } template) return null;
        if (!m_PoolDict.TryGetValue(template.Id, out var pool)) m_PoolDict[template.Id] = pool = new(template);
        return pool;
    }

    public bool ExistPool(TreeObject? prefab) => prefab.IfAlive() is { } template && m_PoolDict.ContainsKey(template.Id);
    public TreeObject? RequestGameObject(TreeObject? prefab) => RequestPool(prefab)?.Request();
    public void ReleaseGameObject(TreeObject? prefab, TreeObject? go) => RequestPool(prefab)?.Release(go);
    public void CacheGameObject(TreeObject? prefab, int count, bool prefabActive) => RequestPool(prefab)?.Cache(count, prefabActive);

    /// <summary>Copies with these ids stay when the map ends, for example the hero's equipment.</summary>
    public void AddDontDestroyGoInstID(int id) => dontDestoryGoInstIDList.Add(id);

    /// <summary>Stores where the template came from, so that its asset pack can be unloaded with the pool.</summary>
    GameObjectPool? RequestModelPool(AssetInfo? model)
    {
        if (model is null || RequestPool(InstanceResourcesLoader.LoadMob(model)) is not { } pool) return null;
        pool.Model = model;
        return pool;
    }

    GameObjectPool? RequestModelPool(InstanceResourcesLoader.Default kind) => RequestModelPool(InstanceResourcesLoader.GetModel(kind));

    public TreeObject? RequestNpcGameObject(int npcId) => RequestModelPool(InstanceResourcesLoader.GetNpcModel(npcId))?.Request();
    [PublicApi]
    public void CacheNpc(int npcId, int count, bool prefabActive) =>
        RequestModelPool(InstanceResourcesLoader.GetNpcModel(npcId))?.Cache(count, prefabActive);

    [PublicApi] public TreeObject? RequestDefaultFuncNpc() => RequestModelPool(InstanceResourcesLoader.Default.FuncNpc)?.Request();
    [PublicApi] public TreeObject? RequestDefaultFightNpc() => RequestModelPool(InstanceResourcesLoader.Default.FightNpc)?.Request();
    [PublicApi] public TreeObject? RequestDefaultPet() => RequestModelPool(InstanceResourcesLoader.Default.Pet)?.Request();
    [PublicApi] public void ReleaseDefaultFuncNPC(TreeObject? go) => RequestModelPool(InstanceResourcesLoader.Default.FuncNpc)?.Release(go);
    [PublicApi] public void ReleaseDefaultFightNPC(TreeObject? go) => RequestModelPool(InstanceResourcesLoader.Default.FightNpc)?.Release(go);
    [PublicApi] public void ReleaseDefaultPet(TreeObject? go) => RequestModelPool(InstanceResourcesLoader.Default.Pet)?.Release(go);
    [PublicApi] public void ReleaseDefaultHorse(TreeObject? go) => RequestModelPool(InstanceResourcesLoader.Default.Horse)?.Release(go);
    public TreeObject? RequestEmptyJY() => RequestModelPool(InstanceResourcesLoader.HiddenPlayerModel)?.Request();
    public void ReleaseEmptyJY(TreeObject? go) => RequestModelPool(InstanceResourcesLoader.HiddenPlayerModel)?.Release(go);

    public void Release(TreeObject? prefab) { if (prefab is not null && m_PoolDict.TryGetValue(prefab.Id, out var pool)) Clear(pool); }

    public void UnLoadNPC(int npcId)
    {
        if (GAMgr.s_NpcID2BundleName.TryGetValue(npcId, out var bundle) && AssetBundleUtility.Instance.JudgeExistAssetBundle(bundle))
            Release(InstanceResourcesLoader.LoadMob(bundle, GAMgr.s_NpcID2Assetname[npcId]));
    }

    /// <summary>Clears the pools that are only needed on the old map. The others forget copies that were destroyed with the map.</summary>
    public void UnLoadAll()
    {
        foreach (var pool in m_PoolDict.Values.ToArray())
            if (pool.Prefab is { } template && GAMgr.needDestroyPrefabList.Contains(template)) Clear(pool); else pool.RemoveDestroyed();
    }

    /// <summary>A pool is only removed if none of its copies must stay.</summary>
    void Clear(GameObjectPool pool)
    {
        pool.Clear();
        if (pool.IsEmpty()) m_PoolDict.Remove(pool.PrefabInstanceId);
    }

    public class GameObjectPool(TreeObject prefab)
    {
        readonly List<TreeObject> m_ActiveList = [], m_FreeList = [];
        Action<TreeObject>? releaseCallBack;

        public TreeObject? Prefab { get; private set; } = prefab;
        public int PrefabInstanceId { get; } = prefab.Id;
        /// <summary>Where the template was loaded from; null if it belongs to another owner.</summary>
        internal AssetInfo? Model { get; set; }

        public bool IsEmpty() => m_ActiveList.Count == 0 && m_FreeList.Count == 0;
        public void AddReleaseListener(Action<TreeObject> callBack) => releaseCallBack = callBack;
        [PublicApi] public void RemoveReleaseListener() => releaseCallBack = null;

        /// <summary>Returns the copy that has been unused for the longest time, or a new one. The caller must position and activate it.</summary>
        public TreeObject Request()
        {
            Clear(m_FreeList, onlyDestroyed: true);
            var go = m_FreeList.FirstOrDefault() ?? CreateCopy();
            m_FreeList.Remove(go);
            m_ActiveList.Add(go);
            go.At.SetParent(null, true);
            go.At.Scale = Vector3.One;
            return go;
        }

        TreeObject CreateCopy()
        {
            var go = Prefab!.Copy();
            (go.At.Position, go.At.Rotation) = (Constants.Special_Hide_Position, Quaternion.Identity);
            return go;
        }

        public void Release(TreeObject? go)
        {
            if (go.IfAlive() is not { } copy) return;
            m_ActiveList.Remove(copy);
            if (m_FreeList.Contains(copy)) return;
            Hide(copy);
            releaseCallBack?.Invoke(copy);
        }

        public void ReleaseAll() { foreach (var go in Enumerable.Reverse(m_ActiveList).ToArray()) Release(go); }

        void Hide(TreeObject go)
        {
            m_FreeList.Add(go);
            go.At.SetParent(Instance.Container, false);
            go.At.Position = Constants.Special_Hide_Position;
        }

        /// <summary>Creates copies in advance. Their animation is off until they are used.</summary>
        public void Cache(int count, bool prefabActive)
        {
            for (; count > 0; count--)
            {
                var go = CreateCopy();
                Hide(go);
                if (go.Get<AnimationStateMachine>() is { } machine) machine.Enabled = false;
                go.Active = prefabActive;
            }
        }

        /// <summary>Destroys all copies that needn't stay. If none is left, the template and its asset pack are unloaded.</summary>
        public void Clear()
        {
            Clear(m_ActiveList);
            Clear(m_FreeList);
            if (!IsEmpty()) return;
            Prefab = null;
            if (Model is { } model) InstanceResourcesLoader.UnloadAsset(model.assetBundleName, model.name);
        }

        internal void RemoveDestroyed()
        {
            Clear(m_ActiveList, onlyDestroyed: true);
            Clear(m_FreeList, onlyDestroyed: true);
        }

        static void Clear(List<TreeObject> list, bool onlyDestroyed = false)
        {
            var kept = Instance.dontDestoryGoInstIDList;
            for (int i = list.Count - 1; i >= 0; i--)
            {
                var copy = list[i];
                if (!copy.IsDestroyed && (onlyDestroyed || kept.Contains(copy.Id))) continue;
                copy.Destroy();
                list.RemoveAt(i);
                kept.Remove(copy.Id);
            }
        }
    }
}
