using Vexal.UI;

// Script steps that the player sees or hears.

public class PN_PlayEffect(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    /// <summary>An effect with the same id is replaced.</summary>
    public override void Init()
    {
        PN_StopEffect.Stop(m_Target, intParam);
        if (SFXPlayUtility.Instance.PlayBattleEffect(intParam, m_Target, 1) is { } effect) m_Target.ProcessEffectDict[intParam] = effect;
    }
}

public class PN_StopEffect(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    public override void Init() => Stop(m_Target, intParam);
    internal static void Stop(GA_NpcClientFightNorm npc, int id)
    {
        if (npc.ProcessEffectDict.Remove(id, out var effect)) SFXPlayUtility.Instance.Release(effect);
    }
}

/// <summary>Opens a dialogue and waits until it is closed.</summary>
public class PN_OpenDialog(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    const string DialogueWindow = "GuideDialogueWin";

    bool m_IsOver;

    public override void Init()
    {
        m_IsOver = false;
        m_Target.isTalking = true;
        var talk = GuideDialogueModel.Instance;
        (talk.dialogID, talk.onClose) = (intParam, () => m_IsOver = true);
        WindowCenter.Instance.CloseOthers([DialogueWindow], default);
        WindowCenter.Instance.Open(DialogueWindow);
    }

    // If the dialogue's texts are missing, the window closes without an event.
    public override bool IsOver() => m_IsOver || !WindowCenter.Instance.IsOpen(DialogueWindow);

    public override void UnInit()
    {
        m_Target.isTalking = false;
        if (!WindowCenter.Instance.IsOpen<MainInterfaceWin>()) WindowCenter.Instance.Open<MainInterfaceWin>();
    }
}

/// <summary>Plays a boss entrance. If the table doesn't have it, the step ends at once.</summary>
public class PN_ShowMotion(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    bool m_BossShowFinished;

    public override void Init()
    {
        m_BossShowFinished = false;
        m_Target.isTalking = true;
        if (m_Target.NextAction != GAStaticDefine.Act_Dead) m_Target.IdleImmediate();
        PlayerDatas.Instance.hero?.IdleImmediate();
        BossShowModel.Instance.bossShowCompletedEvent += OnCompleted;
        if (ActorShowConfig.Get(intParam) is { } row) BossShowModel.Instance.Start(PlayerDatas.Instance.baseData.MapID, row.NpcID);
        if (BossShowModel.BossShowing) return;
        LogBook.Warning("PN_ShowMotion: no entrance {0} on this map", intParam);
        m_BossShowFinished = true;
    }

    void OnCompleted() => m_BossShowFinished = true;
    public override bool IsOver() => m_BossShowFinished;

    public override void UnInit()
    {
        m_Target.isTalking = false;
        BossShowModel.Instance.bossShowCompletedEvent -= OnCompleted;
    }
}

/// <summary>Shows the warning of a boss skill. If the skill has no text, the step ends at once.</summary>
public class PN_ShowSkillTip(GA_NpcClientFightNorm npc, int param) : ProcessNode(npc, param)
{
    const int SkillWithVoice = 10200, VoiceSound = 825;

    bool m_IsCompelete;

    public override void Init()
    {
        m_IsCompelete = bossSkillTipsConfig.Get(intParam) is null;
        if (m_IsCompelete) LogBook.Warning("PN_ShowSkillTip: no words for the skill {0}", intParam);
        BossNotify.OnNotifyStateEvent += OnNotified;
        if (bossSkillTipsConfig.Get(intParam) is { } row) BossNotify.Instance.Notify(row.SkillID);
        if (intParam == SkillWithVoice) SoundPlayer.Instance.PlayNpcAudio(VoiceSound);
    }

    void OnNotified(int skill, bool isShown) => m_IsCompelete |= skill == intParam && !isShown;
    public override bool IsOver() => m_IsCompelete;
    public override void UnInit() => BossNotify.OnNotifyStateEvent -= OnNotified;
}
