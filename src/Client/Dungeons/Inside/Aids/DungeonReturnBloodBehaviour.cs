namespace Vexal.UI;

/// <summary>One healing button: how much it heals, its price, and its cooldown.</summary>
public class ReturnBloodBeha : Component
{
    public Picture m_Mask;
    public Label m_Time, m_Effect;
    public Label m_Cost;
    Label m_Free;
    public UIRect m_Price;
    int id, shownSeconds = -1;
    float seconds;

    internal void Display(int row)
    {
        id = row;
        if (DungeonUseBuffConfig.Get(id) is not { } offer) return;
        m_Price.SetActive(offer.MoneyCnt != 0);
        m_Cost.Text = offer.MoneyCnt.ToString();
        m_Free.SetActive(offer.MoneyCnt == 0);
        m_Effect.Text = Language.Get("HazyReturnBlood", DungeonReturnBloodBehaviour.GetHealPercent(offer));
        m_Mask.SetActive(false);
    }

    internal void SetCoolDown(float remainingSeconds)
    {
        (seconds, shownSeconds) = (remainingSeconds, -1);
        if (remainingSeconds <= 0) m_Mask.SetActive(false);
    }

    protected override void OnLateStep()
    {
        if (seconds <= 0) return;
        seconds -= Clocks.Step;
        m_Mask.SetActive(seconds > 0);
        m_Mask.Fill = Math.Clamp(seconds / (DungeonUseBuffConfig.Get(id)?.CD ?? 1), 0, 1);
        if (seconds > 0 && (int)seconds != shownSeconds) m_Time.Text = (shownSeconds = (int)seconds).ToString();
    }
}

/// <summary>Healing in a dungeon: one free button and one that costs diamonds, each with its own cooldown.</summary>
public class DungeonReturnBloodBehaviour : Component
{
    const int PercentFactor = 100;

    PressButton m_MoneyReturnBlood, m_FreeReturnBlood;
    ReturnBloodBeha m_MoneyReturnBeha, m_FreeReturnBeha;
    int mapId, moneyReturnId, freeReturnId;

    static DungeonUseBuffModel Model => DungeonUseBuffModel.Instance;

    internal static int GetHealPercent(DungeonUseBuffConfig offer) => (SkillConfig.Get(offer.BuffID)?.EffectValue11 ?? 0) / PercentFactor;

    protected override void OnCreated()
    {
        m_FreeReturnBlood.AddListener(() => { if (GetReadyOffer(freeReturnId) is { } offer) Send(offer); });
        m_MoneyReturnBlood.AddListener(() => { if (GetReadyOffer(moneyReturnId) is { } offer) Buy(offer); });
    }

    /// <summary>If the map has several offers of one kind, the last one is used.</summary>
    public void Display(int mapId)
    {
        this.mapId = mapId;
        (moneyReturnId, freeReturnId) = (0, 0);
        foreach (int id in Model.GetDungeonUseBuffs(mapId) ?? [])
            if (DungeonUseBuffConfig.Get(id) is { MoneyCnt: 0 }) freeReturnId = id; else moneyReturnId = id;
        m_MoneyReturnBlood.SetActive(moneyReturnId != 0);
        m_FreeReturnBlood.SetActive(freeReturnId != 0);
        m_MoneyReturnBeha.Display(moneyReturnId);
        m_FreeReturnBeha.Display(freeReturnId);
        DisplayTime();
        Model.onUseBuffTimeRefresh -= DisplayTime;
        Model.onUseBuffTimeRefresh += DisplayTime;
    }

    public void Dispose() => Model.onUseBuffTimeRefresh -= DisplayTime;

    void DisplayTime()
    {
        if (moneyReturnId != 0) m_MoneyReturnBeha.SetCoolDown(GetBuffSeconds(moneyReturnId));
        if (freeReturnId != 0) m_FreeReturnBeha.SetCoolDown(GetBuffSeconds(freeReturnId));
    }

    /// <summary>Seconds until this healing can be used again. After the clock was set back, the last use can lie in the future.</summary>
    static float GetBuffSeconds(int id)
    {
        if (DungeonUseBuffConfig.Get(id) is not { } offer) return 0;
        var last = TimeUtility.GetTime(Model.GetUseBuffTime(offer.DataMapId, offer.MoneyCnt));
        return (float)Math.Max(0, offer.CD - (TimeUtility.ServerNow - last).Duration().TotalSeconds);
    }

    static DungeonUseBuffConfig? GetReadyOffer(int id) => id != 0 && GetBuffSeconds(id) <= 0 ? DungeonUseBuffConfig.Get(id) : null;

    static void Buy(DungeonUseBuffConfig offer)
    {
        if (!Model.moneyCostRemind)
        {
            Send(offer);
            return;
        }
        ConfirmCancel.ToggleConfirmCancel(Language.Get("Mail101"), Language.Get("HazyReturnBloodRemind", offer.MoneyCnt, GetHealPercent(offer)),
            Language.Get("InspireNoMention"), (isYes, dontAskAgain) =>
            {
                if (!isYes) return;
                // The question can only be turned off together with a confirmation.
                if (dontAskAgain) Model.moneyCostRemind = false;
                if (Diamonds.CanPay(offer.MoneyCnt)) Send(offer);
            });
    }

    static void Send(DungeonUseBuffConfig offer) =>
        GameNetSystem.Instance.SendInfo(new CB10A_tagCMFBBuyBuff { MapID = (uint)offer.DataMapId, MoneyCnt = (ushort)offer.MoneyCnt });
}
