/// <summary>Repeats its click event while the pointer is held down.</summary>
public class RepeatedButton : Component, ITakesDown, ITakesUp
{
    float nextTriggerTime, m_IntervalTime = 0.1f;
    UIEvent m_OnClick = new();

    public bool isMouseDown { get; set; }
    public float intervalTime { get => m_IntervalTime; set => m_IntervalTime = Math.Max(0, value); }
    public UIEvent onClick => m_OnClick;

    public RepeatedButton AddListener(Action action) { m_OnClick.Add(action); return this; }
    [PublicApi] public RepeatedButton RemoveListener(Action action) { m_OnClick.Remove(action); return this; }
    [PublicApi] public RepeatedButton RemoveAllListener() { m_OnClick.RemoveAll(); return this; }

    /// <summary>The first click comes at once, because a tap can end before the next frame.</summary>
    public void OnDown(PointerEvent at)
    {
        (isMouseDown, nextTriggerTime) = (true, Clocks.Game + intervalTime);
        m_OnClick.Raise();
    }

    public void OnUp(PointerEvent at) => isMouseDown = false;
    protected override void OnEnabled() => isMouseDown = false;
    protected override void OnDisabled() => isMouseDown = false;

    protected override void OnLateStep()
    {
        if (!isMouseDown || Clocks.Game <= nextTriggerTime) return;
        nextTriggerTime += intervalTime;
        m_OnClick.Raise();
    }
}

namespace Vexal.UI
{
    /// <summary>Raises its press event repeatedly while held. Releasing it afterwards doesn't count as a click.</summary>
    public class LongPressButton : ButtonEx
    {
        public class ButtonPressEvent : EventSlots;

        ButtonPressEvent m_OnPress = new();
        float m_LongPressCheckTime = 0.5f, m_LongPressIntervalTime = 0.1f, m_PressTime, m_PressIntervalTime;
        bool m_LongPress, m_IsButtonDown;

        public ButtonPressEvent onPress { get => m_OnPress; set => m_OnPress = value; }
        public float longPressCheckTime { get => m_LongPressCheckTime; set => m_LongPressCheckTime = value; }
        public float longPressIntervalTime { get => m_LongPressIntervalTime; set => m_LongPressIntervalTime = value; }

        public override void OnDown(PointerEvent at)
        {
            base.OnDown(at);
            m_PressTime = m_PressIntervalTime = 0;
            (m_IsButtonDown, m_LongPress) = (CanAct, false);
        }

        public override void OnUp(PointerEvent at)
        {
            base.OnUp(at);
            m_IsButtonDown = false;
        }

        public override void OnExit(PointerEvent at)
        {
            base.OnExit(at);
            m_LongPress = m_IsButtonDown = false;
        }

        protected override void OnEnabled()
        {
            base.OnEnabled();
            m_LongPress = m_IsButtonDown = false;
        }

        protected override void OnStep()
        {
            // A listener may have disabled the button.
            if (!m_IsButtonDown || !(m_IsButtonDown = CanAct)) return;
            m_PressTime += Clocks.Step;
            if (m_PressTime < m_LongPressCheckTime) return;
            if (m_PressIntervalTime >= m_LongPressIntervalTime)
            {
                onPress.Raise();
                m_PressIntervalTime = 0;
            }
            m_PressIntervalTime += Clocks.Step;
            m_LongPress = true;
        }

        public override void OnClick(PointerEvent at)
        {
            if (m_LongPress) m_LongPress = false;
            else base.OnClick(at);
        }
    }

    /// <summary>Raises its click event after the pointer was held long enough.</summary>
    [PublicApi] public class DelayButton : Component, ITakesDown, ITakesUp
    {
        float m_Delay = 0.5f, timer;
        UIEvent m_OnClick = new();
        bool down;

        public float delay => m_Delay;
        public UIEvent onClick => m_OnClick;

        public void OnDown(PointerEvent at) => (timer, down) = (0, true);
        public void OnUp(PointerEvent at) => down = false;
        protected override void OnEnabled() => (timer, down) = (0, false);

        protected override void OnLateStep()
        {
            if (!down || timer >= delay) return;
            timer += Clocks.Step;
            if (timer >= delay) m_OnClick.Raise();
        }
    }

