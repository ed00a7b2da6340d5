namespace Vexal.UI;

/// <summary>Damage ranking of a boss, or the ranking of the players who help others there. The hero's own value is below the list.</summary>
public class BossHurtRankBehaviour : Component
{
    internal const int ByDamage = 1, ByHelp = 2;
    const int Player = 1, Team = 2;

    List<Label> playerNameTexts = [], valueTexts = [];
    List<PressButton> helpBtns = [];
    List<SlideBar> shares = [];
    Label? mineValueText;
    int currentDugeonId;

    static DungeonModel Model => DungeonModel.Instance;
    static PlayerDatas Data => PlayerDatas.Instance;

    public void Init(int mapID)
    {
        currentDugeonId = mapID;
        SetMineInfo(0, 0);
        SetDefault();
        UpdateBossHurtRankEvent();
    }

    public void SetMineInfo(int rank, ulong hurt) => mineValueText.Write(UIHelper.ReplaceLargeNum(hurt));

    public void SetDefault() { for (int i = 0; i < playerNameTexts.Count; i++) Write(i, "", 0, 0); }

    protected override void OnEnabled() => Model.UpdateBossHurtRankEvent += UpdateBossHurtRankEvent;

    protected override void OnDisabled()
    {
        Model.UpdateBossHurtRankEvent -= UpdateBossHurtRankEvent;
        mineValueText.Write("");
    }

    public void UpdateBossHurtRankEvent()
    {
        var rank = Model.BossHurtRank;
        int rowCount = Model.selectHurtModel switch { ByDamage => ShowDamage(rank.bossHurtInfo), ByHelp => ShowHelp(rank.assistBossHurtInfo),
            _ => 0 };
        for (int i = rowCount; i < playerNameTexts.Count; i++) Write(i, "", 0, 0);
        SetMineInfo(rank.hurtRankSelf, rank.hurtValueSelf);
    }

    int ShowDamage(List<BossHurtRankInfo.BossHurt> all)
    {
        int count = Math.Min(all.Count, playerNameTexts.Count);
        for (int i = 0; i < count; i++)
        {
            var hurt = all[i];
            string name = UIHelper.FormatPlayerText(hurt.HurtName) + (hurt.HurtType == Team ? " " + Language.Get("ChatType_Team") : "");
            Write(i, name, hurt.totalHurt, all[0].totalHurt);
            helpBtns[i].SetActive(CanShowDetails(hurt));
            helpBtns[i].SetListener(() => PlayerDetails.ShowBossHurtPlayer((int)hurt.HurtID, name, hurt.HurtType == Team ? 1 : 0));
        }
        return count;
    }

    int ShowHelp(List<BossHurtRankInfo.AssistBossHurt> all)
    {
        int count = Math.Min(all.Count, playerNameTexts.Count);
        for (int i = 0; i < count; i++) Write(i, UIHelper.FormatPlayerText(all[i].playerName), (ulong)all[i].totalHurt, (ulong)all[0].totalHurt);
        return count;
    }

    void Write(int row, string name, ulong value, ulong best)
    {
        playerNameTexts[row].Text = name;
        playerNameTexts[row].At.Parent!.Owner.Active = name.Length > 0;
        valueTexts[row].Text = name.Length > 0 ? UIHelper.ReplaceLargeNum(value) : "";
        helpBtns[row].SetActive(false);
        shares[row].Value = best > 0 ? (float)((double)value / best) : 0;
    }

    /// <summary>False for the hero, his team, and the player whom he is helping. There is nothing to do with them here.</summary>
    static bool CanShowDetails(BossHurtRankInfo.BossHurt hurt)
    {
        if (hurt.HurtID == 0 || CrossServerUtility.IsCrossServer()) return false;
        if (hurt.HurtType == Player && hurt.HurtID == Data.PlayerId) return false;
        if (hurt.HurtType == Team && hurt.HurtID == (uint)TeamModel.Instance.myTeam.teamId) return false;
        uint helpedPlayerId = (uint)Data.baseData.ExAttr1;
        if (helpedPlayerId == 0) return true;
        return hurt.HurtType == Team ? GAMgr.Instance.GetBySID(helpedPlayerId) is GA_Player mate && mate.ActorInfo.teamID != hurt.HurtID
            : hurt.HurtID != helpedPlayerId;
    }
}
