namespace Vexal.UI;

/// <summary>A speech bubble above an actor. It disappears by itself.</summary>
public partial class DialogueBubble : HUDBehaviour
{
    public enum Pattern { NPC, Story }

    Label m_Words;
    /// <summary>Game time at which the bubble disappears; 0 before it was first shown.</summary>
    float m_EndTime;

    public Pattern pattern { get; internal set; }
    private protected override OverheadRank Rank => OverheadRank.SpeechBubble;
    private protected override Extent CoveredArea => new(-110, 30, 220, 40);
    /// <summary>Seconds until the bubble disappears.</summary>
    public float duration { get; set; } = 2;

    public void Show(string text, Transform followed, Camera? eye)
    {
        m_Words.Text = text;
        (target, camera, m_EndTime) = (followed, eye, Clocks.Game + duration);
        Owner.Active = true;
        SyncPosition();
    }

    protected override void OnLateStep()
    {
        base.OnLateStep();
        if (m_EndTime > 0 && (Clocks.Game >= m_EndTime || target is null)) DialogueBubblePool.Recycle(this);
    }
}

/// <summary>Pool of speech bubbles.</summary>
public static class DialogueBubblePool
{
    static string GetLayoutName(DialogueBubble.Pattern pattern) => "DialogueBubble_" + pattern;

    /// <summary>Returns an empty bubble that is hidden until <see cref="DialogueBubble.Show"/>.</summary>
    public static DialogueBubble? Require(DialogueBubble.Pattern pattern)
    {
        if (WindowCenter.Instance.uiRoot.IfAlive()?.nameCanvas is not { } canvas) return null;
        if (GameObjectPoolManager.Instance.RequestGameObject(UILoader.LoadPrefab(GetLayoutName(pattern))) is not { } instance) return null;
        instance.At.SetParent(canvas.At, false);
        (instance.At.LocalPosition, instance.At.LocalRotation, instance.At.Scale) = (default, Quaternion.Identity, Vector3.One);
        var bubble = instance.Get<DialogueBubble>();
        if (bubble is not null) bubble.pattern = pattern;
        return bubble;
    }

    /// <summary>Bubbles that have already returned to the pool are ignored.</summary>
    public static void Recycle(DialogueBubble? bubble)
    {
        if (bubble.IfAlive() is { Owner.Active: true } usedBubble) HUDBehaviour.ReturnToPool(usedBubble, GetLayoutName(usedBubble.pattern));
    }
}
