using Newtonsoft.Json.Linq;

/// <summary>Attacks the NPCs that the dungeon's mission still needs.</summary>
public class HeroAI_D2_LockMissionTarget() : HeroAI_Auto(E_HeroAIType.D2_LockMissionTarget)
{
    /// <summary>NearRange: while the hero waits for the chosen monsters, he attacks any enemy within this distance.</summary>
    const float Sight = 50, NearRange = 5;

    readonly List<int> randomNpcID = [];

    protected override void OnEnter()
    {
        (m_LockTargetNpcID, m_HandupRange) = (0, Sight);
        Dungeons.updateMissionEvent += UpdateMissionEvent;
    }

    protected override void OnExit() => Dungeons.updateMissionEvent -= UpdateMissionEvent;

    /// <summary>If the mission hasn't named an NPC, the hero stays with the monsters that the player has chosen, or attacks any enemy.</summary>
    protected override GActorFight? SelectTarget() => m_LockTargetNpcID == 0 && Hero!.aiHandler.HuntedNpcID is > 0 and int npcId
        ? DecideAttackTarget(Hero.Pos, m_HandupRange, npcId) ?? GAMgr.Instance.FindAtkTarget(Hero.Pos, NearRange, 360, -1)
        // A hero who has revived at the entrance can be far from the monsters that are left.
        : DecideAttackTarget(Hero!.Pos, m_HandupRange, m_LockTargetNpcID) ?? GAMgr.Instance.FindMonster(Hero.Pos);

    void UpdateMissionEvent()
    {
        if (Dungeons.GetDataMapIdByMapId(MapId) is var map && map == 0) return;
        var mission = Dungeons.mission;
        randomNpcID.Clear();
        foreach (var goal in Dungeons.GetTargets(map, mission.lineID, mission.step) ?? [])
            if (goal.targetType == DungeonTargetType.NPC
                && Array.Exists(mission.npc ?? [], npc => npc.NPCID == goal.targetCondition && npc.killCnt < goal.targetValue))
                randomNpcID.Add(goal.targetCondition);
        if (randomNpcID.Count == 0 || randomNpcID[Chance.Int(0, randomNpcID.Count)] is var next && next == m_LockTargetNpcID) return;
        m_LockTargetNpcID = next;
        DebugEx.LogFormat("替换锁定的任务NPC: {0}", next);
    }
}

/// <summary>Goes back to the start of the dungeon whenever the hero reaches its end, because new monsters appear at the start.</summary>
public class HeroAI_D3_BackToStartPos() : HeroAI_Auto(E_HeroAIType.D3_BackToStartPos)
{
    /// <summary>Squared distances at which the hero has reached the start and the end.</summary>
    const float StartReachedSquared = 1, EndReachedSquared = 9;
    const float Sight = 10;

    Vector3 m_StartPos, m_EndPos;
    bool m_DoingMovingToStart;

    protected override void OnEnter()
    {
        (m_LockTargetSID, m_DoingMovingToStart, m_HandupRange) = (0, false, Sight);
        if (HeroAI_Patrol.ReadRoute("AI197Point", MapId, true) is [var start, var end, ..]) (m_StartPos, m_EndPos) = (start, end);
    }

    protected override bool OnUpdate()
    {
        if (Hero is not { } hero) return false;
        if (!m_DoingMovingToStart)
        {
            m_DoingMovingToStart = m_EndPos != default && MathUtility.DistanceSqrtXZ(hero.Pos, m_EndPos) < EndReachedSquared;
            return false;
        }
        m_DoingMovingToStart = MathUtility.DistanceSqrtXZ(hero.Pos, m_StartPos) > StartReachedSquared;
        if (m_DoingMovingToStart && hero.State != E_ActorState.AutoRun) hero.MoveToPosition(m_StartPos with { Y = hero.Pos.Y }, 0, false);
        return m_DoingMovingToStart;
    }
}

/// <summary>Walks along a route while there is nobody to fight.</summary>
public abstract class HeroAI_Patrol(E_HeroAIType type) : HeroAI_Auto(type)
{
    const float Sight = 10;

    protected readonly List<Vector3> m_PointList = [];
    protected int m_Index;

    /// <summary>Squared distance at which the hero has reached a point of the route.</summary>
    protected virtual float PointReachedSquared => ArrivedSquared;
    /// <summary>True if the hero locks each target that he finds, so that he fights it to the end.</summary>
    protected virtual bool LocksTarget => true;
    protected virtual bool AlwaysReplansPath => false;

    protected static int MapLineKey => MapId * 100 + PlayerDatas.Instance.baseData.dungeonLineId;

