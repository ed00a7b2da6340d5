namespace Vexal.UI;

/// <summary>The button for gathering an object near the hero. The key F does the same.</summary>
public partial class MainCollectBehaviour : Component, IMainInterfacePart
{
    PressButton m_Button;
    /// <summary>Says which object is meant. A vein or a herb can be beside the object of a quest.</summary>
    Label m_ObjectName;
    /// <summary>Shown instead of the button in the soul dungeon, where the hero builds towers.</summary>
    GatherSoulBuildBehaviour m_Building;
    int npcId;
    uint sid;
    bool isSimulatedByClient;

    void IMainInterfacePart.Init()
    {
        PrepareHandler.Instance.OnShowCollectIcon += ShowServerObject;
        PrepareHandler.Instance.OnHideCollectIcon += Hide;
        ClientCollectUtility.OnShowCollectIcon += ShowClientObject;
        ClientCollectUtility.OnHideCollectIcon += Hide;
        Owner.Active = npcId != 0;
        ClientCollectUtility.RestoreButton();
    }

    void IMainInterfacePart.UnInit()
    {
        PrepareHandler.Instance.OnShowCollectIcon -= ShowServerObject;
        PrepareHandler.Instance.OnHideCollectIcon -= Hide;
        ClientCollectUtility.OnShowCollectIcon -= ShowClientObject;
        ClientCollectUtility.OnHideCollectIcon -= Hide;
        Dispose();
    }

    protected override void OnCreated() => m_Button.AddListener(NormalCollect);

    void ShowServerObject(uint sid, int npcId) => Display(npcId, sid, false);
    void ShowClientObject(uint sid, int npcId) => Display(npcId, sid, true);
    void Hide(uint sid, int npcId) => Dispose();

    void Display(int npcId, uint sid, bool isSimulated)
    {
        if (npcId == this.npcId && sid == this.sid) return;
        (this.npcId, this.sid, isSimulatedByClient) = (npcId, sid, isSimulated);
        Owner.Active = npcId != 0;
        bool isBuilding = npcId != 0 && MapUtility.GetDataMapId() == MapIds.SoulsDungeon;
        m_Button.SetActive(!isBuilding);
        ShowObjectName();
        m_Building.SetActive(isBuilding);
        if (isBuilding) m_Building.Display(npcId, sid);
    }

    /// <summary>The object to gather changes while the hero walks among several, and after one of them is gone.</summary>
    void ShowObjectName()
    {
        GActorNpcNoFight? target = PlayerDatas.Instance.hero is not { } hero ? null
            : isSimulatedByClient ? ClientCollectUtility.FindObjectToGather(hero) : PrepareHandler.Instance.FindObjectToGather(hero);
        string name = (target?.NpcConfig ?? NPCConfig.Get(npcId))?.charName ?? "";
        if (m_ObjectName.Text != name) m_ObjectName.Text = name;
    }

    public void Dispose()
    {
        if (m_Building.Owner.Active) m_Building.Dispose();
        (npcId, sid) = (0, 0);
        KeepPressFromGround();
        Owner.Active = false;
    }

    /// <summary>
    /// The button vanishes when the hero leaves the object or begins to gather. A press that comes too late, or a second one, must not send him away.
    /// </summary>
    void KeepPressFromGround() { if (m_Button.Owner.IsActiveInTree) Pointer.IgnoreLatePress(m_Button.Owner); }

    public void NormalCollect()
    {
        if (npcId == 0) return;
        if (isSimulatedByClient) ClientCollectUtility.HandleCallback((int)E_NpcType.Collect, npcId, sid);
        else PrepareHandler.Instance.HandleCallback((int)E_NpcType.Collect, npcId, (int)sid);
    }

    protected override void OnStep()
    {
        // While the hero is gathering, a progress bar is shown in this place.
        bool isVisible = !m_Building.Owner.Active && !PrepareHandler.Instance.isPreparing;
        if (!isVisible) KeepPressFromGround();
        if (m_Button.Owner.Active != isVisible) m_Button.Owner.Active = isVisible;
        if (isVisible) ShowObjectName();
        if (Input.Down(Key.F) && WindowCenter.Instance.CanSteerHeroByKeys()) NormalCollect();
    }
}
