using System.Collections;

namespace Vexal.UI;

/// <summary>The wheel stands still and its pointer turns, so that every number stays upright.</summary>
public class WheelOfFortuneWin : Window
{
    const int Turning = 69, Counting = 72, Rounds = 6, HighRank = 10;
    const float Round = 360, Lasts = 5, Shown = 1, CountTime = 1, Guard = 1;

    WheelPlace[] m_Places = [];
    Box m_Pointer;
    OddsList m_Odds;
    Label m_Won, m_Diamonds, m_Left, m_More, m_Price, m_Go;
    TreeObject m_Joy, m_WonMark;
    PressButton m_LotteryBtn, m_PromotionBtn;
    TickBox m_Toggle;
    float angle;
    double sentAt;
    bool isTurning;

    static WheelOfFortuneModel Model => ModelCenter.Instance.GetModel<WheelOfFortuneModel>();
    static PlayerBaseData Hero => PlayerDatas.Instance.baseData;

    protected override void AddListeners()
    {
        m_LotteryBtn.AddListener(OnClickButton);
        m_PromotionBtn.AddListener(static () => LookAtRanks(Hero.VIPLv < HighRank));
        WhileOpen(Model, nameof(WheelOfFortuneModel.WheelOfFortuneUpdate), (Action<float>)OnResult);
        WhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent), (Action<PlayerDataType>)(type =>
        {
            if (type == PlayerDataType.VIPLv) ShowTurns();
            // What he has won is there before the wheel stops.
            if (type == PlayerDataType.Gold && !isTurning && !HasJustPaid) ShowDiamonds(Hero.diamond);
        }));
    }

    protected override void OnPreOpen()
    {
        for (int i = 0; i < m_Places.Length; i++)
        {
            m_Places[i].SetActive(i < Model.Fields.Length);
            if (i < Model.Fields.Length) m_Places[i].Display(Model.Fields[i]);
        }
        m_Odds.Show([
            .. Model.Fields.GroupBy(static field => field.Holds).OrderByDescending(static some => some.Sum(static field => field.Share))
                .Select(static some => (Language.Get("Wheel_Holds", some.Key), $"{some.Sum(static field => field.Share) * 100:0.#}%")),
            .. OddsList.Read(Language.Get("DrawOdds_Wheel")),
        ]);
        m_Price.Text = $"{Model.NeedJade}";
        ShowDiamonds(Hero.diamond);
        ShowTurns();
        Rest(Model.AngleSave);
        Light(0);
        Model.See();
    }

    protected override void OnPreClose()
    {
        StopRoutines();
        if (isTurning) SoundPlayer.Instance.StopUIAudio();
    }

    void ShowDiamonds(long count) => m_Diamonds.Text = $"{count}";

    void ShowTurns()
    {
        m_Left.Text = Language.Get("Wheel_Left", Model.TurnsLeft);
        var vip = ModelCenter.Instance.GetModel<VipModel>();
        int now = vip.GetVipPrivilegeCnt(VipPrivilegeType.BindJadeWheel), rank = vip.GetPrivilegeVipLv(VipPrivilegeType.BindJadeWheel, now);
        m_More.Text = rank < 0 ? "" : Language.Get("Turntable_1", rank, VipPrivilegeConfig.GetVipPrivilegeData(VipPrivilegeType.BindJadeWheel, rank));
    }

    static void LookAtRanks(bool atMine) =>
        WindowJumpMgr.Instance.WindowJumpTo(atMine ? JumpUIType.VipRechargeFunc4 : JumpUIType.VipRechargeFunc1);

    bool HasJustPaid => Clocks.Game - sentAt < Guard;

    void OnClickButton()
    {
        if (Model.TurnsLeft == 0)
        {
            if (Hero.VIPLv >= HighRank) SysNotifyMgr.Instance.ShowTip("BindJadeNoNum");
            else ConfirmCancel.ShowPopConfirm(Language.Get("Mail101"), Language.Get("Turntable_2"), static isYes =>
            {
                if (isYes) LookAtRanks(atMine: true);
            });
            return;
        }
        // Two quick presses must not pay for two turns.
        if (!Diamonds.Cover(Model.NeedJade) || HasJustPaid) return;
        sentAt = Clocks.Game;
        StopRoutines();
        Light(0);
        ShowDiamonds(Hero.diamond);
        Model.StartTheDraw();
    }

    void OnResult(float goal)
    {
        ShowTurns();
        StopRoutines();
        StartRoutine(Turn(goal));
    }

    IEnumerator Turn(float goal)
    {
        isTurning = true;
        long before = Hero.diamond - Model.Won;
        ShowDiamonds(before);
        m_LotteryBtn.SetInteractable(m_Go, false);
        if (!m_Toggle.On) SoundPlayer.Instance.PlayUIAudio(Turning);
        float from = angle, way = Rounds * Round + (goal - from + Round) % Round;
        for (float time = 0; time < Lasts && !m_Toggle.On; time += Clocks.Step)
        {
            Point(from + way * (1 - MathF.Pow(1 - time / Lasts, 3)));
            yield return null;
        }
        SoundPlayer.Instance.StopUIAudio();
        Rest(goal);
        Light(Model.Lattice);
        Model.Tell();
        yield return Waits.Seconds(Shown);
        SoundPlayer.Instance.PlayUIAudio(Counting);
        for (float time = 0; time < CountTime; time += Clocks.Step)
        {
            ShowDiamonds(before + (long)(Model.Won * time / CountTime));
            yield return null;
        }
        ShowDiamonds(Hero.diamond);
    }

    void Rest(float goal)
    {
        isTurning = false;
        m_LotteryBtn.SetInteractable(m_Go, true);
        Point(goal);
    }

    void Point(float to)
    {
        angle = to % Round;
        m_Pointer.At.LocalAngles = new(0, 0, -angle);
    }

    /// <summary>The field that has won; 0 for none.</summary>
    void Light(int place)
    {
        for (int i = 0; i < m_Places.Length; i++) m_Places[i].Light(i == place - 1);
        m_WonMark.Active = m_Joy.Active = place > 0;
        m_Won.Text = $"{Model.Won}";
    }
}

/// <summary>A field. What is too narrow for its number has it outside the rim.</summary>
public class WheelPlace : Component
{
    const float Within = 126, Outside = 215, Narrow = 24;

    Picture m_Ground, m_Lit, m_Sign;
    Box m_Mark;
    Label m_Holds;

    public void Display(WheelField field)
    {
        foreach (var part in new[] { m_Ground, m_Lit })
        {
            part.At.LocalAngles = new(0, 0, -field.Start);
            part.Fill = field.Share;
        }
        bool isNarrow = field.End - field.Start < Narrow;
        float way = field.Middle * MathF.PI / 180, far = isNarrow ? Outside : Within;
        m_Mark.At.LocalPosition = new(MathF.Sin(way) * far, MathF.Cos(way) * far, 0);
        m_Sign.SetActive(!isNarrow);
        m_Holds.Text = $"{field.Holds}";
    }

    internal void Light(bool on) => m_Lit.SetActive(on);
}
