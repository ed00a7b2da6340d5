using Vexal.UI;

/// <summary>
/// Root of the developer overlay. It is visible for developers. Accounts on the testers' list can open it with ten taps into its corner.
/// </summary>
public class DebugRoot : Component
{
    const int TapsNeeded = 10;
    const double duration = 5;

    UIRect? m_DebugBasic, m_Trigger;
    double lastClickTime = double.NegativeInfinity;
    int clickIndex;
    bool alreadyOpen;

    protected override void OnCreated() => Show(DebugUtility.debugAccount);

    void Show(bool isShown)
    {
        alreadyOpen = isShown;
        m_DebugBasic.SetActive(isShown);
        m_Trigger.SetActive(isShown);
    }

    protected override void OnStep()
    {
        if (alreadyOpen || !DebugUtility.isWhiteListAccount || !Input.ButtonDown() || !Owner.GetOrAdd<UIRect>().ContainsPoint(Input.Position)) return;
        if (Clocks.ExactReal - lastClickTime > duration) (clickIndex, lastClickTime) = (0, Clocks.ExactReal);
        if (++clickIndex >= TapsNeeded) Show(true);
    }
}

/// <summary>Shows the version, build and branch of the client.</summary>
public class DebugVersionShow : Component
{
    Label? m_Version;

    protected override void OnEnabled()
    {
        var version = VersionConfig.Get();
        var branch = (DebugUtility.debugBranch >= 0 ? "debug " : "") + $"branch {version.branch}";
        m_Version.Write($"{version.version} · build {version.buildIndex} · {branch} · {version.clientPackageFlag}");
    }
}

/// <summary>Shows the frames per second.</summary>
public class FPS : Component
{
    const double updateInterval = 0.5;

    Label? m_Text;
    double lastInterval;
    int frames;

    protected override void OnEnabled() => (lastInterval, frames) = (Clocks.ExactReal, 0);

    protected override void OnLateStep()
    {
        frames++;
        double now = Clocks.ExactReal;
        if (now <= lastInterval + updateInterval) return;
        m_Text.Write($"{frames / (now - lastInterval):0.0}");
        (lastInterval, frames) = (now, 0);
    }
}

/// <summary>Buttons and switches of the developer overlay.</summary>
public class DebugController : Component
{
    const int HiddenPayType = 4;

    FPS? m_Fps;
    DebugVersionShow? m_DebugVersion;
    TickBox? m_ToggleFPS, m_ToggleVersion;
    PressButton? m_Line, m_Commands, m_Order, m_Crash;

    protected override void OnCreated()
    {
        m_Line.AddListener(OpenGM);
        m_Commands.AddListener(OpenGMCommond);
        m_Order.AddListener(SendSpecialCTG);
        m_Crash.AddListener(PrintLastCrashLog);
    }

    protected override void OnEnabled()
    {
        ToggleFPS(m_ToggleFPS.IfAlive()?.IsOn ?? false);
        ToggleVersion(m_ToggleVersion.IfAlive()?.IsOn ?? false);
        m_ToggleFPS.SetListener(ToggleFPS);
        m_ToggleVersion.SetListener(ToggleVersion);
    }

    public void ToggleFPS(bool isOn) => m_Fps.SetActive(isOn);
    public void ToggleVersion(bool isOn) => m_DebugVersion.SetActive(isOn);
    public void OpenGM() { if (!WindowCenter.Instance.IsOpen<GMInputWin>()) WindowCenter.Instance.Open<GMInputWin>(); }
    public void OpenGMCommond() => WindowCenter.Instance.Open<GMCmdPanel>();

    /// <summary>Buys a test product that no shop shows.</summary>
    public void SendSpecialCTG()
    {
        var vip = VipModel.Instance;
        foreach (int order in vip.GetCTGConfigs(VersionConfig.Get().appId))
            if (CTGConfig.Get(order) is { PayType: HiddenPayType }) { vip.CTG(order); return; }
    }

    /// <summary>Logs the report of the last crash, if there was one.</summary>
    public void PrintLastCrashLog() { if (CrashReport.Last is { } report) DebugEx.LogFormat("崩溃日志:{0}", report); }
}

/// <summary>Base class for labels that are updated twice a second.</summary>
public abstract class DebugReadOut : Component
{
    const double UpdateSeconds = 0.5;

    Label? m_Content;
    double timer = UpdateSeconds;

    /// <summary>The new text; null to keep the old one.</summary>
    protected abstract string? Read();

    protected override void OnStep()
    {
        if ((timer += Clocks.Step) <= UpdateSeconds) return;
        timer = 0;
        if (Read() is { } text) m_Content.Write(text);
    }

    /// <summary>Converts a position to the coordinates that the server uses. They are twice as large and start at the corner of the map.</summary>
    private protected static string ToServerPosition(Vector3 position) =>
        $"{position.X * 2 + GA_Hero.MapOffset.X:0.0}, {position.Z * 2 + GA_Hero.MapOffset.Z:0.0}";
}

public class DebugHeroPosition : DebugReadOut
{
    protected override string? Read() => PlayerDatas.Instance.hero is { } hero ? "S Pos: " + ToServerPosition(hero.Pos) : "";
}

public class DebugHeroTarget : DebugReadOut
{
    protected override string? Read()
    {
        if (PlayerDatas.Instance.hero?.SelectTarget is not { } target) return "";
        uint id = PersonalEnemy.GetPersionEnemySID(target.ServerInstID) is not 0 and var realId ? realId : target.ServerInstID;
        int npc = target switch { GActorNpcFight fighter => fighter.NpcConfig?.NPCID ?? 0, _ => 0 };
        return $"O:{id}---N:{npc}";
    }
}

public class DebugMousePos : DebugReadOut
{
    const float Reach = 100;

    protected override string? Read()
    {
        if (CameraController.Instance.IfAlive()?.CameraObject.IfAlive() is not { } camera) return null;
        var (start, along) = camera.Ray(Input.Position);
        return RayQuery.Cast(start, along, Reach, LayerUtility.WalkbleMask, out var hit) ? "M Pos: " + ToServerPosition(hit.Point) : null;
    }
}

/// <summary>Shows the memory usage of the game.</summary>
public class ProfilerPanel : DebugReadOut
{
    /// <summary>Bytes per megabyte, in spite of its name.</summary>
    const double m_KBSize = 1048576;

    protected override string? Read()
    {
        var memory = GC.GetGCMemoryInfo();
        double used = GC.GetTotalMemory(false) / m_KBSize, heapSize = memory.HeapSizeBytes / m_KBSize, total = Environment.WorkingSet / m_KBSize;
        return $"{used:0} MB in use, {heapSize:0} MB held, {total:0} MB in all";
    }
}
