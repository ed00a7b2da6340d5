namespace Vexal.UI;

/// <summary>Lets the player choose the level up to which diamonds are spent on a god weapon, and shows the price.</summary>
public class AutoHammerWin : Window
{
    const int LongPressStep = 10;
    /// <summary>Seconds for which a corrected price must be visible before the player can accept it.</summary>
    const double MinPriceSeconds = 0.5;

    Label m_Level, m_TargetLevel, m_Cost;
    LongPressButton m_Reduce, m_Add;
    PressButton? m_Confirm, m_Cancel, m_OpenNumkeyboard;
    NumKeyBoard m_NumKeyBoard;
    int targetLevel, levelBeforeTyping, minLevel = 1, maxLevel = 1, cost;
    /// <summary>When a typed level was corrected because it was too low. The press on the button that pays can do that.</summary>
    double levelRaisedAt = -MinPriceSeconds;

    public static int selectGodWeaponType { get; set; } = 1;
    public static event Action<bool>? onConfirm;

    static MagicianModel Model => MagicianModel.Instance;

    protected override void AddListeners()
    {
        Bind(m_Add, 1);
        Bind(m_Reduce, -1);
        m_Confirm.AddListener(Confirm);
        m_Cancel.AddListener(CloseClick);
        m_OpenNumkeyboard.AddListener(() =>
        {
            levelBeforeTyping = targetLevel;
            m_NumKeyBoard.Open(targetLevel);
        });
        m_NumKeyBoard.IfAlive()?.onValueChange.Add(() => Show(Math.Min(TypedLevel, maxLevel)));
        m_NumKeyBoard.IfAlive()?.onConfirm.Add(isSure =>
        {
            m_NumKeyBoard.SetActive(false);
            if (isSure && TypedLevel < minLevel) levelRaisedAt = Clocks.ExactReal;
            SetTargetLevel(isSure ? TypedLevel : levelBeforeTyping);
        });

        void Bind(LongPressButton? button, int direction)
        {
            button.SetListener(() => SetTargetLevel(targetLevel + direction));
            button.IfAlive()?.onPress.Add(() => SetTargetLevel(targetLevel + direction * LongPressStep));
        }
    }

    int TypedLevel => int.TryParse(m_NumKeyBoard!.Value, out int level) ? level : maxLevel;

    /// <summary>Proposes the next level that brings a skill.</summary>
    protected override void OnPreOpen()
    {
        int level = Model.GetGodWeaponInfo(selectGodWeaponType)?.level ?? 0;
        (minLevel, maxLevel) = (level + 1, GodWeaponConfig.GetConfigs(selectGodWeaponType)?.Max(static row => row.Lv) ?? level + 1);
        m_NumKeyBoard.SetActive(false);
        m_Level.Write($"{MagicianWin.GetWeaponName(selectGodWeaponType)}, {Language.Get("GodWeaponLevel", level)}");
        SetTargetLevel(Model.TryGetDisplaySkillLevels(selectGodWeaponType).Find(one => one > level) is > 0 and var levelWithSkill
            ? levelWithSkill : minLevel);
    }

    void SetTargetLevel(int level) => Show(Math.Clamp(level, minLevel, maxLevel));

    /// <summary>Shows the level and its price. The level isn't limited from below here, because the player may still be typing it.</summary>
    void Show(int level)
    {
        targetLevel = level;
        m_TargetLevel.Write(Language.Get("MagicWin_10", targetLevel));
        if (!Model.TryGetAutoHammerCost(selectGodWeaponType, out var price) || price.exp <= 0) return;
        cost = Math.Max(1, (MagicianWin.GetMissingExp(selectGodWeaponType, targetLevel) + price.exp - 1) / price.exp) * price.cost;
        m_Cost.Write(Language.Get("RuneSpecialHoleCost", cost));
    }

    void Confirm()
    {
        if (targetLevel < minLevel || Clocks.ExactReal - levelRaisedAt < MinPriceSeconds)
        {
            // The typed level was too low. Shows the corrected level with its price, and the player has to confirm again.
            SetTargetLevel(targetLevel);
            return;
        }
        if (PlayerDatas.Instance.baseData.diamond < (ulong)cost) { WindowCenter.Instance.Open("RechargeTipWin"); return; }
        Model.autoHammerLevel = targetLevel;
        Signals.RaiseEach(onConfirm, true);
        CloseImmediately();
    }
}
