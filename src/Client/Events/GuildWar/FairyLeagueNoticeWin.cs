namespace Vexal.UI;

/// <summary>Announces the server's first guild league battle. Players without a guild get a button to join one, the others see the date.</summary>
public class FairyLeagueNoticeWin : Window
{
    TreeObject m_ContainerNoFairy, m_ContainerHasFairy;
    Label m_GuildText, m_StartText;
    PressButton m_JoinFairy, m_Goto;
    /// <summary>One picture for each job.</summary>
    TexturePicture[] m_RawWeapons = [];

    static FairyLeagueModel Model => FairyLeagueModel.Instance;
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;

    protected override void AddListeners()
    {
        m_JoinFairy.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.UnionFunc3));
        m_Goto.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.UnionFunc4));
        ListenWhileOpen(Guild, nameof(PlayerFairyData.OnRefreshFairyInfo), Display);
        ListenWhileOpen(Guild, nameof(PlayerFairyData.OnRefreshFairyMine), Display);
    }

    protected override void OnPreOpen()
    {
        Model.SetViewLeagueNotice();
        Display();
        DisplayWeapons();
    }

    protected override void OnPreClose() => UI3DModelExhibition.Instance.StopShow();

    void Display()
    {
        m_ContainerNoFairy.Active = !Guild.HasFairy;
        m_ContainerHasFairy.Active = Guild.HasFairy;
        var guilds = FairyModel.Instance;
        m_GuildText.Text = guilds.SatisfyOpenFairyLeagueLv() ? Language.Get("League_HasGuild")
            : Language.Get("League_SmallGuild", guilds.fairyLeagueLimit);
        m_StartText.Text = Model.FirstBattle is { } start && start > TimeUtility.ServerNow
            ? Language.Get("League_First", Language.Get($"Weekday{FairyLeagueWeekTime.ToWeekday(start.DayOfWeek)}"), $"{start:HH:mm}") : "";
    }

    void DisplayWeapons()
    {
        int job = PlayerDatas.Instance.baseData.Job;
        if (Model.Rules.leagueNoticeWeapons.GetValueOrDefault(job) is not (not 0 and var item) || ItemConfig.Get(item) is not { } row) return;
        for (int i = 0; i < m_RawWeapons.Length; i++) m_RawWeapons[i].SetActive(i == job - 1);
        int at = job <= m_RawWeapons.Length ? job - 1 : 0;
        UI3DModelExhibition.Instance.ShowEquipment(row.ChangeOrd, SpiritWeaponConfig.Get(item)?.Rotation ?? default, 1, m_RawWeapons[at]);
    }
}
