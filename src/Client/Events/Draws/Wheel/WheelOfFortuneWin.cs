using System.Collections;

namespace Vexal.UI;

/// <summary>Window of the wheel of fortune. The pointer turns, not the wheel, so that the numbers stay upright.</summary>
public class WheelOfFortuneWin : Window
{
    const int TurnSound = 69, CountSound = 72, HighVipLevel = 10;

    /// <summary>In seconds: how long the number of diamonds counts up, and the minimum time between two turns.</summary>
    [Kept] float RollingTime = 1, Second = 1;
    RotatePointer m_RotatePointer;
    CheckDisplay m_CheckDisplay;
    OddsList m_Odds;
    Label m_Won, Money1_Text, m_Text_remainingTimes, m_Text_VIPuP, m_NeedMoney_Text, m_LotteryText, m_GO;
    TreeObject m_WonMark, m_RequiredConsumption, m_UIEffect_1;
    PressButton m_LotteryBtn, m_PromotionBtn;
    RotationTween m_RotationTween;
    TickBox m_Toggle;
    double sentAt;
    bool _isRotate;
    /// <summary>Diamonds won in the turn that is being shown. The model's value can be reset meanwhile by a new day or a reconnect.</summary>
    int wonDiamonds;

    static WheelOfFortuneModel Model => WheelOfFortuneModel.Instance;
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;
    static bool IsHighVip => Hero.VIPLv >= HighVipLevel;

    protected override void AddListeners()
    {
        m_LotteryBtn.AddListener(OnClickButton);
        m_PromotionBtn.AddListener(static () => OpenVipWindow(showsVipPage: !IsHighVip));
        ListenWhileOpen(Model, nameof(WheelOfFortuneModel.WheelOfFortuneUpdate), (Action<float>)OnResult);
        // A new day brings new turns.
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), ShowTurns);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), (Action<PlayerDataType>)(type =>
        {
            if (type == PlayerDataType.VIPLv) ShowTurns();
            // The diamonds arrive before the wheel has stopped, so the display is not updated during the animation.
            if (type == PlayerDataType.Gold && !_isRotate && !HasJustPaid) ShowDiamonds(Hero.diamond);
        }));
    }

    protected override void OnPreOpen()
    {
        m_CheckDisplay.Display(Model.AngleList);
        m_Odds.Show([
            .. Model.AngleList.GroupBy(static field => field.Diamonds).OrderByDescending(static some => some.Sum(static field => field.Share))
                .Select(static some => (Language.Get("Wheel_Holds", some.Key), $"{some.Sum(static field => field.Share) * 100:0.#}%")),
            .. OddsList.Read(Language.Get("DrawOdds_Wheel")),
        ]);
        m_NeedMoney_Text.Text = $"{Model.NeedJade}";
        ShowTurns();
        m_RotatePointer.SetAngle(Model.AngleSave);
        SetTurning(false);
        Clear();
        Model.MarkAsSeen();
    }

    /// <summary>If the player closes the window during a turn, the notice about his win is shown at once.</summary>
    protected override void OnPreClose()
    {
        StopRoutines();
        if (!_isRotate) return;
        SoundPlayer.Instance.StopUIAudio();
        Model.AnnounceWin(wonDiamonds);
    }

    void ShowDiamonds(long count) => Money1_Text.Text = $"{count}";

    void ShowTurns()
    {
        m_Text_remainingTimes.Text = Language.Get("Wheel_Left", Model.TurnsLeft);
        m_LotteryBtn.LooksDisabled = Model.TurnsLeft == 0;
        m_GO.Text = Language.Get(IsHighVip ? "Turntable_4" : "Turntable_3");
        var (rank, more) = WheelOfFortuneModel.NextVipLevel;
        m_Text_VIPuP.Text = IsHighVip || more == 0 ? ""
            : Language.Get("Turntable_1", rank, Language.Get(more == 2 ? "Turntable5" : $"Num_CHS_{more}"));
    }

    static void OpenVipWindow(bool showsVipPage) =>
        WindowJumpMgr.Instance.WindowJumpTo(showsVipPage ? JumpUIType.VipRechargeFunc4 : JumpUIType.VipRechargeFunc1);

    bool HasJustPaid => Clocks.Game - sentAt < Second;

    void OnClickButton()
    {
        if (Model.TurnsLeft == 0)
        {
            var (rank, more) = WheelOfFortuneModel.NextVipLevel;
            if (more == 0) SysNotifyMgr.Instance.ShowTip("BindJadeNoNum");
            else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("Turntable_2", rank, more),
                Language.Get("Turntable_3"), null, static isYes =>
            {
                if (isYes) OpenVipWindow(showsVipPage: true);
            });
            return;
        }
        // Prevents two quick presses from paying for two turns.
        if (!Diamonds.CanPay(Model.NeedJade) || HasJustPaid) return;
        sentAt = Clocks.Game;
        StopRoutines();
        Clear();
        Model.StartTheDraw();
    }

    void OnResult(float goal)
    {
        ShowTurns();
        StopRoutines();
        StartRoutine(Show(goal));
    }

    IEnumerator Show(float goal)
    {
        int field = Model.Lattice;
        wonDiamonds = Model.WonDiamonds;
        long oldDiamonds = Hero.diamond - wonDiamonds;
        Clear();
        ShowDiamonds(oldDiamonds);
        SetTurning(true);
        if (!m_Toggle.IsOn) SoundPlayer.Instance.PlayUIAudio(TurnSound);
        yield return m_RotatePointer.Spin(goal, () => m_Toggle.IsOn);
        SoundPlayer.Instance.StopUIAudio();
        SetTurning(false);
        (m_WonMark.Active, m_Won.Text) = (true, $"{wonDiamonds}");
        Model.AnnounceWin(wonDiamonds);
        yield return m_CheckDisplay.ShowSelected(field);
        SoundPlayer.Instance.PlayUIAudio(CountSound);
        m_UIEffect_1.Active = true;
        m_RotationTween.Play();
        for (float time = 0; time < RollingTime; time += Clocks.Step)
        {
            ShowDiamonds(oldDiamonds + (long)(wonDiamonds * time / RollingTime));
            yield return null;
        }
        StopCounting();
    }

    /// <summary>During a turn the button is disabled and the price hidden.</summary>
    void SetTurning(bool isTurning)
    {
        _isRotate = isTurning;
        m_LotteryBtn.SetInteractable(m_LotteryText, !isTurning);
        m_RequiredConsumption.Active = !isTurning;
    }

    void Clear()
    {
        m_CheckDisplay.CloseAll();
        m_WonMark.Active = m_UIEffect_1.Active = false;
        StopCounting();
    }

    void StopCounting()
    {
        m_RotationTween.Stop();
        Money1_Text.At.LocalAngles = default;
        ShowDiamonds(Hero.diamond);
    }
}
