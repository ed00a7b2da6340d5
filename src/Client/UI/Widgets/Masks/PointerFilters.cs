namespace Vexal.UI
{
    /// <summary>Closes a panel when the player presses somewhere else, or, if it shall, when he presses on it.</summary>
    public class ClickScreenOtherSpace : Component
    {
        public enum RespondType { In, Out }

        bool m_DeActiveSelf = true;
        RespondType m_RespondType = RespondType.Out;
        UIEvent m_ClickOtherEvent = new();

        /// <summary>Hides its object after it told its listeners.</summary>
        public bool deActiveSelf { get => m_DeActiveSelf; set => m_DeActiveSelf = value; }
        public RespondType respondType { get => m_RespondType; set => m_RespondType = value; }

        public void AddListener(Action action) => m_ClickOtherEvent.Add(action);
        public void RemoveAllListeners() => m_ClickOtherEvent.RemoveAll();

        protected override void OnLateStep()
        {
            if (!Input.ButtonDown() || Owner.GetOrAdd<Box>().Holds(Input.Position) != (respondType == RespondType.In)) return;
            m_ClickOtherEvent.Raise();
            Owner.Active = !deActiveSelf;
        }
    }

    /// <summary>Switches the pointer off for its object and all below.</summary>
    public class CanvasRaycastFilter : Component, IHitFilter
    {
        bool m_RaycastTarget = true;
        public bool raycastTarget { get => m_RaycastTarget; set => m_RaycastTarget = value; }
        public bool Lets(Vector2 screen, Viewer? by) => m_RaycastTarget;
    }
}

/// <summary>Takes the pointer over its rectangle without being seen.</summary>
public class RayAccepter : Drawable
{
    public override void BuildMesh(MeshSheet mesh) { }
}

/// <summary>The ground of a tip: a press beside the tip closes it, and does its work there as well.</summary>
public class PressBeside : Component, IHitFilter
{
    public bool Lets(Vector2 screen, Viewer? by) => false;

    protected override void OnLateStep()
    {
        if (!Input.ButtonDown() || Pointer.HitsAt(Input.Position) is [var first, ..] && IsOfTip(first.At)) return;
        Owner.Get<PressButton>()?.OnClick(new());
    }

    bool IsOfTip(Placement? at)
    {
        for (; at is not null; at = at.Parent) if (at == At.Parent) return true;
        return false;
    }
}
