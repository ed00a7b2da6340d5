namespace Vexal.UI;

/// <summary>A script's finger: it points at one thing and goes with a press on it, or with its script.</summary>
public class NewGuideWin : Window
{
    const float Air = 15, ToArrow = 20, ToWords = 5;

    SquareHollowImage holdImage;
    TreeObject container, squareFrame, roundFrame;
    Box rtSelectFrame, rtContent, rtArrow;
    Label txtContent;
    FakeButton2 btnFake;
    TreeObject? m_HighLight;
    Action? onClose;
    byte m_Direction;
    /// <summary><see cref="placed"/>: the finger points as this hint wants it, and only follows its thing.</summary>
    bool m_PressClose, clickClosed, veiled, placed;

    static NewGuideModel Model => NewGuideModel.Instance;

    protected override void OnPreOpen()
    {
        var model = Model;
        btnFake.RemoveAllListeners();
        btnFake.AddListener(OnClick);
        m_HighLight = GuideTarget.Find(model.componentPath);
        holdImage.cell = model.size;
        rtSelectFrame.SizeDelta = model.size + new Vector2(Air);
        // What is as wide as it is high is one of the round buttons.
        roundFrame.Active = model.size.X == model.size.Y;
        squareFrame.Active = !roundFrame.Active;
        rtContent.SetActive(model.content != "");
        txtContent.Text = model.content;
        rtArrow.At.Scale = new(model.arrowScale);
        container.Active = false;
        (m_PressClose, clickClosed, veiled) = (model.pressedClose, model.clickClosed, model.showMask);
        m_Direction = model.direction;
        onClose = model.TakeOnClose();
        placed = false;
        Follow();
    }

    protected override void LateUpdate()
    {
        if (!IsShown) return;
        if (m_PressClose && Input.ButtonDown() && rtSelectFrame.Holds(Input.Position)) { OnClick(); return; }
        Follow();
    }

    void Follow()
    {
        // What a script speaks of may come a moment later than its words.
        m_HighLight = m_HighLight.Live() ?? GuideTarget.Find(Model.componentPath);
        // Nobody shall sit in the dark before a thing that is not there.
        container.Active = veiled && m_HighLight is not null;
        if (m_HighLight is not { } thing || placed && rtSelectFrame.At.Position == GuideTarget.Middle(thing)) return;
        placed = true;
        rtSelectFrame.At.Position = GuideTarget.Middle(thing);
        var hole = holdImage.At.ToLocal(rtSelectFrame.At.Position);
        holdImage.center = new Vector2(hole.X, hole.Y) - holdImage.rectTransform.Inner.Center;
        var (side, angle) = m_Direction switch
        {
            0 => (new Vector2(0, 1), 90f),
            1 => (new Vector2(0, -1), 270f),
            2 => (new Vector2(-1, 0), 180f),
            3 => (new Vector2(1, 0), 0f),
            _ => (default, 0f),
        };
        if (side == default) { rtArrow.Anchored = rtContent.Anchored = default; return; }
        rtArrow.At.LocalAngles = new(0, 0, angle);
        rtArrow.Anchored = rtSelectFrame.Anchored + side * (rtSelectFrame.Size / 2 + new Vector2(ToArrow));
        rtContent.Anchored = rtArrow.Anchored + side * ((rtArrow.Size + rtContent.Size) / 2 + new Vector2(ToWords));
        GuideTarget.KeepIn(this, rtContent);
    }

    void OnClick() { if (clickClosed) Close(); }

    protected override void OnPreClose()
    {
        var told = onClose;
        onClose = null;
        told?.Invoke();
    }

    protected override void OnAfterClose() => btnFake.RemoveAllListeners();
}

/// <summary>Hears a press on its place without taking it from what lies below. A touch in passing is none.</summary>
public class FakeButton2 : Component
{
    const float Touch = 0.03f;

    readonly UIEvent m_OnClick = new();
    Box? m_RectTransform;
    /// <summary>From then on the release counts.</summary>
    float overTime = float.MaxValue;

    public void AddListener(Action callBack) => m_OnClick.Add(callBack);
    public void RemoveAllListeners() => m_OnClick.RemoveAll();

    protected override void OnStep()
    {
        bool down = Input.ButtonDown(), up = Input.ButtonUp();
        if (!down && !up || !(m_RectTransform ??= Owner.GetOrAdd<Box>()).Holds(Input.Position)) return;
        if (down) overTime = Clocks.Real + Touch;
        if (!up || Clocks.Real <= overTime) return;
        overTime = float.MaxValue;
        m_OnClick.Raise();
    }
}
