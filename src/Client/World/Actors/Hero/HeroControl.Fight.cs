using Vexal.UI;

// The player's switch for auto-fight. While it is off, the hero leaves fights to the player, unless he does nothing for a while.
public sealed partial class HeroControl
{
    /// <summary>Real time at which the player could last do nothing, because a map was loading or a boss was entering.</summary>
    float m_StageSeenAt;
    /// <summary>
    /// How often a hero who has reached monsters explains how to fight, and one who has completed a quest step how to go on, for each login.
    /// </summary>
    const int MaxFightHints = 3;

    bool m_IsFightSwitchedOn;
    /// <summary>
    /// True if the player has pressed the switch and selected no quest since. The hero then attacks whatever is near. Later he fights for his
    /// quests, and doesn't look for other monsters at once.
    /// </summary>
    bool m_IsSwitchedOnHere;
    /// <summary>True while the hero is in a dungeon or an adventure.</summary>
    bool m_IsInside;
    int m_FightHints, m_WaitingHints;
    /// <summary>
    /// NPC id of the monsters that the hero has reached but leaves to the player, their map, and the real time since when. Id 0 means any monster.
    /// Null after the player has sent the hero elsewhere.
    /// </summary>
    (int NpcID, int Map, float Since)? m_LeftToPlayer;
    /// <summary>
    /// True if the player has switched auto-fight off, or has stopped a fight that the hero had begun only because nobody did anything. As long as
    /// the player is there, the hero then hunts only what he is sent to.
    /// </summary>
    bool m_IsHuntingStopped;
    /// <summary>The value that <see cref="m_IsHuntingStopped"/> had when the hero went inside.</summary>
    bool m_WasHuntingStopped;
    /// <summary>True if auto-fight was switched on when the hero went inside.</summary>
    bool m_WasSwitchedOn;
    /// <summary>True if the hero stands before monsters and the player is to attack them.</summary>
    internal bool IsReadyToFight => m_LeftToPlayer is not null;

    /// <summary>
    /// NPC id of the monsters to which a quest has led the hero, if he has left them to the player and the quest still asks for them; otherwise 0.
    /// </summary>
    internal int PreyLeftToPlayer =>
        m_LeftToPlayer is { } left && left.Map == Data.baseData.MapID && !Quests.IsPreyDone(left.NpcID) ? left.NpcID : 0;

    /// <summary>
    /// Where the connection broke, the switch there, and the real time until which it counts. In a dungeon for teams the hero soon returns to it.
    /// </summary>
    (int Map, bool IsOn, float Until) m_SwitchAtBreak;

    internal static string GetFightKey(uint hero) => $"AutoFight{hero}";

    /// <summary>
    /// True if the player has switched auto-fight on. It is stored for each hero. If he switches it on in a dungeon, that only counts there.
    /// Otherwise the hero would later fight by himself in front of somebody who has long forgotten it. Switched off, it stays off.
    /// </summary>
    internal bool IsFightSwitchedOn
    {
        get => m_IsFightSwitchedOn;
        set
        {
            (m_IsFightSwitchedOn, m_IsHuntingStopped, m_IsSwitchedOnHere) = (value, !value, value);
            // Stored at once, because the player can also leave a dungeon by closing the game.
            LocalSave.SetBool(GetFightKey(Data.PlayerId), value && (!m_IsInside || m_WasSwitchedOn));
        }
    }

    /// <summary>
    /// Called when the hero has completed a quest step and leaves the next one to the player. If auto-fight is on, the player would
    /// otherwise wait for the hero.
    /// </summary>
    internal void ExplainWaiting() { if (IsFightSwitchedOn && m_WaitingHints++ < MaxFightHints) SysNotifyMgr.Instance.ShowTip("AutoFight_StepDone"); }

