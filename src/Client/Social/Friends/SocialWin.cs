namespace Vexal.UI
{
    /// <summary>Stores which tab of the social window was used last. A tab with new messages is opened first.</summary>
    public class SocialModel : Model, IBeforePlayerDataInitialize
    {
        /// <summary>The tabs. XianYuan is the one with the friends.</summary>
        public enum SocialType { Union, XianYuan, Team }

        public SocialType selectType { get; set; }

        public void OnBeforePlayerDataInitialize() => selectType = SocialType.Union;

        public void SetDefaultSelectTitle()
        {
            static bool HasUnread(ChatInfoType channel) => ChatCtrl.Inst.GetSocialChatRedpoint(channel) != RedPointState.None;
            if (FriendsModel.Instance.redpointSocial.state != RedPointState.None) selectType = SocialType.XianYuan;
            else if (HasUnread(ChatInfoType.Team)) selectType = SocialType.Team;
            else if (HasUnread(ChatInfoType.Fairy)) selectType = SocialType.Union;
        }
    }

    /// <summary>The social window, with tabs for guild chat, friends and team chat.</summary>
    public class SocialWin : OneLevelWin
    {
        static SocialModel Model => SocialModel.Instance;

        protected override void AddListeners()
        {
            base.AddListeners();
            foreach (var tab in WindowConfig.GetWindowFunctionInfos(Name) ?? [])
                SetFunctionListener(tab.order, () =>
                {
                    CloseSubWindows();
                    (functionOrder, Model.selectType) = (tab.order, (SocialModel.SocialType)tab.order);
                    WindowCenter.Instance.Open(tab.window);
                });
        }

        protected override void OnActived()
        {
            Model.SetDefaultSelectTitle();
            if (!WindowJumpMgr.Instance.IsJumpState && functionOrder == 0) functionOrder = (int)Model.selectType;
            base.OnActived();
        }
    }

    /// <summary>A tab with one channel. If the hero has no guild or team, a text explains why the chat is closed.</summary>
    public abstract class ChannelWin : Window
    {
        protected ChatSendComponent m_ChatSend;
        protected ChatContentBehaviour m_ChatContent;
        protected TreeObject m_NoCompany;

        protected abstract ChatInfoType Channel { get; }
        protected abstract bool IsMember { get; }

        protected override void AddListeners() =>
            ListenWhileOpen(typeof(ChatCtrl), nameof(ChatCtrl.OnRefreshChat), (ChatInfoType channel) =>
            {
                if (channel == Channel) ChatCtrl.Inst.ViewChat(channel);
            });

        protected override void OnPreOpen()
        {
            ChatCtrl.Inst.presentChatType = Channel;
            m_ChatContent.chatType = Channel;
            ChatCtrl.Inst.ViewChat(Channel);
            Refresh();
        }

        protected void Refresh()
        {
            m_ChatSend.SetActive(IsMember);
            m_NoCompany.Active = !IsMember;
        }
    }

    public class FairyChatWin : ChannelWin
    {
        PressButton m_JoinFairy;

        static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
        protected override ChatInfoType Channel => ChatInfoType.Fairy;
        protected override bool IsMember => Guild.HasFairy;

        protected override void AddListeners()
        {
            base.AddListeners();
            m_JoinFairy.AddListener(static () => ChatWin.OpenGuildList("SocialWin"));
            ListenWhileOpen(Guild, nameof(PlayerFairyData.OnRefreshFairyInfo), Refresh);
            ListenWhileOpen(Guild, nameof(PlayerFairyData.OnRefreshFairyMine), Refresh);
        }
    }

    public class TeamChatWin : ChannelWin
    {
        static TeamModel Model => TeamModel.Instance;
        protected override ChatInfoType Channel => ChatInfoType.Team;
        protected override bool IsMember => Model.myTeam.inTeam;

        protected override void AddListeners()
        {
            base.AddListeners();
            ListenWhileOpen(Model, nameof(TeamModel.myTeamRefreshEvent), Refresh);
        }
    }
}
