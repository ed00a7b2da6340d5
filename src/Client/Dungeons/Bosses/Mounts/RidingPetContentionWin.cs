namespace Vexal.UI;

/// <summary>Shows the mount boss and the pet boss. A button for each takes the hero to the fight.</summary>
public class RidingPetContentionWin : Window
{
    const float LineRequestSeconds = 5;

    PressButton m_MountsGoToButton, m_SpiritPetGoToButton;
    Label m_MountGotoLabel, m_PetGotoLabel;
    ContainerRidingPet m_ContainerMounts, m_ContainerSpiritPet;
    RidingPetBottomTip m_RidingPetBottomTip;
    float lineRequestTimer, tipTimer;

    static RidingPetBossModel Model => RidingPetBossModel.Instance;

    protected override void AddListeners()
    {
        m_MountsGoToButton.AddListener(() => EnterFight(m_ContainerMounts));
        m_SpiritPetGoToButton.AddListener(() => EnterFight(m_ContainerSpiritPet));
        ListenWhileOpen(Model, nameof(RidingPetBossModel.GetRidingPetBossLineDictAction), DisplayStates);
        ListenWhileOpen(Model, nameof(RidingPetBossModel.onBossStateRefresh), DisplayStates);
        ListenWhileOpen(WindowCenter.Instance, nameof(WindowCenter.windowBeforeCloseEvent), WindowBeforeCloseEvent);
    }

    static void EnterFight(ContainerRidingPet bossPanel) =>
        DungeonModel.Instance.SingleChallenge(RidingPetBossModel.RIDINGPETBOSS_MAP, bossPanel.bossIdIndex);

    protected override void OnPreOpen()
    {
        (m_ContainerMounts.bossIdIndex, m_ContainerSpiritPet.bossIdIndex) = (0, 1);
        m_ContainerMounts.DisplayBossName();
        m_ContainerSpiritPet.DisplayBossName();
        RequestLineStates();
        DisplayStates();
        ShowBossModels();
        m_ContainerMounts.DisplayRewardItem();
        m_ContainerSpiritPet.DisplayRewardItem();
        m_RidingPetBottomTip.Display();
    }

    protected override void OnAfterClose()
    {
        UI3DModelExhibition.Instance.StopShow();
        UI3DModelExhibition.InstanceClone1.StopShow();
    }

    void ShowBossModels()
    {
        m_ContainerMounts.ShowModel(UI3DModelExhibition.Instance);
        m_ContainerSpiritPet.ShowModel(UI3DModelExhibition.InstanceClone1);
    }

    /// <summary>Tips of mounts and pets use the same model stages, so the bosses are shown again after such a tip closes.</summary>
    void WindowBeforeCloseEvent(Window window) { if (window is PetMountTipWin) ShowBossModels(); }

    void RequestLineStates() => MapModel.Instance.RequestQueryMapLineState(RidingPetBossModel.RIDINGPETBOSS_MAP, null, true);

    void DisplayStates()
    {
        bool isOpen = RidingPetBottomTip.IsOpen;
        foreach (var (bossPanel, gotoButton, label) in ((ContainerRidingPet, PressButton, Label)[])
            [(m_ContainerMounts, m_MountsGoToButton, m_MountGotoLabel), (m_ContainerSpiritPet, m_SpiritPetGoToButton, m_PetGotoLabel)])
        {
            if (isOpen) bossPanel.DisplaySpiritPetHP(); else bossPanel.DisplayActivityTime();
            gotoButton.SetInteractable(label, isOpen && Model.IsBossAlive(bossPanel.bossIdIndex));
        }
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if ((lineRequestTimer += Clocks.Step) > LineRequestSeconds)
        {
            lineRequestTimer -= LineRequestSeconds;
            RequestLineStates();
        }
        if ((tipTimer += Clocks.Step) <= 1) return;
        tipTimer -= 1;
        m_RidingPetBottomTip.Display();
    }
}
