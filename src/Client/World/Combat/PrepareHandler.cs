using Vexal.UI;

/// <summary>
/// Actions that take time, such as gathering or charging a skill. The server reports their start and end for all players in view. They are stored
/// by player, so that the end of one action doesn't end another player's.
/// </summary>
public partial class PrepareHandler : Singleton<PrepareHandler>
{
    public enum E_PrepareType { pstDig = 1, pstHorse, pstSkill, pstTruck, pstCollecting, pstCatching, pstTownPortal, pstMissionCollecting,
        pstCatchPet, pstMax }

    /// <summary>Data for a progress bar.</summary>
    public record struct ClientH0812(uint PlayerID, byte PrepareState, float MaxTime, uint PrepareID);

    /// <summary>How an action ended: values of <see cref="H0813_tagPrepareEnd.Type"/>.</summary>
    const byte Completed = 0, SkillFailed = 3, Interrupted = 5, QuestInterrupted = 8;
    const float Milliseconds = 0.001f;

    readonly Dictionary<uint, H0812_tagBeginPrepare> m_Pending = [];

    /// <summary>The skill that the hero is charging. Its time is in seconds.</summary>
    public ClientH0812 clientPrepareH0812 { get; set; }
    /// <summary>The action that started last, of any player.</summary>
    public H0812_tagBeginPrepare? H0812 { get; set; }
    /// <summary>True while the hero performs such an action.</summary>
    public bool isPreparing { get; set; }

    public event Action? OnPrepareEndSuccess;
    /// <summary>Raised with the player's id and the way in which the action ended.</summary>
    public event Action<int, int>? OnPrepareEnd;

    public PrepareHandler()
    {
        DTC0102_tagCDBPlayer.beforePlayerDataInitializeEvent += ClearPending;
        DTCA127_tagMCStartChangeMap.onStartChangeMap += ClearPending;
    }

    /// <summary>After a disconnect or a change of map the server may never report the end of actions that were in progress.</summary>
    void ClearPending()
    {
        m_Pending.Clear();
        (H0812, isPreparing, m_GatherEndTime) = (null, false, 0);
        CloseProgressBars();
    }

    static bool IsHero(uint id) => id == PlayerDatas.Instance.PlayerId;
    static bool IsForGathering(H0812_tagBeginPrepare start) =>
        (E_PrepareType)start.PrepareState is E_PrepareType.pstMissionCollecting or E_PrepareType.pstCollecting;

    public void ServerPrepareStart(H0812_tagBeginPrepare start)
    {
        if (m_Pending.TryGetValue(start.PlayerID, out var old)) DebugEx.LogWarningFormat("进度条处理: {0} 似乎没有结束.", (E_PrepareType)old.PrepareState);
        (m_Pending[start.PlayerID], H0812) = (start, start);
        if (IsHero(start.PlayerID)) isPreparing = true;
        var actor = GAMgr.Instance.GetBySID(start.PlayerID);
        var kind = (E_PrepareType)start.PrepareState;
        if (kind == E_PrepareType.pstSkill) ChargeSkill(start, actor as GActorFight);
        if (!IsForGathering(start)) return;
        if (IsHero(start.PlayerID))
        {
            m_GatherEndTime = Clocks.Real + start.MaxTime * Milliseconds + MaxAnswerSeconds;
            OpenCollectWindow(start);
        }
        // Collect makes a rider dismount. Gathering for a quest must not do that, so a rider then gathers without an animation.
        if (actor is GActorPlayerBase player && (kind == E_PrepareType.pstCollecting || player.MovingState != E_MovingState.Ride)) player.Collect();
    }

    static void OpenCollectWindow(H0812_tagBeginPrepare start)
    {
        WindowCenter.Instance.Close<NormalCollectWin>();
        NormalCollectWin.s_CollectInfo = new(start.PlayerID, (byte)E_PrepareType.pstMissionCollecting, start.MaxTime, start.PrepareID);
        WindowCenter.Instance.Open<NormalCollectWin>();
    }

    static void CloseProgressBars()
    {
        WindowCenter.Instance.Close<PrepareWin>();
        WindowCenter.Instance.Close<NormalCollectWin>();
    }

