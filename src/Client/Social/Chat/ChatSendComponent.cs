using System.Collections;

namespace Vexal.UI;

/// <summary>The input field of the chat, with buttons for emoticons, items and voice messages.</summary>
public class ChatSendComponent : Component
{
    const int ChatFunction = FuncIds.Chat;
    const double MinSendInterval = 1.5;
    /// <summary>Seconds after which a message that hasn't come back counts as lost. The player can then send it again.</summary>
    const double MaxSecondsUnderWay = 5;
    const string ExtrasWindow = "ChatExtentWin";

    static ChatSpamDetector? spam;

    PressButton m_SendBtn, m_ExtentBtn;
    TextEntry m_ChatInput;
    TreeObject m_Preview;
    /// <summary>Number of letters in the message, and the limit.</summary>
    Label m_Length;
    /// <summary>Preview of the text, because emoticons are typed as codes.</summary>
    RichText m_ChatValueDisplay;
    VoiceRecorder m_VoiceRecorder;

    readonly ChatRateLimit rateLimit = new();
    double lastSentAt = double.NegativeInfinity;
    /// <summary>The typed message that the server has not sent back yet; empty if there is none. It stays in the input field until then.</summary>
    string sentText = "";

    static ChatCtrl Chat => ChatCtrl.Inst;
    static ChatCenter Center => ChatCenter.Instance;
    static ChatSpamDetector Spam => spam ??= new(Center.banCheckSecond, Center.repeatCountLimit, Center.maliceCheckCount, Center.maliceLimitCount);

    public PressButton sendBtn => m_SendBtn;

    protected override void OnCreated()
    {
        // A message may come back after the player has closed the chat.
        ChatCtrl.OnRefreshSelf += OnOwnMessage;
        SysNotifyMgr.Instance.sysNotifyEvent += OnNotice;
        m_SendBtn.AddListener(OnChatSend);
        m_VoiceRecorder.CanRecord = static () =>
            FuncOpen.Instance.IsFuncOpen(ChatFunction) && Chat.presentChatType != ChatInfoType.Trumpet
            && (Chat.presentChatType != ChatInfoType.Friend || Chat.PteChatID != 0);
        m_VoiceRecorder.voiceRecordSuccessEvent += static samples => Center.SetVoice(Chat.presentChatType, Chat.PteChatID, samples);
        m_ChatInput.Entered.Add(OnChatSend);
        // The text field takes the key, so the window would only close with a second press.
        m_ChatInput.Cancelled.Add(WindowCenter.Instance.GoBack);
        m_ChatInput.Changed.Add(OnChatValueChange);
        m_ChatInput.Filter = static (_, _, typed) => char.IsSurrogate(typed) ? '\0' : typed;
        m_ExtentBtn.AddListener(() =>
        {
            if (WindowCenter.Instance.IsOpen(ExtrasWindow)) WindowCenter.Instance.Close(ExtrasWindow);
            else WindowCenter.Instance.Open(ExtrasWindow);
        });
    }

    protected override void OnEnabled()
    {
        m_ChatInput.Limit = Center.chatCharacterLimit;
        ShowLength();
        Center.UpdateChatValueEvent += UpdateChatValueEvent;
        Center.UpdateChatType += UpdateChatType;
        UpdateChatType();
    }

    protected override void OnDisabled()
    {
        Center.UpdateChatValueEvent -= UpdateChatValueEvent;
        Center.UpdateChatType -= UpdateChatType;
        if (WindowCenter.Instance.IsOpen(ExtrasWindow)) WindowCenter.Instance.Close(ExtrasWindow);
    }

    protected override void OnDestroyed()
    {
        ChatCtrl.OnRefreshSelf -= OnOwnMessage;
        if (SysNotifyMgr.IsValid()) SysNotifyMgr.Instance.sysNotifyEvent -= OnNotice;
    }

    protected override void OnStep() { if (Input.Down(Key.Enter) && WindowCenter.Instance.CanUseKeys()) m_ChatInput.Focus(); }

    /// <summary>Puts the cursor at the end of the text.</summary>
    public void Focus()
    {
        m_ChatInput.Focus();
        m_ChatInput.CaretIndex = m_ChatInput.Text.Length;
    }

    void UpdateChatType() => m_ChatInput.Hint!.Text = Language.Get(Chat.presentChatType == ChatInfoType.Trumpet ? "L1012" : "L1111");

    void UpdateChatValueEvent(string text, bool add, bool force) => m_ChatInput.Text = add ? m_ChatInput.Text + text : text;

    /// <summary>
    /// The hero's message has come back from the server, so its text is removed. Voice messages and invitations come back, too, but the player may
    /// be typing meanwhile.
    /// </summary>
    void OnOwnMessage(ChatData? line)
    {
        if (sentText == "" || line is not ChatUeseData message || message.player != PlayerDatas.Instance.PlayerId) return;
        if (m_ChatInput.Text.StartsWith(sentText, StringComparison.Ordinal)) m_ChatInput.Text = m_ChatInput.Text[sentText.Length..];
        sentText = "";
        if (m_ChatInput.Text == "") Chat.itemPlaceList.Clear();
    }

