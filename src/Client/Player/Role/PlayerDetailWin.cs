namespace Vexal.UI;

/// <summary>Menu of actions for a player whose name was clicked. It opens beside the click and stays on the screen.</summary>
public class PlayerDetailWin : Window
{
    const int PrivateChat = FuncIds.Friends;
    const float FrameHeight = 90;

    UIRect m_ContainerDetail;
    Label m_PlayerTxt, m_PlayerLevelTxt;
    ScrollerController m_Controller;
    readonly List<PlayerDetails.DetailType> funcTypes = [];

    static FriendsModel Friends => FriendsModel.Instance;
    static FairyModel Guilds => FairyModel.Instance;
    static TeamModel Teams => TeamModel.Instance;
    static PlayerFairyData Guild => PlayerDatas.Instance.fairyData;
    static int TargetPlayerId => PlayerDetails.PlayerID;

    protected override void AddListeners()
    {
        if (m_Controller.IfAlive() is { } list)
            list.OnRefreshCell += (_, cell) => (cell as PlayerDetailCell)?.Display(funcTypes[cell.index]);
    }

    protected override void OnActived()
    {
        base.OnActived();
        ShowPlayerDetail();
    }

    void ShowPlayerDetail()
    {
        m_PlayerTxt.Write(UIHelper.FormatPlayerText(PlayerDetails.PlayerName));
        m_PlayerLevelTxt.SetActive(PlayerDetails.LV != 0);
        m_PlayerLevelTxt.Write(Language.Get("PlayerDetail_Level", PlayerDetails.LV));
        funcTypes.Clear();
        funcTypes.AddRange(GetActions().Order());
        if (m_Controller.IfAlive() is not { } list) return;
        list.Refresh();
        for (int i = 0; i < funcTypes.Count; i++) list.AddCell(ScrollerDataType.Normal, i, OnAction);
        list.Restart();
        int rows = funcTypes.Count;
        CheckPlayerDetailPosition(PlayerDetailCell.Height * rows + FrameHeight + list.m_Scorller.Spacing * (rows - 1));
    }

    /// <summary>Fits the height to the number of rows and keeps the menu on the screen.</summary>
    void CheckPlayerDetailPosition(float height)
    {
        if (m_ContainerDetail.IfAlive() is not { } menu || WindowCenter.Instance.uiRoot.tipsCanvas.IfAlive() is not { } canvas) return;
        height = Math.Min(height, canvas.Height);
        menu.SizeDelta = menu.SizeDelta with { Y = height };
        var (clickPosition, half) = (PlayerDetails.targetPos, new Vector2(canvas.Width, canvas.Height) / 2);
        // The menu opens to the left of the click and below it.
        menu.Anchored = new(Math.Clamp(clickPosition.X, menu.Width - half.X, half.X), Math.Clamp(clickPosition.Y, height - half.Y, half.Y));
    }

    static IEnumerable<PlayerDetails.DetailType> GetActions()
    {
        var type = PlayerDetails.openType;
        if (type == PlayerDetails.OpenType.Assist)
        {
            yield return PlayerDetails.DetailType.Kill;
            yield return PlayerDetails.DetailType.ApplyTeam;
            if (PlayerDetails.IsInTeam != 1) yield return PlayerDetails.DetailType.InviteTeam;
            yield break;
        }
        yield return PlayerDetails.DetailType.ViewEquip;
        yield return PlayerDetails.DetailType.LookFight;
        bool isOtherServer = PlayerDetails.IsCrossServerPlayer || CrossServerUtility.IsCrossServer();
        if (!isOtherServer)
        {
            bool isFriend = Friends.GetFirendInfo((uint)TargetPlayerId, GroupType.Friend) is not null,
                isBlacklisted = Friends.GetFirendInfo((uint)TargetPlayerId, GroupType.Balcklist) is not null;
            yield return PlayerDetails.IsInTeam == 1 ? PlayerDetails.DetailType.ApplyTeam : PlayerDetails.DetailType.InviteTeam;
            yield return isFriend ? PlayerDetails.DetailType.DeleteFriend : PlayerDetails.DetailType.AddFriend;
            yield return isBlacklisted ? PlayerDetails.DetailType.RemoveBlack : PlayerDetails.DetailType.AddBlack;
            if (!isBlacklisted && type != PlayerDetails.OpenType.Friend) yield return PlayerDetails.DetailType.PrivateChat;
        }
        if (type == PlayerDetails.OpenType.Fairy && Guild.GetMember(Guilds.presentChangeMember) is { } member
            && member.FamilyLV < Guild.mine?.FamilyLV)
        {
            if (Guild.IsCanFunc(PlayerFairyData.LimitFunc.CanJobTitle)) yield return PlayerDetails.DetailType.FairyLv;
            if (Guild.IsCanFunc(PlayerFairyData.LimitFunc.CanKick)) yield return PlayerDetails.DetailType.KickFairy;
        }
        if (type == PlayerDetails.OpenType.Default && !isOtherServer && Guild.HasFairy && Guild.IsCanFunc(PlayerFairyData.LimitFunc.CanCall)
            && Guild.GetMember(TargetPlayerId) is null)
            yield return PlayerDetails.DetailType.InviteFairy;
    }

