namespace Vexal.UI;

/// <summary>
/// Base of all windows. <see cref="WindowCenter"/> decides when a window opens; the window then calls its hooks: BindController and AddListeners
/// once, OnPreOpen, OnActived and OnAfterOpen every time it opens, OnPreClose and OnAfterClose every time it closes. Subclasses override those
/// that they need.
/// </summary>
public abstract partial class Window : WidgetBehavior
{
    public enum WindowState { Closed, Opening, Opened, Closing }

    WindowInfo? m_WindowInfo;
    protected TexturePicture? windowMask;
    protected ButtonEx? emptyCloseButton;
    bool initialized;
    /// <summary>Set by <see cref="CloseImmediately"/>. Shows whether OnPreOpen has closed the window, because there was nothing to show.</summary>
    bool closedSinceOpening;
    float windowTimer;
    int m_FunctionOrder;

    public WindowInfo windowInfo => m_WindowInfo.IfAlive() ?? (m_WindowInfo = Owner.GetOrAdd<WindowInfo>());
    public WindowState windowState { get; internal set; } = WindowState.Closed;
    public bool IsShown => windowState is WindowState.Opening or WindowState.Opened;
    /// <summary>The tab that is selected when the window opens.</summary>
    public int functionOrder { get => m_FunctionOrder; set => m_FunctionOrder = value; }
    public bool playAnimation { get; internal set; }
    /// <summary>True if OnActived has been called since the window opened. A call through <see cref="ChildActive"/> doesn't count.</summary>
    public bool executedActiveWindow { get; internal set; }
    public UIRect rectTransform => Owner.GetOrAdd<UIRect>();
    /// <summary>The parent object of child windows.</summary>
    protected internal virtual UIRect childContainer => rectTransform;

    public virtual void CloseClick() => CloseImmediately();
    /// <summary>
    /// Called when the player presses Escape while this is the topmost window. If it returns false, <see cref="WindowCenter"/> clicks the
    /// window's close button.
    /// </summary>
    protected internal virtual bool OnEscape() => false;
    /// <summary>Called once per frame while the window is visible, after OnStep of all components.</summary>
    protected virtual void LateUpdate() { }
    /// <summary>Called when the window has become visible.</summary>
    protected virtual void OnActived() { }
    protected virtual void BindController() { }
    protected virtual void AddListeners() { }
    protected virtual void OnPreOpen() { }
    protected virtual void OnAfterOpen() { }
    protected virtual void OnPreClose() { }
    protected virtual void OnAfterClose() { }

    protected sealed override void OnLateStep()
    {
        LateUpdate();
        if (Input.Down(Key.Enter)) PressEnterTarget();
    }

    /// <summary>Seconds after the opening in which the Enter key was still meant for what the player saw before.</summary>
    const double LateKeySeconds = 0.7;
    /// <summary>Real time at which the window was completely open.</summary>
    double openedTime;
    /// <summary>The frame in which a window has taken the Enter key. If that window closes, the one behind it must not take it, too.</summary>
    static long enterFrame;

    /// <summary>
    /// Clicks the button that the layout marks with <see cref="EnterTarget"/>, if the player could click it now, too. If he presses the key twice,
    /// the second press doesn't go to what comes next.
    /// </summary>
    void PressEnterTarget()
    {
        if (enterFrame == Clocks.Frame || Input.PressTime < openedTime + LateKeySeconds || !WindowCenter.Instance.CanUseKeys(this)
            || Owner.FindBelow<EnterTarget>() is not { Enabled: true } target || !Pointer.CanClick(target.Owner.GetOrAdd<UIRect>())) return;
        enterFrame = Clocks.Frame;
        InputFeed.IgnoreSecondKey();
        target.Owner.Get<PressButton>()?.OnClick(new());
    }

    protected sealed override void OnStep()
    {
        if (windowState == WindowState.Closing) { if (IsAnimationFinished()) OnClosing(); }
        else if (windowState == WindowState.Opening && IsAnimationFinished()) OnOpening();
    }

    bool IsAnimationFinished()
    {
        if (!playAnimation || windowInfo.tween is not { } tween || windowTimer >= tween.duration) return true;
        windowTimer += Clocks.Step;
        return windowTimer > tween.duration;
    }

    void InitializeWindow()
    {
        InitWidgts();
        AddWindowPattern();
        if (windowInfo.clickEmptyToClose && emptyCloseButton == null) AddEmptyCloseResponser();
        if (windowInfo.needMask && windowMask == null) AddScreenMask();
        BindController();
        AddListeners();
        initialized = true;
    }

    void AddWindowPattern()
    {
        var pattern = WindowConfig.GetWindowPattern(Name);
        if (pattern == "") return;
        UIUtility.CreateWidget(pattern, "Pivot")?.At.SetParentEx(At, Vector3.Zero, Quaternion.Identity, Vector3.One);
        // The frame leaves a narrow edge of the world visible, but the window still counts as full-screen.
        windowInfo.fullScreen = true;
    }

