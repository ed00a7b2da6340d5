using System.Collections;

namespace Vexal.UI;

/// <summary>
/// Shows the current guide. First the icon of a new function flies to its button. Then each step highlights one control and waits for a click on
/// it. The guide ends if a control isn't found, or if the player skips it.
/// </summary>
public partial class NewBieWin : Window
{
    const float FunctionShownSeconds = 2, MaxSearchSeconds = 5, MinSecondsShown = 1.5f;
    internal const int FunctionTrigger = 1, RuneTrigger = 12, SecondFunctionTrigger = 51;

    TreeObject m_RaycasterMask, m_NewFunction, m_ContainerFunctionBg, m_NewBieGuide;
    UIRect m_ContainerFlyObject, m_ContainerDialogue, m_ClickHintRoot, m_ClickHint, m_ContainerArrow, m_BubbleArrow;
    Label m_FunctionName, m_Dialogue;
    NewBieMask m_NewBieMask;
    PressButton m_ClickEmptyComplete, m_Skip;
    Picture m_Arrow;
    PositionTween m_ArrowTween;
    NewBieGuideUsher m_newBieGuideUsher;
    UIEffect m_Effect2;

    readonly GuideArrowAndFrame arrowAndFrame = new();
    TreeObject? m_ClickTarget;
    NewBieGuideScriptableObject? step;
    Routine? display;
    /// <summary>Real time at which the current step became visible.</summary>
    float m_ShownSince;
    Clock? clock;

    static NewBieCenter Center => NewBieCenter.Instance;
    static GuideConfig? Guide => GuideConfig.Get(Center.currentGuide);
    /// <summary>True if the guide only shows a new function and explains nothing. Then it blocks no click.</summary>
    static bool IsAnnouncement => Guide is not { Steps.Length: > 0 };

    /// <summary>False until the player has had time for the guide's content. It then comes again later.</summary>
    bool HasBeenRead => Clocks.Real - m_ShownSince > MinSecondsShown
        && (IsAnnouncement || m_NewBieGuide.Active || Center.guideStep != Guide!.Steps[0]);

    protected override void AddListeners()
    {
        m_Skip.AddListener(SkipNewBieGuide);
        m_NewBieMask.Owner.Get<PressButton>()!.AddListener(OnClickedBeside);
        m_RaycasterMask.Get<PressButton>()!.AddListener(OnClickedBeside);
    }

    /// <summary>
    /// A player who presses another button wants to do something else, so his click counts for it. A click on the world doesn't, because the hero would
    /// walk away. Before he has seen the explanation, the guide only comes again later.
    /// </summary>
    void OnClickedBeside()
    {
        if (Guide?.CanSkip != 1) return;
        var place = Input.Position;
        if (HasBeenRead) SkipNewBieGuide(); else Center.Postpone();
        if (Pointer.HitsAt(place).FirstOrDefault()?.FindAbove<PressButton>() is null) return;
        InputFeed.Press(place);
        InputFeed.Release(place);
    }

    protected override void OnPreOpen()
    {
        (m_ClickTarget, m_ShownSince) = (null, Clocks.Real);
        m_NewFunction.Active = m_NewBieGuide.Active = false;
        m_RaycasterMask.Active = !IsAnnouncement;
        m_Skip.SetActive(Guide?.CanSkip == 1);
    }

    protected override void OnActived()
    {
        // The guide ended before its window had opened.
        if (!Center.inGuiding) { CloseClick(); return; }
        if (!IsAnnouncement) Pointer.IgnoreLatePress(Owner);
        if (Guide is not { TriggerType: FunctionTrigger or RuneTrigger or SecondFunctionTrigger } row) { DisplayGuide(); return; }
        DisplayFunctionUnLock(row.Condition);
        if (row.Steps is { Length: > 0 }) return;
        int guide = row.ID;
        clock = Clock.AlarmAfter(MaxSearchSeconds, () => { if (Center.currentGuide == guide) Center.FinishNewBieGuide(guide); });
    }

    protected override void OnAfterOpen()
    {
        Center.guideStepChangeEvent -= OnStepChange;
        Center.guideStepChangeEvent += OnStepChange;
    }

    protected override void OnPreClose()
    {
        Center.guideStepChangeEvent -= OnStepChange;
        Clock.Stop(clock);
        StopRoutines();
        foreach (var icon in m_ContainerFlyObject.At.ChildList) icon.Owner.Destroy();
        m_newBieGuideUsher.Stop();
        m_Effect2.StopImediatly();
        UnAttachTrigger();
        if (Center.inGuiding) Center.FinishCurrentGuideWithoutCloseWin(HasBeenRead);
    }

    void OnStepChange() => DisplayGuide();

