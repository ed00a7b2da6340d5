using Brindle;

/// <summary>Runs an event that a room of the map has started.</summary>
public interface IEventHandler
{
    int GetEventID();
    int GetEventType();
    void Init(Evt evt);
    bool IsCompelete();
    void Update();
    void UnInit();
}

/// <summary>Creates the monsters of an event, all at once or one after another, and counts those that have been killed.</summary>
public class EventRefreshNPCHandler : IEventHandler
{
    Evt_RefreshMonster? m_Evt;
    int m_DeadCount, m_RefreshCount = -1;
    float m_Duration, m_RefreshInterval;

    public int GetEventID() => m_Evt?.id ?? -1;
    public int GetEventType() => 0;

    public void Init(Evt evt)
    {
        m_Evt = evt as Evt_RefreshMonster;
        (m_DeadCount, m_RefreshCount) = (0, -1);
        (m_Duration, m_RefreshInterval) = (0, 0);
    }

    public bool IsCompelete() => m_Evt is not { } monster || monster.overCondition switch
    {
        Evt_RefreshMonster.E_OverCondition.DeadCount =>
            m_DeadCount >= (monster.conditionParam > 0 ? monster.conditionParam : monster.monsters.Length),
        Evt_RefreshMonster.E_OverCondition.Time => m_Duration >= monster.conditionParam && m_DeadCount >= monster.monsters.Length,
        _ => false,
    };

    public void Update()
    {
        if (m_Evt is not { } monster || m_Duration > 0 && IsCompelete()) return;
        m_Duration += Clocks.Step;
        switch (monster.refreshType)
        {
            case Evt_RefreshMonster.E_RefreshType.All: RefreshAll(); break;
            case Evt_RefreshMonster.E_RefreshType.OneByOneTime:
                m_RefreshInterval += Clocks.Step;
                if (m_RefreshInterval <= monster.refreshParam) break;
                m_RefreshInterval = 0;
                RefreshNpc();
                break;
            case Evt_RefreshMonster.E_RefreshType.OneByOnePrevDie: if (m_RefreshCount == -1) RefreshNpc(); break;
        }
    }

    /// <summary>Creates the next monster.</summary>
    public void RefreshNpc() { if (m_Evt is { } monster && ++m_RefreshCount < monster.monsters.Length) CreateMonster(monster, monster.monsters[m_RefreshCount], bosses: false); }

    public void RefreshAll()
    {
        if (m_Evt is not { } monster || m_RefreshCount >= monster.monsters.Length) return;
        foreach (var monsterData in monster.monsters) CreateMonster(monster, monsterData, bosses: true);
        m_RefreshCount = monster.monsters.Length;
    }

    static void CreateMonster(Evt_RefreshMonster monster, MonsterData monsterData, bool bosses)
    {
        GActor? actor = NPCConfig.Get((int)monsterData.npcID) switch
        {
            { NPCType: (int)E_NpcType.Collect } => GAMgr.Instance.ReqClntNoFightNpc<GA_NpcClientCollect>(monsterData.npcID, E_ActorGroup.FuncNpc),
            { IsBoss: > 1 } when bosses => GAMgr.Instance.ReqClntFightNpc<GA_NpcClientFightBoss>(monsterData.npcID, E_ActorGroup.Enemy),
            _ => GAMgr.Instance.ReqClntFightNpc<GA_NpcClientFightNorm>(monsterData.npcID, E_ActorGroup.Enemy),
        };
        if (actor is null) return;
        actor.Pos = actor.BornPos = monsterData.position;
        actor.belongEventID = monster.id;
        if (monsterData.faceDir != 0 && actor.Root is { } body) body.Angles = new(0, monsterData.faceDir, 0);
        ClientSceneManager.Instance.NpcBorn(monster.id, actor);
    }

    public void NpcDead(int npcID)
    {
        m_DeadCount++;
        if (m_Evt is { refreshType: Evt_RefreshMonster.E_RefreshType.OneByOnePrevDie }) RefreshNpc();
        GameNetSystem.Instance.SendInfo(new CA225_tagCMClientTaskCount { CountID = (uint)npcID });
    }

    public void UnInit() => DebugEx.LogFormat("事件: {0} => UnInit()", GetEventID());
}
