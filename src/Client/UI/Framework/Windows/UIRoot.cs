namespace Vexal.UI;

/// <summary>Root of the interface: one canvas for each layer of windows, and others for names, health bars and damage numbers in the world.</summary>
public class UIRoot : Component
{
    [Serializable]
    public class FightCanvasGroup
    {
        public UIRect[] damageNumGroups = [];
    }

    UIRect? m_RecycleBin;
    FightCanvasGroup m_FightCanvasGroup = new();
    UIRect? m_BossShowCanvas, m_NameCanvas, m_LifeBarCanvas, m_BaseCanvas, m_NormalCanvas, m_ModalCanvas, m_TipsCanvas, m_SystemCanvas,
        m_LoadingCanvas;
    Camera? m_UICamera;

    /// <summary>Closed windows of the base layer are moved here, where they are invisible.</summary>
    public UIRect? recycleBin => m_RecycleBin;
    public FightCanvasGroup fightCanvasGroup => m_FightCanvasGroup;
    public UIRect? bossShowCanvas => m_BossShowCanvas;
    public UIRect? nameCanvas => m_NameCanvas;
    public UIRect? lifeBarCanvas => m_LifeBarCanvas;
    public UIRect? baseCanvas => m_BaseCanvas;
    public UIRect? normalCanvas => m_NormalCanvas;
    public UIRect? modalCanvas => m_ModalCanvas;
    public UIRect? tipsCanvas => m_TipsCanvas;
    public UIRect? systemCanvas => m_SystemCanvas;
    public UIRect? loadingCanvas => m_LoadingCanvas;
    public Camera? uicamera => m_UICamera;

    protected override void OnCreated() => CameraManager.uiCamera = m_UICamera;

    /// <summary>Enables or disables all canvases in a part of the interface, except that of the recycle bin.</summary>
    public void EnableCanvas(UIRect? parent, bool enabled)
    {
        if (parent.IfAlive() is not { } live) return;
        SetEnabledBelow(live.At);

        void SetEnabledBelow(Transform at)
        {
            if (at != m_RecycleBin?.At && at.Owner.Get<Canvas>() is { } canvas) canvas.Enabled = enabled;
            foreach (var child in at.ChildList) SetEnabledBelow(child);
        }
    }

    public void EnableCanvas(bool enabled, params UIRect?[]? roots)
    {
        foreach (var root in roots ?? []) EnableCanvas(root, enabled);
    }

    /// <summary>True during a cutscene. Keys then do nothing, because the player wouldn't see what they open.</summary>
    internal bool IsHidden { get; private set; }

    /// <summary>Shows or hides the interface for cutscenes. Only boss entrances and the loading screen stay visible.</summary>
    public void ShowAll(bool shown)
    {
        IsHidden = !shown;
        var numbers = fightCanvasGroup.damageNumGroups.FirstOrDefault()?.At.Parent?.Owner.Get<UIRect>();
        EnableCanvas(shown, baseCanvas, lifeBarCanvas, nameCanvas, normalCanvas, modalCanvas, tipsCanvas, systemCanvas, recycleBin, numbers);
        if (shown) CameraUtility.AddCullingMask(CameraManager.uiCamera, LayerUtility.UIEffectLayer);
        else CameraUtility.RemoveCullingMask(CameraManager.uiCamera, LayerUtility.UIEffectLayer);
    }

    /// <summary>Runs before windows close in this frame. Otherwise the next click could still go to the window that Escape has closed.</summary>
    protected override void OnStep()
    {
        if (DebugUtility.debugAccount && Input.Down(Key.F4)) SendGMCommand("KillScreenNPC");
        // The platforms of channels 4, 5 and 10 handle the back key themselves.
        if (Input.Down(Key.Escape) && StageLoad.Instance is { isLoading: false, currentStage: not null }
            && (int)SDKUtility.Instance.ChannelPlatform is not (4 or 5 or 10))
            WindowCenter.Instance.GoBack();
    }

    static void SendGMCommand(string command) => GameNetSystem.Instance.SendToHeroServer(new C320C_tagCGMCMD { Cmd = command });
}
