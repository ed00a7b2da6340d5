// The hero's order: who gives it, and what ends it.
public sealed partial class HeroControl
{
    uint m_LastLoginPlayer;
    /// <summary>The quest for which the hero sets out as soon as nothing hinders him; 0 for none.</summary>
    int m_NextQuest;

    /// <summary>The order that the hero has now.</summary>
    internal Order Order { get; private set; }
    /// <summary>Real time of the player's last input: a movement, a skill, or the end of auto-fight.</summary>
    public float LastInputTime { get; private set; }
    /// <summary>
    /// True while the hero carries out another order of the player than a quest, and until he goes on with his quest afterwards.
    /// </summary>
    public bool AreQuestsPaused => Order.IsByPlayer;

    /// <summary>Replaces the hero's order. Who wants it stays the same, see <see cref="PauseQuests"/> and <see cref="ResumeQuests"/>.</summary>
    internal void Give(OrderKind kind, int npc = 0, int map = 0, Vector3 place = default, byte line = Order.AnyLine)
    {
        var order = new Order(kind, Order.IsByPlayer, npc, map, place, line);
        if (order.IsTrip) PrepareHandler.Instance.LeaveObject();
        if (order == Order) return;
        // How long he has stood still before doesn't count for the new order.
        (Order, m_StandingSince) = (order, Clocks.Real);
        if (order.IsByPlayer) m_LeftAloneSince = Clocks.Real;
        if (kind != OrderKind.Hunt && !m_IsDefending && Data.hero is { } hero && hero.aiHandler.IsAuto()) hero.Behaviour.StopFighting();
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
    internal void CancelSetOut() => m_NextQuest = 0;

    /// <summary>
    /// Pauses quests, because the player has sent the hero somewhere or has closed a dialogue. Orders inside a dungeon or an adventure don't count,
    /// for example to build a guard. No quest leads the hero there.
    /// </summary>
    /// <param name="isLeaving">True if the player sends the hero out of the dungeon or adventure.</param>
    internal void PauseQuests(bool isLeaving = false)
    {
        if (!isLeaving && Data.hero is { } hero && IsInside(hero)) return;
        (Order, m_NextQuest, m_LeftAloneSince) = (Order with { IsByPlayer = true }, 0, Clocks.Real);
    }

    /// <summary>
    /// Continues quests, because the player has selected one or has answered in a dialogue. Also called when the link in a quest's text has sent the
    /// hero on his way, as if the player had done it.
    /// </summary>
    internal void ResumeQuests() => Order = Order with { IsByPlayer = false };

    /// <summary>Called when the player has selected a quest. That replaces his order and the attack on a single enemy.</summary>
    internal void OnQuestChosen()
    {
        ResumeQuests();
        m_NextQuest = 0;
        Data.hero?.Behaviour.StopKillUntilDieAI();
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
    /// Called before the data of a login are stored. If a person hasn't answered the hero yet, the hero speaks to him again after a reconnect. He
    /// also gathers again what he hasn't finished.
    /// </summary>
    internal void OnBeforeLogin()
    {
        // The same data arrive while he leaves a scene that this client has simulated.
        if (!StageLoad.Instance.isLoading && !Order.IsTrip && Quests.UnansweredNpc is > 0 and var npc) Give(OrderKind.GoToNpc, npc);
    }

    /// <summary>After a reconnect the hero goes on with his order. Another hero begins without one.</summary>
    /// <returns>True if another hero has logged in.</returns>
    internal bool OnLogin()
    {
        if (m_LastLoginPlayer == Data.PlayerId) return false;
        m_LastLoginPlayer = Data.PlayerId;
        (Order, m_NextQuest) = (default, 0);
        ForgetAttackers();
        m_IsAutoOn = LocalSave.GetBool(GetAutoKey(Data.PlayerId), true);
        m_FightHints = 0;
        return true;
    }
}
