namespace Vexal.UI;

/// <summary>Page with the quiet hours and the reminders that the player wants to get.</summary>
public class PrivateSetWin : Window
{
    const int Start = 1, End = 2;

    ScrollerController? activityPushCtrl;
    PressButton? startHourBtn, startMinuteBtn, endHourBtn, endMinuteBtn;
    Label? startHourText, startMinuteText, endHourText, endMinuteText, vipLvText, conditionText;
    PushSwitchBtn?[] pushBtnlist = [];
    List<int> openDailylist = [];

    static SetPrivateModel Model => SetPrivateModel.Instance;

    protected override void AddListeners()
    {
        foreach (var button in (PressButton?[])[startHourBtn, startMinuteBtn])
            button.AddListener(static () => ChooseTime(Start, Model.startHour, Model.startMinute));
        foreach (var button in (PressButton?[])[endHourBtn, endMinuteBtn])
            button.AddListener(static () => ChooseTime(End, Model.endHour, Model.endMinute));
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type == PlayerDataType.VIPLv) Show(); });
        if (activityPushCtrl.IfAlive() is { } list)
            list.OnRefreshCell += (_, cell) => (cell as ActivityPushCell)?.SetModel(openDailylist[cell.index]);
    }

    static void ChooseTime(int type, int hour, int minute)
    {
        if (SetPrivateModel.IsVip) SetFreeTimeWin.SetTitleName(type, hour, minute);
        else PushSwitchBtn.ShowVipOnlyTip();
    }

    protected override void OnActived()
    {
        base.OnActived();
        Show();
        Model.RefreshFreeTimeAct -= ShowHours;
        Model.RefreshFreeTimeAct += ShowHours;
    }

    void Show()
    {
        openDailylist = Model.GetOpenDailyIdlist(false);
        if (activityPushCtrl.IfAlive() is { } list)
        {
            list.Refresh();
            for (int i = 0; i < openDailylist.Count; i++) list.AddCell(ScrollerDataType.Header, i);
            list.Restart();
        }
        ShowHours();
        for (int i = 0; i < pushBtnlist.Length; i++) pushBtnlist[i].IfAlive()?.SetInit(i, Model.GetSwitchStateByIndex(i));
        bool isVip = SetPrivateModel.IsVip;
        vipLvText.SetActive(isVip);
        conditionText.SetActive(!isVip);
        vipLvText.Write(PlayerDatas.Instance.baseData.VIPLv is > 0 and var rank ? Language.Get("Push_Vip", rank) : Language.Get("Push_VipTrial"));
    }

    protected override void OnPreClose() => Model.RefreshFreeTimeAct -= ShowHours;

    void ShowHours()
    {
        startHourText.Write($"{Model.startHour:00}");
        startMinuteText.Write($"{Model.startMinute:00}");
        endHourText.Write($"{Model.endHour:00}");
        endMinuteText.Write($"{Model.endMinute:00}");
    }
}

/// <summary>Switch for one reminder.</summary>
public class PushSwitchBtn : Component
{
    OnOffToggle? toggle => Owner.Get<OnOffToggle>();
    int switchIndex;

    static SetPrivateModel Model => SetPrivateModel.Instance;
    internal bool isOn => toggle?.isOn == true;

    public void SetInit(int index, bool isOpen)
    {
        switchIndex = index;
        RefreshSwitchUI(isOpen);
        if (index < Model.hangUpPushlist.Count) SetListener(OnClickVip);
    }

    public void RefreshSwitchUI(bool isOpen) { if (toggle is { } shown) shown.isOn = isOpen; }

    internal void SetListener(Action action)
    {
        toggle?.RemoveAllListeners();
        toggle?.AddListener(action);
    }

    /// <summary>Everybody can turn the reminder off, but only VIPs can turn it on.</summary>
    void OnClickVip()
    {
        if (!isOn && !SetPrivateModel.IsVip) { ShowVipOnlyTip(); return; }
        RefreshSwitchUI(!isOn);
        Model.RefreshPushSet(switchIndex, isOn);
    }

    internal static void ShowVipOnlyTip() => ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("SetUpPrivate101"));
}

/// <summary>An activity with its opening hours and the switch for its reminder.</summary>
public class ActivityPushCell : CellView
{
    Label? nameText, weekDayText, timeText;
    PushSwitchBtn? pushBtn;
    Picture? bgObj;

    static SetPrivateModel Model => SetPrivateModel.Instance;

    public void SetModel(int dailyId)
    {
        Model.GetDailyInfoById(dailyId, out var title, out var week, out var times);
        nameText.Write(title);
        weekDayText.Write(week);
        timeText.Write(string.Join(",\n", times));
        bgObj.SetActive(index % 2 == 0);
        int switchIndex = Model.GetSwitchIndexById(dailyId);
        pushBtn.IfAlive()?.SetInit(switchIndex, Model.GetSwitchStateByIndex(switchIndex));
        pushBtn.IfAlive()?.SetListener(() => Toggle(switchIndex, dailyId));
    }

    void Toggle(int switchIndex, int dailyId)
    {
        bool on = !pushBtn!.isOn;
        pushBtn.RefreshSwitchUI(on);
        Model.RefreshPushSet(switchIndex, on);
        if (on) Model.AddActivityPush(dailyId); else Model.RemoveActivityPush(dailyId);
    }
}
