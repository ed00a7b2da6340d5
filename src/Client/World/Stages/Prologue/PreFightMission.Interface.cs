using Vexal.UI;

// What of the interface a newcomer sees. It comes piece by piece, and a hand points at what is new.
public partial class PreFightMission
{
    const string Tasks = "TaskAndTeamTip/TaskListTip", TaskSwitch = "TaskSwithButton", Stick = "JoyStick", Portrait = "HeadPortraitTip",
        Skills = "SkillButtonTip", Treasures = "CopyOfThePanel/HighSettingTip/Container_Treasure";
    const string Main = "BaseCanvas/MainInterfaceWin/", AttackButton = Main + "SkillButtonTip/Pivot/CastSkillTip/AttackBtn",
        StickButton = Main + "JoyStick/JoystickBase", FirstSkill = Main + "SkillButtonTip/Pivot/CastSkillTip/Skill_Panel/Skill_Group1/Btn_Skill1/Img_Icon",
        TaskRow = Main + "TaskAndTeamTip/TaskListTip/Parent/TaskScroll View/Content/Main_";
    const string Finger = "NewGuideWin", Words = "GuideMessageWin", Talks = "GuideDialogueWin";
    const int OverInterface = 4500;

    /// <summary>Not for a newcomer, from the first moment to the last.</summary>
    static readonly string[] notYet =
    [
        "CopyOfThePanel/TopRightTip", "CopyOfThePanel/HighSettingTip/HighSettingShow", "CopyOfThePanel/HighSettingTip/BoxContainer", Treasures,
        "InGameDownLoadProgress", "ChatTip", "LowSettingTip", "SwitchShowBtn", Portrait, "FunctionForecastTip", "MainButtonMisc", "InGamePushContainer",
        "MapSwitching", "AssistBehaviour", Skills,
    ];

    readonly HashSet<string> away = [];
    readonly List<(int Id, UIEffect Shine)> shines = [];

    /// <summary>The interface may be opened again meanwhile, so it is told each time.</summary>
    void Mask()
    {
        away.UnionWith(notYet);
        Windows.windowAfterOpenEvent -= OnOpened;
        Windows.windowAfterOpenEvent += OnOpened;
        Apply();
    }

    void Unmask()
    {
        Windows.windowAfterOpenEvent -= OnOpened;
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

    static void Size(string part, Vector3 size) { if (Windows.Get<MainInterfaceWin>().Live()?.Owner.Find(part) is { } place) place.At.Scale = size; }

    /// <summary>A hand and some words beside a part of the interface.</summary>
    static void Point(string text, string path, Vector2 size, byte direction = 0, bool click = false, bool press = false, bool mask = false, Action? then = null, float arrow = 1)
    {
        var guide = ModelCenter.Instance.GetModel<NewGuideModel>();
        (guide.content, guide.componentPath, guide.size) = (text == "" ? "" : Language.Get(text), path, size);
        (guide.direction, guide.clickClosed, guide.pressedClose) = (direction, click, press);
        (guide.showMask, guide.onClose, guide.arrowScale) = (mask, then, arrow);
        Windows.Open(Finger);
    }

    static void StopPointing() { if (Windows.IsOpen(Finger)) Windows.Close(Finger); }

    /// <summary>Words that stay until they are taken away.</summary>
    static void Say(string text)
    {
        var message = ModelCenter.Instance.GetModel<GuideMessageModel>();
        (message.content, message.duration) = (Language.Get(text), -1);
        Windows.Open(Words);
    }

    static void StopSaying() { if (Windows.IsOpen(Words)) Windows.Close(Words); }

    static void Speak(int dialogue, Action? then)
    {
        var talk = ModelCenter.Instance.GetModel<GuideDialogueModel>();
        (talk.dialogID, talk.onClose) = (dialogue, then);
        Windows.Open(Talks);
    }

    /// <summary>A light around a part of the interface.</summary>
    void Shine(int effect, string path)
    {
        if (Windows.uiRoot.Owner.Find(path) is { } place && EffectMgr.Instance.PlayUIEffect(effect, OverInterface, place.At, true) is { } shine) shines.Add((effect, shine));
    }

    void StopShining()
    {
        foreach (var (id, shine) in shines) EffectMgr.Instance.RecyleUIEffect(id, shine.Live()?.Owner);
        shines.Clear();
    }
}
