using Vexal.UI;

// What he says while he lives.
public abstract partial class GActorNpcFight
{
    const float TalkPause = 5;

    /// <summary>What he says as he appears, and now and then.</summary>
    protected DialogueBubble? m_DialogAppear, m_DialogTiming;
    protected float m_LastTalkTime;

    /// <summary>Where his words hang; null for those who never speak.</summary>
    private protected virtual Placement? MouthNode => MP_Name;

    protected override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        if (!ActorInfo.serverDie) UpdateTimeDialogueBubble();
    }

    /// <summary>He may have something to say as he appears.</summary>
    [Spare] public virtual void RequestDialogueBubble() { }

    /// <summary>Now and then he is asked whether he has something to say.</summary>
    public virtual void UpdateTimeDialogueBubble()
    {
        if (Clocks.Real - m_LastTalkTime <= TalkPause || !ShowOrHide || NpcConfig is not { } npc || MouthNode is not { } mouth) return;
        ReleaseDialogueBubble();
        m_LastTalkTime = Clocks.Real;
        m_DialogTiming = NPCDialogueBubble.TimingShow(npc.NPCID, mouth, CameraController.Instance?.CameraObject);
    }

    /// <summary>Bubbles go by themselves, and this one may hang over somebody else by now.</summary>
    public void ReleaseDialogueBubble()
    {
        foreach (var said in (ReadOnlySpan<DialogueBubble?>)[m_DialogAppear, m_DialogTiming])
            if (said.Live() is { target: { } over } bubble && over == MouthNode) NPCDialogueBubble.Recyle(bubble);
        (m_DialogAppear, m_DialogTiming) = (null, null);
    }
}