    void AddEmptyCloseResponser()
    {
        if (UIUtility.CreateWidget("InvisibleButton", "EmptyClose") is not { } widget) return;
        widget.At.SetParentEx(At, Vector3.Zero, Quaternion.Identity, Vector3.One);
        widget.At.MoveFirst();
        widget.GetOrAdd<UIRect>().MatchWhith(rectTransform);
        emptyCloseButton = widget.GetOrAdd<ButtonEx>();
        emptyCloseButton.AddListener(CloseClick);
    }

    void AddScreenMask()
    {
        var mask = new TreeObject("ScreenMask", At);
        mask.Add<UIRect>().SizeDelta = new(1336, 752);
        mask.At.MoveFirst();
        windowMask = mask.Add<TexturePicture>();
    }

    public Window Open()
    {
        if (!initialized) InitializeWindow();
        (executedActiveWindow, windowTimer) = (false, 0);
        var parent = WindowConfig.FindParentWindow(Name, out var parentName) ? WindowCenter.Instance.Get(parentName).IfAlive() : null;
        if (parent is not null) ResetRect(parent.childContainer);
        closedSinceOpening = false;
        OnPreOpen();
        if (closedSinceOpening) return this;
        SetListening(true);
        WindowCenter.Instance.NotifyBeforeOpen(this);
        if (parent is null && FindParent(windowInfo.windowType) is { } canvas)
        {
            ResetRect(canvas);
            if (windowInfo.windowType > WindowType.Base) At.MoveLast();
        }
        windowState = WindowState.Opening;
        windowInfo.raycastTarget = false;
        if (!windowInfo.needMask || windowMask.IfAlive() is not { } mask) { ActiveWindow(); return this; }
        mask.Rect.MatchWhith(At.Parent!.Owner.GetOrAdd<UIRect>());
        mask.At.Scale = new(1.01f);
        mask.At.Order = At.Order;
        CameraUtility.ScreenShotCut(mask, ActiveWindow, onlySceneCamera: false, blur: true);
        return this;
    }

    /// <summary>Shows the window. If it needs a blurred background, this is called once that is ready.</summary>
    public void ActiveWindow()
    {
        if (!IsShown) return;
        Enabled = true;
        Owner.Active = true;
        if (windowMask.IfAlive() is { } mask)
        {
            mask.Colour = mask.Colour.WithAlpha(1);
            mask.Owner.Active = true;
        }
        if (WindowConfig.IsChildWindow(Name)) ActivateAsChild();
        else
        {
            OnActived();
            executedActiveWindow = true;
            foreach (var name in WindowConfig.GetChildWindows(Name) ?? [])
                if (WindowCenter.Instance.Get(name).IfAlive() is { IsShown: true, executedActiveWindow: false } child) child.ChildActive();
        }
        if (!playAnimation || windowInfo.tween is not { } tween) return;
        tween.reversal = false;
        tween.Play();
    }

    /// <summary>If the parent window isn't visible yet, does nothing; the parent then activates its child windows itself.</summary>
    void ActivateAsChild()
    {
        if (WindowConfig.FindParentWindow(Name, out var parent) && WindowCenter.Instance.Get(parent).IfAlive() is { executedActiveWindow: false })
            return;
        OnActived();
        executedActiveWindow = true;
    }

    public void ChildActive() => OnActived();

    void OnOpening()
    {
        // Set before the hook, because a window with nothing to show may close itself in OnAfterOpen.
        (windowInfo.raycastTarget, windowState) = (true, WindowState.Opened);
        openedTime = Clocks.ExactReal;
        WindowCenter.Guard(Name, OnAfterOpen);
        if (IsShown) WindowCenter.Instance.NotifyAfterOpen(this);
    }

    /// <summary>Stretches the window to fill its parent, except for notches of the screen.</summary>
    public void ResetRect(UIRect parent)
    {
        rectTransform.MatchWhith(parent);
        Owner.Get<SafeAreaUI>()?.ApplySafeArea();
    }

    public UIRect? FindParent(WindowType type) => GetLayer(type);

    internal static UIRect? GetLayer(WindowType type)
    {
        var root = WindowCenter.Instance.uiRoot;
        return type switch
        {
            WindowType.Base => root.baseCanvas,
            WindowType.Modal => root.modalCanvas,
            WindowType.Tip => root.tipsCanvas,
            WindowType.System => root.systemCanvas,
            WindowType.Loading => root.loadingCanvas,
            _ => root.normalCanvas,
        };
    }

    [PublicApi] public void SetMask(TreeObject? mask)
    {
        if (mask.IfAlive() is not { } live) return;
        live.At.SetParentEx(At, Vector3.Zero, Quaternion.Identity, Vector3.One);
        live.At.MoveFirst();
    }
}
