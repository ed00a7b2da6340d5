namespace Vexal.UI;

/// <summary>The list of members, invitations and dismissals, and the guild's name.</summary>
public partial class FairyModel
{
    const int SortByLevel = 1, SortByDuty = 2, SortByContribution = 3, SortByOnline = 4;
    const int EmptyNameError = 0, ForbiddenNameError = 1, RenameCheck = 2, MaxNameBytes = 33;

    public int sortType { get; set; } = SortByOnline;
    /// <summary>True for ascending order.</summary>
    public bool up { get; set; }
    public readonly List<PlayerFairyData.FairyMember> sortFairyMembers = [];
    /// <summary>Id of the member that the player has selected last.</summary>
    public int presentChangeMember { get; set; }
    /// <summary>True while the leader is distributing the rewards of the champion guild.</summary>
    public bool IsOnAllot { get; set; }

    /// <summary>Result of renaming the guild: 0 failed, 1 done, 2 and 3 forbidden name, 4 name taken.</summary>
    public event Action<int>? UpdateFairyChangeNameEvent;

    public void SendInviteFairy(int playerId, string playerName) =>
        Send(new C0F05_tagCAddFamilyPlayer { TagID = (uint)playerId, TagName = playerName });

    /// <summary>Asks the player before the member is removed. A member with an open bid in the guild auction can't be removed.</summary>
    public void SendKickFairy(uint playerId)
    {
        if (!AuctionModel.Instance.SatisfyQuitFairy((int)playerId)) { SysNotifyMgr.Instance.ShowTip("Paimai7"); return; }
        var name = Guild.GetMember((int)playerId)?.Name ?? "";
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("Guild_AskRemove", name),
            Language.Get("Team_SendAway"), null, isYes => { if (isYes) Send(new C0F09_tagCDeleteFamilyMember { MemberID = playerId }); });
    }

    /// <summary>A second click on the same column reverses the order.</summary>
    public void OnSort(int type)
    {
        (up, sortType) = (type == sortType && !up, type);
        sortFairyMembers.SortStably(Compare);
    }

    public int Compare(PlayerFairyData.FairyMember x, PlayerFairyData.FairyMember y)
    {
        int direction = up ? 1 : -1;
        int online = GetOnlineRank(x).CompareTo(GetOnlineRank(y)), offlineTime = x.Exattr2.CompareTo(y.Exattr2);
        int duty = x.FamilyLV.CompareTo(y.FamilyLV), level = x.LV.CompareTo(y.LV), contribution = x.FamilyActiveValue.CompareTo(y.FamilyActiveValue);
        return sortType switch
        {
            SortByLevel => FirstNonZero(level * direction, -online, offlineTime, -duty, -contribution),
            SortByDuty => FirstNonZero(duty * direction, -online, offlineTime, -level, -contribution),
            SortByContribution => FirstNonZero(contribution * direction, -online, offlineTime, -duty, -level),
            SortByOnline => FirstNonZero(online * direction, offlineTime * direction, -duty, -level, -contribution),
            _ => 0,
        };

        static int FirstNonZero(params ReadOnlySpan<int> results)
        {
            foreach (int result in results) if (result != 0) return result;
            return 0;
        }
    }

    /// <summary>For sorting: 2 online, 1 offline, 0 offline since a known time.</summary>
    static uint GetOnlineRank(PlayerFairyData.FairyMember member) => 2 - Math.Min(member.Exattr2, 2);

    /// <summary>The server limits the name in bytes, and some characters need several.</summary>
    internal static bool IsTooLong(string name) => GameNetPackBasic.StrEncoding.GetByteCount(name) > MaxNameBytes;

    public bool CheckFairyNameLimit(string name, out int errorCode)
    {
        errorCode = EmptyNameError;
        if (string.IsNullOrEmpty(name)) return false;
        if (!DirtyWordConfig.IsDirtWord(name) && !UIHelper.HasSpecialCharac(name) && !DirtyNameConfig.IsDirtName(name)) return true;
        errorCode = ForbiddenNameError;
        return false;
    }

    public void ShowFairyNameErrorTip(int errorCode)
    {
        if (errorCode == ForbiddenNameError) SysNotifyMgr.Instance.ShowTip("FamilyNameChangeUnlegal");
        else if (errorCode == EmptyNameError) SysNotifyMgr.Instance.ShowTip("FamilyNameChangeNoNull");
    }

    /// <param name="itemIndex">Slot of the rename card in the bag.</param>
    public void SendChangeFairyName(string name, int itemIndex)
    {
        if (Guild is not { fairy: { } guild, mine: { } mine }) return;
        LanguageVerify.Instance.VerifyFairy(name, RenameCheck, guild.FamilyName, mine.FamilyLV, (_, allowed) =>
            Send(new CA611_tagCMRenameFamily { NewName = allowed, ItemIndex = (byte)itemIndex }));
    }

    public void UpdateFairyChangeName(H0F07_tagFamilyRenameResult result) => Signals.RaiseEach(UpdateFairyChangeNameEvent, result.Reasult);
}
