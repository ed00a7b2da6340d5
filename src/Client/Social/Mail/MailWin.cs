using Vexal.UI;

namespace Vexal.UI
{
    /// <summary>Window frame of the mails.</summary>
    public class MailFrameWin : OneLevelWin
    {
        protected override void AddListeners()
        {
            base.AddListeners();
            BindTabsToWindows();
        }
    }

    /// <summary>The list of mails, with the open mail beside it. The buttons claim or delete the open mail together with all selected ones.</summary>
    public class MailWin : Window
    {
        const int Done = 1;

        ScrollerController _mailCellCtrl;
        Label _senderMessagerText, _titleMessageText, _theTotalTitleText, _dateText, _countText;
        TreeObject _letter, _empty, _inside;
        CommonItemBaisc[] _reciveItems = [];
        TreeObject _goldBox, _drillBox, _fairyJadeBox;
        Label _goldText, _drillBoxeText, _fairyJadeBoxText;
        TickBox _allSelectToggle;
        PressButton _receiveBtn, _deleteBtn;

        string openMailId = "";
        /// <summary>Ids of the mails whose attachments are still to be claimed, one after the other.</summary>
        readonly Queue<string> claimQueue = [];

        static MailAllModel Model => MailAllModel.Instance;
        static List<MailInfo> mailModellist => Model.GetTimeOrderMaillist();
        MailInfo? _currentMailInfo => Model.GetMailInfo(openMailId);

        protected override void AddListeners()
        {
            _mailCellCtrl.OnRefreshCell += (_, cell) => ((MailCell)cell).Show(mailModellist[cell.index], openMailId, OnClickChooseToggle);
            _receiveBtn.AddListener(OnClickReceiveBtn);
            _deleteBtn.AddListener(OnClickDeleteBtn);
            RefreshAfterReconnect(StopClaiming);
        }

        protected override void OnActived()
        {
            base.OnActived();
            Model.GetNewMailEvent += CreateMailCell;
            Model.CallBackReceiveEvent += OnGetReceiveResult;
            Model.DeleteMailEvent += CreateMailCell;
            OpenMail(mailModellist.FirstOrDefault()?.GUID ?? "");
            CreateMailCell();
            _mailCellCtrl.JumpIndex(0);
        }

        protected override void OnPreClose()
        {
            Model.GetNewMailEvent -= CreateMailCell;
            Model.CallBackReceiveEvent -= OnGetReceiveResult;
            Model.DeleteMailEvent -= CreateMailCell;
            claimQueue.Clear();
        }

        void CreateMailCell()
        {
            // New mails move the open one down in the list. If it was deleted, the first one is opened. It is unread again if more items came.
            OpenMail(_currentMailInfo is null ? mailModellist.FirstOrDefault()?.GUID ?? "" : openMailId);
            _mailCellCtrl.Fill(mailModellist.Count, OnClickMailCell);
            _countText.Text = Language.Get("Mail_Count", mailModellist.Count);
            ShowMail();
        }

        void OnClickMailCell(CellView cell)
        {
            OpenMail(mailModellist[cell.index].GUID);
            _mailCellCtrl.m_Scorller.RefreshVisible();
            ShowMail();
        }

        /// <summary>Opens a mail, which marks it as read.</summary>
        void OpenMail(string guid)
        {
            openMailId = guid;
            if (_currentMailInfo is not { IsRead: 0 } mail) return;
            mail.IsRead = 1;
            Model.SendReadMailQuest(guid);
        }

        void ShowMail()
        {
            (_letter.Active, _empty.Active) = (_currentMailInfo is not null, _currentMailInfo is null);
            if (_currentMailInfo is { } mail)
            {
                Model.GetReciveMailContent(mail);
                (_senderMessagerText.Text, _titleMessageText.Text, _theTotalTitleText.Text) = (Model.mailSendPersonStr, Model.mailTitleStr,
                    Model.mailContentstr);
                _dateText.Text = MailCell.FormatDay(mail.mailGetTime, withTime: true);
                ShowAttachments(mail);
            }
            ChangeRightBtnUI();
        }

