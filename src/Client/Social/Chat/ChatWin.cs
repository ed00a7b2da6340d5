namespace Vexal.UI;

/// <summary>Main chat window with all channels. The private channel also lists the partners.</summary>
public class ChatWin : Window
{
    internal const int CrossServerChatFunction = FuncIds.CrossServerBoss;
    const int GuildFunction = FuncIds.Guilds, FullWidth = 1012, WidthBesidePartners = 736;
    const int GuildChatAchievement = 93, WorldChatAchievement = 20;

    ScrollerController m_ChannelControl;
    UIRect m_Talk;
    ChatContentBehaviour m_ChatContent;
    ChatSendComponent m_ChatSend;
    ChatRecently m_ChatRecently;
    Label m_ChatTip;
    PressButton m_ChannelBtn;

    static ChatCtrl Chat => ChatCtrl.Inst;
    static ChatCenter Center => ChatCenter.Instance;
    static MyTeam Team => TeamModel.Instance.myTeam;

    static bool IsSatisfyShowChannel(ChatInfoType channel) =>
        channel is not (ChatInfoType.Team or ChatInfoType.Invite) || !CrossServerUtility.IsCrossServer();
    static ChatInfoType[] Channels => [.. Center.chatChannels.Where(IsSatisfyShowChannel)];

    protected override void AddListeners()
    {
        m_ChannelControl.OnRefreshCell += static (_, cell) => ((ChatChannelCell)cell).Show((ChatInfoType)cell.index);
        m_ChannelBtn.AddListener(static () => OpenGuildList("ChatWin"));
        ListenWhileOpen(Chat, nameof(ChatCtrl.OnPteChatChangeEvent), FocusInput);
        ListenWhileOpen(Chat, nameof(ChatCtrl.OpenPteChatEvent), () => OnChannelSelect(ChatInfoType.Friend));
        ListenWhileOpen(typeof(ChatCtrl), nameof(ChatCtrl.OnRefreshChat), (ChatInfoType channel) =>
        {
            if (channel == Chat.presentChatType) Chat.ViewChat(channel);
        });
        ListenWhileOpen(RedpointCenter.Instance, nameof(RedpointCenter.redpointValueChangeEvent), (int _) => RefreshChannels());
        ListenWhileOpen(TeamModel.Instance, nameof(TeamModel.myTeamRefreshEvent), OnChatTypeChange);
        ListenWhileOpen(PlayerDatas.Instance.fairyData, nameof(PlayerFairyData.membershipChangeEvent), OnChatTypeChange);
    }

    protected override void OnPreOpen()
    {
        if (!IsSatisfyShowChannel(Chat.presentChatType)) Chat.presentChatType = ChatInfoType.System;
        m_ChannelControl.Refresh();
        foreach (var channel in Channels) m_ChannelControl.AddCell(ScrollerDataType.Normal, (int)channel, OnChannelSelect);
        m_ChannelControl.Restart();
        OnChannelSelect(Chat.presentChatType);
    }

    protected override void OnAfterOpen()
    {
        AchievementRandomWord();
        if (Chat.openFromDaily)
        {
            SetInputText(Chat.GetAssitRandomChat(Chat.presentChatType));
            Chat.needCheckAssitChat = true;
        }
        else if (Chat.openFromGem)
        {
            SetInputText(Chat.GetGemFlauntChat());
            ShowSendHint();
        }
        else if (Chat.openFromFairyTask) SetInputText(Chat.GetTaskRandomChat((int)Chat.presentChatType));
        Chat.openFromDaily = Chat.openFromGem = Chat.openFromFairyTask = false;
        FocusInput();
    }

    /// <summary>Keeps the focus on the input field when the player selects a channel or a partner.</summary>
    void FocusInput() { if (m_ChatSend.Owner.IsActiveInTree) m_ChatSend.Focus(); }

    protected override void OnPreClose() => Chat.openFromDaily = Chat.openFromGem = Chat.openFromFairyTask = Chat.needCheckAssitChat = false;

    static void SetInputText(string text) => Center.ChangeChatValue(text, false, true);
    void ShowSendHint() => AchievementGuideEffectPool.Require(1, m_ChatSend.sendBtn);

