using Kind = SoFlyObject.E_FlyObjectType;

/// <summary>Updates all projectiles. Those that have ended are reused.</summary>
public partial class FlyObjectManager : Singleton<FlyObjectManager>
{
    sealed class ProjectilePool
    {
        public readonly Stack<IFlyObject> Free = [];
        public readonly List<IFlyObject> InFlight = [];
    }

    static readonly Kind[] order = [Kind.Normal, Kind.Transmit, Kind.Follow];
    readonly Dictionary<Kind, ProjectilePool> m_FlyObjectDict = new() { [Kind.Normal] = new(), [Kind.Transmit] = new(), [Kind.Follow] = new() };

    /// <summary>Called once at the start of the game.</summary>
    public void Initialize() { }

    /// <returns>Null if there are no data for the projectile or its type is unknown.</returns>
    public IFlyObject? Create(FlyObject.InitInfo initInfo)
    {
        if (ScriptableObjectLoader.LoadSoFlyObject(initInfo.configId) is not { } config || !m_FlyObjectDict.TryGetValue(config.type, out var pool))
            return null;
        if (!pool.Free.TryPop(out var projectile))
            projectile = config.type switch { Kind.Follow => new FoFollow(), Kind.Transmit => new FoTransmit(), _ => new FoNormal() };
        projectile.Initialize(initInfo);
        pool.InFlight.Add(projectile);
        return projectile;
    }

    /// <summary>Called every frame while the hero is in a map.</summary>
    public void Update()
    {
        foreach (var kind in order)
        {
            var projectiles = m_FlyObjectDict[kind].InFlight;
            for (int i = 0; i < projectiles.Count; i++)
            {
                var projectile = projectiles[i];
                projectile.Update();
                if (!projectile.IsOver()) continue;
                projectile.OnOver();
                projectiles.RemoveAt(i--);
                OnRelease(projectile);
                m_FlyObjectDict[kind].Free.Push(projectile);
            }
        }
    }

    /// <summary>Ends all flights without a blast or damage.</summary>
    internal void ReleaseAll()
    {
        foreach (var pool in m_FlyObjectDict.Values)
        {
            foreach (var projectile in pool.InFlight)
            {
                OnRelease(projectile);
                pool.Free.Push(projectile);
            }
            pool.InFlight.Clear();
        }
    }

    [PublicApi] public void OnGet(IFlyObject obj) { }
    public void OnRelease(IFlyObject obj) => obj.UnInitialize();

    /// <summary>
    /// Called when a skill ends. Its projectiles in flight keep the remaining damage, and one of them applies what is left at the end. Returns
    /// false if there are none.
    /// </summary>
    internal bool TransferHurts(Skill skill)
    {
        bool isTransferred = false;
        foreach (var kind in order)
            for (int i = m_FlyObjectDict[kind].InFlight.Count - 1; i >= 0; i--)
            {
                if (m_FlyObjectDict[kind].InFlight[i] is not FlyObject projectile || !projectile.BelongsTo(skill)) continue;
                projectile.CopyHurts(skill, appliesRest: !isTransferred);
                isTransferred = true;
            }
        return isTransferred;
    }
}
