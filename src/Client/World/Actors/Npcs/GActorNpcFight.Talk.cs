using Vexal.UI;

// What he says while he lives.
public abstract partial class GActorNpcFight
{
    const float TalkPause = 5;

    DialogueBubble? m_TimeDialogueBubble;
    float m_LastTalkTime;

    /// <summary>Where his words hang; null for those who never speak.</summary>
    private protected virtual Placement? MouthNode => MP_Name;

    protected override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        if (!ActorInfo.serverDie) UpdateTimeDialogueBubble();
    }

    /// <summary>Now and then he is asked whether he has something to say.</summary>
    public void UpdateTimeDialogueBubble()
    {
        if (Clocks.Real - m_LastTalkTime <= TalkPause || !ShowOrHide || NpcConfig is not { } npc || MouthNode is not { } mouth) return;
        ReleaseDialogueBubble();
        m_LastTalkTime = Clocks.Real;
        m_TimeDialogueBubble = NPCDialogueBubble.TimingShow(npc.NPCID, mouth, CameraController.Instance?.CameraObject);
    }

    /// <summary>Bubbles go by themselves, and this one may hang over somebody else by now.</summary>
    public void ReleaseDialogueBubble()
    {
        if (m_TimeDialogueBubble.Live() is { target: { } over } bubble && over == MouthNode) NPCDialogueBubble.Recyle(bubble);
        m_TimeDialogueBubble = null;
    }
}
