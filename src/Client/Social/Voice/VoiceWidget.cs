/*
 * Opens a panel with two recorders and forwards their finished recordings to ChatCenter. Init
 * subscribes to chat, guild and team changes, and UnInit removes the same handlers. These changes
 * lead to UpdateRecorderState, which decides from the current state what can be used. Show and
 * Hide only set a flag, which OnLateStep applies to the panel.
 */
namespace Vexal.UI;

/// <summary>Buttons beside the chat strip that send a voice message to the team or the guild without opening the chat.</summary>
public class VoiceWidget : Component, IMainInterfacePart
{
    const int ChatFunction = FuncIds.Chat;

    PressButton m_Voice;
    TreeObject m_Content;
    ClickScreenOtherSpace m_ClickOtherSpace;
    VoiceRecorder m_TeamVoice, m_GuildVoice;
    readonly LogicBool active = new();

    static TeamModel Teams => TeamModel.Instance;
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;

    protected override void OnCreated()
    {
        m_Voice.AddListener(Show);
        m_ClickOtherSpace.AddListener(Hide);
        // Subscribed on creation rather than in Init, so that a repeated Init doesn't send a
        // recording twice.
        m_TeamVoice.voiceRecordSuccessEvent += static samples => Send(ChatInfoType.Team, samples);
        m_GuildVoice.voiceRecordSuccessEvent += static samples => Send(ChatInfoType.Fairy, samples);
    }

    static void Send(ChatInfoType channel, float[] samples) => ChatCenter.Instance.SetVoice(channel, 0, samples);

    public void Init()
    {
        FuncOpen.Instance.OnFuncStateChangeEvent += OnFuncStateChangeEvent;
        Guild.membershipChangeEvent += UpdateRecorderState;
        Teams.myTeamRefreshEvent += UpdateRecorderState;
        m_Content.Active = false;
        // The events report only later changes, so the present state is applied here.
        UpdateRecorderState();
    }

    public void UnInit()
    {
        FuncOpen.Instance.OnFuncStateChangeEvent -= OnFuncStateChangeEvent;
        Guild.membershipChangeEvent -= UpdateRecorderState;
        Teams.myTeamRefreshEvent -= UpdateRecorderState;
        Hide();
    }

    public void Show() => active.value = true;
    public void Hide() => active.value = false;

    protected override void OnLateStep() { if (active.dirty) m_Content.Active = active.Fetch(); }

    void OnFuncStateChangeEvent(int function) { if (function == ChatFunction) UpdateRecorderState(); }

    void UpdateRecorderState()
    {
        bool isChatOpen = FuncOpen.Instance.IsFuncOpen(ChatFunction);
        m_GuildVoice.SetActive(isChatOpen && Guild.HasFairy);
        m_TeamVoice.SetActive(isChatOpen && Teams.myTeam.inTeam);
        // The button that opens the panel needs at least one usable recorder: with a guild but no
        // team, it and the guild recorder are active.
        m_Voice.SetActive(isChatOpen && (Guild.HasFairy || Teams.myTeam.inTeam));
    }
}
