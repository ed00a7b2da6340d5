// The hero's order: who gives it, and what ends it.
public sealed partial class HeroControl
{
    uint m_LastLoginPlayer;
    /// <summary>The quest for which the hero sets out as soon as nothing hinders him; 0 for none.</summary>
    int m_NextQuest;

    /// <summary>What the hero is to do now.</summary>
    internal Order Order { get; private set; }
    /// <summary>Real time of the player's last input: a movement, a skill, or the end of auto-fight.</summary>
    public float LastInputTime { get; private set; }
    /// <summary>
    /// True while the hero carries out another order of the player than a quest, and until he goes on with his quest afterwards.
    /// </summary>
    public bool AreQuestsPaused => Order.IsByPlayer;
    /// <summary>Id of the quest that the player has selected, until he sends the hero elsewhere; 0 for none.</summary>
    internal int ChosenQuest { get; private set; }
    /// <summary>True while a link of a quest is executed.</summary>
    internal bool IsRunningQuestLink { get; private set; }

    /// <summary>Replaces the hero's order. Who wants it stays the same, see <see cref="PauseQuests"/> and <see cref="ResumeQuests"/>.</summary>
    internal void Give(OrderKind kind, int npc = 0, int map = 0, Vector3 place = default, byte line = Order.AnyLine)
    {
        var order = new Order(kind, Order.IsByPlayer, npc, map, place, line);
        if (order == Order) return;
        // How long he has stood still before doesn't count for the new order.
        (Order, m_IdleSince) = (order, Clocks.Real);
        if (order.IsByPlayer) m_LeftAloneSince = Clocks.Real;
        if (kind != OrderKind.Hunt && !m_IsDefending && Data.hero is { } hero && hero.aiHandler.IsAuto()) hero.Behaviour.StopFighting();
    }

    /// <summary>The hero fights these monsters here from now on.</summary>
    /// <param name="npc">NPC id of the monsters; 0 for all.</param>
    internal void GiveHunt(int npc)
    {
        Give(OrderKind.Hunt, npc, Data.baseData.MapID);
        (m_IsDefending, m_HuntEndTime) = (false, Clocks.Real + (npc == 0 ? NoPreySeconds : NoBossSeconds));
    }

    /// <summary>Called when auto-fight is stopped. That counts like an input.</summary>
    internal void OnFightStopped()
    {
        m_IsDefending = false;
        LastInputTime = Clocks.Real;
        if (Order.Kind == OrderKind.Hunt) Order = new(OrderKind.Stay, Order.IsByPlayer);
    }

    /// <summary>The hero sets out for this quest as soon as nothing hinders him. It replaces another one for which he was about to set out.</summary>
    /// <param name="delay">Seconds until he may set out.</param>
    internal void Follow(int quest, float delay) => (m_NextQuest, m_SetOutTime) = (quest, Clocks.Real + delay);

    /// <summary>
    /// Pauses quests, because the player has sent the hero somewhere or has closed a dialogue. Movements that a quest's own link causes don't
    /// count. Neither do orders inside a dungeon or an adventure, for example to build a guard. No quest leads the hero there.
    /// </summary>
    /// <param name="isLeaving">True if the player sends the hero out of the dungeon or adventure.</param>
    internal void PauseQuests(bool isLeaving = false)
    {
        if (IsRunningQuestLink || !isLeaving && Data.hero is { } hero && IsInside(hero)) return;
        (Order, ChosenQuest, m_NextQuest, m_LeftAloneSince) = (Order with { IsByPlayer = true }, 0, 0, Clocks.Real);
    }

    /// <summary>Continues quests, because the player has selected one or has answered in a dialogue.</summary>
    internal void ResumeQuests() => Order = Order with { IsByPlayer = false };

    /// <summary>Called when the player has selected a quest. Until it is done or can't go on, no other quest leads the hero away.</summary>
    internal void ChooseQuest(int questId)
    {
        ResumeQuests();
        (ChosenQuest, m_NextQuest) = (questId, 0);
    }

    /// <summary>
    /// Called when the next quest of a ring takes the place of the selected one. Also called with the quest to which the hero returns when he has
    /// gathered something for another.
    /// </summary>
    internal void ReplaceChosenQuest(int questId) => (ChosenQuest, m_NextQuest) = (questId, 0);

    internal void FollowQuestLink(Action link)
    {
        ResumeQuests();
        m_NextQuest = 0;
        IsRunningQuestLink = true;
        try { link(); }
        finally { IsRunningQuestLink = false; }
    }

    /// <summary>Called when the player steers the hero with the keys, the stick or a click on the ground.</summary>
    internal void OnSteered()
    {
        NoteInput();
        // While the hero jumps or changes maps, the player can't move him.
        if (!GA_Hero.s_MapSwitching) m_NextQuest = 0;
    }

    internal void NoteInput() => LastInputTime = Clocks.Real;

    /// <summary>
    /// Called before the data of a login are stored. If a person hasn't answered the hero yet, the hero speaks to him again after a reconnect.
    /// </summary>
    internal void OnBeforeLogin()
    {
        // The same data arrive while he leaves a scene that this client has simulated.
        if (!StageLoad.Instance.isLoading && !Order.IsTrip && Quests.UnansweredNpc is > 0 and var npc) Give(OrderKind.GoToNpc, npc);
    }

    /// <summary>After a reconnect the hero goes on with his order. Another hero begins without one.</summary>
    internal void OnLogin()
    {
        if (m_LastLoginPlayer == Data.PlayerId) return;
        m_LastLoginPlayer = Data.PlayerId;
        (Order, ChosenQuest, m_NextQuest) = (default, 0, 0);
        ForgetAttackers();
        m_IsAutoOn = LocalSave.GetBool(GetAutoKey(Data.PlayerId), true);
        m_FightHints = 0;
    }
}
