using System.Collections;

namespace Vexal.UI
{
    /// <summary>A row or column whose length follows its elements, within limits. Each element has its own margins.</summary>
    public class AdaptiveLayout : Component
    {
        public enum HorizonOrVertical { Horizon, Vertical }

        [Serializable]
        public class AdaptiveElement
        {
            UIRect? m_Rect;
            /// <summary>Left, bottom, right, top.</summary>
            Vector4 m_Padding;

            public AdaptiveElement() { }
            public AdaptiveElement(UIRect rect, AdaptiveRectOffset? offset) => (m_Rect, m_Padding) = (rect, offset.IfAlive()?.rectOffset ?? default);

            public UIRect? rect => m_Rect.IfAlive();
            public Vector4 padding => m_Padding;
        }

        HorizonOrVertical m_HorizonOrVerticle;
        GroupFade? m_CanvasGroup;
        List<AdaptiveElement>? m_AdapElements;
        bool m_AutoIncludeChild;
        /// <summary>Limits of 1 or less are ignored.</summary>
        float m_LeastHeight, m_LeastWidth, m_MaxHeight, m_MaxWidth;

        public event Action? adaptiveUpdateEvent;
        public UIRect rectTransform => Owner.GetOrAdd<UIRect>();
        public float Size => IsHorizontal ? rectTransform.SizeDelta.X : rectTransform.SizeDelta.Y;
        bool IsHorizontal => m_HorizonOrVerticle == HorizonOrVertical.Horizon;

        protected override void OnEnabled()
        {
            if (m_AutoIncludeChild) AutoIncludeChild();
            if (m_AdapElements is null) { Enabled = false; return; }
            if (m_CanvasGroup.IfAlive() is not { } group) return;
            (group.Alpha, group.Interactable) = (0, true);
            StartRoutine(Co_DelayShow());
        }

        /// <summary>Makes the group visible after the elements have been arranged.</summary>
        IEnumerator Co_DelayShow()
        {
            yield return WaitingForSecondConst.WaitMS100;
            if (m_CanvasGroup.IfAlive() is { } group) group.Alpha = 1;
        }

        protected override void OnChildrenChanged()
        {
            if (!m_AutoIncludeChild) return;
            AutoIncludeChild();
            Arrange();
        }

        public void AutoIncludeChild()
        {
            m_AdapElements ??= [];
            for (int i = 0; i < At.Count; i++)
                if (At[i].Owner.Get<UIRect>() is { } box && !m_AdapElements.Exists(one => one.rect == box))
                    m_AdapElements.Insert(Math.Min(i, m_AdapElements.Count), new(box, box.Get<AdaptiveRectOffset>()));
            m_AdapElements.RemoveAll(static one => one.rect is null);
        }

        protected override void OnLateStep() => Arrange();

        void Arrange()
        {
            if (m_AdapElements is null) return;
            TrackerRect(rectTransform);
            foreach (var element in m_AdapElements) if (element.rect is { } box) TrackerRect(box);
            CalculateLayout();
        }

        /// <summary>Anchors the rectangle to the start of the layout without moving or resizing it.</summary>
        public void TrackerRect(UIRect rect)
        {
            var edge = IsHorizontal ? new Vector2(0, .5f) : new(.5f, 1);
            if (rect.Pivot == edge && rect.AnchorMin == edge && rect.AnchorMax == edge) return;
            var (size, position) = (rect.Size, rect.At.LocalPosition + new Vector3(rect.Inner.Min + rect.Size * edge, 0));
            rect.Pivot = rect.AnchorMin = rect.AnchorMax = edge;
            (rect.SizeDelta, rect.At.LocalPosition) = (size, position);
        }

        public void CalculateLayout()
        {
            float length = 0;
            foreach (var element in m_AdapElements ?? [])
            {
                if (element.rect is not { Owner.IsActiveInTree: true } box) continue;
                length += IsHorizontal ? element.padding.X : element.padding.W;
                var position = IsHorizontal ? box.At.LocalPosition with { X = length } : box.At.LocalPosition with { Y = -length };
                if (position != box.At.LocalPosition) box.At.LocalPosition = position;
                length += IsHorizontal ? box.SizeDelta.X + element.padding.Z : box.SizeDelta.Y + element.padding.Y;
            }
            var (min, max) = IsHorizontal ? (m_LeastWidth, m_MaxWidth) : (m_LeastHeight, m_MaxHeight);
            if (min > 1) length = MathF.Max(length, min);
            if (max > 1) length = MathF.Min(length, max);
            var size = IsHorizontal ? rectTransform.SizeDelta with { X = length } : rectTransform.SizeDelta with { Y = length };
            if (size == rectTransform.SizeDelta) return;
            rectTransform.SizeDelta = size;
            adaptiveUpdateEvent?.Invoke();
        }
    }