    /// <summary>If an achievement has led the player here, puts a phrase into the input field.</summary>
    void AchievementRandomWord()
    {
        if (AchievementGoto.achievementType is not (GuildChatAchievement or WorldChatAchievement)) return;
        bool guild = AchievementGoto.achievementType == GuildChatAchievement;
        AchievementGoto.achievementType = 0;
        if (guild && !PlayerDatas.Instance.fairyData.HasFairy) return;
        if (Chat.achievementRandoms.GetValueOrDefault(Chat.presentChatType) is { Count: > 0 } words)
            SetInputText(Language.Get(words[Chance.Int(0, words.Count)]));
        ShowSendHint();
    }

    /// <summary>Opens the list of guilds if the hero's level is high enough to join one.</summary>
    internal static void OpenGuildList(string from)
    {
        int minLevel = FuncOpenLVConfig.Get(GuildFunction)?.LimitLV ?? 0;
        if (PlayerDatas.Instance.baseData.LV < minLevel) { ServerTipDetails.DisplayNormalTip(Language.Get("L1136", minLevel)); return; }
        WindowCenter.Instance.CloseImmediately(from);
        WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.UnionFunc3);
    }

    void OnChannelSelect(CellView cell)
    {
        var channel = (ChatInfoType)cell.index;
        if (channel == ChatInfoType.CrossServer
            && !FuncOpen.Instance.IsFuncOpen(CrossServerChatFunction)) SysNotifyMgr.Instance.ShowTip("CrossServerHint",
            FuncOpen.Instance.GetLimitLv(CrossServerChatFunction));
        else
        {
            OnChannelSelect(channel);
            FocusInput();
        }
    }

    void OnChannelSelect(ChatInfoType channel)
    {
        (Chat.presentChatType, Chat.lockUpdate) = (channel, false);
        OnChatTypeChange();
        m_ChatContent.chatType = channel;
    }

    void RefreshChannels() => m_ChannelControl.m_Scorller.RefreshVisible();

    void OnChatTypeChange()
    {
        var channel = Chat.presentChatType;
        bool isPrivate = channel == ChatInfoType.Friend, hasNoGuild = channel == ChatInfoType.Fairy && !PlayerDatas.Instance.fairyData.HasFairy;
        var reasonKey = channel is ChatInfoType.System or ChatInfoType.Invite
            ? "L1109" : channel == ChatInfoType.Team && !Team.inTeam ? "L1110" : hasNoGuild ? "L1011" : "";
        m_Talk.Width = isPrivate ? WidthBesidePartners : FullWidth;
        m_ChatRecently.SetActive(isPrivate);
        m_ChatSend.SetActive(reasonKey == "");
        m_ChatTip.SetActive(reasonKey != "");
        if (reasonKey != "") m_ChatTip.Text = Language.Get(reasonKey);
        m_ChannelBtn.SetActive(hasNoGuild);
        Center.ChangeChatType();
        Chat.ViewChat(channel);
        RefreshChannels();
    }
}

/// <summary>A channel in the list.</summary>
public class ChatChannelCell : CellView
{
    Label m_Name, m_LitName;
    TreeObject m_Lit, m_New;

    public void Show(ChatInfoType channel)
    {
        var name = Language.Get(channel == ChatInfoType.Friend ? "PlayerDetail_PrivateChat" : "ChatType_" + (int)channel);
        if (channel == ChatInfoType.CrossServer && !FuncOpen.Instance.IsFuncOpen(ChatWin.CrossServerChatFunction))
            name += $"\n<size=13>{Language.Get("Z1024", FuncOpen.Instance.GetLimitLv(ChatWin.CrossServerChatFunction))}</size>";
        m_Name.Text = m_LitName.Text = name;
        m_Lit.Active = channel == ChatCtrl.Inst.presentChatType;
        m_New.Active = (channel == ChatInfoType.Friend ? FriendsModel.Instance.redpointSocial.state
            : ChatCtrl.Inst.GetSocialChatRedpoint(channel)) != RedPointState.None;
    }
}
