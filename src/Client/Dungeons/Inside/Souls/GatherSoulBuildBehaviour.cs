namespace Vexal.UI;

/// <summary>Shown at a build point: a button for each kind of defender that the hero can build there.</summary>
public class GatherSoulBuildBehaviour : Component
{
    TreeObject m_AttackDefend, m_IceDefend;
    PressButton m_BuildAttackDefend, m_BuildIceDefend;
    UIEffect m_AttackEffect, m_IceEffect;
    int collectNpcId, buildNpcId;
    uint serverInstanceId;

    public static event Action? defendBuildRefresh;

    /// <summary>True while the hero is at a build point and can still build defenders.</summary>
    public static bool satisfyBuild
    {
        get;
        set
        {
            field = value;
            Signals.RaiseEach(defendBuildRefresh);
        }
    }

    static GatherSoulDungeonModel Model => GatherSoulDungeonBehaviour.Model;
    static bool IsBuilding => WindowCenter.Instance.IsOpen<NormalCollectWin>();

    protected override void OnCreated()
    {
        m_BuildAttackDefend.AddListener(() => Build(Model.attckDefendNpcId));
        m_BuildIceDefend.AddListener(() => Build(Model.iceDefendNpcId));
    }

    public void Display(int npcId, uint sid)
    {
        Subscribe(false);
        (collectNpcId, serverInstanceId) = (npcId, sid);
        Subscribe(true);
        Draw();
        DrawEffects();
    }

    public void Dispose()
    {
        Subscribe(false);
        (collectNpcId, serverInstanceId) = (0, 0);
        satisfyBuild = false;
    }

    void Subscribe(bool on)
    {
        Model.missionHelpUpdate -= Draw;
        WindowCenter.Instance.windowAfterOpenEvent -= OnWindow;
        WindowCenter.Instance.windowAfterCloseEvent -= OnWindow;
        if (!on) return;
        Model.missionHelpUpdate += Draw;
        WindowCenter.Instance.windowAfterOpenEvent += OnWindow;
        WindowCenter.Instance.windowAfterCloseEvent += OnWindow;
    }

    void OnWindow(Window window) { if (window is NormalCollectWin) DrawEffects(); }

    void Draw()
    {
        m_AttackDefend.Active = Model.GetAttackDefendSurplusCount() > 0;
        m_IceDefend.Active = Model.GetIceDefendSurplusCount() > 0;
        satisfyBuild = Model.CanBuild;
    }

    void DrawEffects()
    {
        m_AttackEffect.StopImediatly();
        m_IceEffect.StopImediatly();
        if (!IsBuilding || buildNpcId == 0) return;
        if (buildNpcId == Model.attckDefendNpcId) m_AttackEffect.Play();
        else if (buildNpcId == Model.iceDefendNpcId) m_IceEffect.Play();
    }

    void Build(int defender)
    {
        if (IsBuilding || collectNpcId == 0 || serverInstanceId == 0) return;
        GatherSoulDungeonBehaviour.SendAction(0, defender);
        buildNpcId = defender;
        NPCInteractProcessor.InvokeEvent(E_NpcType.Collect, collectNpcId, serverInstanceId);
    }
}
