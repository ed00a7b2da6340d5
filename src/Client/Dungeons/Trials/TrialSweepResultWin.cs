namespace Vexal.UI;

/// <summary>Result of a trial sweep: items, assist coins, and the helpers who counted as taking part.</summary>
public class TrialSweepResultWin : DungeonSweepResultWin
{
    /// <summary>Helpers with an id up to this one are robots of the server.</summary>
    const int MaxRobotId = 100;

    Label m_FairyCoin, m_VipPrivilege;
    TrialSweepAssistPlayerBehaviour[] m_AssistPlayers;

    static DungeonAssistModel AssistModel => DungeonAssistModel.Instance;

    /// <summary>Equipment comes last. Before it, chests come first, then the best items.</summary>
    protected override IEnumerable<Item> SortRewards(IEnumerable<Item> rewards)
    {
        const int chest = 13;
        return rewards.OrderBy(static item => ItemLogicUtility.Instance.IsRealmEquip(item.id))
            .ThenByDescending(static item => ItemConfig.Get(item.id)?.Type == chest)
            .ThenByDescending(static item => ItemConfig.Get(item.id)?.ItemColor).ThenBy(static item => item.id);
    }

    protected override void DisplayResult()
    {
        base.DisplayResult();
        m_FairyCoin.Text = Language.Get("AssistSweepGainCoin", Model.dungeonResult.xianyuanCoin is [var coins, ..] ? coins : 0);
        m_VipPrivilege.Text = Language.Get("AssistSweepVipPrivilege")
            + (AssistModel.TryGetCurVipAddRatio(out var bonus) ? bonus : Language.Get("Market_Text_33"));
        DisplayAssistPlayers();
    }

    void DisplayAssistPlayers()
    {
        var helpers = (Model.dungeonResult.helpPlayer ?? []).ToArray();
        for (int i = 0; i < m_AssistPlayers.Length; i++)
        {
            m_AssistPlayers[i].SetActive(i < helpers.Length);
            if (i >= helpers.Length) continue;
            var (id, helper) = helpers[i];
            m_AssistPlayers[i].Display(helper.Job, Numbers.ReadOr<int>(id) <= MaxRobotId ? AssistModel.RobotName : helper.Name ?? "",
                helper.Relation);
        }
    }
}

/// <summary>A helper, and the assist coins for him.</summary>
public class TrialSweepAssistPlayerBehaviour : Component
{
    ImageEx m_PlayerHead, m_Sign;
    Label m_PlayerName, m_Social;

    public void Display(int job, string playerName, int relation)
    {
        const int ally = 2;
        m_PlayerHead.SetSprite(GeneralDefine.GetJobHeadPortrait(job, 0));
        m_PlayerName.Text = playerName;
        m_Sign.SetActive(relation != 0);
        if (relation != 0) m_Sign.SetSprite(relation == ally ? "XT_FBZZ_05" : "XT_FBZZ_04");
        int coins = DungeonAssistModel.Instance.GetAssistReward(relation, true);
        m_Social.SetActive(coins > 0);
        m_Social.Text = Language.Get("TrialSweepSocialAddCoin", coins);
    }
}
