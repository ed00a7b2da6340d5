using Vexal.UI;

// Auto: as long as the player lets him, the hero follows his quests and fights by himself.
public sealed partial class HeroControl
{
    /// <summary>How often a hero who has reached monsters explains how to fight, for each login.</summary>
    const int MaxFightHints = 3;

    bool m_IsAutoOn = true;
    int m_FightHints;

    internal static string GetAutoKey(uint hero) => $"Auto{hero}";

    /// <summary>
    /// False while the player has turned Auto off with its button. Dialogues, quests and fights then wait for him. It is stored for each hero.
    /// </summary>
    internal bool IsAutoOn
    {
        get => m_IsAutoOn;
        set => LocalSave.SetBool(GetAutoKey(Data.PlayerId), m_IsAutoOn = value);
    }

    /// <summary>
    /// Called when a quest, an order of the player or the map has led the hero to monsters. If Auto is off, he stands ready, and the player fights.
    /// </summary>
    /// <param name="npcId">NPC id of the monsters; 0 for all.</param>
    internal void BeginFight(GA_Hero hero, int npcId = 0)
    {
        if (IsAutoOn)
        {
            // Only a trip leads to certain monsters. If a quest has sent him there, the hunt is also for the quest.
            if (npcId == 0) PauseQuests();
            hero.Behaviour.Hunt(npcId);
            ExplainAuto();
            return;
        }
        Travel.Clear();
        if (npcId != 0 && GAMgr.Instance.GetCloserNPC(hero.Pos, npcId) is GActorFight prey) hero.SelectTarget = prey;
        if (m_FightHints++ < MaxFightHints) SysNotifyMgr.Instance.ShowTip("Fight_ByHand");
    }

    /// <summary>Called when the player attacks by hand. He needs no hint how to do that.</summary>
    internal void OnAttackedByHand() => m_FightHints = MaxFightHints;

    /// <summary>
    /// Tells each hero's player once what Auto does, when the hero acts by himself for the first time. It doesn't replace a hint that he is reading.
    /// </summary>
    internal void ExplainAuto()
    {
        string key = $"AutoExplained{Data.PlayerId}";
        if (!IsAutoOn || MessageWin.IsHintBeingRead || LocalSave.GetBool(key)) return;
        LocalSave.SetBool(key, true);
        SysNotifyMgr.Instance.ShowTip("AutoFight_First");
    }

    /// <summary>
    /// Called when the player has turned Auto on. The hero goes on with his quest. If the player is fighting, or if the quest can't go on, the hero
    /// fights here.
    /// </summary>
    internal void OnAutoTurnedOn(GA_Hero hero)
    {
        if (!IsInside(hero) && GetOpponent(hero) is null && Quests.ContinuesAutomatically) Quests.ContinueQuest(Quests.FollowedQuest);
        else if (!IsInPeacefulArea(hero) && (hero.IsDungeon() || HasEnemy(hero))) FightUntilQuest(hero);
    }

    /// <summary>Called when the player has turned Auto off. The hero stops fighting, and doesn't go on with his quest.</summary>
    internal void OnAutoTurnedOff(GA_Hero hero)
    {
        hero.Behaviour.StopHandupAI(true);
        m_NextQuest = 0;
        if (ControlSource != HeroControlSource.Quest) return;
        // The server may just be moving him to another map.
        Travel.GiveUp();
        hero.StopPathFind();
    }

    static bool HasEnemy(GA_Hero hero) =>
        hero.SelectTarget is GActorFight || GAMgr.Instance.FindAtkTarget(hero.Pos, PreyRange, 360, -1) is not null;
}
