namespace Vexal.UI;

/// <summary>A season treasure: how to get it, or the hero's result in its season and the attributes.</summary>
public class KingTreasureWin : TreasurePageWin
{
    Label m_Remind, m_SeasonOnGoingRemind, m_SeasonEndRemind, m_Division, m_Score;
    TreeObject m_ContainerOnGoing, m_ContainerEnd, m_ContainerGot, m_ContainerBaseProperty, m_ContainerSpecialProperty;
    Picture m_DivisionIcon;
    PropertyBehaviour[] m_BasePropertys = [], m_SpecialPropertys = [];
    PressButton m_Goto;
    PositionTween m_PositionTween;

    static KingTreasureModel KingModel => KingTreasureModel.Instance;

    protected override void AddListeners()
    {
        base.AddListeners();
        m_Goto.AddListener(static () => WindowJumpMgr.Instance.WindowJumpTo(JumpUIType.CrossServerOneVsOne278));
    }

    protected override void OnPreOpen()
    {
        TreasureBaseWin.allowSelectTreasure += AllowSelectTreasure;
        m_Remind.Text = Language.Get("KingTreasureLimitRemind", KingModel.WearLimitText);
    }

    protected override void OnPreClose()
    {
        TreasureBaseWin.allowSelectTreasure -= AllowSelectTreasure;
        base.OnPreClose();
    }

    static bool AllowSelectTreasure(int treasureId) => KingModel.CheckCanView(treasureId);

    protected override void Display(bool isNew)
    {
        if (isNew) m_PositionTween.Play(); else m_PositionTween.SetEndState();
        int treasure = Model.selectedTreasure, season = KingModel.TryGetSeason(treasure, out int treasureSeason) ? treasureSeason : 0;
        bool known = Model.TryGetTreasure(treasure, out var data), isOwned = data is { state: TreasureState.Collected },
            isSeasonOver = KingModel.GetSeasonState(treasure) == KingTreasureModel.Over;
        (m_ContainerGot.Active, m_ContainerEnd.Active, m_ContainerOnGoing.Active) =
            (isOwned, known && !isOwned && isSeasonOver, known && !isOwned && !isSeasonOver);
        m_SeasonEndRemind.Text = UIHelper.ReplaceNewLine(Language.Get("KingTreasureEndRemind"));
        m_SeasonOnGoingRemind.Text = UIHelper.ReplaceNewLine(Language.Get("KingTreasureOnGoingRemind"));
        m_Goto.SetActive(season == CrossServerOneVsOnePKSeason.Instance.SeasonID);
        if (isOwned) ShowOwnedTreasure(treasure, season);
    }

    void ShowOwnedTreasure(int treasure, int season)
    {
        var division = KingModel.GetOwnDivision(treasure);
        (m_ContainerBaseProperty.Active, m_ContainerSpecialProperty.Active) =
            (division is { basePropertys.Count: > 0 }, division is { specialPropertys.Count: > 0 });
        Write(m_BasePropertys, division?.basePropertys.ToDictionary() ?? []);
        Write(m_SpecialPropertys, division?.specialPropertys.ToDictionary() ?? []);
        if (!CrossServerOneVsOneModel.Instance.TryGetOneVsOneHistory(season, out var history)) return;
        m_Score.Text = Language.Get("Duel_Points", history.score);
        if (CrossServerArenaConfig.Get(history.division) is not { } rank) return;
        m_DivisionIcon.SetSprite(rank.IconKey);
        (m_Division.Text, m_Division.Colour) = (rank.Name, UIHelper.GetDanLVColor(rank.DanLV, true));
    }
}

/// <summary>Additional information on a season treasure: its season, its score and whether the hero wears it.</summary>
public class KingThreeDimensionsBehaviour : Component
{
    TreeObject m_ContainerSeasonNotStart, m_ContainerSeasonStartOrEnd, m_EndState, m_OnGoingState, m_ContainerWearToggle, m_WearCheck;
    Label m_Season, m_Division, m_Score;
    PressButton m_Wear;
    int displayTreasureId;
    bool isListening;

