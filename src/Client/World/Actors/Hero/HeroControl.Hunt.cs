using Vexal.UI;

// When the hero begins to hunt by himself, and when a hunt is over.
public sealed partial class HeroControl
{
    /// <summary>Seconds without movement until the hero fights on maps that require it, and without input until he does it elsewhere.</summary>
    const float ForcedFightDelay = 6, FightDelay = 60;
    /// <summary>How far the hero looks for monsters when he begins to fight by himself.</summary>
    const float PreyRange = 50;
    /// <summary>
    /// Seconds after which a hunt without prey is over. Common monsters respawn sooner. A boss comes back only after many minutes: the hero looks for
    /// one who isn't there, and waits for the drops of one who has died.
    /// </summary>
    const float NoPreySeconds = 30, NoBossSeconds = 15, BossDropSeconds = 2;

    /// <summary>In real time: when a hunt without prey is over.</summary>
    float m_HuntEndTime;

    /// <summary>The hero fights these monsters here from now on.</summary>
    /// <param name="npc">NPC id of the monsters; 0 for all.</param>
    internal void GiveHunt(int npc)
    {
        Give(OrderKind.Hunt, npc, Data.baseData.MapID);
        (m_IsDefending, m_HuntEndTime) = (false, Clocks.Real + (npc == 0 ? NoPreySeconds : NoBossSeconds));
    }

    /// <summary>True if the hero, who has nothing else to do, begins to hunt by himself.</summary>
    bool CanHuntHere(GA_Hero hero)
    {
        if (!IsAutoOn || IsInPeacefulArea(hero) || hero.IsDaZuo()) return false;
        // Some maps demand it.
        if (GA_Hero.forceAutoFight && StandingSeconds > ForcedFightDelay && !CrossServerUtility.IsCrossServerOneVsOne()) return true;
        // Elsewhere he hunts if his quest has to wait and the player's settings allow it.
        if (Hindrance is not (Hindrance.Dungeon or Hindrance.QuestBlocked) || LeftAloneSeconds <= FightDelay) return false;
        return (hero.IsDungeon() || HasEnemy(hero)) && !ClientDungeonStageUtility.isClientDungeon
            && HangUpSetModel.Instance.GetBool(HangUpSetModel.HangUpAutoBoolType.isAutoHangUp);
    }

    /// <summary>The hero fights the monsters here until his quest can go on, for example until he has the level for it.</summary>
    void FightUntilQuest(GA_Hero hero)
    {
        if (!IsInside(hero)) ResumeQuests();
        hero.Behaviour.Hunt();
    }

    /// <summary>
    /// True if a boss has killed the hero in a dungeon and would do so again and again while the player is away. Where the dungeon demands that the
    /// hero fights by himself, its time is limited, so he goes on.
    /// </summary>
    static bool MustAvoidBoss(GA_Hero hero) => hero.IsDungeon() && !GA_Hero.forceAutoFight && PlayerDeadModel.Instance.IsUnattendedVictim;

    /// <summary>True if the hero may not hunt here any more, or if nothing is left to hunt.</summary>
    bool IsHuntOver(GA_Hero hero)
    {
        bool isElsewhere = Order.Map != Data.baseData.MapID || IsInPeacefulArea(hero) && !hero.IsDungeon();
        // With Auto off he doesn't begin again after an interruption.
        bool isEndedByPlayer = !IsAutoOn && !hero.aiHandler.IsAuto();
        return isElsewhere || isEndedByPlayer || Clocks.Real > m_HuntEndTime && !DropItemManager.HandupTryGetHeroItem(out _);
    }

    /// <summary>
    /// True if the hero hunts what his quest no longer needs, or if he has reached the level for it. He doesn't leave a wounded enemy, and first
    /// waits as usual after an input or a window.
    /// </summary>
    bool CanLeaveHuntForQuest(GA_Hero hero) =>
        m_NextQuest == 0 && PauseSecondsLeft <= 0 && !Order.IsByPlayer && GetOpponent(hero) is null && Quests.NoLongerNeeds(Order.Npc);

    /// <summary>True if the player has sent the hero to a boss. No quest does that in a dungeon.</summary>
    bool IsBossHunt(GA_Hero hero) => (Order.IsByPlayer || IsInside(hero)) && NPCConfig.Get(Order.Npc) is { IsBoss: > 0 };

    /// <summary>True if there is something to hunt, or may be soon: the hero waits for common monsters of one kind, because they respawn.</summary>
    bool MayPreyCome(GA_Hero hero) => IsBossHunt(hero)
        ? GAMgr.Instance.GetAll().Exists(one => one is GActorNpcFight { ActorInfo.serverDie: false, NpcConfig: { } row } && row.NPCID == Order.Npc)
        : Order.Npc != 0 || hero.IsDungeon() || hero.SelectTarget is GActorFight || hero.aiHandler.IsPause();
}