    /// <summary>Shows name and icon of the function. Then the icon flies to the button.</summary>
    public void DisplayFunctionUnLock(int functionId)
    {
        (m_NewFunction.Active, m_NewBieGuide.Active, m_ContainerFunctionBg.Active) = (true, false, true);
        m_FunctionName.Text = FuncOpenLVConfig.Get(functionId)?.Remark ?? "";
        if (FunctionUnlockFlyObject.Create("FunctionUnlockFlyObject", m_ContainerFlyObject.At) is not { } icon) { OnFunctionalUnLockShowEnd(); return; }
        icon.SetContent(FunctionUnlockType.Normal, functionId);
        StartRoutine(StartFlight(icon));
    }

    IEnumerator StartFlight(FunctionUnlockFlyObject icon)
    {
        yield return Waits.Seconds(FunctionShownSeconds);
        m_ContainerFunctionBg.Active = false;
        icon.IfAlive()?.Begin(OnFunctionalUnLockShowEnd);
    }

    public void OnFunctionalUnLockShowEnd()
    {
        if (Guide?.Steps is { Length: > 0 }) DisplayGuide(); else Center.FinishNewBieGuide(Center.currentGuide);
    }

    public void DisplayGuide()
    {
        m_Skip.SetActive(Guide?.CanSkip == 1);
        m_Effect2.Stop();
        StopRoutine(display);
        display = StartRoutine(Display());
    }

    IEnumerator Display()
    {
        yield return Waits.EndOfFrame;
        m_NewFunction.Active = m_NewBieGuide.Active = false;
        while (WindowCenter.Instance.asyncLoad.busy) yield return null;
        step = ScriptableObjectLoader.LoadSoNewBieGuideStep(Center.guideStep);
        for (float timer = 0; !TryFindTarget(); timer += Clocks.Step)
        {
            if (step is null || timer > MaxSearchSeconds)
            {
                LogBook.Warning("Guide {0} ends: step {1} has not found {2}. Does its path still lead there?",
                    Center.currentGuide, Center.guideStep, step?.UIElementPath);
                Center.FinishNewBieGuide(Center.currentGuide);
                yield break;
            }
            yield return null;
        }
        WindowCenter.Instance.Close("ChatWin");
        (m_RaycasterMask.Active, m_NewBieGuide.Active, m_ShownSince) = (false, true, Clocks.Real);
        Show(step!);
        yield return null;
        PlaceBubbleTip();
    }

    /// <summary>False while the control doesn't exist or isn't visible yet.</summary>
    bool TryFindTarget()
    {
        if (step is null) return false;
        FindAndAttachTrigger(step);
        return m_ClickTarget is not null;
    }

    public void FindAndAttachTrigger(NewBieGuideScriptableObject step)
    {
        var found = GuideTarget.Find(step.UIElementPath);
        m_ClickTarget = GuideTarget.IsShown(found) ? found : null;
        m_ClickEmptyComplete.RemoveAllListeners();
        m_ClickEmptyComplete.SetActive(step.clickAnyWhereComplete);
        if (step.clickAnyWhereComplete) { m_ClickEmptyComplete.AddListener(ReportStepOver); return; }
        var press = step.pointerDownComplete ? NewBieEventTrigger.SetPointDown(m_ClickTarget) : NewBieEventTrigger.SetPointClick(m_ClickTarget);
        press?.onClick.RemoveAll();
        press?.onClick.Add(ReportStepOver);
    }

    void Show(NewBieGuideScriptableObject step)
    {
        var size = GuideTarget.GetSize(m_ClickTarget!, step.clickSize);
        m_NewBieMask.Display(step.clickPosition, size);
        m_Dialogue.Text = step.GetTipContent((int)GuideType.NewBie);
        m_ContainerDialogue.SetActive(m_Dialogue.Text != "");
        (m_ClickHintRoot.At.LocalPosition, m_ClickHintRoot.SizeDelta) = (new(step.clickPosition, 0), size);
        arrowAndFrame.ShowFrame(step.selectBox, m_ClickHint);
        GuideArrowAndFrame.ShowArrow(step.arrowPosition, size, m_ContainerArrow, m_Arrow, m_ArrowTween);
        m_newBieGuideUsher.At.LocalAngles = new(0, step.usherOrientation == NewBieGuideScriptableObject.UsherOrientation.Reversal ? 180 : 0, 0);
        UpdatePositions();
        m_newBieGuideUsher.Stop();
        if (step.usherAction != 0) m_newBieGuideUsher.Play(step.usherAction);
        if (step.voice != 0) SoundPlayer.Instance.PlayNewBieAudio(step.voice);
        if (step.effect2 == 0) return;
        m_Effect2.effect = step.effect2;
        m_Effect2.Play();
    }

