namespace Vexal.UI;

// Strengthening a slot once or automatically.
public partial class EquipStrengthWin
{
    const float WaitTime = 0.25f, customPowerUpDelay = 0.5f;

    bool m_IsAutomaticBool;
    float Times, customDelayTime;
    ulong recordFightPower;
    /// <summary>The next step may cost a rare item, so a press is ignored until the player has seen the price.</summary>
    readonly PriceChangeGuard stepPrice = new();

    /// <summary>True while strengthening runs automatically. The gained fight power is shown as a single sum at the end.</summary>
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
                Clock.AlarmAfter(customPowerUpDelay, ShowPowerGain);
            }
        }
    }

    void ShowPowerGain()
    {
        ulong now = PlayerDatas.Instance.baseData.FightPoint;
        if (now > recordFightPower) PlayerMainDate.Instance.CustomPowerUp((int)(now - recordFightPower));
        recordFightPower = now;
    }

    bool IsPowerGainDelayed() => IsAutomaticBool || customDelayTime > 0 && Clocks.Game - customDelayTime < customPowerUpDelay;

    void SetAutomatic(bool on)
    {
        (IsAutomaticBool, Times) = (on, 0);
        m_StopBtn.SetActive(on);
        m_AutomaticBtn.SetActive(!on && !IsManualStep);
    }

    /// <summary>Ends automatic strengthening without a press.</summary>
    void EndAutomatic()
    {
        SetAutomatic(false);
        Pointer.IgnoreLatePress(m_AutomaticBtn.Owner);
    }

    /// <summary>True if the hero can pay the next step. Otherwise a window shows where to find what is missing.</summary>
    bool StrengtheBool()
    {
        if (Model.GetState(Selected) == EquipStrengthModel.State.MustEvolve)
        {
            SysNotifyMgr.Instance.ShowTip("EquipStrengthLimitError_1");
            return false;
        }
        if (Model.GetEquipConfig(Model.SelectLevel, Model.SelectEquipPlace) is not { } row) return false;
        int missingItem = UIHelper.GetMoneyCnt(EquipStrengthModel.Copper) < (ulong)row.costCount ? EquipStrengthModel.CopperItemId
            : EquipStrengthModel.GetItemCost(row) is { } cost && EquipStrengthModel.GetOwnedCount(cost.x) < cost.y ? cost.x : 0;
        if (missingItem != 0) ItemTipUtility.Show(missingItem);
        return missingItem == 0;
    }

    /// <summary>A step that costs a rare item is left to the player.</summary>
    void ShowWhyStopped()
    {
        if (Model.GetState(Selected) == EquipStrengthModel.State.MustEvolve) SysNotifyMgr.Instance.ShowTip("EquipStrengthLimitError_1");
        else if (!IsManualStep) ServerTipDetails.DisplayNormalTip(Language.Get("Strength_Full"));
        else if (Model.GetEquipConfig(Model.SelectLevel, Model.SelectEquipPlace) is { } row && EquipStrengthModel.GetItemCost(row) is { } cost)
        {
            int owned = EquipStrengthModel.GetOwnedCount(cost.x);
            ServerTipDetails.DisplayNormalTip(Language.Get(owned < cost.y ? "Strength_ItemMissing" : "Strength_StoppedAtItem",
                ItemConfig.Get(cost.x)?.ItemName, cost.y, owned));
        }
    }

    void OnStrengthen()
    {
        if (!stepPrice.TryBegin(StrengtheBool)) return;
        if (IsManualStep) m_UIEffectTP1.IfAlive()?.Play();
        Model.SendEquip(ServerPlace, EquipPackType);
    }

    void OnEvolve()
    {
        var now = Model.GetEquipStrength(Model.SelectLevel, Model.SelectEquipPlace);
        var step = Model.GetEquipPlusEvolve(Model.SelectEquipPlace, now.EvolveLV + 1);
        if (now.StrengthLevel < step.NeedPlusLV) ServerTipDetails.DisplayNormalTip(Language.Get("ZBQH_07"));
        else if (EquipStrengthModel.GetOwnedCount(step.CostItemID) < step.CostItemCount) ServerTipDetails.DisplayNormalTip(Language.Get("ZBQH_08"));
        else Model.SendEquipPlusEvolve(ServerPlace);
    }

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!IsAutomaticBool) return;
        Times += Clocks.Step;
        // Stops at a step that costs an item, at the highest level, or when the money runs out.
        if (IsManualStep || Model.GetState(Selected) != EquipStrengthModel.State.Open)
        {
            EndAutomatic();
            ShowWhyStopped();
        }
        else if (Times >= WaitTime && !StrengtheBool()) EndAutomatic();
        else if (Times >= WaitTime && stepPrice.TryBeginWithoutPause())
        {
            Times = 0;
            Model.SendEquip(ServerPlace, EquipPackType);
        }
    }
}
