namespace Vexal.UI;

/// <summary>Shows a new star and what it has unlocked.</summary>
public class EquipStarSuccessWin : Window
{
    const float CloseButtonDelay = 3, StarDelay = 1, StarAnimationSeconds = 0.5f, StartScale = 5;
    const int TierStars = 3;

    Picture?[] m_Stars = [];
    ItemCell m_ItemCell;
    Label m_EquipStar, m_Unlocked;
    Label?[] m_BaseProperties = [];
    PressButton? m_Close;
    Clock? closeButtonTimer;
    int ActiveSuit = -1;
    string ActiveSuitString = "";

    static EquipStarSuccessModel Model => EquipStarSuccessModel.Instance;
    static EquipModel Sets => EquipModel.Instance;
    static string FormatNumber(int number) => EquipStarEffectTipModel.GetStarNumberCHS(number);

    protected override void AddListeners() => ListenWhileOpen(Model, nameof(EquipStarSuccessModel.newStarEvent), ShowStar);

    protected override void OnPreOpen()
    {
        m_Close.SetActive(false);
        closeButtonTimer = Clock.AlarmAfter(CloseButtonDelay, () => m_Close.SetActive(true));
        ShowStar();
    }

    void ShowStar()
    {
        var (position, star) = (Model.equipPosition, Model.star);
        if (PackModel.Instance.GetItemByGuid(Sets.GetEquip(position)) is { } worn) m_ItemCell.IfAlive()?.Init(worn);
        m_EquipStar.Write(Language.Get("EquipStarLevel", star));
        int maxStars = EquipStarModel.GetMaxStarLevel(position.x);
        for (int i = 0; i < m_Stars.Length; i++)
        {
            m_Stars[i].SetActive(i < maxStars);
            m_Stars[i].SetSprite(i < star - 1 ? "Star_On" : "Star_Off");
        }
        if (m_Stars.ElementAtOrDefault(star - 1).IfAlive() is { } newStar) Clock.AlarmAfter(StarDelay, () => ShowNewStar(newStar));
        ShowProperties(position, star);
        m_Unlocked.Write(GetUnlockedTexts(position, star));
    }

    /// <summary>Stops the timer, so that it doesn't affect the window when it opens for the next star.</summary>
    protected override void OnPreClose() => Clock.Stop(closeButtonTimer);

    /// <summary>The new star starts large and shrinks to its normal size.</summary>
    static void ShowNewStar(Picture star)
    {
        if (star.IfAlive() is null) return;
        star.SetSprite("Star_On");
        star.At.Scale = new(StartScale);
        PropertyAnimation.Scale(star.At, Vector3.One, StarAnimationSeconds);
    }

    void ShowProperties(Int2 position, int star)
    {
        var now = EquipStarConfig.Get(position.x, position.y, star)?.BaseAttrInfo ?? [];
        var before = EquipStarConfig.Get(position.x, position.y, star - 1)?.BaseAttrInfo ?? [];
        for (int i = 0; i < m_BaseProperties.Length; i++)
        {
            m_BaseProperties[i].SetActive(i < now.Length);
            if (i < now.Length) m_BaseProperties[i].Write(
                $"{PlayerPropertyConfig.Get(now[i].x)?.Name}: {(i < before.Length ? before[i].y : 0)} → {now[i].y}");
        }
    }

    IEnumerable<string> GetUnlockedTexts(Int2 position, int star)
    {
        if (FindCompletedSuit(position, star) is { } suit)
        {
            (ActiveSuit, ActiveSuitString) = (star, Language.Get("StarUpgradeSuccessTip1", FormatNumber(star)));
            yield return ActiveSuitString;
            yield return Language.Get("EquipStar14", FormatNumber(suit.suiteCnt), suit.Bonus);
        }
        var now = EquipStarConfig.Get(position.x, position.y, star)?.StarAttrInfo ?? [];
        if (now.Length > (EquipStarConfig.Get(position.x, position.y, star - 1)?.StarAttrInfo.Length ?? 0))
            yield return $"{Language.Get("StarUpgradeSuccessTip2", FormatNumber(star))} {PlayerPropertyConfig.GetFullDescription(now[^1])}";
        foreach (var hole in EquipStarEffectTipModel.Instance.GetGemHoleInfos(position))
            if (hole.star == star) yield return Language.Get("StarUpgradeSuccessTip3", FormatNumber(hole.index));
        if (position.x < EquipModel.trainModel.limitLevel) yield break;
        int type = EquipModel.trainModel.GetTrainType(position.y);
        if (WashLevelMaxConfig.Get(type, star) is { } limit && limit.levelMax != WashLevelMaxConfig.Get(type, star - 1)?.levelMax)
            yield return Language.Get("StarUpgradeSuccessTip5", limit.levelMax);
    }

    /// <summary>The suit bonus that this upgrade has completed; null for none.</summary>
    static EquipSuitConfig? FindCompletedSuit(Int2 position, int star)
    {
        if (star % TierStars != 0 || position.y > (int)EquipSuitType.EightSuit || !Sets.IsDressedInSuit(position)) return null;
        int count = Enumerable.Range(1, (int)EquipSuitType.EightSuit).Select(place => new Int2(position.x, place))
            .Count(one => Sets.IsDressedInSuit(one) && EquipModel.starModel.GetStarLevel(one) >= star);
        return EquipSuitConfig.GetConfigs(PlayerDatas.Instance.baseData.Job, position.x, count)?.Find(row => row.star == star);
    }

    /// <summary>Asks the player whether to open the bag, where the new suit bonus can be activated.</summary>
    protected override void OnAfterClose()
    {
        if (ActiveSuit < 0) return;
        var (star, level) = (ActiveSuit, Model.equipPosition.x);
        ActiveSuit = -1;
        Sets.UpdateSuitRedPoint(level);
        ConfirmCancel.AskHarmless(Language.Get("Mail101"), Language.Get("ActiveSuitEff", ActiveSuitString), isYes =>
        {
            if (!isYes) return;
            Sets.SelectSet(level);
            Sets.selectedStarLevel.value = star;
            Sets.isOpenSuiteAttrRect = true;
            WindowCenter.Instance.Close<EquipFrameWin>();
            WindowCenter.Instance.Open<KnapSackWin>();
        });
    }
}
