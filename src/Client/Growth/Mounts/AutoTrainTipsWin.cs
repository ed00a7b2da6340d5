namespace Vexal.UI;

/// <summary>Lets the player choose the mount level up to which food is bought and fed automatically, and shows the price.</summary>
public class AutoTrainTipsWin : Window
{
    PressButton? m_CancelBtn, m_ConfirmBtn, m_BtnReduce, m_BtnPlus, _DotText1Btn, _NumKeyBoardBGM;
    NumKeyBoard? _NumKeyBoard;
    Label? NextToLvText, NeedNumberText, m_NowLevelTxt, m_AutoUpRemind;

    /// <summary>The chosen level, and how many food items must be bought to reach it.</summary>
    public static int _Lvnumber, DomesticateNumber;
    /// <summary>Whether the player confirmed.</summary>
    public static bool IsFairy;
    public static event Action? onConfirm;

    static MountModel Model => MountModel.Instance;
    static int MinLevel => Model.HorseLV + 1;
    static int MaxLevel => HorseLVUpConfig.GetValues().Max(static step => step.HorseLV);
    static int HeldFood => PackModel.Instance.GetItemCountByID(PackType.Item, Model.horseUpItemId, true);

    protected override void AddListeners()
    {
        m_CancelBtn.AddListener(CloseClick);
        m_ConfirmBtn.AddListener(Confirm);
        m_BtnReduce.AddListener(() => SetTargetLevel(_Lvnumber - 1));
        m_BtnPlus.AddListener(() => SetTargetLevel(_Lvnumber + 1));
        _DotText1Btn.AddListener(() =>
        {
            _NumKeyBoardBGM.SetActive(true);
            _NumKeyBoard.IfAlive()?.Open(_Lvnumber);
        });
        _NumKeyBoard.IfAlive()?.onValueChange.Add(() => NextToLvText.Write(Language.Get("Mount_UpTo", _NumKeyBoard!.Value)));
        _NumKeyBoard.IfAlive()?.onConfirm.Add(isSure =>
        {
            _NumKeyBoardBGM.SetActive(false);
            SetTargetLevel(isSure && int.TryParse(_NumKeyBoard!.Value, out int typed) ? typed : _Lvnumber);
        });
    }

    protected override void OnPreOpen()
    {
        IsFairy = false;
        _NumKeyBoardBGM.SetActive(false);
        m_NowLevelTxt.Write(Language.Get("Z1031", Model.HorseLV));
        m_AutoUpRemind.Write(Language.Get("HorseAutoLevelUpRemind", Model.horseUpItemCost));
        SetTargetLevel(MinLevel);
    }

    /// <summary>Sets the chosen level. If it is too low or too high, a notice explains why it was changed.</summary>
    void SetTargetLevel(int step)
    {
        if (step < MinLevel) ScrollTip.ShowTip(Language.Get("BelowCultureLevel_Z"));
        else if (step > MaxLevel) ScrollTip.ShowTip(Language.Get("MoreThanDomestication_Z"));
        _Lvnumber = Math.Clamp(step, MinLevel, MaxLevel);
        int neededFood = HorseLVUpConfig.GetValues().Where(static one => one.HorseLV >= Model.HorseLV && one.HorseLV < _Lvnumber)
            .Sum(static one => one.NeedEatCount);
        DomesticateNumber = Math.Max(0, neededFood - Model.HorseEatCount - HeldFood);
        NextToLvText.Write(Language.Get("Mount_UpTo", _Lvnumber));
        NeedNumberText.Write(Language.Get("Mount_ApplesFor", DomesticateNumber, DomesticateNumber * Model.horseUpItemCost));
    }

    void Confirm()
    {
        if (!Diamonds.CanPay((long)DomesticateNumber * Model.horseUpItemCost)) return;
        IsFairy = true;
        CloseImmediately();
        Signals.RaiseEach(onConfirm);
    }
}
