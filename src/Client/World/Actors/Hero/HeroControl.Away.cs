using Vexal.UI;

// Continues the story without the player: after some minutes without input the hero closes windows, revives and hunts by himself.
public sealed partial class HeroControl
{
    /// <summary>In real time: when to check again whether the player has gone away from an open window or a dead hero.</summary>
    float m_NextWindowCheck;

    void ReviveWithoutPlayer(GA_Hero hero)
    {
        if (Clocks.Real < m_NextWindowCheck || IsInside(hero) || !PlayerDeadModel.Instance.IsCanReborn) return;
        m_NextWindowCheck = Clocks.Real + QuestRetrySeconds;
        PlayerDeadModel.Instance.SendRebornQuest(PlayerDeadModel.ReviveAtSafePlace);
    }

    void LeaveWindows(GA_Hero hero)
    {
        if (Clocks.Real < m_NextWindowCheck) return;
        m_NextWindowCheck = Clocks.Real + QuestRetrySeconds;
        var windows = WindowCenter.Instance;
        bool isInDialogue = windows.IsOpen<DialogueDuidanceWin>()
            || windows.TryGetWindow<TaskBoxBGMWin>(out var talk) && talk is { IsShown: true, IsCountingDown: true };
        if (PlayerActivity.IsTyping || IsInside(hero) || m_AreQuestsPaused || isInDialogue) return;
        if (windows.IsAnyOpenAboveMain()) Quests.LeaveWindows();
    }

    static bool IsPreyNear(GA_Hero hero) => GAMgr.Instance.FindCommonTarget(hero.Pos, PreyRange, MapModel.MaxPreyLevel) is not null;

    /// <summary>In real time: when the hero may set out for a hunting ground again.</summary>
    float m_NextHuntingTrip;

    /// <summary>
    /// True if the player is away and the hero's level is too low for his quest, or if the hero has just been killed, but there is nothing to fight.
    /// </summary>
    bool CanGoHunting(GA_Hero hero) => PlayerActivity.IsAway && IdleSeconds > FightDelay && Clocks.Real > m_NextHuntingTrip && !IsPreyNear(hero)
        && !m_AreQuestsPaused && !Quests.ContinuesAutomatically && Data.baseData.LV <= Quests.TaskAutoLv && !IsInside(hero)
        && IsFreeOfDialogs && TaskModel.IsMainInterfaceFree
        && HangUpSetModel.Instance.GetBool(HangUpSetModel.HangUpAutoBoolType.isAutoHangUp);

    void GoHunting()
    {
        m_NextHuntingTrip = Clocks.Real + FightDelay;
        if (MapEventPointConfig.Get(MapModel.Instance.GetRecommendHangPoint()) is { } ground)
            Travel.MoveToNPC(ground.NPCID, 0, false, forQuest: true);
    }
}
