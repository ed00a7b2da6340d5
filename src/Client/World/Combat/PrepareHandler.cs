using Vexal.UI;

/// <summary>What takes its time: gathering, charging a skill. The server says when it begins and ends; one at a time is remembered.</summary>
public partial class PrepareHandler : Singleton<PrepareHandler>
{
    public enum E_PrepareType { pstDig = 1, pstHorse, pstSkill, pstTruck, pstCollecting, pstCatching, pstTownPortal, pstMissionCollecting,
        pstCatchPet, pstMax }

    /// <summary>How it ended.</summary>
    const byte Completed = 0, SkillFailed = 3, Broken = 5, QuestBroken = 8;

    /// <summary>What the bar of the hero's skill shows; seconds.</summary>
    public (uint PlayerID, float MaxTime, int PrepareID) clientPrepareH0812 { get; private set; }
    public H0812_tagBeginPrepare? H0812 { get; private set; }
    public bool isPreparing { get; set; }

    public event Action? OnPrepareEndSuccess;
    /// <summary>Whose it was, and how it ended.</summary>
    public event Action<int, int>? OnPrepareEnd;

    static bool IsHero(uint id) => id == PlayerDatas.Instance.PlayerId;

    public void ServerPrepareStart(H0812_tagBeginPrepare begun)
    {
        if (H0812 is { } old) DebugEx.LogWarningFormat("进度条处理: {0} 似乎没有结束.", (E_PrepareType)old.PrepareState);
        (H0812, isPreparing) = (begun, true);
        var actor = GAMgr.Instance.GetBySID(begun.PlayerID);
        switch ((E_PrepareType)begun.PrepareState)
        {
            case E_PrepareType.pstSkill: ChargeSkill(begun, actor as GActorFight); return;
            case E_PrepareType.pstMissionCollecting when actor is GActorPlayerBase { MovingState: not E_MovingState.Ride } player: player.Collect(); break;
            case E_PrepareType.pstCollecting when actor is GActorPlayerBase player: player.Collect(); break;
            case E_PrepareType.pstMissionCollecting or E_PrepareType.pstCollecting: break;
            default: return;
        }
        if (IsHero(begun.PlayerID)) PlayerDatas.Instance.hero?.Behaviour.StopHandupAI(true);
    }

    void ChargeSkill(H0812_tagBeginPrepare begun, GActorFight? actor)
    {
        int skillId = (int)begun.PrepareID;
        if (IsHero(begun.PlayerID))
        {
            clientPrepareH0812 = (begun.PlayerID, begun.MaxTime / 1000f, skillId);
            WindowCenter.Instance.Open("PrepareWin");
        }
        if (actor?.SkillMgr.Get(skillId) is not { } skill) return;
        if (!IsHero(begun.PlayerID))
        {
            actor.SkillMgr.CastSkill(begun.PlayerID, skillId, false);
            (skill.SkillPreparing, actor.NextAction, actor.SkillMgr.DoingPrepareSkill) = (true, GAStaticDefine.Act_Show, true);
        }
        skill.SSkillPrepareStatus = Skill.E_SkillPrepareStatus.Begin;
    }

    public void ServerPrepareEnd(H0813_tagPrepareEnd end)
    {
        isPreparing = false;
        if (H0812 is not { } begun)
        {
            DebugEx.Log("服务端拉进度条结束,H0812 是空的");
            return;
        }
        WindowCenter.Instance.Close("PrepareWin");
        if (IsHero(end.PlayerID)) WindowCenter.Instance.Close("NormalCollectWin");
        var actor = GAMgr.Instance.GetBySID(end.PlayerID);
        var skill = (actor as GActorFight)?.SkillMgr.Get((int)begun.PrepareID);
        switch (end.Type)
        {
            case Completed:
                if (begun.PrepareState == (byte)E_PrepareType.pstSkill) skill?.DoPreparingEnd(end.PlayerID);
                else if (actor is GActorPlayerBase player && (begun.PrepareState == (byte)E_PrepareType.pstMissionCollecting || player.IsCollect()))
                    player.IdleImmediate();
                Signals.RaiseEach(OnPrepareEndSuccess);
                break;
            case SkillFailed: skill?.DoPreparingFail(end.PlayerID); break;
            case Broken or QuestBroken: if (actor is GActorPlayerBase gatherer && gatherer.IsCollect()) gatherer.IdleImmediate(); break;
        }
        Signals.RaiseEach(OnPrepareEnd, (int)end.PlayerID, (int)end.Type);
        H0812 = null;
    }
}

/// <summary>Somebody starts to gather, mount or charge a skill.</summary>
public class H0812_tagBeginPrepare : GameNetPackBasic
{
    [DWORD] public uint PlayerID;
    [BYTE] public byte PrepareState;
    /// <summary><see cref="MaxTime"/>: milliseconds.</summary>
    [DWORD] public uint MaxTime, PrepareID;
}

public class DTC0812_tagBeginPrepare : DtcBasic<H0812_tagBeginPrepare>
{
    public override void Done(H0812_tagBeginPrepare begun) => PrepareHandler.Instance.ServerPrepareStart(begun);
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
