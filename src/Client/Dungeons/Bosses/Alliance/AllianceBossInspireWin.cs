namespace Vexal.UI;

/// <summary>The hero pays diamonds to inspire the guild. All its members deal more damage, and the hero gets a reward.</summary>
public class AllianceBossInspireWin : Window
{
    const int Map = AllianceBossModel.DATAMAPID;

    Label m_Remind, m_InspireHurt, m_InspireLevel, m_InspireText;
    ItemBehaviour[] m_Items = [];
    PressButton m_Inspire;
    DungeonInspireConfig? inspireConfig;

    static DungeonModel Model => DungeonModel.Instance;
    static AllianceBossModel AllianceBosses => AllianceBossModel.Instance;
    static bool IsFull => Model.mission.IsEncourage >= AllianceBosses.personalInspireCount
        || Model.GetDungeonInspireLevel(0) >= Model.GetInspireMaxCount(Map);

    protected override void AddListeners()
    {
        m_Inspire.AddListener(Inspire);
        ListenWhileOpen(Model, nameof(DungeonModel.dungeonInspireLvEvent), DisplayInspireHurt);
        ListenWhileOpen(Model, nameof(DungeonModel.updateMissionEvent), DisplayInspireLevel);
    }

    protected override void OnPreOpen()
    {
        inspireConfig = Model.GetDungeonInspire(Map)?.FirstOrDefault();
        int percentPerLevel = Model.GetDungeonInspireUpper(Map);
        m_Remind.Text = Language.Get("AllianceBossInspireRemind", percentPerLevel, percentPerLevel * Model.GetInspireMaxCount(Map));
        DisplayInspireHurt();
        DisplayRewards();
        DisplayInspireLevel();
    }

    /// <summary>Shows the guild's bonus, and the price of the next one on the button. The price rises with each.</summary>
    void DisplayInspireHurt()
    {
        m_InspireHurt.Text = Language.Get("AllianceBossInspireHurt", Model.GetDungeonInspireLevel(0) * Model.GetDungeonInspireUpper(Map));
        m_InspireText.Text = Language.Get("Hunt_CourageTake", inspireConfig is { } config ? Model.GetDungeonInspireCost(config) : 0);
    }

    void DisplayRewards()
    {
        var rewards = AllianceBosses.inspireRewards;
        for (int i = 0; i < m_Items.Length; i++)
        {
            m_Items[i].SetActive(i < rewards.Count);
            if (i < rewards.Count) m_Items[i].SetItem(rewards[i]);
        }
    }

    void DisplayInspireLevel()
    {
        int left = AllianceBosses.personalInspireCount - Model.mission.IsEncourage;
        m_InspireLevel.Text = Language.Get("AllianceBossInspireLevel", left);
        m_InspireLevel.Colour = UIHelper.GetUIColor(left == 0 ? TextColType.Red : TextColType.Green, true);
    }

    void Inspire()
    {
        if (inspireConfig is not { } config || IsFull)
        {
            SysNotifyMgr.Instance.ShowTip("Xjmj_InspireMaxLevel");
            return;
        }
        int cost = Model.GetDungeonInspireCost(config);
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("AllianceBossInspireConfirm", cost), isYes =>
        {
            if (!isYes) return;
            // Other members of the guild may have raised the price meanwhile.
            if (Model.GetDungeonInspireCost(config) != cost) Inspire();
            else if (Diamonds.CanPay(cost)) Model.RequestInspire(config.InspireType);
        });
    }
}