        void ShowAttachments(MailInfo mail)
        {
            _inside.Active = mail.HasAttachments;
            for (int i = 0; i < _reciveItems.Length; i++)
            {
                _reciveItems[i].SetActive(i < mail.Items.Length);
                if (i >= mail.Items.Length) continue;
                var item = mail.Items[i];
                _reciveItems[i].Init(new ItemCellModel((int)item.ItemID, count: (ulong)item.Count));
                _reciveItems[i].button.SetListener(() => ShowTip(item));
            }
            ShowMoney(_goldBox, _goldText, mail.Silver);
            ShowMoney(_drillBox, _drillBoxeText, mail.GoldPaper);
            ShowMoney(_fairyJadeBox, _fairyJadeBoxText, mail.Gold);
        }

        static void ShowMoney(TreeObject box, Label text, uint amount)
        {
            box.Active = amount > 0;
            text.Text = ItemLogicUtility.Instance.OnChangeCoinsUnit(amount);
        }

        /// <summary>A piece of equipment that can still be auctioned shows its own attributes instead of the general ones of the item.</summary>
        static void ShowTip(MailItemModel item)
        {
            int id = (int)item.ItemID;
            if (item.IsBind != 1 || !ItemLogicUtility.Instance.IsRealmEquip(id)) { ItemTipUtility.Show(id); return; }
            var data = ConfigParse.Analysis(item.UserData);
            ItemTipUtility.Show(new ItemTipUtility.ItemViewInfo
            {
                itemId = id, isAuctionEquip = true, legendProperty = ItemTipUtility.GetLegendProperty(id, data),
                score = ItemLogicUtility.Instance.GetEquipScore(id, data, true),
            });
        }

        void OnClickChooseToggle(MailInfo mail, bool on)
        {
            mail.isChoose = on;
            ChangeRightBtnUI();
        }

        void OnAllSelectToggle(bool on)
        {
            foreach (var mail in mailModellist) mail.isChoose = on;
            _mailCellCtrl.m_Scorller.RefreshVisible();
            ChangeRightBtnUI();
        }

        /// <summary>All selected mails and the open one.</summary>
        MailInfo[] SelectedMails => [.. mailModellist.Where(mail => mail.isChoose || mail.GUID == openMailId)];
        MailInfo[] MailsToDelete => [.. mailModellist.Where(mail => mail.ShouldDelete(mail.GUID == openMailId))];

        void ChangeRightBtnUI()
        {
            _receiveBtn.Interactable = claimQueue.Count == 0 && Array.Exists(SelectedMails, static mail => mail.HasAttachments);
            _deleteBtn.Interactable = MailsToDelete.Length > 0;
            // A new mail isn't selected.
            _allSelectToggle.Changed.RemoveAll();
            _allSelectToggle.IsOn = mailModellist.Count > 0 && mailModellist.TrueForAll(static mail => mail.isChoose);
            _allSelectToggle.Changed.Add(OnAllSelectToggle);
        }

        void OnClickReceiveBtn()
        {
            if (claimQueue.Count > 0) return;
            foreach (var mail in SelectedMails) if (mail.HasAttachments) claimQueue.Enqueue(mail.GUID);
            ReceiveAllChooseMail();
            ChangeRightBtnUI();
        }

        /// <summary>After a disconnect the server never answers open requests.</summary>
        void StopClaiming()
        {
            claimQueue.Clear();
            ChangeRightBtnUI();
        }

        void ReceiveAllChooseMail()
        {
            if (!claimQueue.TryPeek(out var guid)) { OnAllSelectToggle(false); return; }
            if (Model.GetMailInfo(guid) is not { } mail) { claimQueue.Dequeue(); ReceiveAllChooseMail(); }
            else if (HasRoom(mail)) GameNetSystem.Instance.SendInfo(new CA53B_tagCMRequestCompensation { GUID = guid });
            else StopClaiming();
        }

