namespace Vexal.UI;

/// <summary>Puts the kind of a quest before its text, such as "Main: talk to the keeper".</summary>
static class QuestKinds
{
    /// <summary>Quest types: bounties and guild quests, and the quests with which a ring of them begins.</summary>
    internal const int Bounty = 7, GuildQuest = 12, BountyOffer = 13, GuildQuestOffer = 14;

    static readonly (string Types, string Text)[] kinds =
        [("MainlineTaskType", "Z1805"), ("SideQuestsType", "Z1806"), ("BountyMissionsType", "Z1807"), ("FairyAuMissionType", "Z1808")];

    /// <summary>The first kind that contains the type is used. Null if there is none.</summary>
    public static string? FormatTitle(int type, string words) =>
        kinds.FirstOrDefault(kind =>
            ConfigParse.GetMultipleStr(FuncConfigConfig.Get(kind.Types)?.Numerical1)?.Contains($"{type}") == true).Text is { } text
            ? Language.Get(text, words) : null;
}

/// <summary>A small row that only shows the title of a quest.</summary>
[PublicApi] public partial class CardLevelTaskButton : Component
{
    Picture? m_ImgSelected;
    RichText m_TitlesText, m_ContentsText;
    PressButton m_CardLevelTaskButton;

    public Picture? ImgSelected { get => m_ImgSelected; set => m_ImgSelected = value; }
    public RichText TitlesText { get => m_TitlesText; set => m_TitlesText = value; }
    public RichText ContentsText { get => m_ContentsText; set => m_ContentsText = value; }
    public PressButton CardLevelTaskButton1 { get => m_CardLevelTaskButton; set => m_CardLevelTaskButton = value; }

    [PublicApi] public void CardLevelTask(int questId)
    {
        if (!TaskModel.Instance.TryGetTaskData(questId, out var task)) return;
        if (TASKINFOConfig.Get(task.InforList) is { } row) m_TitlesText.Text =
            $"<color=#feed28> {QuestKinds.FormatTitle(task.Type, row.show_writing)} </color>";
        else DebugEx.LogError("配置表格出错");
        m_ContentsText.SetActive(false);
    }
}
