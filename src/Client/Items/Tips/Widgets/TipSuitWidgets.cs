using Vexal.UI;
using static ItemTipUtility;

/// <summary>Name of the suit, and which of its pieces the hero wears.</summary>
public class TipSuitBriefWidget : Component
{
    Label? m_SuitName;
    Label?[] m_SuitEquipNames = [];

    [PublicApi] public void Display(SuitInfo suitInfo)
    {
        m_SuitName.Write(suitInfo.name);
        for (int i = 0; i < m_SuitEquipNames.Length; i++) WriteSlot(m_SuitEquipNames[i], i + 1, suitInfo.places?.Contains(i + 1) == true, true);
    }

    internal static void WriteSlot(Label? label, int place, bool isEquipped, bool bright) =>
        label.Write(Language.Get("Z100" + place), isEquipped ? UIHelper.GetUIColor(TextColType.Green, bright)
            : UIHelper.GetUIColor(TextColType.White, true));

    public void Dispose() { }
}

/// <summary>The pieces of a suit, and the bonuses for two, five and eight pieces at each star tier.</summary>
public class TipSuitPropertyWidget : Component
{
    const int StarsPerTier = 3;

    Label m_SuitName, m_EightSuitTitle, m_EightSuitDescription;
    UIRect m_StarsContainer;
    StarToggle?[] m_StarToggles = [];
    Label?[] m_SuitEquipNames = [];
    EquipSuitPropertyBar m_TwoSuit, m_FiveSuit;
    SuitInfo suitInfo;

    public void Display(SuitInfo suitInfo)
    {
        this.suitInfo = suitInfo;
        m_SuitName.Write(Language.Get("ItemTip_Set", suitInfo.name));
        int star = suitInfo.eightSuits?.Where(static tier => tier.Value).Select(static tier => tier.Key).DefaultIfEmpty().Max() ?? 0;
        m_StarsContainer.SetActive(suitInfo.maxSuitLevel >= 0);
        for (int i = 0; i < m_StarToggles.Length; i++)
            m_StarToggles[i].IfAlive()?.SetActive(i == 0 || suitInfo.maxSuitLevel >= i * StarsPerTier, DisplaySuitInfo);
        for (int i = 0; i < m_StarToggles.Length; i++) m_StarToggles[i].IfAlive()?.SetSelected(star / StarsPerTier == i);
        DisplaySuitInfo(star);
    }

    void DisplaySuitInfo(int star)
    {
        DisplayCollectInfo(star);
        DisplaySuitProperty(star);
    }

    void DisplayCollectInfo(int star)
    {
        for (int i = 0; i < m_SuitEquipNames.Length; i++)
        {
            bool isReached = suitInfo.places?.Contains(i + 1) == true && suitInfo.placeStars?.TryGetValue(i + 1, out int stars) == true
                && stars >= star;
            TipSuitBriefWidget.WriteSlot(m_SuitEquipNames[i], i + 1, isReached, false);
        }
    }

    void DisplaySuitProperty(int star)
    {
        if (suitInfo.twoSuitProperties?.TryGetValue(star, out var two) == true) m_TwoSuit.IfAlive()?.Display(two, false, true);
        if (suitInfo.fiveSuitProperties?.TryGetValue(star, out var five) == true) m_FiveSuit.IfAlive()?.Display(five, false, true);
        m_EightSuitDescription.Write(GetEightSuitDescription(suitInfo.job, suitInfo.level, star));
        bool isReached = suitInfo.eightSuits?.GetValueOrDefault(star) == true;
        var colour = isReached ? UIHelper.GetUIColor(TextColType.Green, false) : UIHelper.GetUIColor(TextColType.White, true);
        foreach (var label in (Label?[])[m_EightSuitTitle, m_EightSuitDescription]) if (label.IfAlive() is { } live) live.Colour = colour;
    }

    public string GetEightSuitDescription(int job, int level, int star) =>
        EquipSuitConfig.GetConfigs(job, level, (int)EquipSuitType.EightSuit)?.Find(row => row.star == star)?.Bonus ?? "";

    public void Dispose() { }

    /// <summary>Tab for one star tier.</summary>
    public class StarToggle : Component
    {
        /// <summary>Stars of the tier: its index in the row times 3.</summary>
        public int star;
        TreeObject? root;
        Label? title;
        TickBox? toggle;
        Action<int>? action;
        TickBox? Box => toggle.IfAlive() ?? (toggle = Owner.Get<TickBox>());

        public void SetActive(bool active, Action<int> action)
        {
            (root.IfAlive() ?? Owner).Active = active;
            this.action = action;
            if (Box is not { } box) return;
            box.RemoveAllListeners();
            (box.IsOn, box.Interactable) = (false, active);
            if (active) box.SetListener(OnValueChange);
        }

        internal void SetSelected(bool on) { if (Box is { } box) box.IsOn = on; }
        void OnValueChange(bool value) { if (value) action?.Invoke(star); }
    }
}