    protected void Load(int key, bool fromMapOffset = true)
    {
        m_PointList.Clear();
        m_PointList.AddRange(ReadRoute("AI198Point", key, fromMapOffset));
        m_HandupRange = Sight;
        // After an interruption the hero continues where monsters are left, or else at the nearest point, not at the start.
        m_Index = Hero is { } hero && m_PointList.Count > 0 && (GAMgr.Instance.FindMonster(hero.Pos) ?? hero).Pos is var goal
            ? m_PointList.IndexOf(m_PointList.MinBy(point => MathUtility.DistanceSqrtXZ(goal, point))) : 0;
    }

    /// <summary>Reads a route from the settings. The format is {"key":[[x,z],[x,z]]}, with positions in cells of the server's map.</summary>
    internal static Vector3[] ReadRoute(string settingName, int key, bool fromMapOffset)
    {
        if (RecordReading.TryParse(FuncConfigConfig.Get(settingName)?.Numerical1 ?? "") is not JObject routes
            || routes[$"{key}"] is not JArray points)
            return [];
        var offset = fromMapOffset ? GA_Hero.MapOffset : default;
        return [.. points.Select(point => new Vector3(((int)point[0]! - offset.X) * Half, 0, ((int)point[1]! - offset.Z) * Half))];
    }

    protected override bool OnUpdate()
    {
        if (Hero is not { } hero || m_PointList.Count == 0) return false;
        RemovePassedPoints(hero);
        if (hero.SelectTarget is GActorFight { ActorInfo.serverDie: false } chosen && chosen.CanAtked()) return false;
        if (SelectTarget() is { } found)
        {
            hero.SelectTarget = found;
            if (LocksTarget) hero.LockTarget = found;
            return false;
        }
        if (m_Index >= m_PointList.Count) m_Index = IndexAfterEnd;
        if (MathUtility.DistanceSqrtXZ(hero.Pos, m_PointList[m_Index]) > PointReachedSquared) hero.MoveToPosition(m_PointList[m_Index], 0,
            AlwaysReplansPath);
        else m_Index = GetNextIndex();
        return true;
    }

    protected virtual void RemovePassedPoints(GA_Hero hero) { }
    /// <summary>Index with which the hero continues if the route has become shorter than his current index.</summary>
    protected virtual int IndexAfterEnd => 0;
    protected virtual int GetNextIndex() => (m_Index + 1) % m_PointList.Count;
}

/// <summary>Walks the route in a circle. The first point is only the way into the circle.</summary>
public class HeroAI_D4_Qlzf() : HeroAI_Patrol(E_HeroAIType.D4_QLZF)
{
    protected override void OnEnter() => Load(MapLineKey, fromMapOffset: false);

    protected override void OnExit() => m_PointList.Clear();
    protected override int GetNextIndex() => m_Index + 1 < m_PointList.Count ? m_Index + 1 : Math.Min(1, m_PointList.Count - 1);
}

/// <summary>Walks the route in a circle. In a duel the hero looks for his opponent on the whole map.</summary>
public class HeroAI_D5_Hlyy() : HeroAI_Patrol(E_HeroAIType.D5_Hlyy)
{
    const float WideSight = 100;

    protected override bool LocksTarget => false;
    protected override bool AlwaysReplansPath => CrossServerUtility.IsCrossServerOneVsOne() || ClientDungeonStageUtility.isClientDungeon;

    protected override void OnEnter()
    {
        bool isDuel = CrossServerUtility.IsCrossServerOneVsOne();
        Load(isDuel ? MapId * 100 : MapLineKey);
        if (isDuel || MapId == MapIds.SoulsDungeon) m_HandupRange = WideSight;
    }
}

/// <summary>Walks to random points of the route.</summary>
public class HeroAI_D6_NearestPoint() : HeroAI_Patrol(E_HeroAIType.D6_RandomPoint)
{
    protected override void OnEnter() => Load(MapId * 100);
    protected override int GetNextIndex() => Chance.Int(0, m_PointList.Count);
}

/// <summary>Walks the route once and stays at its end.</summary>
public class HeroAI_D7_Hlyy() : HeroAI_Patrol(E_HeroAIType.D7_ZMSL)
{
    protected override float PointReachedSquared => 64;

    protected override void OnEnter() => Load(MapLineKey);

    /// <summary>Points that the hero passes during a fight are removed, so that he doesn't go back to them.</summary>
    protected override void RemovePassedPoints(GA_Hero hero)
    {
        if (m_PointList.Count > 1 && MathUtility.DistanceSqrtXZ(hero.Pos, m_PointList[0]) < PointReachedSquared) m_PointList.RemoveAt(0);
    }

    protected override int IndexAfterEnd => m_PointList.Count - 1;
    protected override int GetNextIndex() => Math.Min(m_Index + 1, m_PointList.Count - 1);
}