    protected override void LateUpdate()
    {
        // Much doesn't react during a guide. The player wants to go on, so this one ends before his click is complete.
        if (Center.inGuiding && IsAnnouncement && Input.ButtonDown())
        {
            Center.FinishNewBieGuide(Center.currentGuide);
            // The player gets the skill buttons back, which the grid of functions has covered.
            MainPositionTween.Switch(true);
            return;
        }
        if (m_ClickTarget is null || !m_NewBieGuide.Active) return;
        if (GuideTarget.IsShown(m_ClickTarget)) { UpdatePositions(); return; }
        // A click on the control may have removed it before the click was reported. If something else removed it, the window looks for it again.
        if (Input.ButtonUp()) { ReportStepOver(); return; }
        UnAttachTrigger();
        DisplayGuide();
    }

    /// <summary>Mask, frame and arrow follow the control. The text keeps its distance from it and stays on the screen.</summary>
    void UpdatePositions()
    {
        var middle = GuideTarget.GetCenter(m_ClickTarget!);
        m_NewBieMask.MoveTo(middle);
        m_ClickHintRoot.At.Position = middle;
        var hintPosition = m_ClickHintRoot.At.LocalPosition;
        var offset = new Vector2(hintPosition.X, hintPosition.Y) - step!.clickPosition;
        PlaceOnScreen(m_ContainerDialogue, step.tipPosition + offset);
        PlaceOnScreen(m_newBieGuideUsher.rectTransform, step.usherPosition + offset);
    }

    void PlaceOnScreen(UIRect element, Vector2 position)
    {
        element.At.LocalPosition = new(position, 0);
        GuideTarget.KeepOnScreen(this, element);
    }

    /// <summary>Turns the tip of the speech bubble towards the guide character.</summary>
    void PlaceBubbleTip()
    {
        m_BubbleArrow.At.Position = m_BubbleArrow.At.Position with { X = m_newBieGuideUsher.At.Position.X };
        float maxOffset = MathF.Max(0, (m_ContainerDialogue.Width - m_BubbleArrow.Width) / 2);
        m_BubbleArrow.Anchored = m_BubbleArrow.Anchored with { X = Math.Clamp(m_BubbleArrow.Anchored.X, -maxOffset, maxOffset) };
    }

    public void ReportStepOver()
    {
        m_newBieGuideUsher.Stop();
        UnAttachTrigger();
        Center.ReportGuideStepComplete(Center.guideStep);
    }

    public void SkipNewBieGuide()
    {
        UnAttachTrigger();
        m_Effect2.Stop();
        Center.FinishNewBieGuide(Center.currentGuide);
    }

    public void UnAttachTrigger()
    {
        NewBieEventTrigger.Release(m_ClickTarget);
        m_ClickTarget = null;
    }
}

/// <summary>Dims everything except one control, which still receives clicks.</summary>
public class NewBieMask : Component
{
    SquareHollowImage m_Mask;
    public SquareHollowImage mask => m_Mask;

    public void Display(Vector2 position, Vector2 size) => (mask.center, mask.cell) = (position, size);

    internal void MoveTo(Vector3 world)
    {
        var local = mask.At.ToLocal(world);
        var middle = new Vector2(local.X, local.Y) - mask.rectTransform.Inner.Center;
        if (mask.center != middle) mask.center = middle;
    }
}

/// <summary>The guide character. Its model is loaded when it is first needed.</summary>
public class NewBieGuideUsher : Component
{
    const string IdleClip = "DaiJi";
    static readonly Dictionary<int, string> animationNames = new() { [1] = "ShuoHua", [2] = "GuLi" };

    ModelView? usherMM;
    string clip = IdleClip;
    float time;

    public UIRect rectTransform => Owner.GetOrAdd<UIRect>();

    public void Play(int action)
    {
        if (!animationNames.TryGetValue(action, out var name)) return;
        if (usherMM.IfAlive() is null)
        {
            usherMM = UIUtility.CreateWidget("GuideUsher", "GuideUsher")?.Get<ModelView>();
            usherMM.IfAlive()?.At.SetParentEx(At, Vector3.Zero, Quaternion.Identity, Vector3.One);
        }
        (clip, time) = (name, 0);
    }

    /// <summary>Does nothing, because the character returns to its idle animation by itself.</summary>
    public void Stop() { }

    protected override void OnLateStep()
    {
        if (usherMM.IfAlive()?.Figure?.FindBelow<ModelPose>() is not { } pose) return;
        float length = pose.GetLength(clip);
        if (clip != IdleClip && time >= length) (clip, time) = (IdleClip, 0);
        if (length > 0) pose.SetPose(clip, time / length);
        time += Clocks.Step;
    }
}
