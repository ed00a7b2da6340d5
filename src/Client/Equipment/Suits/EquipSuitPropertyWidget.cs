using Vexal.UI;

/// <summary>Shows the suit of a set: its eight pieces and the bonuses for two, five and eight pieces at each star tier.</summary>
public class EquipSuitPropertyWidget : Component
{
    const int StarsPerTier = 3;

    /// <summary>Tab for one star tier.</summary>
    [Serializable]
    public class StarToggle
    {
        public int star;
        public Label? title;
        public TickBox? toggle;

        public void SetActive(bool active)
        {
            title.SetActive(active);
            if (toggle.IfAlive() is not { } box) return;
            box.RemoveAllListeners();
            (box.IsOn, box.Interactable) = (false, active);
            if (active) box.SetListener(OnValueChange);
        }

        public void Select() { if (toggle.IfAlive() is { } box) box.IsOn = true; }
        void OnValueChange(bool value) { if (value) Model.SelectSuitStarLevel(star); }
    }

    Label? m_SuitName, m_EightSuitTitle, m_EightSuitDescription;
    StarToggle[] m_StarToggles = [];
    Label?[] m_SuitEquipNames = [];
    UIEffect?[] m_SuitEquipEffects = [], m_SuitLevelEffects = [];
    EquipSuitPropertyBar? m_TwoSuit, m_FiveSuit;
    EquipSuitActiveHand? m_SuitActive2, m_SuitActive5, m_SuitActive8;
    RedpointBehaviour? redpoint0, redpoint3, redpoint6, redpoint9;
    int level;

    static EquipModel Model => EquipModel.Instance;

    /// <param name="eightSuitLevel">Stars that all eight pieces have reached; -1 if a piece is missing.</param>
    public void Init(int level, int eightSuitLevel)
    {
        this.level = level;
        RedpointBehaviour?[] points = [redpoint0, redpoint3, redpoint6, redpoint9];
        for (int i = 0; i < points.Length; i++)
            if (points[i].IfAlive() is { } point && Model.GetEquipSet(level)?.suitRepoints[EquipSet.StarTiers[i]] is { } shown)
                point.redpointId = shown.id;
        if (EquipSuitConfig.GetConfigs(PlayerDatas.Instance.baseData.Job, level, (int)EquipSuitType.TwoSuit) is [var first, ..])
            m_SuitName.Write(first.name);
        int highestTier = EquipStarModel.GetMaxStarLevel(level) / StarsPerTier;
        for (int i = m_StarToggles.Length - 1; i >= 0; i--) m_StarToggles[i].SetActive(i <= highestTier);
        // Selects a tier whose bonus can be activated; otherwise the next one to reach.
        int tierWithRedpoint = Model.GetSuitRepoindStar(level), next = eightSuitLevel < 0 ? 0 : eightSuitLevel / StarsPerTier + 1;
        int selectedTier = tierWithRedpoint >= 0 ? tierWithRedpoint : Math.Min(next, highestTier);
        if (m_StarToggles.Length > 0) m_StarToggles[Math.Clamp(selectedTier, 0, m_StarToggles.Length - 1)].Select();
    }

    public void DisplaySuitPlaces(List<int> places)
    {
        for (int i = 0; i < m_SuitEquipNames.Length; i++)
            m_SuitEquipNames[i].Write(UIHelper.GetEquipPlaceName(i + 1),
                UIHelper.GetUIColor(places.Contains(i + 1) ? TextColType.Green : TextColType.White, true));
    }

    public void DisplaySuitPlaceEffects(List<int> places)
    {
        foreach (int place in places.ToArray())
        {
            m_SuitEquipEffects.ElementAtOrDefault(place - 1).IfAlive()?.Play();
            Model.RecordSuitPlaceEffectPlay(new(level, place));
        }
    }

    public void DisplayProperty(EquipSuitProperty property)
    {
        m_TwoSuit.IfAlive()?.Display(property.twoSuit, true, property.handActived2);
        m_FiveSuit.IfAlive()?.Display(property.fiveSuit, true, property.handActived5);
        if (GetEightSuitDescription(property.eightSuitId) is { } description) m_EightSuitDescription.Write(description);
        var colour = UIHelper.GetUIColor(property.eightActived && property.handActived8 ? TextColType.Green : TextColType.White, true);
        foreach (var label in (Label?[])[m_EightSuitTitle, m_EightSuitDescription]) if (label.IfAlive() is { } shown) shown.Colour = colour;
        ShowActivateButton(m_SuitActive2, property.twoSuit.actived && !property.handActived2, EquipSuitType.TwoSuit);
        ShowActivateButton(m_SuitActive5, property.fiveSuit.actived && !property.handActived5, EquipSuitType.FiveSuit);
        ShowActivateButton(m_SuitActive8, property.eightActived && !property.handActived8, EquipSuitType.EightSuit);

        // A set without a suit has no bonus to activate.
        void ShowActivateButton(EquipSuitActiveHand? button, bool canActivate, EquipSuitType type) =>
            button.IfAlive()?.DisPlay(canActivate && property.suitID != 0, property.level, property.suitID, (int)type, property.star);
    }

    /// <summary>Null for a set without a suit.</summary>
    public static string? GetEightSuitDescription(int suitId) => EquipSuitConfig.Get(suitId)?.Bonus;

    public void DisplaySuitLevelEffects(EquipSuitActive suitActive)
    {
        bool[] reached = [suitActive.twoActived, suitActive.fiveActived, suitActive.eightActived];
        var types = Enum.GetValues<EquipSuitType>();
        for (int i = 0; i < reached.Length; i++)
        {
            if (!reached[i]) continue;
            m_SuitLevelEffects.ElementAtOrDefault(i).IfAlive()?.Play();
            Model.RecordSuitLevelEffectPlay(new(suitActive.level, suitActive.star, (int)types[i]));
        }
        if (suitActive.eightActived) AskForAppearance(suitActive.level);
    }

    /// <summary>When all eight pieces are complete, asks once whether other players should see this set.</summary>
    static void AskForAppearance(int level)
    {
        if (Model.IsSetAppearanceHinted(level) || Model.GetEquipSet(level) is null) return;
        Model.RecordSuitSetAppearanceHint(level);
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("WearRealmEquip", RealmModel.GetGearName(level)),
            isYes => { if (isYes) Model.SetAppearance(level); });
    }

    public void Dispose() { }
}
