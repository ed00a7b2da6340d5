using Vexal.UI;
using static ItemTipUtility;

/// <summary>Name of the suit, and which of its pieces the hero wears.</summary>
public class TipSuitBriefWidget : Component
{
    Label? m_SuitName;
    Label?[] m_SuitEquipNames = [];

    public void Display(SuitInfo suitInfo)
    {
        m_SuitName.Write(suitInfo.name);
        for (int i = 0; i < m_SuitEquipNames.Length; i++) WriteSlot(m_SuitEquipNames[i], i + 1, suitInfo.places?.Contains(i + 1) == true, true);
    }

    internal static void WriteSlot(Label? label, int place, bool isThere, bool bright) =>
        label.Write(Language.Get("Z100" + place), isThere ? UIHelper.GetUIColor(TextColType.Green, bright)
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
        m_SuitName.Write(suitInfo.name);
        int star = suitInfo.eightSuits?.Where(static tier => tier.Value).Select(static tier => tier.Key).DefaultIfEmpty().Max() ?? 0;
        m_StarsContainer.SetActive(suitInfo.maxSuitLevel >= 0);
        for (int i = 0; i < m_StarToggles.Length; i++)
            m_StarToggles[i].OrNullIfDestroyed()?.SetActive(i == 0 || suitInfo.maxSuitLevel >= i * StarsPerTier, DisplaySuitInfo);
        for (int i = 0; i < m_StarToggles.Length; i++) m_StarToggles[i].OrNullIfDestroyed()?.Choose(star / StarsPerTier == i);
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
            bool isThere = suitInfo.places?.Contains(i + 1) == true && suitInfo.placeStars?.TryGetValue(i + 1, out int stars) == true
                && stars >= star;
            TipSuitBriefWidget.WriteSlot(m_SuitEquipNames[i], i + 1, isThere, false);
        }
    }

    void DisplaySuitProperty(int star)
    {
        if (suitInfo.twoSuitProperties?.TryGetValue(star, out var two) == true) m_TwoSuit.OrNullIfDestroyed()?.Display(two, false, true);
        if (suitInfo.fiveSuitProperties?.TryGetValue(star, out var five) == true) m_FiveSuit.OrNullIfDestroyed()?.Display(five, false, true);
        m_EightSuitDescription.Write(GetEightSuitDescription(suitInfo.job, suitInfo.level, star));
        bool isThere = suitInfo.eightSuits?.GetValueOrDefault(star) == true;
        var colour = isThere ? UIHelper.GetUIColor(TextColType.Green, false) : UIHelper.GetUIColor(TextColType.White, true);
        foreach (var label in (Label?[])[m_EightSuitTitle, m_EightSuitDescription]) if (label.OrNullIfDestroyed() is { } live) live.Colour = colour;
    }

    public string GetEightSuitDescription(int job, int level, int star)
    {
        if (EquipSuitConfig.GetConfigs(job, level, (int)EquipSuitType.EightSuit)?.Find(row => row.star == star) is not { } row) return "";
        return row.skillID > 0 ? row.description
            : row.attr is [var first, ..] ? $"{TipText.GetName(first.x)} +{PlayerPropertyConfig.GetValueDescription(first)}" : "";
    }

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
        TickBox? Box => toggle.OrNullIfDestroyed() ?? (toggle = Owner.Get<TickBox>());

        public void SetActive(bool active, Action<int> action)
        {
            (root.OrNullIfDestroyed() ?? Owner).Active = active;
            this.action = action;
            if (Box is not { } box) return;
            box.RemoveAllListeners();
            (box.IsOn, box.Interactable) = (false, active);
            if (active) box.SetListener(OnValueChange);
        }

        internal void Choose(bool on) { if (Box is { } box) box.IsOn = on; }
        void OnValueChange(bool value) { if (value) action?.Invoke(star); }
    }
}
