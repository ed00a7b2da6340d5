namespace Vexal.UI;

/// <summary>
/// Shows how many members the guild's level allows, how much money missions can bring the guild per week, and the price of the next level.
/// </summary>
public class HallTipsWin : Window, IGuildMemberWindow
{
    const int Elite = 1, ContributionCurrency = 6;

    PressButton _UpdateBtn, m_Obtain;
    Label _UnionLevelText, _UnionNow, m_UnionNext, NeedMoney_Text, m_UnionMaxMoneyText;
    TreeObject _UnionNext, m_Text, m_IsFullLevel;
    SlideBar _SliderUpdate;
    /// <summary>The guild level that the window showed last.</summary>
    int GetFamilyLV;

    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static PlayerMethodData GuildSkills => PlayerDatas.Instance.method;

    protected override void AddListeners()
    {
        _UpdateBtn.AddListener(LevelUp);
        m_Obtain.AddListener(static () =>
            ItemTipUtility.Show(PlayerMainDate.Instance.GetCurrencyItemID.GetValueOrDefault(ContributionCurrency)));
    }

    protected override void OnPreOpen()
    {
        Guild.OnRefreshFairyInfo += OnRefreshFairyInfo;
        Guild.OnRefreshFairyMine += ShowLevel;
        GetFamilyLV = Guild.fairy?.FamilyLV ?? 0;
        OnRefreshFairyInfo();
    }

    protected override void OnAfterClose()
    {
        Guild.OnRefreshFairyInfo -= OnRefreshFairyInfo;
        Guild.OnRefreshFairyMine -= ShowLevel;
    }

    void OnRefreshFairyInfo()
    {
        ShowLevel();
        if (Guild.fairy is not { } guild || FamilyConfig.Get(guild.FamilyLV) is not { } level) return;
        (_UnionLevelText.Text, _UnionNow.Text) = ($"{guild.FamilyLV}", $"{level.memberCnt}");
        m_UnionMaxMoneyText.Text = Language.Get("Guild_WeekFundsOf", guild.Extra2, level.weekMissionMoneyMax);
        var next = FamilyConfig.Get(guild.FamilyLV + 1);
        _UnionNext.Active = next is not null;
        m_UnionNext.Text = $"{next?.memberCnt}";
        _SliderUpdate.Value = guild.FamilyMoney < level.needMoney ? (float)guild.FamilyMoney / level.needMoney : 1;
        NeedMoney_Text.Text = $"{guild.FamilyMoney}/{level.needMoney}";
        if (guild.FamilyLV > GetFamilyLV) WindowCenter.Instance.Open<ConfirmPopupFairyWin>();
        GetFamilyLV = guild.FamilyLV;
    }

    void ShowLevel()
    {
        bool isMaxLevel = Guild.fairy?.FamilyLV >= GuildSkills.FairyHallMax;
        m_Text.Active = !isMaxLevel;
        _SliderUpdate.SetActive(!isMaxLevel);
        m_IsFullLevel.Active = isMaxLevel;
        _UpdateBtn.SetActive(!isMaxLevel && Guild.mine is { FamilyLV: > Elite });
        _UpdateBtn.LooksDisabled = !GuildSkills.CanLevelUpGuild;
    }

    static void LevelUp()
    {
        if (Guild.mine is not { FamilyLV: > Elite }) ScrollTip.ShowTip(Language.Get("Z1037"));
        else if (GuildSkills.CanLevelUpGuild) GameNetSystem.Instance.SendInfo(new CA407_tagCGFamilyLVUp());
        else ScrollTip.ShowTip(Language.Get("Z1036"));
    }
}