    /// <summary>
    /// Called when a quest no longer needs the monsters that the hero fights. If the player has switched auto-fight on, the hero goes on with the other
    /// monsters there until the player selects the quest or is away. Returns false if the quest leads the hero on.
    /// </summary>
    internal bool TryFightOn()
    {
        if (!IsFightSwitchedOn || PlayerActivity.IsAway || Data.hero is not { } hero || !IsAutoFighting(hero) || IsInside(hero)) return false;
        int prey = hero.aiHandler.HuntedNpcID;
        if (prey == 0) return true;
        if (NPCConfig.Get(prey) is { IsBoss: > 0 })
        {
            // The player looks at what he has won. The hero doesn't leave it for the monsters nearby.
            m_IsSwitchedOnHere = false;
            return false;
        }
        ExplainWaiting();
        (m_IsFightOrdered, m_FightsUntilQuest) = (false, true);
        hero.Behaviour.StartHandupAI();
        return true;
    }

    /// <summary>Switches auto-fight off because the fight that the player wanted is over.</summary>
    void SwitchOff(string notice)
    {
        IsFightSwitchedOn = false;
        SysNotifyMgr.Instance.ShowTip(notice);
    }

    /// <summary>Outside, the switch is again as the player had left it there, unless he has switched it off meanwhile.</summary>
    void UpdateSwitch(GA_Hero hero)
    {
        if (m_IsInside == IsInside(hero)) return;
        m_IsInside = !m_IsInside;
        if (!m_IsInside)
        {
            m_IsFightSwitchedOn = LocalSave.GetBool(GetFightKey(Data.PlayerId));
            m_IsHuntingStopped = m_WasHuntingStopped || m_WasSwitchedOn && !m_IsFightSwitchedOn;
            return;
        }
        (m_WasSwitchedOn, m_WasHuntingStopped) = (m_IsFightSwitchedOn, m_IsHuntingStopped);
        if (m_SwitchAtBreak.Map == Data.baseData.MapID && Clocks.Real < m_SwitchAtBreak.Until) IsFightSwitchedOn = m_SwitchAtBreak.IsOn;
        m_SwitchAtBreak = default;
    }

    /// <summary>Called when another hero logs in.</summary>
    void ReadSwitch()
    {
        m_IsFightSwitchedOn = LocalSave.GetBool(GetFightKey(Data.PlayerId));
        m_IsInside = m_IsHuntingStopped = m_WasHuntingStopped = m_IsSwitchedOnHere = false;
        m_FightHints = m_WaitingHints = 0;
        (m_LeftToPlayer, m_SwitchAtBreak) = (null, default);
    }

    /// <summary>Maps with several bosses, of whom the player chooses one.</summary>
    static readonly int[] bossMaps = [MapIds.BossHome, MapIds.CrossServerBoss, MapIds.ElderGods];

    /// <summary>True if the hero by himself attacks only common monsters here, as in the open country.</summary>
    internal static bool IsBossPlayersChoice(GA_Hero hero) => !hero.IsDungeon() || bossMaps.Contains((int)Data.baseData.MapID);

    /// <summary>True if the hero only defends himself for a player who fights manually. The skills are left to the player.</summary>
    internal bool UsesOnlyCommonAttacks => IsDefending && !IsFightSwitchedOn && !PlayerActivity.IsAway;

    /// <summary>True if the hero may fight by himself now.</summary>
    internal bool CanFightAlone => IsFightSwitchedOn || PlayerActivity.IsAway
        || MathF.Min(PlayerActivity.SecondsSinceInput, Clocks.Real - m_StageSeenAt) > FightDelay;

    /// <summary>The player sees monsters at this distance beside his hero, and expects him to fight them if auto-fight is on.</summary>
    const float VisibleRange = 15;

    /// <summary>Seconds without input until the hero begins to fight although nothing has led him to monsters.</summary>
    float GetFightDelay(GA_Hero hero)
    {
        float delay = HangUpSetModel.Instance.GetBool(HangUpSetModel.HangUpAutoBoolType.isAutoHangUp) ? FightDelay : float.PositiveInfinity;
        // The player may be about to open a chest, or the hero gathers something for him.
        if (!IsFightSwitchedOn || !m_IsSwitchedOnHere && IsBossPlayersChoice(hero) || hero.LockTarget is GActorNpcNoFight
            || PrepareHandler.Instance.isPreparing || Clocks.Real - m_IdleSince < QuestDelay) return delay;
        var enemy = IsBossPlayersChoice(hero) ? GAMgr.Instance.FindCommonTarget(hero.Pos, VisibleRange, MapModel.MaxPreyLevel)
            : GAMgr.Instance.FindAtkTarget(hero.Pos, PreyRange, 360, -1);
        return enemy is not null ? QuestDelay : delay;
    }