    /// <summary>The partner is offline, so the message won't come back. The player can send its text to somebody else at once.</summary>
    void OnNotice(string key, List<object?> values) { if (key == "Friend_OffLine") sentText = ""; }

    void OnChatSend()
    {
        var (channel, text) = (Chat.presentChatType, m_ChatInput.Text);
        m_ChatInput.Focus();
        if (!FuncOpen.Instance.IsFuncOpen(ChatFunction)) { FuncOpen.Instance.ProcessorFuncErrorTip(ChatFunction); return; }
        if (channel == ChatInfoType.CrossServer && !FuncOpen.Instance.IsFuncOpen(ChatWin.CrossServerChatFunction))
        {
            SysNotifyMgr.Instance.ShowTip("CrossServerHint", FuncOpen.Instance.GetLimitLv(ChatWin.CrossServerChatFunction));
            return;
        }
        ChatExtraData? extra = null;
        if (channel == ChatInfoType.Trumpet && !FindLoudspeaker(out extra)) return;
        // The last message is still in the field until it comes back. It must not go out again, perhaps to another partner.
        if (Clocks.ExactReal - lastSentAt < MaxSecondsUnderWay && text.StartsWith(sentText, StringComparison.Ordinal)) text = text[sentText.Length..];
        if (text == "" || Clocks.ExactReal - lastSentAt < MinSendInterval) return;
        if (rateLimit.CheckChatCD(Clocks.ExactReal)) { SysNotifyMgr.Instance.ShowTip("OnChatCD", ChatRateLimit.PauseSeconds); return; }
        if (!Center.clientBanned) CheckSpam(text);
        lastSentAt = Clocks.ExactReal;
        // Without a partner nothing is sent. The player can choose one and press Enter again.
        sentText = channel == ChatInfoType.Friend && Chat.PteChatID == 0 ? "" : m_ChatInput.Text;
        Chat.SendChatInfo(channel, text, extra);
    }

    static bool FindLoudspeaker(out ChatExtraData? extra)
    {
        extra = null;
        if (Center.IsChatBanned || Center.clientBanned) return false;
        if (PackModel.Instance.GetSinglePack(PackType.Item)?.GetItemsById(Center.bugleItem, true) is [var horn, ..])
        {
            extra = new(horn.gridIndex);
            return true;
        }
        ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("NoTrumpet"),
            static () => WindowJumpMgr.Instance.WindowJumpTo(StoreLinks.FindItem(Center.bugleItem) ?? JumpUIType.StoreFunc2));
        return false;
    }

    static void CheckSpam(string text)
    {
        var now = TimeUtility.ServerNow;
        bool isRepeated = Spam.CheckRepeatContent(text, Chat.IsAssitChat(text, true) != 0, now), isSingleCharSpam = Spam.CheckMaliceChat(text, now);
        if (isRepeated || isSingleCharSpam) VexalGame.Instance.StartRoutine(Ban());

        // The ban starts one frame later, so that the current message is still sent.
        static IEnumerator Ban()
        {
            yield return null;
            Center.ChatClientBan();
        }
    }

    void OnChatValueChange(string text)
    {
        // The field accepts no more letters. Without the notice players who type quickly would send half a sentence.
        if (text.Length >= Center.chatCharacterLimit && Center.chatInputLength < Center.chatCharacterLimit)
            ServerTipDetails.DisplayNormalTip(Language.Get("L1014"));
        Center.chatInputLength = text.Length;
        ShowLength();
        m_Preview.Active = ImgAnalysis.FaceRegex.IsMatch(text);
        if (m_Preview.Active) m_ChatValueDisplay.Text = Texts.EscapeTemplate(ChatCtrl.EscapeMarkup(text));
        string[] names = [.. HrefAnalysis.EquipRegex.Matches(text).Select(static name => name.Groups[1].Value)];
        if (names.Length == 0)
        {
            Center.recentlyChat = null;
            Chat.itemPlaceList.Clear();
        }
        else if (Center.recentlyChat is { } resentMessage) RemoveUnnamed(resentMessage.itemIndexs, at => resentMessage.itemNames[at], names);
        else if (Chat.itemPlaceList.Count != names.Length) RemoveUnnamed(Chat.itemPlaceList, static item => item.config?.ItemName ?? "", names);
    }

    void ShowLength()
    {
        int length = m_ChatInput.Text.Length, limit = Center.chatCharacterLimit;
        m_Length.Text = length < limit ? $"{length} / {limit}" : UIHelper.AppendColor(TextColType.Red, $"{length} / {limit}");
    }

    /// <summary>Removes picked items whose names the player has deleted from the text. It may contain other words in brackets.</summary>
    internal static void RemoveUnnamed<T>(List<T> picked, Func<T, string> nameOf, string[] names)
    {
        int next = 0;
        for (int at = 0; at < picked.Count;)
        {
            int found = Array.IndexOf(names, nameOf(picked[at]), next);
            if (found < 0) picked.RemoveAt(at); else (at, next) = (at + 1, found + 1);
        }
    }
}
