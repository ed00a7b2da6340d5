namespace Vexal.UI;

/// <summary>Shows the elixirs from a finished brew and the experience that the stove gained.</summary>
public class AlchemyResultWin : Window
{
    /// <summary>
    /// The window can't be closed during the first seconds, so that a second click on the stove button doesn't close it by accident.
    /// </summary>
    const double MinOpenSeconds = 2;

    internal static Item displayItem;
    internal static int lastLevel;
    internal static float lastProgress;

    RareItem[] m_Items = [];
    Label m_Text, m_StoveLevel, m_StoveExp;
    IntensifySmoothSlider m_Slider;
    UIEffect m_LevelUpEffect;
    PressButton m_Close;
    int recordLevel;
    double openTime;

    static AlchemyModel Model => AlchemyModel.Instance;

    protected override void AddListeners() => m_Close.AddListener(() => { if (Clocks.ExactReal - openTime >= MinOpenSeconds) CloseClick(); });

    protected override void OnPreOpen()
    {
        bool worked = displayItem.count > 0;
        openTime = Clocks.ExactReal;
        m_Items.ShowItems(worked ? [displayItem] : [], ItemCellExtensions.IsHighQuality);
        m_Text.Text = Language.Get(worked ? "Alchemy_Worked" : "Alchemy_Failed");
        m_Close.SetActive(false);
        DisplayStove();
    }

    /// <summary>The bar starts at the previous progress and fills once for each level gained.</summary>
    void DisplayStove()
    {
        (recordLevel, m_Slider.stage) = (lastLevel, lastLevel);
        m_Slider.ResetValue(lastProgress);
        m_Slider.ResetStage();
        (m_Slider.stage, m_Slider.value) = (Model.stoveLevel, Model.Progress);
        m_StoveExp.Text = Model.ProgressText;
        ShowStoveLevel();
    }

    void ShowStoveLevel() => m_StoveLevel.Text = Language.Get(recordLevel > lastLevel ? "Alchemy_StoveRose" : "Alchemy_StoveLevel", recordLevel);

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (!IsShown) return;
        m_Close.SetActive(Clocks.ExactReal - openTime >= MinOpenSeconds);
        if (m_Slider.CurrentStage == recordLevel) return;
        recordLevel = m_Slider.CurrentStage;
        m_LevelUpEffect.Play();
        ShowStoveLevel();
    }
}
