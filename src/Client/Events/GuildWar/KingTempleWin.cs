namespace Vexal.UI;

/// <summary>Window of the champion guild: its leader, its winning streak, and the daily reward for its members.</summary>
public class KingTempleWin : Window
{
    const string NoGuildKey = "FamilyMatchNoOneHere";

    Label m_FairyNameTxt, m_LeaderNameTxt, m_WinCntTxt;
    CommonItemBaisc m_PrivilegeItem;
    CommonItemBaisc[] m_SalaryItemList = [];
    ImageEx m_LeaderRealmImg;
    TexturePicture m_LeaderMob;
    PressButton m_WinRewardBtn, m_FinalityBtn, m_GuideBtn, m_SalaryBtn;

    static KingFairyModel Model => KingFairyModel.Instance;

    protected override void AddListeners()
    {
        m_WinRewardBtn.AddListener(static () => WindowCenter.Instance.Open<KingFairyRewardWin>());
        m_FinalityBtn.AddListener(static () => WindowCenter.Instance.Open<WinningStreakWin>());
        m_GuideBtn.AddListener(static () => WindowCenter.Instance.Open<BattleGroundGuideWin>());
        m_SalaryBtn.AddListener(static () => Model.ClaimSalary());
        ListenWhileOpen(Model, nameof(KingFairyModel.UpdateKingFairyEvent), Refresh);
    }

    protected override void OnPreOpen()
    {
        Model.RequestKingFairyData();
        Refresh();
    }

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();

    void Refresh()
    {
        var (king, rules) = (Model.kingFairyData, KingFairyModel.Rules);
        m_FairyNameTxt.Text = Model.hasKingFairy ? king.fairyName : Language.Get(NoGuildKey);
        ((CommonItemBaisc[])[m_PrivilegeItem]).ShowItems([new(rules.privilegeItemId, 1)]);
        m_SalaryItemList.ShowItems(rules.salaryAwardItems);
        m_SalaryBtn.LooksDisabled = !Model.IsSelfInKingFairy() || Model.dailySalaryGet;
        m_SalaryBtn.SetCaption(Language.Get(!Model.IsSelfInKingFairy() ? "League_MembersOnly"
            : Model.dailySalaryGet ? "League_SalaryTaken" : "League_TakeSalary"));
        m_WinCntTxt.Text = Language.Get("FamilyMatchLianWinTimee") + (Model.hasKingFairy ? $"{king.multipleWinCnt}" : "-");
        ShowLeader(Model.hasKingFairy ? king.leaderData : null);
    }

    void ShowLeader(RoleParticularModel.ViewPlayerData? leader)
    {
        m_LeaderMob.SetActive(leader is not null);
        m_LeaderRealmImg.SetActive(leader is not null);
        m_LeaderNameTxt.Text = leader?.rolePropData.Name ?? Language.Get(NoGuildKey);
        if (leader is null) return;
        UI3DModelExhibition.Instance.ShowPlayer(m_LeaderMob, leader.ExhibitionData);
        GuildTexts.ShowRealm(m_LeaderRealmImg, leader.rolePropData.RealmLV);
    }
}
