namespace Vexal.UI;

/// <summary>Pointer that a script shows at one control. It closes when the control is clicked or when the script ends it.</summary>
public class NewGuideWin : Window
{
    const float FrameMargin = 15, ArrowDistance = 20, TextDistance = 5;

    SquareHollowImage holdImage;
    TreeObject container, squareFrame, roundFrame;
    UIRect rtSelectFrame, rtContent, rtArrow;
    Label txtContent;
    FakeButton2 btnFake;
    TreeObject? m_HighLight;
    Action? onClose;
    byte m_Direction;
    /// <summary>isPlaced: the pointer has been set up for this request, so only its position is updated.</summary>
    bool m_PressClose, clickClosed, hasMask, isPlaced;

    static NewGuideModel Model => NewGuideModel.Instance;

    protected override void OnPreOpen()
    {
        var model = Model;
        btnFake.RemoveAllListeners();
        btnFake.AddListener(OnClick);
        m_HighLight = GuideTarget.Find(model.componentPath);
        holdImage.cell = model.size;
        rtSelectFrame.SizeDelta = model.size + new Vector2(FrameMargin);
        // Controls with equal width and height are round buttons.
        roundFrame.Active = model.size.X == model.size.Y;
        squareFrame.Active = !roundFrame.Active;
        rtContent.SetActive(model.content != "");
        txtContent.Text = model.content;
        rtArrow.At.Scale = new(model.arrowScale);
        container.Active = false;
        (m_PressClose, clickClosed, hasMask) = (model.pressedClose, model.clickClosed, model.showMask);
        m_Direction = model.direction;
        onClose = model.TakeOnClose();
        isPlaced = false;
        UpdatePosition();
    }

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        // While a question is open, the player can't use the control behind it.
        bool isCovered = m_HighLight.IfAlive()?.FindAbove<Window>() is { } window && !WindowCenter.Instance.CanUseKeys(window);
        Owner.GetOrAdd<GroupFade>().Alpha = isCovered ? 0 : 1;
        if (isCovered) return;
        if (m_PressClose && Input.ButtonDown() && rtSelectFrame.ContainsPoint(Input.Position)) { OnClick(); return; }
        UpdatePosition();
    }

    void UpdatePosition()
    {
        // The control may be created a moment after the request.
        m_HighLight = m_HighLight.IfAlive() ?? GuideTarget.Find(Model.componentPath);
        // The screen is only dimmed once the control has been found.
        container.Active = hasMask && m_HighLight is not null;
        if (m_HighLight is not { } target || isPlaced && rtSelectFrame.At.Position == GuideTarget.GetCenter(target)) return;
        isPlaced = true;
        rtSelectFrame.At.Position = GuideTarget.GetCenter(target);
        var hole = holdImage.At.ToLocal(rtSelectFrame.At.Position);
        holdImage.center = new Vector2(hole.X, hole.Y) - holdImage.rectTransform.Inner.Center;
        var (direction, angle) = m_Direction switch
        {
            0 => (new Vector2(0, 1), 90f),
            1 => (new Vector2(0, -1), 270f),
            2 => (new Vector2(-1, 0), 180f),
            3 => (new Vector2(1, 0), 0f),
            _ => (default, 0f),
        };
        if (direction == default) { rtArrow.Anchored = rtContent.Anchored = default; return; }
        rtArrow.At.LocalAngles = new(0, 0, angle);
        rtArrow.Anchored = rtSelectFrame.Anchored + direction * (rtSelectFrame.Size / 2 + new Vector2(ArrowDistance));
        rtContent.Anchored = rtArrow.Anchored + direction * ((rtArrow.Size + rtContent.Size) / 2 + new Vector2(TextDistance));
        GuideTarget.KeepOnScreen(this, rtContent);
    }

    void OnClick() { if (clickClosed) Close(); }

    protected override void OnPreClose()
    {
        var callback = onClose;
        onClose = null;
        callback?.Invoke();
    }

    protected override void OnAfterClose() => btnFake.RemoveAllListeners();
}

/// <summary>Detects a click on its area and lets the controls below receive it too. A very short touch doesn't count.</summary>
public class FakeButton2 : Component
{
    const float MinPressSeconds = 0.03f;

    readonly UIEvent m_OnClick = new();
    UIRect? m_RectTransform;
    /// <summary>Real time from which a release counts as a click.</summary>
    float overTime = float.MaxValue;

    public void AddListener(Action callBack) => m_OnClick.Add(callBack);
    public void RemoveAllListeners() => m_OnClick.RemoveAll();

    protected override void OnStep()
    {
        bool down = Input.ButtonDown(), up = Input.ButtonUp();
        if (!down && !up || !(m_RectTransform ??= Owner.GetOrAdd<UIRect>()).ContainsPoint(Input.Position)) return;
        if (down) overTime = Clocks.Real + MinPressSeconds;
        if (!up || Clocks.Real <= overTime) return;
        overTime = float.MaxValue;
        m_OnClick.Raise();
    }
}
