using Vexal.UI;

// Which parts of the interface are visible in the prologue. They appear one after another, and a hand points at new ones.
public partial class PreFightMission
{
    // Names of interface parts and windows.
    const string Tasks = "TaskAndTeamTip", Joystick = "JoyStick", Portrait = "HeadPortraitTip", AttackPanel = "SkillButtonTip",
        Skills = "Skill_Panel", Roll = "BlinkSkill", Treasures = "Container_Treasure", AttackButton = "AttackBtn", StickButton = "JoystickBase",
        FirstSkill = "Btn_Skill1", TaskRow = "Main_1000";
    const string PointerWindow = "NewGuideWin", MessageWindow = "GuideMessageWin", DialogueWindow = "GuideDialogueWin";
    /// <summary>Above the main interface and below all other windows.</summary>
    const int EffectOrder = 1500;

    /// <summary>Parts that are hidden during the prologue. Some appear when the hero needs them.</summary>
    static readonly string[] initiallyHidden =
    [
        "TopRightTip", "MapButton", "HighSettingShow", "BoxContainer", Treasures, "InGameDownLoadProgress", "ChatTip", "LowSettingTip",
        "SwitchShowBtn", Portrait,
        "FunctionForecastTip", "MainButtonMisc", "InGamePushContainer", "MapSwitching", "AssistBehaviour", "AutoBtn", AttackPanel, Skills, Roll,
    ];

    readonly HashSet<string> hiddenParts = [];
    readonly List<(int Id, UIEffect Effect)> partEffects = [];

    /// <summary>Hides parts of the main interface. This must be repeated whenever the main interface opens.</summary>
    void HideInterfaceParts()
    {
        hiddenParts.UnionWith(initiallyHidden);
        Windows.windowAfterOpenEvent -= OnWindowOpened;
        Windows.windowAfterOpenEvent += OnWindowOpened;
        ApplyHiddenParts();
        Windows.Open<PrologueSkipWin>();
    }

    void ShowAllParts()
    {
        Windows.windowAfterOpenEvent -= OnWindowOpened;
        if (Windows.IsOpen<PrologueSkipWin>()) Windows.Close<PrologueSkipWin>();
        foreach (var part in hiddenParts) SetScale(part, Vector3.One);
        hiddenParts.Clear();
    }

    void OnWindowOpened(Window window) { if (window is MainInterfaceWin) ApplyHiddenParts(); }
    void ApplyHiddenParts() { foreach (var part in hiddenParts) SetScale(part, Vector3.Zero); }

    void Show(string part, bool on = true)
    {
        if (on) hiddenParts.Remove(part); else hiddenParts.Add(part);
        SetScale(part, on ? Vector3.One : Vector3.Zero);
    }

    static TreeObject? FindPart(string name) => Windows.Get<MainInterfaceWin>().IfAlive()?.Owner.FindDeep(name);
    static void SetScale(string part, Vector3 size) { if (FindPart(part) is { } partObject) partObject.At.Scale = size; }

    /// <summary>Shows a hand with a text beside a part of the interface.</summary>
    static void ShowPointer(string text, string part, Vector2 size, byte direction = 0, bool click = false, bool press = false, bool mask = false,
        Action? onClosed = null, float arrow = 1)
    {
        if (FindPart(part) is not { } target) { onClosed?.Invoke(); return; }
        // If the player hasn't followed the last hint, it is still open, and would stay instead of this one.
        Windows.CloseImmediately(PointerWindow);
        var guide = NewGuideModel.Instance;
        guide.content = Language.Get(text);
        guide.componentPath = UIUtility.GetUIElementRelativePath(Windows.uiRoot, target.At);
        guide.size = size;
        (guide.direction, guide.clickClosed, guide.pressedClose) = (direction, click, press);
        (guide.showMask, guide.onClose, guide.arrowScale) = (mask, onClosed, arrow);
        Windows.Open(PointerWindow);
    }

    static void HidePointer() { if (Windows.IsOpen(PointerWindow)) Windows.Close(PointerWindow); }

    /// <summary>Shows a text that stays until it is hidden.</summary>
    static void ShowMessage(string text)
    {
        var message = GuideMessageModel.Instance;
        (message.content, message.duration) = (Language.Get(text), -1);
        Windows.Open(MessageWindow);
    }

    static void HideMessage() { if (Windows.IsOpen(MessageWindow)) Windows.Close(MessageWindow); }

    /// <param name="onRead">Called when the player has read the dialogue, but not if the prologue has ended and closed it.</param>
    void OpenDialogue(int dialogue, Action onRead)
    {
        var talk = GuideDialogueModel.Instance;
        (talk.dialogID, talk.onClose) = (dialogue, () => { if (!mDestroy) onRead(); });
        Windows.Open(DialogueWindow);
    }

    /// <summary>Plays an effect around a part of the interface.</summary>
    void PlayPartEffect(int effect, string part)
    {
        if (FindPart(part) is { } partObject && EffectMgr.Instance.PlayUIEffect(effect, EffectOrder, partObject.At, true) is { } shine)
            partEffects.Add((effect, shine));
    }

    void StopPartEffects()
    {
        foreach (var (id, shine) in partEffects) EffectMgr.Instance.RecyleUIEffect(id, shine.IfAlive()?.Owner);
        partEffects.Clear();
    }
}