    /// <summary>Places objects below each other, all at once or one after another.</summary>
    public class CalculateLayout : Component
    {
        Vector3 starPos;
        Vector2 m_CellSize = new(100, 100);
        float m_SpacingY, delayTime = 0.1f;
        List<TreeObject>? golist;
        /// <summary>True if the objects should appear one by one when the column becomes active.</summary>
        bool showsOneByOne;

        public Vector2 cellSize => m_CellSize;

        public void Init(List<TreeObject>? list, bool stepByStep)
        {
            if ((golist = list) is null) return;
            Owner.Active = true;
            for (int i = 0; i < list!.Count; i++)
            {
                if (stepByStep) list[i].Active = false;
                if (list[i].Get<UIRect>() is { } box) box.Anchored3D = new(starPos.X, starPos.Y - (cellSize.Y + m_SpacingY) * i, 0);
            }
            StopRoutines();
            showsOneByOne = stepByStep;
            if (Owner.IsActiveInTree) OnEnabled();
        }

        protected override void OnEnabled()
        {
            if (showsOneByOne) StartRoutine(Co_StepByStepAppear());
            showsOneByOne = false;
        }

        IEnumerator Co_StepByStepAppear()
        {
            for (int i = 0; i < golist?.Count; i++)
            {
                golist[i].Active = true;
                yield return Waits.Seconds(delayTime);
            }
        }

        protected override void OnDisabled() => golist = null;
    }

    /// <summary>Ten positions that a layout passes to code.</summary>
    public class BoxContainer : Component
    {
        Transform? m_Box_1, m_Box_2, m_Box_3, m_Box_4, m_Box_5, m_Box_6, m_Box_7, m_Box_8, m_Box_9, m_Box_10;
        public Transform? Box_1 { get => m_Box_1; set => m_Box_1 = value; }
        public Transform? Box_2 { get => m_Box_2; set => m_Box_2 = value; }
        public Transform? Box_3 { get => m_Box_3; set => m_Box_3 = value; }
        public Transform? Box_4 { get => m_Box_4; set => m_Box_4 = value; }
        public Transform? Box_5 { get => m_Box_5; set => m_Box_5 = value; }
        public Transform? Box_6 { get => m_Box_6; set => m_Box_6 = value; }
        public Transform? Box_7 { get => m_Box_7; set => m_Box_7 = value; }
        public Transform? Box_8 { get => m_Box_8; set => m_Box_8 = value; }
        public Transform? Box_9 { get => m_Box_9; set => m_Box_9 = value; }
        public Transform? Box_10 { get => m_Box_10; set => m_Box_10 = value; }
    }
}

/// <summary>Margins of an element in an <see cref="Vexal.UI.AdaptiveLayout"/>: left, bottom, right, top.</summary>
public class AdaptiveRectOffset : Component
{
    Vector4 m_RectOffset;
    public Vector4 rectOffset => m_RectOffset;
}

/// <summary>Requests the size of another rectangle from the surrounding layout group, within limits.</summary>
public class LayoutElementSizeClamp : LayoutElement
{
    [Serializable]
    public struct Clamp
    {
        public float minX, maxX, minY, maxY;
    }

    bool m_ClampEnable;
    Clamp m_Clamp;
    UIRect? m_Target;

    public bool clampEnable { get => m_ClampEnable; set => m_ClampEnable = value; }
    public Clamp clamp => m_Clamp;

    protected override void OnLateStep()
    {
        if (!clampEnable || m_Target.IfAlive() is not { } shown) return;
        PreferredWidth = MathF.Max(clamp.minX, MathF.Min(shown.SizeDelta.X, clamp.maxX));
        PreferredHeight = MathF.Max(clamp.minY, MathF.Min(shown.SizeDelta.Y, clamp.maxY));
    }
}