    /// <summary>Events for pointer down, pointer up, and click.</summary>
    public class PointerDownUp : Component, ITakesDown, ITakesUp, ITakesClick
    {
        UIEvent m_OnPointerDown = new(), m_OnPointerUp = new(), m_OnPointerClick = new();

        public UIEvent onPointerDown => m_OnPointerDown;
        public UIEvent onPointerUp => m_OnPointerUp;
        public UIEvent onPointerClick => m_OnPointerClick;

        public void AddPointerDownListener(Action action) => m_OnPointerDown.Add(action);
        public void AddPointerUpListener(Action action) => m_OnPointerUp.Add(action);
        public void AddPointerClickListener(Action action) => m_OnPointerClick.Add(action);
        public void RemoveAllPointerDownListeners() => m_OnPointerDown.RemoveAll();
        public void RemoveAllPointerUpListeners() => m_OnPointerUp.RemoveAll();
        [PublicApi] public void RemoveAllPointerClickListeners() => m_OnPointerClick.RemoveAll();

        public void OnDown(PointerEvent at) => m_OnPointerDown.Raise();
        public void OnUp(PointerEvent at) => m_OnPointerUp.Raise();
        public void OnClick(PointerEvent at) => m_OnPointerClick.Raise();
    }

    /// <summary>Disables a button for some time after each click.</summary>
    [PublicApi] public class ButtonClickInterval : Component
    {
        float interval = 1;
        PressButton? targetBtn;

        /// <summary>Adds a listener that stays when the window sets its own.</summary>
        protected override void OnCreated() => targetBtn.IfAlive()?.Clicked.AddPermanent(OnClick);
        /// <summary>Enables the button again, because disabling the object has also stopped the coroutine that would do so.</summary>
        protected override void OnEnabled() { if (targetBtn.IfAlive() is { } button) button.Enabled = true; }

        public void OnClick()
        {
            if (targetBtn.IfAlive() is not { } button) return;
            button.Enabled = false;
            StartRoutine(DelayClick());
        }

        System.Collections.IEnumerator DelayClick()
        {
            yield return Waits.Seconds(interval);
            if (targetBtn.IfAlive() is { } button) button.Enabled = true;
        }
    }

    /// <summary>An invisible button that also passes the pointer events on to the object below it.</summary>
    [PublicApi] public class FakeButton : Component, ITakesClick, ITakesDown, ITakesUp, ITakesDrag
    {
        UIEvent m_OnClick = new();

        public UIRect? rectTransform => Owner.Get<UIRect>();
        public void AddListener(Action action) => m_OnClick.Add(action);
        [PublicApi] public void RemoveAllListeners() => m_OnClick.RemoveAll();

        // If the object below handles both submit and click, it only gets the click, so that it doesn't act twice.
        public void OnClick(PointerEvent at)
        {
            m_OnClick.Raise();
            PassEvent<ITakesClick>(at, below => below.OnClick(at));
        }

        public void OnDown(PointerEvent at) => PassEvent<ITakesDown>(at, below => below.OnDown(at));
        public void OnUp(PointerEvent at) => PassEvent<ITakesUp>(at, below => below.OnUp(at));
        public void OnDrag(PointerEvent at) => PassEvent<ITakesDrag>(at, below => below.OnDrag(at));

        public void PassEvent<T>(PointerEvent data, Action<T> handler) where T : class, ITakesPointer
        {
            foreach (var hit in Pointer.HitsAt(data.Position))
                if (hit != Owner && Pointer.CallHandler(hit, handler)) return;
        }
    }
}
