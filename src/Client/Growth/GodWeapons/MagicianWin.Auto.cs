namespace Vexal.UI;

// Automatic upgrading. It uses materials from the pack until they run out, or diamonds until the chosen level is reached.
public partial class MagicianWin
{
    public enum AutoHammerState { None, Hammer, WaitAnimation, WaitServer }

    const float WaitServerTime = 5;
    const string Celebration = nameof(RealmPropertyUpWin);

    AutoHammerState m_AutoHammerState;
    /// <summary>
    /// True if diamonds pay for the upgrade. Otherwise the next step waits for both the weapon's and the item's update, tracked by the two locks.
    /// </summary>
    bool moneyHammer, lockGodWeaponUpdate, lockItemUpdate;
    double waitServerTimer;

    public AutoHammerState autoHammerState
    {
        get => m_AutoHammerState;
        private set
        {
            m_AutoHammerState = value;
            waitServerTimer = 0;
            if (value == AutoHammerState.Hammer) OnHammer();
            m_AutoHammerLabel.Write(Language.Get(m_AutoHammerState == AutoHammerState.None ? "AutoHammerBtnTxt" : "CancelAutoHammerBtnTxt"));
        }
    }

    void StopHammering() { if (autoHammerState != AutoHammerState.None) autoHammerState = AutoHammerState.None; }

    void AutoHammer()
    {
        if (autoHammerState != AutoHammerState.None) { StopHammering(); return; }
        if (Model.IsGodWeaponMaxLevel(Type)) return;
        if (Foods.Exists(static item => MagicianModel.Held(item) > 0)) Begin(bought: false);
        else if (Model.TryGetAutoHammerCost(Type, out _))
        {
            AutoHammerWin.selectGodWeaponType = Type;
            WindowCenter.Instance.Open<AutoHammerWin>();
        }
        else if (Foods is [var first, ..]) ItemTipUtility.Show(first);
    }

    void Begin(bool bought)
    {
        moneyHammer = bought;
        autoHammerState = AutoHammerState.Hammer;
    }

    void OnAutoHammerConfirm(bool isYes) { if (isYes && autoHammerState == AutoHammerState.None) Begin(bought: true); }

    void OnHammer()
    {
        bool struck = !Model.IsGodWeaponMaxLevel(Type) && (moneyHammer ? BuyBlows() : StrikeWithFood());
        (lockGodWeaponUpdate, lockItemUpdate) = (struck, struck && !moneyHammer);
        if (struck) Model.PlayHammerAudio();
        autoHammerState = struck ? AutoHammerState.WaitServer : AutoHammerState.None;
    }

    /// <summary>Experience that the weapon still needs to reach the level.</summary>
    internal static int Lacks(int type, int level)
    {
        var weapon = Model.GetGodWeaponInfo(type);
        int now = weapon?.level ?? 0;
        return Math.Max(0, Enumerable.Range(now, Math.Max(0, level - now)).Sum(one => GodWeaponConfig.GetConfig(type, one)?.NeedExp ?? 0) - (int)(weapon?.exp ?? 0));
    }

    static bool BuyBlows()
    {
        if (Model.GetGodWeaponInfo(Type)?.level >= Model.autoHammerLevel || !Model.TryGetAutoHammerCost(Type, out var price) || price.exp <= 0) return false;
        int count = Math.Clamp(Math.Min(Model.GetAutoHammerCount(Type), (Lacks(Type, Model.autoHammerLevel) + price.exp - 1) / price.exp), 1, byte.MaxValue);
        if (PlayerDatas.Instance.baseData.diamond < (ulong)(count * price.cost)) return false;
        MagicianModel.SendHammer(Type, Foods.FirstOrDefault(), count, true);
        return true;
    }

    bool StrikeWithFood()
    {
        int place = Foods.FindLastIndex(static item => MagicianModel.Held(item) > 0), count = Model.GetAutoHammerCount(Type, place);
        if (place < 0 || count <= 0) return false;
        Model.selectItemIndex = place;
        DisplayItems();
        m_Items[place].Live()?.Flash();
        // The count never exceeds what the pack holds, so the server doesn't charge diamonds.
        MagicianModel.SendHammer(Type, Foods[place], count, false);
        return true;
    }

    void OnWeaponAnswered()
    {
        lockGodWeaponUpdate = false;
        GoOn();
    }

    void OnFoodChanged()
    {
        lockItemUpdate = false;
        GoOn();
    }

    void GoOn() { if (autoHammerState == AutoHammerState.WaitServer && !lockGodWeaponUpdate && !lockItemUpdate) autoHammerState = AutoHammerState.Hammer; }

    protected override void LateUpdate()
    {
        if (autoHammerState != AutoHammerState.WaitServer || (waitServerTimer += Clocks.Step) < WaitServerTime) return;
        // The server's answer is late. With diamonds, automatic upgrading stops, because a repeated request could be charged twice.
        autoHammerState = moneyHammer ? AutoHammerState.None : AutoHammerState.Hammer;
    }

    void OnWindowOpens(Window window) { if (window.Name == Celebration && autoHammerState != AutoHammerState.None) autoHammerState = AutoHammerState.WaitAnimation; }

    void OnWindowCloses(Window window)
    {
        if (window.Name != Celebration) return;
        if (m_GodWeaponModel.Live() is { } stage) UI3DTreasureExhibition.Instance.ShowGodWeapon(Type, stage);
        if (autoHammerState == AutoHammerState.WaitAnimation) autoHammerState = AutoHammerState.Hammer;
    }
}
