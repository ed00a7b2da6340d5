using Vexal.UI;

// Which parts of the interface are visible in the prologue. They appear one after another, and a hand points at new ones.
public partial class PreFightMission
{
    // Names of interface parts and windows.
    const string Tasks = "TaskAndTeamTip", Stick = "JoyStick", Portrait = "HeadPortraitTip", Blows = "SkillButtonTip",
        Skills = "Skill_Panel", Roll = "BlinkSkill", Treasures = "Container_Treasure", AttackButton = "AttackBtn", StickButton = "JoystickBase",
        FirstSkill = "Btn_Skill1", TaskRow = "Main_1000";
    const string Finger = "NewGuideWin", Words = "GuideMessageWin", Talks = "GuideDialogueWin";
    const int OverInterface = 4500;

    /// <summary>Parts that are hidden during the prologue. Some appear when the hero needs them.</summary>
    static readonly string[] notYet =
    [
        "TopRightTip", "MapButton", "HighSettingShow", "BoxContainer", Treasures, "InGameDownLoadProgress", "ChatTip", "LowSettingTip", "SwitchShowBtn", Portrait,
        "FunctionForecastTip", "MainButtonMisc", "InGamePushContainer", "MapSwitching", "AssistBehaviour", "AutoBtn", Blows, Skills, Roll,
    ];

    readonly HashSet<string> away = [];
    readonly List<(int Id, UIEffect Shine)> shines = [];

    /// <summary>Hides parts of the main interface. This must be repeated whenever the main interface opens.</summary>
    void Mask()
    {
        away.UnionWith(notYet);
        Windows.windowAfterOpenEvent -= OnOpened;
        Windows.windowAfterOpenEvent += OnOpened;
        Apply();
        Windows.Open<PrologueSkipWin>();
    }

    void Unmask()
    {
        Windows.windowAfterOpenEvent -= OnOpened;
        if (Windows.IsOpen<PrologueSkipWin>()) Windows.Close<PrologueSkipWin>();
        foreach (var part in away) Size(part, Vector3.One);
        away.Clear();
    }

    void OnOpened(Window window) { if (window is MainInterfaceWin) Apply(); }
    void Apply() { foreach (var part in away) Size(part, Vector3.Zero); }

    void Show(string part, bool on = true)
    {
        if (on) away.Remove(part); else away.Add(part);
        Size(part, on ? Vector3.One : Vector3.Zero);
    }

    static TreeObject? PartOf(string name) => Windows.Get<MainInterfaceWin>().Live()?.Owner.FindDeep(name);
    static void Size(string part, Vector3 size) { if (PartOf(part) is { } place) place.At.Scale = size; }

    /// <summary>Shows a hand with a text beside a part of the interface.</summary>
    static void Point(string text, string part, Vector2 size, byte direction = 0, bool click = false, bool press = false, bool mask = false, Action? then = null, float arrow = 1)
    {
        if (PartOf(part) is not { } place || !Has(Finger)) { then?.Invoke(); return; }
        var guide = NewGuideModel.Instance;
        (guide.content, guide.componentPath, guide.size) = (Language.Get(text), UIUtility.GetUIElementRelativePath(Windows.uiRoot, place.At), size);
        (guide.direction, guide.clickClosed, guide.pressedClose) = (direction, click, press);
        (guide.showMask, guide.onClose, guide.arrowScale) = (mask, then, arrow);
        Windows.Open(Finger);
    }

    static void StopPointing() { if (Windows.IsOpen(Finger)) Windows.Close(Finger); }

    /// <summary>Shows a text that stays until it is hidden.</summary>
    static void Say(string text)
    {
        if (!Has(Words)) return;
        var message = GuideMessageModel.Instance;
        (message.content, message.duration) = (Language.Get(text), -1);
        Windows.Open(Words);
    }

    static void StopSaying() { if (Windows.IsOpen(Words)) Windows.Close(Words); }

    static void Speak(int dialogue, Action? then)
    {
        var talk = GuideDialogueModel.Instance;
        (talk.dialogID, talk.onClose) = (dialogue, then);
        if (Has(Talks)) { Windows.Open(Talks); return; }
        // If the window doesn't exist, the next step must start at once.
        talk.onClose = null;
        then?.Invoke();
    }

    /// <summary>Plays an effect around a part of the interface.</summary>
    void Shine(int effect, string part)
    {
        if (PartOf(part) is { } place && EffectMgr.Instance.PlayUIEffect(effect, OverInterface, place.At, true) is { } shine) shines.Add((effect, shine));
    }

    void StopShining()
    {
        foreach (var (id, shine) in shines) EffectMgr.Instance.RecyleUIEffect(id, shine.Live()?.Owner);
        shines.Clear();
    }
}
