namespace Vexal.UI;

// Strengthening once, and again and again.
public partial class EquipStrengthWin
{
    const float WaitTime = 0.25f, customPowerUpDelay = 0.5f;

    bool m_IsAutomaticBool;
    float Times, customDelayTime;
    ulong recordFightPower;
    /// <summary>The next step may take a thing that the player does not want to give: nobody asks for it before he has seen this one.</summary>
    readonly RisingPrice stepPrice = new();

    /// <summary>While it runs gains of power are gathered; the player reads their sum at the end.</summary>
    public bool IsAutomaticBool
    {
        get => m_IsAutomaticBool;
        set
        {
            if (m_IsAutomaticBool == value) return;
            m_IsAutomaticBool = value;
            if (value) recordFightPower = PlayerDatas.Instance.baseData.FightPoint;
            else
            {
                customDelayTime = Clocks.Game;
                Clock.AlarmAfter(customPowerUpDelay, TellGain);
            }
        }
    }

    void TellGain()
    {
        ulong now = PlayerDatas.Instance.baseData.FightPoint;
        if (now > recordFightPower) PlayerMainDate.Instance.CustomPowerUp((int)(now - recordFightPower));
        recordFightPower = now;
    }

    bool HoldsPower() => IsAutomaticBool || customDelayTime > 0 && Clocks.Game - customDelayTime < customPowerUpDelay;

    void Automatic(bool on)
    {
        (IsAutomaticBool, Times) = (on, 0);
        m_StopBtn.SetActive(on);
        m_AutomaticBtn.SetActive(!on && !IsOwnStep);
    }

    /// <summary>Whether the next step can be paid; if not, the player reads where to get what he lacks.</summary>
    bool StrengtheBool()
    {
        if (Model.StateOf(Chosen) == EquipStrengthModel.State.MustEvolve) { SysNotifyMgr.Instance.ShowTip("EquipStrengthLimitError_1"); return false; }
        if (Model.GetEquipConfig(Model.SelectLevel, Model.SelectEquipPlace) is not { } row) return false;
        int lacks = UIHelper.GetMoneyCnt(EquipStrengthModel.Copper) < (ulong)row.costCount ? EquipStrengthModel.CopperItem
            : EquipStrengthModel.CostOf(row) is { } cost && EquipStrengthModel.Owned(cost.x) < cost.y ? cost.x : 0;
        if (lacks != 0) ItemTipUtility.Show(lacks);
        return lacks == 0;
    }

    void OnStrengthen()
    {
        if (!stepPrice.Ask(StrengtheBool)) return;
        if (IsOwnStep) m_UIEffectTP1.Live()?.Play();
        Model.SendEquip(ServerPlace, EquipPackType);
    }

    void OnEvolve()
    {
        var now = Model.GetEquipStrength(Model.SelectLevel, Model.SelectEquipPlace);
        var step = Model.GetEquipPlusEvolve(Model.SelectEquipPlace, now.EvolveLV + 1);
        if (now.StrengthLevel < step.NeedPlusLV) ServerTipDetails.DisplayNormalTip(Language.Get("ZBQH_07"));
        else if (EquipStrengthModel.Owned(step.CostItemID) < step.CostItemCount) ServerTipDetails.DisplayNormalTip(Language.Get("ZBQH_08"));
        else Model.SendEquipPlusEvolve(ServerPlace);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!IsAutomaticBool) return;
        Times += Clocks.Step;
        // A step that takes a thing, the limit and an empty purse end it.
        if (IsOwnStep || Model.StateOf(Chosen) != EquipStrengthModel.State.Open) Automatic(false);
        else if (Times >= WaitTime && !StrengtheBool()) Automatic(false);
        else if (Times >= WaitTime && stepPrice.AskAutomatically())
        {
            Times = 0;
            Model.SendEquip(ServerPlace, EquipPackType);
        }
    }
}
