namespace Vexal.UI;

// Automatic upgrading of god weapons ("hammering"). It uses materials from the pack until they run out, or diamonds until the chosen level is
// reached.
public partial class MagicianWin
{
    public enum AutoHammerState { None, Hammer, WaitAnimation, WaitServer }

    const float WaitServerTime = 5;
    const string CelebrationWindow = nameof(RealmPropertyUpWin);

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
        if (Materials.Exists(static item => MagicianModel.GetHeldCount(item) > 0)) StartHammering(isBought: false);
        else if (Model.TryGetAutoHammerCost(Type, out _))
        {
            AutoHammerWin.selectGodWeaponType = Type;
            WindowCenter.Instance.Open<AutoHammerWin>();
        }
        else if (Materials is [var first, ..]) ItemTipUtility.Show(first);
    }

    void StartHammering(bool isBought)
    {
        moneyHammer = isBought;
        autoHammerState = AutoHammerState.Hammer;
    }

    void OnAutoHammerConfirm(bool isYes) { if (isYes && autoHammerState == AutoHammerState.None) StartHammering(isBought: true); }

    void OnHammer()
    {
        bool sent = !Model.IsGodWeaponMaxLevel(Type) && (moneyHammer ? UpgradeWithDiamonds() : UpgradeWithMaterials());
        (lockGodWeaponUpdate, lockItemUpdate) = (sent, sent && !moneyHammer);
        if (sent) Model.PlayHammerAudio();
        autoHammerState = sent ? AutoHammerState.WaitServer : AutoHammerState.None;
        if (!sent) Pointer.IgnoreLatePress(m_AutoHammer.Owner);
    }

    /// <summary>Experience that the weapon still needs to reach the level.</summary>
    internal static int GetMissingExp(int type, int level)
    {
        var weapon = Model.GetGodWeaponInfo(type);
        int now = weapon?.level ?? 0;
        return Math.Max(0, Enumerable.Range(now, Math.Max(0, level - now))
            .Sum(one => GodWeaponConfig.GetConfig(type, one)?.NeedExp ?? 0) - (int)(weapon?.exp ?? 0));
    }

    static bool UpgradeWithDiamonds()
    {
        if (Model.GetGodWeaponInfo(Type)?.level >= Model.autoHammerLevel || !Model.TryGetAutoHammerCost(Type, out var price) || price.exp <= 0)
            return false;
        int count = Math.Clamp(Math.Min(Model.GetAutoHammerCount(Type), (GetMissingExp(Type, Model.autoHammerLevel) + price.exp - 1) / price.exp), 1,
            byte.MaxValue);
        if (PlayerDatas.Instance.baseData.diamond < (ulong)(count * price.cost)) return false;
        MagicianModel.SendHammer(Type, Materials.FirstOrDefault(), count, true);
        return true;
    }

    bool UpgradeWithMaterials()
    {
        int materialIndex = Materials.FindLastIndex(static item => MagicianModel.GetHeldCount(item) > 0),
            count = Model.GetAutoHammerCount(Type, materialIndex);
        if (materialIndex < 0 || count <= 0) return false;
        Model.selectItemIndex = materialIndex;
        DisplayItems();
        m_Items[materialIndex].IfAlive()?.PlayEffect();
        // The count never exceeds what the pack holds, so the server doesn't charge diamonds.
        MagicianModel.SendHammer(Type, Materials[materialIndex], count, false);
        return true;
    }

    void OnWeaponUpdated()
    {
        lockGodWeaponUpdate = false;
        ContinueAutoHammer();
    }

    void OnMaterialsChanged()
    {
        lockItemUpdate = false;
        ContinueAutoHammer();
    }

    void ContinueAutoHammer() { if (autoHammerState == AutoHammerState.WaitServer && !lockGodWeaponUpdate && !lockItemUpdate) autoHammerState = AutoHammerState.Hammer; }

    protected override void LateUpdate()
    {
        if (autoHammerState != AutoHammerState.WaitServer || (waitServerTimer += Clocks.Step) < WaitServerTime) return;
        // The server's answer is late. With diamonds, automatic upgrading stops, because a repeated request could be charged twice.
        autoHammerState = moneyHammer ? AutoHammerState.None : AutoHammerState.Hammer;
    }

    void OnWindowOpening(Window window) { if (window.Name == CelebrationWindow && autoHammerState != AutoHammerState.None) autoHammerState = AutoHammerState.WaitAnimation; }

    void OnWindowClosing(Window window)
    {
        if (window.Name != CelebrationWindow) return;
        if (m_GodWeaponModel.IfAlive() is { } stage) UI3DTreasureExhibition.Instance.ShowGodWeapon(Type, stage);
        if (autoHammerState == AutoHammerState.WaitAnimation) autoHammerState = AutoHammerState.Hammer;
    }
}
