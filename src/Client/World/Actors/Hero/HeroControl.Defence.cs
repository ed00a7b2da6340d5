// Defence: an idle hero who is attacked fights his attackers. In the open country his order stays, so he goes on with it afterwards.
public sealed partial class HeroControl
{
    /// <summary>Seconds after which an enemy who hasn't attacked the hero again has given up or has lost him.</summary>
    const float AttackerSeconds = 8;
    /// <summary>Share of the hero's health from which a hit is hard.</summary>
    const float HardHitShare = 0.1f;
    const int CampBattle = 5;
    /// <summary>Seconds after the last enemy is gone, in which his drops appear, and in which the hero gives up those that he can't get.</summary>
    const float DropDelay = 1, MaxPickupSeconds = 10;

    /// <summary>Server ids of the enemies that have attacked the hero, with the real time of their last attack.</summary>
    readonly Dictionary<uint, float> m_Attackers = [];
    bool m_IsDefending;
    /// <summary>In real time.</summary>
    float m_LastThreatTime;

    /// <summary>True while auto-fight is on only because the hero was attacked.</summary>
    internal bool IsDefending => m_IsDefending && Data.hero?.aiHandler.IsAuto() == true;

    /// <summary>Called when another hero logs in.</summary>
    void ForgetAttackers()
    {
        m_Attackers.Clear();
        m_IsDefending = false;
    }

    /// <summary>Called for each hit on the hero. He attacks who hits him hard, unless he is busy or fights a boss.</summary>
    /// <returns>True if he turns to the attacker. With Auto off he doesn't fight.</returns>
    internal bool OnAttacked(GA_Hero hero, GActorFight attacker, uint damage)
    {
        NoteAttacker(hero, attacker);
        // If the player has left the hero alone, he answers any hit. Otherwise many weak ones would kill him.
        bool isHard = damage > Data.extersion.MaxHP * HardHitShare || damage > 0 && IsUnattended;
        bool isAutoFighting = hero.aiHandler.IsAuto();
        if (!isHard || !IsEnemy(attacker) || (isAutoFighting ? hero.SelectTarget is GActorNpcFight { NpcConfig.IsBoss: > 1 } : !CanDefend(hero)))
            return false;
        if (attacker is not GA_Pet) hero.SelectTarget = attacker;
        if (!isAutoFighting) Defend(hero, attacker);
        return true;
    }

    /// <summary>In a battle of camps, other players count as enemies only if the player has chosen a mode of attack.</summary>
    static bool IsEnemy(GActorFight attacker) => attacker.ActorType != GameObjType.gotPlayer
        || MapConfig.Get(Data.baseData.MapID) is not { Camp: CampBattle } || Data.baseData.AttackMode != 0;

    /// <summary>An enemy whom the hero can't reach isn't worth a fight.</summary>
    void NoteAttacker(GA_Hero hero, GActorFight attacker)
    {
        // Wounded attackers stay in the list, because the hero goes on fighting them when the new attacker is gone.
        foreach (var (id, time) in m_Attackers)
            if (Clocks.Real - time > AttackerSeconds && !(GAMgr.Instance.GetBySID(id) is GActorNpcFight enemy && IsWoundedNearby(hero, enemy)))
                m_Attackers.Remove(id);
        if (attacker != hero && CanReach(hero, attacker)) m_Attackers[attacker.ServerInstID] = Clocks.Real;
    }

    static bool CanReach(GA_Hero hero, GActorFight enemy)
    {
        const float half = 0.5f;
        float reach = (SkillConfig.Get(hero.GetCommonSkillID(0))?.AtkDist ?? 0) * half;
        return PathFinder.WalkAble(hero.Pos, enemy.Pos, reach * reach);
    }

    /// <summary>
    /// True if the hero has nothing else to do. He is also idle between two blows at the target that the player has chosen, and just before he sets
    /// out for his quest.
    /// </summary>
    internal static bool CanDefend(GA_Hero hero) => hero.IsIdle() && !IsAttackOrdered(hero) && !Instance.IsSetOutDue;