    void OnAction(CellView cell)
    {
        var action = funcTypes[cell.index];
        CloseImmediately();
        RunAction(action);
    }

    static void RunAction(PlayerDetails.DetailType action)
    {
        var others = RoleParticularModel.Instance;
        switch (action)
        {
            case PlayerDetails.DetailType.PrivateChat: OpenPrivateChat(); break;
            case PlayerDetails.DetailType.ViewEquip:
                if (PlayerDetails.IsCrossServerPlayer) others.ViewCrossServerPlayerEquip(TargetPlayerId); else others.ViewRoleEquip(TargetPlayerId);
                break;
            case PlayerDetails.DetailType.LookFight:
                if (PlayerDetails.IsCrossServerPlayer) others.ViewCrossPlayerFightPower(TargetPlayerId);
                else others.ViewRoleFightPower(TargetPlayerId);
                break;
            case PlayerDetails.DetailType.AddFriend: Friends.OnClickAddFriend((uint)TargetPlayerId); break;
            case PlayerDetails.DetailType.DeleteFriend: Friends.OnClickDeleteFriend((uint)TargetPlayerId); break;
            case PlayerDetails.DetailType.AddBlack: Friends.OnClickAddBlack((uint)TargetPlayerId); break;
            case PlayerDetails.DetailType.RemoveBlack: Friends.OnClickRemoveBlack((uint)TargetPlayerId); break;
            case PlayerDetails.DetailType.FairyLv: MainScreenButton.OpenWindow("FairyDutyWin"); break;
            case PlayerDetails.DetailType.KickFairy: Guilds.SendKickFairy((uint)TargetPlayerId); break;
            case PlayerDetails.DetailType.InviteFairy: Guilds.SendInviteFairy(TargetPlayerId, PlayerDetails.PlayerName); break;
            case PlayerDetails.DetailType.InviteTeam: InviteToTeam(); break;
            case PlayerDetails.DetailType.ApplyTeam: ApplyTeam(); break;
            case PlayerDetails.DetailType.Kill: TargetPlayer(); break;
        }
    }

    static void OpenPrivateChat()
    {
        if (TargetPlayerId == 0) return;
        if (!FuncOpen.Instance.IsFuncOpen(PrivateChat)) { FuncOpen.Instance.ProcessorFuncErrorTip(PrivateChat); return; }
        Friends.SetPlayerShortInfo((uint)TargetPlayerId, PlayerDetails.PlayerName, (byte)PlayerDetails.Job, (ushort)PlayerDetails.LV,
            (ushort)PlayerDetails.RealmLV, (byte)PlayerDetails.OnlineType,
            PlayerDetails.openType == PlayerDetails.OpenType.Fairy);
        PlayerDetails.OnClickFunc(PlayerDetails.DetailType.PrivateChat);
    }

    /// <summary>
    /// An invitation founds a team, so none is sent to an offline player. Entries of a boss's damage ranking don't say whether the player is online.
    /// </summary>
    static void InviteToTeam()
    {
        if (PlayerDetails.openType != PlayerDetails.OpenType.Assist && PlayerDetails.OnlineType == 0)
            SysNotifyMgr.Instance.ShowTip("Friend_OffLine", UIHelper.FormatPlayerText(PlayerDetails.PlayerName));
        else Teams.RequestInviteJoinTeam(TargetPlayerId);
    }

    static void ApplyTeam() => Teams.ApplyLeavingOwnTeam(TargetPlayerId,
        isTeam: PlayerDetails.openType == PlayerDetails.OpenType.Assist && PlayerDetails.IsInTeam == 1);

    /// <summary>Targets the player, or the first member of his team who is nearby.</summary>
    static void TargetPlayer()
    {
        uint id = PlayerDetails.IsInTeam == 1 ? GAMgr.Instance.GetAll().OfType<GA_Player>()
            .FirstOrDefault(static one => one.ActorInfo.teamID == (uint)TargetPlayerId)?.ServerInstID ?? 0 : (uint)TargetPlayerId;
        if (id == 0 || GAMgr.Instance.GetBySID(id) is not GActorFight target || PlayerDatas.Instance.hero is not { } hero) return;
        (hero.LockTarget, hero.SelectTarget) = (target, target);
        GA_Hero.CallLockTargetChanged(id);
    }
}

/// <summary>One action of the menu.</summary>
public class PlayerDetailCell : CellView
{
    internal const float Height = 46;

    Label m_Text;
    public void Display(PlayerDetails.DetailType action) => m_Text.Write(Language.Get($"PlayerDetail_{action}"));
}