    void ChargeSkill(H0812_tagBeginPrepare start, GActorFight? actor)
    {
        int skillId = (int)start.PrepareID;
        if (IsHero(start.PlayerID))
        {
            clientPrepareH0812 = new(start.PlayerID, start.PrepareState, start.MaxTime * Milliseconds, start.PrepareID);
            WindowCenter.Instance.Open<PrepareWin>();
        }
        if (skillId <= 0 || actor?.SkillMgr.Get(skillId) is not { } skill) return;
        if (!IsHero(start.PlayerID))
        {
            actor.SkillMgr.CastSkill(start.PlayerID, skillId, false);
            (skill.SkillPreparing, actor.NextAction, actor.SkillMgr.DoingPrepareSkill) = (true, GAStaticDefine.Act_Show, true);
        }
        skill.SSkillPrepareStatus = Skill.E_SkillPrepareStatus.Begin;
    }

    public void ServerPrepareEnd(H0813_tagPrepareEnd end)
    {
        if (IsHero(end.PlayerID)) (isPreparing, m_GatherEndTime) = (false, 0);
        if (!m_Pending.Remove(end.PlayerID, out var start))
        {
            DebugEx.Log("服务端拉进度条结束,H0812 是空的");
            return;
        }
        if (IsHero(end.PlayerID)) CloseProgressBars();
        var player = GAMgr.Instance.GetBySID(end.PlayerID) as GActorPlayerBase;
        // Also true while the player flinches. If he weren't stopped then, he would go on gathering after the flinch.
        bool isGathering = player?.NextAction == GAStaticDefine.Act_Collect;
        switch (end.Type)
        {
            case Completed:
                if (start.PrepareState == (byte)E_PrepareType.pstSkill) HandlerSkillPrepareEnd(end, start);
                else if (start.PrepareState == (byte)E_PrepareType.pstMissionCollecting || isGathering) player?.IdleImmediate();
                Signals.RaiseEach(OnPrepareEndSuccess);
                break;
            case SkillFailed: HandlerSkillPrepareException(end, start); break;
            case Interrupted or QuestInterrupted:
                if (isGathering) player!.IdleImmediate();
                if (player is GA_Hero hero) HeroControl.Instance.OnGatheringInterrupted(hero);
                break;
        }
        Signals.RaiseEach(OnPrepareEnd, (int)end.PlayerID, (int)end.Type);
        if (H0812 == start) H0812 = null;
    }

    static void HandlerSkillPrepareEnd(H0813_tagPrepareEnd end, H0812_tagBeginPrepare start)
    {
        if (GAMgr.Instance.GetBySID(end.PlayerID) is not GActorFight actor) DebugEx.Log("服务端拉进度条结束 => 找不到角色");
        else if (start.PrepareID > 0) actor.SkillMgr.Get((int)start.PrepareID)?.DoPreparingEnd(end.PlayerID);
    }

    static void HandlerSkillPrepareException(H0813_tagPrepareEnd end, H0812_tagBeginPrepare start)
    {
        if (GAMgr.Instance.GetBySID(end.PlayerID) is not GActorFight actor) DebugEx.Log("服务端拉进度条异常 => 找不到角色");
        else if (start.PrepareID > 0) actor.SkillMgr.Get((int)start.PrepareID)?.DoPreparingFail(end.PlayerID);
    }
}

/// <summary>A player starts to gather, to mount or to charge a skill.</summary>
public class H0812_tagBeginPrepare : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte PrepareState;
    /// <see cref="MaxTime"/> is in milliseconds.
    [DWORD] public uint MaxTime, PrepareID;
}

public class DTC0812_tagBeginPrepare : DtcBasic<H0812_tagBeginPrepare>
{
    public override void Done(H0812_tagBeginPrepare start) => PrepareHandler.Instance.ServerPrepareStart(start);
}

public class H0813_tagPrepareEnd : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte Type;
}

public class DTC0813_tagPrepareEnd : DtcBasic<H0813_tagPrepareEnd>
{
    public override void Done(H0813_tagPrepareEnd end) => PrepareHandler.Instance.ServerPrepareEnd(end);
}