    /// <summary>True while the hero attacks an enemy that the player has chosen.</summary>
    internal static bool IsAttackOrdered(GA_Hero hero) => IsAttackRunning(hero)
        && GAMgr.Instance.GetBySID(hero.aiHandler.KillData.targetServerInstID) is GActorFight chosen && chosen.CanAtked() && CanReach(hero, chosen);

    /// <summary>The idle hero fights back, unless Auto is off. In dungeons he gets a new order: he goes on fighting.</summary>
    internal void Defend(GA_Hero hero, GActorFight? attacker = null)
    {
        // On a slow connection a hit can arrive when the hero is already in a peaceful area.
        if (!IsAutoOn || IsInPeacefulArea(hero)) return;
        // A monster that the player has only marked isn't the one to fight now.
        if (hero.LockTarget is GActorNpcFight marked && marked != attacker && !IsAttacking(marked)) hero.LockTarget = null;
        if (hero.IsDungeon())
        {
            hero.Behaviour.Hunt();
            return;
        }
        hero.Behaviour.StartFighting();
        (m_IsDefending, m_LastThreatTime) = (true, Clocks.Real);
    }

    /// <summary>The hero attacks whom the player has chosen. From now on he also uses his skills.</summary>
    void FightOn(GA_Hero hero)
    {
        if (GAMgr.Instance.GetBySID(hero.aiHandler.KillData.targetServerInstID) is not GActorFight enemy) return;
        hero.Behaviour.StopKillUntilDieAI();
        m_Attackers[enemy.ServerInstID] = Clocks.Real;
        Defend(hero, enemy);
    }

    /// <summary>An attacker who has interrupted the hero's gathering would do so again, so the hero first fights him, however weak he is.</summary>
    internal void OnGatheringInterrupted(GA_Hero hero)
    {
        if (ControlSource != HeroControlSource.Nobody || hero.IsDungeon() || FindAttacker(hero) is not { } attacker) return;
        Defend(hero, attacker);
    }

    /// <summary>The attacker whom the hero fights now; null if there is none left.</summary>
    internal GActorFight? FindAttacker(GA_Hero hero)
    {
        if (m_Attackers.Count == 0) return null;
        if (hero.SelectTarget is GActorFight chosen && IsAttacking(chosen)) return chosen;
        return FindNearestAttacker(hero.Pos) ?? FindWoundedAttacker(hero);
    }

    /// <summary>Separate method: otherwise every frame without attackers allocates the closure.</summary>
    GActorFight? FindNearestAttacker(Vector3 position) => m_Attackers.Keys.Select(GAMgr.Instance.GetBySID).OfType<GActorFight>().Where(IsAttacking)
        .MinBy(enemy => MathUtility.DistanceSqrtXZ(enemy.Pos, position));

    /// <summary>
    /// The hero doesn't leave a wounded attacker who has turned to somebody else. With a boss he stays only if the player has attacked it.
    /// </summary>
    GActorFight? FindWoundedAttacker(GA_Hero hero) => m_Attackers.Keys.Select(GAMgr.Instance.GetBySID).OfType<GActorNpcFight>()
        .FirstOrDefault(enemy => IsWoundedNearby(hero, enemy) && enemy.CanAtked() && CanReach(hero, enemy)
            && (enemy is not GA_NpcFightBoss || enemy.ServerInstID == hero.aiHandler.KillData.targetServerInstID));

    internal bool IsAttacking(GActorFight enemy) =>
        enemy.CanAtked() && m_Attackers.TryGetValue(enemy.ServerInstID, out float time) && Clocks.Real - time < AttackerSeconds;

    /// <summary>Ends the defence when all attackers are dead or gone and their drops are picked up.</summary>
    void CheckDefence(GA_Hero hero)
    {
        if (FindAttacker(hero) is not null) m_LastThreatTime = Clocks.Real;
        float calmSeconds = Clocks.Real - m_LastThreatTime;
        if (!IsInPeacefulArea(hero) && (calmSeconds < DropDelay
            || calmSeconds < MaxPickupSeconds && DropItemManager.HandupTryGetHeroItem(out _))) return;
        m_Attackers.Clear();
        m_IsDefending = false;
        hero.Behaviour.StopFighting();
    }
}