    static KingTreasureModel Model => KingTreasureModel.Instance;

    protected override void OnCreated() => m_Wear.AddListener(() => { if (displayTreasureId != 0) Model.TryWearTreasure(displayTreasureId); });

    public void Display(int treasureId)
    {
        displayTreasureId = treasureId;
        if (Model.TryGetSeason(treasureId, out int season) && TreasureModel.Instance.TryGetTreasure(treasureId, out var treasure))
            ShowSeason(treasureId, season, treasure.state == TreasureState.Collected);
        DisplayWear();
        if (!isListening) Model.treasureWearRefresh += DisplayWear;
        isListening = true;
    }

    void ShowSeason(int treasure, int season, bool collected)
    {
        int state = Model.GetSeasonState(treasure);
        (m_ContainerSeasonNotStart.Active, m_ContainerSeasonStartOrEnd.Active) =
            (state == KingTreasureModel.NotStarted, state != KingTreasureModel.NotStarted);
        (m_EndState.Active, m_OnGoingState.Active) = (state == KingTreasureModel.Over, state == KingTreasureModel.Running);
        m_Season.Text = Language.Get("Duel_Season_No", season);
        bool known = CrossServerOneVsOneModel.Instance.TryGetOneVsOneHistory(season, out var history);
        m_Division.SetActive(known && collected && state == KingTreasureModel.Over);
        m_Score.SetActive(known && collected);
        if (!known) return;
        (m_Division.Text, m_Division.Colour) =
            (CrossServerArenaConfig.Get(history.division)?.Name ?? "", UIHelper.GetDanLVColor(history.division, true));
        m_Score.Text = Language.Get("KingTreasureScore", Model.GetSeasonScore(treasure, -1));
    }

    void DisplayWear()
    {
        m_ContainerWearToggle.Active = TreasureModel.Instance.TryGetTreasure(displayTreasureId, out var treasure)
            && treasure.state == TreasureState.Collected;
        m_WearCheck.Active = Model.IsWear(displayTreasureId);
    }

    public void Dispose()
    {
        if (isListening) Model.treasureWearRefresh -= DisplayWear;
        isListening = false;
    }
}

/// <summary>Shows the season treasure that an item represents, with its attributes and source.</summary>
public class KingTreasureShowWin : Window
{
    Label nameText, fightNumText, treasureEffectText, sourceText;
    TreeObject fightBg;
    ModelView modelShow;

    static KingTreasureShowModel Model => KingTreasureShowModel.Instance;

    protected override void OnPreOpen()
    {
        if (TreasureConfig.Get(Model.treasureId) is not { } row) return;
        (nameText.Text, treasureEffectText.Text, sourceText.Text) = (row.Name, Model.effectDes, Model.treasureSource);
        int score = KingTreasureModel.Instance.GetSeasonScore(row.ID, Model.kingTreasureItemConfig?.rewardLevel ?? 0);
        fightBg.Active = score >= 1;
        fightNumText.Text = Language.Get("KingTreasureScore", score);
        modelShow.Show(row.Model);
    }
}

/// <summary>Reward item of a season. Items for a season treasure also show their quality.</summary>
public class KingRewardItem : Component
{
    const int Orange = 4;

    public RareItem ItemCell;
    public Label KingText;

    public void Show(Item item)
    {
        new[] { ItemCell }.ShowItems([item], static one => ItemConfig.Get(one.id)?.ItemColor > Orange);
        var king = KingTreasureItemConfig.Get(item.id);
        KingText.SetActive(king is not null);
        if (king is not null)
            (KingText.Text, KingText.Colour) = (king.qualityName, UIHelper.GetUIColor(ItemConfig.Get(item.id)?.ItemColor ?? 0, true));
    }
}
