using Vexal.UI;

// Speech bubbles of a fighter.
public abstract partial class GActorNpcFight
{
    const float SecondsBetweenBubbles = 5;
    /// <summary>Share of the picture's height below which the fighter's head must be. The bubble needs the rest.</summary>
    const float MaxHeightInView = 0.9f;

    /// <summary>The bubble for the fighter's appearance, and the one that is shown from time to time.</summary>
    protected DialogueBubble? m_DialogAppear, m_DialogTiming;
    protected float m_LastTalkTime;

    /// <summary>Where speech bubbles appear. Null for fighters that never speak.</summary>
    private protected virtual Transform? BubbleNode => MP_Name;

    protected override void OnFixedUpdate()
    {
        base.OnFixedUpdate();
        if (!ActorInfo.serverDie) UpdateTimeDialogueBubble();
    }

    /// <summary>Shows a speech bubble when the fighter appears, if it has a line for that.</summary>
    [PublicApi] public virtual void RequestDialogueBubble() { }

    /// <summary>From time to time shows a speech bubble, if the fighter has a line.</summary>
    public virtual void UpdateTimeDialogueBubble()
    {
        if (Clocks.Real - m_LastTalkTime <= SecondsBetweenBubbles || !ShowOrHide || NpcConfig is not { } npc || BubbleNode is not { } mouth) return;
        // If only the bubble were in the picture, the player would wonder who speaks.
        if (CameraController.Instance?.CameraObject is { } eye
            && eye.ToView(mouth.Position) is not { X: > 0 and < 1, Y: > 0 and < MaxHeightInView, Z: > 0 }) return;
        ReleaseDialogueBubble();
        m_LastTalkTime = Clocks.Real;
        m_DialogTiming = NPCDialogueBubble.TimingShow(npc.NPCID, mouth, CameraController.Instance?.CameraObject);
    }

    /// <summary>Bubbles end by themselves and are reused. Only those that still belong to this fighter are released.</summary>
    public void ReleaseDialogueBubble()
    {
        foreach (var candidate in (ReadOnlySpan<DialogueBubble?>)[m_DialogAppear, m_DialogTiming])
            if (candidate.IfAlive() is { target: { } followed } bubble && followed == BubbleNode) NPCDialogueBubble.Recyle(bubble);
        (m_DialogAppear, m_DialogTiming) = (null, null);
    }
}
