namespace Vexal.UI;

/// <summary>A tab for a function of the game. It is locked until the function is open for the hero.</summary>
public class FunctionButton : PressButton
{
    const int AlwaysOpen = -1, LockedByOwner = 0;

    int m_Order, m_FunctionId = AlwaysOpen;
    TitleBtnState m_State;
    PressButton? m_Button;
    ImageEx? m_Icon;
    TextEx? m_Title;
    Label? m_Note;
    RedpointBehaviour? m_Redpoint;
    ShadowPass? m_Shadow;
    TreeObject? m_Locked;
    int m_Audio = 1;
    bool m_UseDefaultConfig = true;
    FunctionButtonConfig? m_AlternativeConfig;
    FunctionButtonGroup? m_Group;

    /// <summary>Raised with the tab's name when the player clicks a locked tab. If there is a listener, the default notice isn't shown.</summary>
    public event Action<string>? OnPointClickLockFunc;
    /// <summary>Raised when the player clicks the tab that is already selected.</summary>
    public event Action? repeatClickFunc;

    /// <summary>The tab's number in its window. Tabs are sorted by it.</summary>
    public int order { get => m_Order; set => m_Order = value; }
    public PressButton? button { get => m_Button; set => m_Button = value; }
    public ImageEx? icon { get => m_Icon; set => m_Icon = value; }
    public TextEx? title { get => m_Title; set => m_Title = value; }
    public RedpointBehaviour? redpoint { get => m_Redpoint; set => m_Redpoint = value; }
    public ShadowPass? shadow { get => m_Shadow; set => m_Shadow = value; }
    public TreeObject? locked { get => m_Locked; set => m_Locked = value; }
    public int clickAudio { get => m_Audio; set => m_Audio = value; }
    public bool useDefaultConfig { get => m_UseDefaultConfig; set => m_UseDefaultConfig = value; }
    public FunctionButtonConfig? alternativeConfig { get => m_AlternativeConfig; set => m_AlternativeConfig = value; }

    public int functionId
    {
        get => m_FunctionId;
        set
        {
            m_FunctionId = value;
            OnFunctionUnLockStateChange();
        }
    }

    public TitleBtnState state
    {
        get => m_State;
        set
        {
            if (m_State == value) return;
            m_State = value;
            OnStateChange();
        }
    }

    public FunctionButtonGroup? group
    {
        get => m_Group;
        set
        {
            m_Group.IfAlive()?.UnRegister(this);
            m_Group = value;
            m_Group.IfAlive()?.Register(this);
        }
    }

    protected override void OnCreated()
    {
        OnFunctionUnLockStateChange();
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFunctionUnLockStateChange;
    }

    protected override void OnDestroyed() => FuncOpen.Instance.OnFuncStateChangeEvent -= OnFunctionUnLockStateChange;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        m_Group.IfAlive()?.Register(this);
        OnStateChange();
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        m_Group.IfAlive()?.UnRegister(this);
    }

    public void OnFunctionUnLockStateChange(int _functionId) { if (_functionId == functionId) OnFunctionUnLockStateChange(); }

    public void OnFunctionUnLockStateChange()
    {
        if (functionId == LockedByOwner) return;
        if (functionId != AlwaysOpen && !FuncOpen.Instance.IsFuncOpen(functionId)) state = TitleBtnState.Locked;
        else if (state == TitleBtnState.Locked) state = TitleBtnState.Normal;
    }

    void OnStateChange()
    {
        if ((useDefaultConfig ? FunctionButtonConfig.GetDefault() : alternativeConfig).IfAlive() is { } config)
        {
            m_Icon.SetSprite(config.GetIconKey(state));
            bool hasNote = m_Note.IfAlive() is { Owner.Active: true };
            if (m_Title.IfAlive() is { } text) (text.Colour, text.Size) = (config.GetFontColor(state), config.GetFontSize(state) - (hasNote ? 2 : 0));
            if (hasNote) m_Note!.Colour = config.GetFontColor(state);
        }
        if (m_Shadow.IfAlive() is { } shade) shade.Enabled = state != TitleBtnState.Click;
        if (m_Locked.IfAlive() is { } lockIcon) lockIcon.Active = state == TitleBtnState.Locked;
        if (state == TitleBtnState.Click) m_Group.IfAlive()?.NotifyToggleOn(this);
    }

    /// <summary>Shows a small line below the title. The title gets smaller and moves away from the red point.</summary>
    internal void ShowNote(string text)
    {
        const float height = 16, redPoint = 12;
        if (m_Note.IfAlive() is not { } note) return;
        note.SetActive(true);
        note.Text = text;
        if (m_Title.IfAlive()?.Rect is { } title) (title.OffsetMin, title.OffsetMax) = (new(0, height), new(-redPoint, 0));
        OnStateChange();
    }

    public override void OnClick(PointerEvent at) => Press(force: false, byPointer: true);

    /// <summary>Selects the tab from code. With <c>_force</c> it also works if the tab is already selected.</summary>
    public void Invoke(bool _force) => Press(_force, byPointer: false);

    void Press(bool force, bool byPointer)
    {
        if (state == TitleBtnState.Locked)
        {
            if (OnPointClickLockFunc is { } onLockedClick) onLockedClick(Name); else FuncOpen.Instance.ProcessorFuncErrorTip(functionId);
            return;
        }
        if (!force && state == TitleBtnState.Click) { repeatClickFunc?.Invoke(); return; }
        Clicked.Raise();
        if (byPointer) SoundPlayer.Instance.PlayUIAudio(clickAudio);
        state = TitleBtnState.Click;
    }
}
