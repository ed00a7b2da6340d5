/// <summary>
/// Distinguishes a tap from dragging: if the object is held longer than a tap, <see cref="draging"/> is true and <see cref="dragData"/>
/// identifies it.
/// </summary>
public class UIDragDropBehaviour : Component, ITakesDown, ITakesUp, ITakesEnter, ITakesExit
{
    const float dragDelay = 0.2f;

    public static bool draging;
    public static int dragData;

    public int data;
    /// <summary>Raised on a tap, with the object's data.</summary>
    public event Action<int>? onClick;
    bool m_AllowDragDrop = true, m_OnPress, m_AllowClick;
    float m_Time;

    public void Init(int data) => this.data = data;
    [PublicApi] public void SetDragDropState(bool allow) => m_AllowDragDrop = allow;

    public void OnDown(PointerEvent at)
    {
        draging = false;
        (m_AllowClick, m_Time, m_OnPress) = (true, 0, m_AllowDragDrop);
    }

    public void OnEnter(PointerEvent at) => m_AllowClick = true;
    public void OnExit(PointerEvent at) => m_AllowClick = false;

    public void OnUp(PointerEvent at)
    {
        m_OnPress = false;
        if (!draging && m_AllowClick) onClick?.Invoke(data);
    }

    protected override void OnLateStep()
    {
        if (!m_OnPress || draging) return;
        m_Time += Clocks.Step;
        if (m_Time > dragDelay) (dragData, draging, m_OnPress) = (data, true, false);
    }
}

namespace Vexal.UI
{
    /// <summary>An object that can be dragged within an area. If it is dropped on a <see cref="DragContainer"/>, it is placed there.</summary>
    public class DragItem : Component, ITakesDrag, IHitFilter
    {
        UIRect? m_Area;
        bool m_RaycastTarget = true;

        public UIRect? area => m_Area.IfAlive();
        public UIRect rectTransform => Owner.GetOrAdd<UIRect>();
        /// <summary>False while it is dragged, so that the pointer finds the objects below.</summary>
        public bool raycastTarget { get => m_RaycastTarget; set => m_RaycastTarget = value; }
        public bool AllowsHit(Vector2 screen, Camera? by) => raycastTarget;

        public void OnDragBegin(PointerEvent at)
        {
            raycastTarget = false;
            OnDrag(at);
        }

        public void OnDrag(PointerEvent at) => At.Position = UIUtility.ClampWorldPosition(area, at);

        public void OnDragEnd(PointerEvent at)
        {
            raycastTarget = true;
            if (at.Hit.IfAlive() is { } under && under.Get<DragContainer>() is not null
                && UIUtility.RectTransformContain(under.Get<UIRect>(), rectTransform)) At.Position = under.At.Position;
        }
    }

    /// <summary>A target for dragged objects.</summary>
    public class DragContainer : Component;

    /// <summary>A panel that the player can move. Its position is saved.</summary>
    public class MoveObj : Component, ITakesDrag
    {
        const string GMInputPos_Key = "GMInputPos";

        Vector2 pointer;
        Vector3 pos;

        UIRect Panel => Owner.GetOrAdd<UIRect>();

        protected override void OnEnabled() { if (LocalSave.GetFloatArray(GMInputPos_Key) is [var x, var y, var z, ..]) Panel.Anchored3D = new(x, y, z); }

        public void OnDragBegin(PointerEvent at) => (pointer, pos) = (at.Position, Panel.Anchored3D);

        public void OnDrag(PointerEvent at)
        {
            pos += new Vector3(at.Position - pointer, 0);
            pointer = at.Position;
            // Beyond these limits the panel stops until the pointer returns.
            if (pos.X is <= -506 or >= 515 || pos.Y is <= -318 or >= 336) return;
            Panel.Anchored3D = pos;
            LocalSave.SetFloatArray(GMInputPos_Key, [pos.X, pos.Y, pos.Z]);
        }

        public void OnDragEnd(PointerEvent at) => DebugEx.Log(pos.X + "和" + pos.Y);
    }
}
