using Vexal.UI;

/// <summary>Base of all NPCs that don't fight: people to talk to and objects to gather.</summary>
public abstract partial class GActorNpcNoFight : GActor, IOtherSelectable
{
    readonly PooledModel m_PooledModel = new();
    bool m_LoadDefaultRes, m_IsAnnouncedByServer;

    public NPCConfig? NpcConfig { get; protected set; }
    /// <summary>True after the actor was released. A model that finishes loading later is ignored.</summary>
    protected bool IsUnInit { get; private set; }
    /// <summary>Blocks the way where the NPC stands. It is removed together with the NPC.</summary>
    protected WalkBlock? m_Dig;
    protected SFXController? m_AppearEffect;

    private protected override float Radius => NpcConfig?.ModelRadius ?? base.Radius;

    /// <summary>Sets the NPC's row in the table. For NPCs that exist only on this client it is called before <see cref="GActor.Init"/>.</summary>
    public virtual void InitNpcConfig(int npcID) { if (npcID > 0) NpcConfig = NPCConfig.Get(npcID); }
    /// <summary>Sets the row of an NPC that the server has announced.</summary>
    protected virtual void HandleNpcConfig(int npcID) => NpcConfig = NPCConfig.Get(npcID);

    protected override void OnInit(GameNetPackBasic? package)
    {
        base.OnInit(package);
        (m_LoadDefaultRes, IsUnInit, m_IsAnnouncedByServer) = (false, false, false);
        int id = NpcFigure.GetNpcId(package);
        if (id == 0) return;
        HandleNpcConfig(id);
        if (NpcConfig is not { } npc) return;
        (ActorType, m_IsAnnouncedByServer) = (GameObjType.gotNPC, true);
        NpcFigure.PrepareRoot(this, npc, CanBeSelected());
        RequestShadow();
        if (npc.NPCEffect != 0) m_AppearEffect = SFXPlayUtility.Instance.PlayBattleEffect(npc.NPCEffect, this, 1);
        var (x, y) = package switch
        {
            H0406_tagNPCAppear record => (record.PosX, record.PosY),
            H0408_tagPlayerSummonNPCAppear record => (record.PosX, record.PosY),
            _ => default,
        };
        (ActorInfo.PlayerName, ActorInfo.serverBornPos) = (npc.charName, new(x, y));
        AdjustPos(x, y, true);
        TurnRandomly();
    }

    private protected override void OnInited()
    {
        if (m_IsAnnouncedByServer && NpcConfig is { } npc) InstanceResourcesLoader.AsyncLoadNpc(npc.NPCID, UnlessReused(OnPrefabLoadFinished));
    }

    /// <summary>Loads the model of an NPC that exists only on this client.</summary>
    protected virtual void InitPerformance(uint clientInstID, int npcID)
    {
        IsUnInit = false;
        InstanceResourcesLoader.LoadNpcPrefab(npcID);
        InstanceResourcesLoader.AsyncLoadNpc(npcID, UnlessReused(OnPrefabLoadFinished));
    }

    protected virtual void OnPrefabLoadFinished(bool result, LiveObject? asset)
    {
        if (IsUnInit || NpcConfig is not { } npc) return;
        if (!result || asset.IfAlive() is not TreeObject template)
        {
            if (m_LoadDefaultRes) DebugEx.LogErrorFormat("加载Npc模型资源出错: {0}", npc.NPCID);
            else
            {
                m_LoadDefaultRes = true;
                InstanceResourcesLoader.AsyncLoad(InstanceResourcesLoader.Default.FuncNpc, UnlessReused(OnPrefabLoadFinished));
            }
            return;
        }
        if (this is GA_Guard || NpcFigure.GetJobModel(npc.MODE) is not null) GAMgr.Instance.RemoveNeedDestroyPrefab(template);
        else if (PreFightMission.Instance.IsFinished()) GAMgr.Instance.AddNeedDestroyPrefab(template);
        if (!NpcFigure.AttachModel(m_PooledModel, this, npc, template, m_LoadDefaultRes, InstanceResourcesLoader.Default.FuncNpc)) return;
        SetBody(m_PooledModel.Model);
        if (!m_LoadDefaultRes) NpcFigure.ApplyClothes(Body, npc.MODE);
        IdleImmediate();
        RequestName();
        OnMainModelLoaded();
    }

    /// <summary>Called when the model is loaded and the name is shown.</summary>
    protected virtual void OnMainModelLoaded() { }

    protected override void OnUnit()
    {
        HideEffect();
        SetBody(null);
        m_PooledModel.Release();
        SFXPlayUtility.Instance.Release(m_AppearEffect);
        m_AppearEffect = null;
        ReleaseName();
        ReleaseShadow();
        m_Dig.IfAlive()?.Owner.Destroy();
        m_Dig = null;
        if (PlayerDatas.Instance.hero is { } hero) hero.ClearTarget(this);
        IsUnInit = true;
        base.OnUnit();
    }

    // Hits have no effect on these NPCs.
    public override void Hurt() { }
    public override void HurtDown() { }
    public override void Die() { }

    public override void RequestName()
    {
        ReleaseName();
        if (NpcConfig is { } npc) ShowName(HeadUpName.Pattern.FunctionNPC)?.SetNPCName(npc.NPCID);
    }

    public virtual bool CanBeSelected() => true;
    public virtual void OnSelect() => SelectionManager.Request(SelectionManager.E_Type.Green, this, (NpcConfig?.ModelRadius ?? 0.5f) * 2);
    public virtual void OnUnSelect() => SelectionManager.Release(SelectionManager.E_Type.Green);
    public virtual void OnClick() { }
}
