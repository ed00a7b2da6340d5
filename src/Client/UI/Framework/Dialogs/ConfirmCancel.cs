namespace Vexal.UI;

/// <summary>
/// Opens the common dialogs. Each dialog copies its texts and callback when it opens, so that a later question can't get the answer to an earlier
/// one.
/// </summary>
public static partial class ConfirmCancel
{
    public static Action<bool>? OnPopConfirmClickEvent;
    public static Action? OnPopSingleConfirmEvent;
    public static string popConfirmTitle { get; set; } = "";
    public static string popConfirmInfo { get; set; } = "";
    public static bool IsSingleConfirm { get; set; }
    /// <summary>True for a message, and for a question whose answer costs nothing and can't be regretted. The Enter key may confirm these.</summary>
    internal static bool IsHarmless { get; private set; }
    public static string? OKName { get; set; }
    public static string? CancelName { get; set; }

    public static string generalTitle = "", generalContent = "";
    public static string toggleContent { get; set; } = "";
    public static bool toggleOpenState { get; set; }
    public static Action<bool, bool>? OnToggleConfirmEvent;
    public static Action<bool>? OnToggleSingleConfirmEvent;

    public static string iconTitle = "", iconTopInfo = "", iconBottomInfo = "";
    public static int iconItemId, iconNeedCnt, iconHaveCnt;
    public static string iconToggleText { get; set; } = "";
    public static Action<bool, bool>? OnIconToggleConfirmAct;

    public static Action<bool>? OnFairyLeagueGuideEvent;

    public static string generalItemTip = "";
    public static int generalItemId, generalItemCnt;
    public static Action? ItemConfirmEvent;

    public static void ShowPopConfirm(string title, string info, Action<bool>? func) =>
        AskQuestion("PopConfirmWin", title, info, func, null, isSingle: false);
    public static void ShowPopConfirm(string title, string info, Action? func = null) =>
        AskQuestion("PopConfirmWin", title, info, null, func, isSingle: true);
    public static void ShowPopConfirm(string title, string info, string? okName, string? cancelName, Action<bool>? func) =>
        AskQuestion("PopConfirmWin", title, info, func, null, isSingle: false, okName, cancelName);
    /// <summary>Asks a question whose answer costs nothing and can't be regretted.</summary>
    internal static void AskHarmless(string title, string info, Action<bool> func) =>
        AskQuestion("PopConfirmWin", title, info, func, null, isSingle: false, isHarmless: true);
    /// <summary>Asks before the hero leaves a fight or a dungeon.</summary>
    internal static void AskToLeave(string question, Action leave) =>
        ShowPopConfirm(Language.Get("Mail101"), question, Language.Get("Sign_Leave"), Language.Get("ExitGame_Stay"), isYes => { if (isYes) leave(); });
    public static void ShowRealmPopConfirm(string title, string info, string okName, Action? func = null) =>
        AskQuestion("RealmPopConfirmWin", title, info, null, func, isSingle: true, okName);
    public static void ShowRuneTowerPopConfirm(string title, string info, Action<bool>? func) =>
        AskQuestion("RuneTowerConfirmWin", title, info, func, null, isSingle: false, Language.Get("DemonDungeonChallengeNext"),
            Language.Get("RuneTower_Leave"));
    public static void CancelAuctionPopConfirm(string title, string info, Action<bool>? func) =>
        AskQuestion("CancelAuctionConfirmWin", title, info, func, null, isSingle: false);

    /// <summary>Closes a question whose answer no longer matters. Another question that the dialog shows meanwhile stays.</summary>
    public static void Withdraw(Action<bool>? func)
    {
        if (func is not null && WindowCenter.Instance.Get("PopConfirmWin").IfAlive() is PopConfirmWin dialog && dialog.Asks(func)) dialog.CloseClick();
    }

    /// <param name="okName">Text of the button; null for the usual one. The same is true for <paramref name="cancelName"/>.</param>
    static void AskQuestion(string window, string title, string info, Action<bool>? onAnswer, Action? onConfirmed, bool isSingle,
        string? okName = null, string? cancelName = null, bool isHarmless = false)
    {
        popConfirmTitle = title;
        popConfirmInfo = info;
        OnPopConfirmClickEvent = onAnswer;
        OnPopSingleConfirmEvent = onConfirmed;
        IsSingleConfirm = isSingle;
        IsHarmless = isSingle || isHarmless;
        OKName = okName;
        CancelName = cancelName;
        Open(window);
    }

    public static void ToggleConfirmCancel(string title, string content, string toggleTxt, Action<bool, bool>? func, bool _toggle = false) =>
        AskWithToggle(title, content, toggleTxt, func, null, _toggle);
    public static void ToggleConfirmCancel(string title, string content, string toggleTxt, Action<bool>? func, bool _toggle = false) =>
        AskWithToggle(title, content, toggleTxt, null, func, _toggle);

    static void AskWithToggle(string title, string content, string toggleTxt, Action<bool, bool>? onAnswer, Action<bool>? onConfirmed, bool toggle)
    {
        generalTitle = title;
        generalContent = content;
        toggleContent = toggleTxt;
        toggleOpenState = toggle;
        (OnToggleConfirmEvent, OnToggleSingleConfirmEvent) = (onAnswer, onConfirmed);
        Open("ToggleConfirmWin");
    }

    public static void IconConfirmCancel(string title, string topInfo, int id, int haveCnt, int needCnt, string bottomInfo, string toggleTxt,
        Action<bool, bool>? func)
    {
        iconTitle = title;
        iconTopInfo = topInfo;
        iconItemId = id;
        iconHaveCnt = haveCnt;
        iconNeedCnt = needCnt;
        (iconBottomInfo, iconToggleText, OnIconToggleConfirmAct) = (bottomInfo, toggleTxt, func);
        Open("IconConfirmWin");
    }

    [PublicApi] public static void ShowFairyLeagueGuide(Action<bool>? func = null)
    {
        OnFairyLeagueGuideEvent = func;
        Open("FairyLeagueGuideSelectWin");
    }

    public static void ShowItemConfirm(string info, int _itemId, int _itemCnt, Action? func)
    {
        generalItemTip = info;
        generalItemId = _itemId;
        generalItemCnt = _itemCnt;
        ItemConfirmEvent = func;
        Open("ItemConfirmWin");
    }

    /// <summary>Opens the dialog. If it is open already, it shows the new question.</summary>
    static void Open(string window)
    {
        if (WindowCenter.Instance.IsOpen(window) && WindowCenter.Instance.Get(window) is IQuestionDialog dialog) dialog.ReadQuestion();
        // Called even if the dialog is open, because it may already be closing in this frame.
        WindowCenter.Instance.Open(window);
    }
}

/// <summary>A dialog that shows a question set in <see cref="ConfirmCancel"/>.</summary>
interface IQuestionDialog
{
    void ReadQuestion();
}
