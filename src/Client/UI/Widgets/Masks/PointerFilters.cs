namespace Vexal.UI
{
    /// <summary>Closes a panel when the player clicks outside it, or inside it, depending on its setting.</summary>
    public class ClickScreenOtherSpace : Component
    {
        public enum RespondType { In, Out }

        bool m_DeActiveSelf = true;
        RespondType m_RespondType = RespondType.Out;
        UIEvent m_ClickOtherEvent = new();

        /// <summary>True to hide the object after calling the listeners.</summary>
        public bool deActiveSelf { get => m_DeActiveSelf; set => m_DeActiveSelf = value; }
        public RespondType respondType { get => m_RespondType; set => m_RespondType = value; }

        public void AddListener(Action action) => m_ClickOtherEvent.Add(action);
        public void RemoveAllListeners() => m_ClickOtherEvent.RemoveAll();

        protected override void OnLateStep()
        {
            if (!Input.ButtonDown() || Owner.GetOrAdd<UIRect>().ContainsPoint(Input.Position) != (respondType == RespondType.In)) return;
            m_ClickOtherEvent.Raise();
            Owner.Active = !deActiveSelf;
        }
    }

    /// <summary>Disables pointer events for the object and its descendants.</summary>
    public class CanvasRaycastFilter : Component, IHitFilter
    {
        bool m_RaycastTarget = true;
        public bool raycastTarget { get => m_RaycastTarget; set => m_RaycastTarget = value; }
        public bool AllowsHit(Vector2 screen, Camera? by) => m_RaycastTarget;
    }
}

/// <summary>Catches pointer events in its rectangle without being visible.</summary>
public class RayAccepter : Drawable
{
    public override void BuildMesh(MeshBuilder mesh) { }
}

/// <summary>The background of a tooltip. A click outside the tooltip closes it, and also reaches the object that was clicked.</summary>
public class CloseOnOutsideClick : Component, IHitFilter
{
    public bool AllowsHit(Vector2 screen, Camera? by) => false;

    protected override void OnLateStep()
    {
        if (!Input.ButtonDown() || Pointer.HitsAt(Input.Position) is [var first, ..] && IsInTooltip(first.At)) return;
        Owner.Get<PressButton>()?.OnClick(new());
    }

    bool IsInTooltip(Transform? at)
    {
        for (; at is not null; at = at.Parent) if (at == At.Parent) return true;
        return false;
    }
}
