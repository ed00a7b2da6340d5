using Vexal.UI;

/// <summary>Ways to revive: free at a safe place, or on the spot for a charm or for diamonds.</summary>
public partial class PlayerDeadModel
{
    /// <summary>Kinds of revival in the request.</summary>
    public const byte ReviveAtSafePlace = 0, ReviveForDiamonds = 2, ReviveForCharm = 3;
    public const int RevivalCharmItemId = 2107;

    /// <summary>Ask the player before a revival on the spot costs a charm or diamonds.</summary>
    bool isOpenPrompting = true;

    static int RevivalCharmCount => PackModel.Instance.GetItemCountByID(PackType.Item, RevivalCharmItemId);

    public bool IsRebornCoinsEnough() => RevivalCharmCount >= 1;
    public bool IsCanInplaceReborn(int price) => Hero.baseData.diamond >= price;

    /// <summary>Text for the auto-fight settings: the item or the diamonds that each automatic revival uses up.</summary>
    public string RevivalPriceNote => Language.Get("HangUp_RebornNote", ItemConfig.Get(RevivalCharmItemId)?.ItemName, rebornPrice);

    public void InpacleReborn()
    {
        if (!isOpenPrompting) { CheckInpacleReborn(); return; }
        string charm = ItemConfig.Get(RevivalCharmItemId)?.ItemName ?? "";
        string question = IsRebornCoinsEnough() ? Language.Get("PlayerReborn102", charm) : Language.Get("PlayerReborn108", rebornPrice);
        ConfirmCancel.IconConfirmCancel(Language.Get("Mail101"), question, RevivalCharmItemId, RevivalCharmCount, 1,
            IsRebornCoinsEnough() ? "" : Language.Get("PlayerReborn105", charm), 
            Language.Get("ConfirmCancel101", Language.Get("PayFor_Revivals")), OnPriceAnswered);
    }

    void OnPriceAnswered(bool confirmed, bool ticked)
    {
        if (!confirmed) return;
        // The question can only be turned off together with a confirmation.
        isOpenPrompting = !ticked;
        CheckInpacleReborn();
    }

    /// <summary>Other features ask their questions in the same dialog. These stay open.</summary>
    void ClosePriceQuestion()
    {
        if (ConfirmCancel.OnIconToggleConfirmAct == (Action<bool, bool>)OnPriceAnswered) WindowCenter.Instance.Close("IconConfirmWin");
    }

    public void CheckInpacleReborn()
    {
        // Only the server knows how many free revivals the hero has used today.
        bool free = VipModel.Instance.GetVipPrivilegeCnt(VipPrivilegeType.Undead) > 0;
        if (IsRebornCoinsEnough()) SendRebornQuest(ReviveForCharm);
        else if (free || IsCanInplaceReborn(rebornPrice)) SendRebornQuest(ReviveForDiamonds);
        else if (VersionConfig.Get().isBanShu) SysNotifyMgr.Instance.ShowTip("GoldErr");
        else WindowCenter.Instance.Open("RechargeTipWin");
    }

    /// <summary>The client doesn't wait for an answer. Callers that need to be sure send the request again.</summary>
    public void SendRebornQuest(byte kind) => GameNetSystem.Instance.SendInfo(new C0305_tagCCliectReborn { Type = kind });
}