        /// <summary>Currencies, such as guild tokens, need no room.</summary>
        static bool HasRoom(MailInfo mail)
        {
            var slotsByPack = mail.Items.Select(static item => ItemConfig.Get((int)item.ItemID)).OfType<ItemConfig>()
                .Where(static row => !PlayerMainDate.Instance.GetCurrencyItemID.ContainsValue(row.ID))
                .GroupBy(static row => (PackType)GeneralDefine.GetPackTypeByItemType(row.Type));
            if (slotsByPack.FirstOrDefault(static one => GetFreeSlots(one.Key) < one.Count()) is not { } fullPack) return true;
            SysNotifyMgr.Instance.ShowTip("GeRen_qorth_676165", (int)fullPack.Key);
            return false;
        }

        /// <summary>Free slots in a pack. Runes and souls have packs of their own.</summary>
        static int GetFreeSlots(PackType type) => VirtualPackModel.Instance is var others && others.IsVirtualPack(type)
            ? others.GetPackRemainCount(type) : PackModel.Instance.GetSinglePack(type)?.GetEmptyGridCount() ?? int.MaxValue;

        void OnGetReceiveResult(string guid, int result)
        {
            if (result != Done)
            {
                StopClaiming();
                ServerTipDetails.DisplayNormalTip(Language.Get("Mail103"));
                return;
            }
            if (!claimQueue.TryPeek(out var next) || next != guid) return;
            claimQueue.Dequeue();
            ReceiveAllChooseMail();
        }

        /// <summary>
        /// The player confirms only once for all selected mails. The question counts those with attachments, because the open one may be empty.
        /// </summary>
        void OnClickDeleteBtn()
        {
            var batch = MailsToDelete;
            int withAttachments = batch.Count(static mail => mail.HasAttachments);
            if (withAttachments == 0) { DeleteAllChooseMail(batch); return; }
            ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"),
                batch.Length == 1 ? Language.Get("Mail102") : Language.Get("Mail_DeleteFull", withAttachments),
                Language.Get("Mail_Delete"), null, isYes => { if (isYes) DeleteAllChooseMail(batch); else OnAllSelectToggle(false); });
        }

        void DeleteAllChooseMail(MailInfo[] batch)
        {
            foreach (var mail in batch) Model.SendMailDelete(mail.GUID);
            OnAllSelectToggle(false);
        }
    }
}

/// <summary>A mail in the list.</summary>
public class MailCell : CellView
{
    TreeObject noReadIcon, readIcon, giftIcon, m_Chosen;
    TickBox chooseToggle;
    Label noticeText, senderText, dateText;

    static string TwoDigits(int number) => number.ToString("00");

    /// <summary>Recent days by name, earlier ones by date.</summary>
    internal static string FormatDay(DateTime time, bool withTime = false)
    {
        int days = (TimeUtility.ServerNow.Date - time.Date).Days;
        var day = days switch { 0 => Language.Get("Day_Today"), 1 => Language.Get("Day_Yesterday"),
            _ => $"{time.Year}-{TwoDigits(time.Month)}-{TwoDigits(time.Day)}" };
        return withTime ? $"{day}, {TwoDigits(time.Hour)}:{TwoDigits(time.Minute)}" : day;
    }

    public void Show(MailInfo mail, string openedMailId, Action<MailInfo, bool> onTick)
    {
        MailAllModel.Instance.GetReciveMailContent(mail);
        (noticeText.Text, senderText.Text, dateText.Text) = (MailAllModel.Instance.mailTitleStr, MailAllModel.Instance.mailSendPersonStr,
            FormatDay(mail.mailGetTime));
        bool read = mail.IsRead != 0;
        noReadIcon.Active = !read;
        readIcon.Active = read;
        giftIcon.Active = mail.HasAttachments;
        m_Chosen.Active = mail.GUID == openedMailId;
        noticeText.Colour = Theme.Colour(read ? "dim" : "paper");
        chooseToggle.Changed.RemoveAll();
        chooseToggle.IsOn = mail.isChoose;
        chooseToggle.Changed.Add(on => onTick(mail, on));
    }
}