    /// <summary>
    /// Called when a quest, an order of the player or the map has led the hero to monsters. If the switch is off, he stands ready, and the player
    /// fights.
    /// </summary>
    /// <param name="npcId">NPC id of the monsters; 0 for all.</param>
    internal void BeginFight(GA_Hero hero, int npcId = 0)
    {
        // The hero may just have arrived.
        UpdateSwitch(hero);
        if (IsFightSwitchedOn || PlayerActivity.IsAway)
        {
            hero.Behaviour.StartHandupAI(npcId);
            return;
        }
        m_IsHuntingStopped = false;
        Travel.Clear();
        int map = Data.baseData.MapID;
        // The quest can send him to the same monsters again while he waits.
        float since = m_LeftToPlayer is { } left && (left.NpcID, left.Map) == (npcId, map) ? left.Since : Clocks.Real;
        m_LeftToPlayer = (npcId, map, since);
        if (npcId != 0 && GAMgr.Instance.GetCloserNPC(hero.Pos, npcId) is GActorFight prey) hero.SelectTarget = prey;
        int[] guides = [FunctionalGuideCenter.AttackHint, FunctionalGuideCenter.SkillHint];
        FunctionalGuideCenter.Instance.CheckGuides(guides);
        // The notice would cover the tip beside the button. It comes with one of the next fights.
        if (!guides.Any(FunctionalGuideCenter.Instance.ExistUnderwayGuide) && m_FightHints++ < MaxFightHints)
            SysNotifyMgr.Instance.ShowTip("Fight_ByHand");
    }

    /// <summary>
    /// Called when a hero who was fighting by himself can go on, for example after the entrance of a boss or a revival. If the player has done
    /// something meanwhile and the switch is off, he fights.
    /// </summary>
    internal void ResumeFight(GA_Hero hero)
    {
        if (CanFightAlone) hero.Behaviour.ResumeHandupAI(); else BeginFight(hero, hero.aiHandler.HuntedNpcID);
    }

    /// <summary>Begins the fight that the hero has left to the player, if the player does nothing.</summary>
    void CheckLeftFight(GA_Hero hero)
    {
        if (m_LeftToPlayer is not { } left) return;
        if (left.Map != Data.baseData.MapID || Travel.IsOnTrip || hero.aiHandler.IsAuto()) m_LeftToPlayer = null;
        else if (IsFightSwitchedOn || PlayerActivity.IsAway
            || CanFightAlone && Clocks.Real - left.Since > FightDelay && !PlayerActivity.IsReading && !BossShowModel.BossShowing
                && HangUpSetModel.Instance.GetBool(HangUpSetModel.HangUpAutoBoolType.isAutoHangUp))
        {
            m_LeftToPlayer = null;
            if (!Quests.IsPreyDone(left.NpcID)) hero.Behaviour.StartHandupAI(left.NpcID);
        }
    }

    /// <summary>Called when the player steers or attacks. If the hero fights only because the player did nothing, the player goes on.</summary>
    internal void LeaveFightToPlayer(GA_Hero hero)
    {
        if (IsFightSwitchedOn || !hero.aiHandler.IsAuto()) return;
        // Nothing had sent the hero to these monsters.
        bool isOwnHunt = m_FightsUntilQuest && hero.aiHandler.HuntedNpcID == 0 && IsBossPlayersChoice(hero);
        m_IsHuntingStopped |= isOwnHunt && !IsDefending;
        (int, int, float)? left = isOwnHunt || IsDefending ? null : (hero.aiHandler.HuntedNpcID, (int)Data.baseData.MapID, Clocks.Real);
        hero.Behaviour.StopHandupAI(true);
        m_LeftToPlayer = left;
    }

    /// <summary>
    /// Called when the player has switched auto-fight on and it has begun. If there are enemies, no quest ends it. Otherwise it ends when none have
    /// appeared for some time.
    /// </summary>
    internal void OnFightOrdered(bool hasEnemy = true) => (m_IsFightOrdered, m_FightsUntilQuest) = (hasEnemy, false);
}
