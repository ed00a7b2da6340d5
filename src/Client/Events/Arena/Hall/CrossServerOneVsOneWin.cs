namespace Vexal.UI;

/// <summary>Window of the cross-server arena: the hero's rank and points at the left, and one of four pages beside them.</summary>
public class CrossServerOneVsOneWin : Window
{
    public const int ArenaPage = 1, RanksPage = 2, SeasonsPage = 3, ShopPage = 4;
    static readonly string[] pages =
        [nameof(CrossServerOneVsOneArenaWin), nameof(SegmentRewardWin), nameof(SeasonRewardWin), nameof(CrossServerOneVsOneHonorStoreWin)];

    ModelView m_Figure;
    Label nameText, lvText, curScoreText, rankText, honorText, scorePerText;
    Picture rankImg;
    SlideBar scoreSlider;
    TreeObject danLvUpObj;
    PressButton lookDanLvBtn;
    TickBox[] m_Tabs = [];
    UIRect m_Page;

    /// <summary>The page to open, counted from 1. Links set it; 0 stands for the first page.</summary>
    public static int funcId { get; set; }

    protected internal override UIRect childContainer => m_Page;
    static CrossServerOneVsOnePlayerInfo OwnInfo => CrossServerOneVsOnePlayerInfo.Instance;

    protected override void AddListeners()
    {
        foreach (var (page, tab) in m_Tabs.Index()) tab.Changed.Add(on => { if (on && IsShown) Show(page); });
        lookDanLvBtn.AddListener(static () => WindowCenter.Instance.Open<CrossServerOneVsOneDanLVWin>());
        ListenWhileOpen(OwnInfo, nameof(CrossServerOneVsOnePlayerInfo.UpdatePlayerInfoEvent), UpdatePlayerInfo);
        ListenWhileOpen(PlayerDatas.Instance, nameof(PlayerDatas.playerDataRefreshEvent),
            (PlayerDataType type) => { if (type is PlayerDataType.CDBPlayerRefresh_Honor or PlayerDataType.LV) ShowLevelAndHonor(); });
    }

    protected override void OnPreOpen()
    {
        nameText.Text = UIHelper.FormatPlayerText(PlayerDatas.Instance.baseData.PlayerName);
        DuelFigures.ShowOwn(m_Figure);
        UpdatePlayerInfo();
        ShowLevelAndHonor();
    }

    protected override void OnActived()
    {
        int page = Math.Clamp(funcId, ArenaPage, ShopPage) - 1;
        funcId = 0;
        if (m_Tabs[page].IsOn) Show(page); else m_Tabs[page].IsOn = true;
    }

    static void Show(int page)
    {
        for (int i = 0; i < pages.Length; i++) if (i != page) WindowCenter.Instance.Close(pages[i]);
        if (!WindowCenter.Instance.IsOpen(pages[page])) WindowCenter.Instance.Open(pages[page]);
    }

    void ShowLevelAndHonor()
    {
        lvText.Text = Language.Get("Z1024", PlayerDatas.Instance.baseData.LV);
        honorText.Text = Language.Get("Duel_Honour", UIHelper.GetMoneyCnt(Money.Honour));
    }

    void UpdatePlayerInfo()
    {
        curScoreText.Text = Language.Get("Duel_Points", OwnInfo.Score);
        var rank = CrossServerArenaConfig.Get(OwnInfo.DanLV) ?? CrossServerArenaConfig.Get(1);
        (rankText.Text, rankText.Colour) = (rank?.Name ?? "", UIHelper.GetDanLVColor(rank?.DanLV ?? 0, true));
        rankImg.SetSprite(rank?.IconKey ?? "");
        bool isHighestRank = OwnInfo.TryGetMaxRank(out int pointsInRank);
        danLvUpObj.Active = !isHighestRank;
        if (isHighestRank) return;
        int reached = OwnInfo.Score - OwnInfo.RankStartScore;
        (scorePerText.Text, scoreSlider.Value) = (Language.Get("Duel_Next", pointsInRank - reached), (float)reached / pointsInRank);
    }

    protected override void OnPreClose() { foreach (var page in pages) WindowCenter.Instance.Close(page); }
}

/// <summary>Shows 3D models of duellists in windows.</summary>
static class DuelFigures
{
    internal static void ShowOwn(ModelView view)
    {
        var appearance = EquipModel.Instance.GetAppearance();
        ShowModel(view, new()
        {
            job = PlayerDatas.Instance.baseData.Job, clothesId = appearance.clothes, weaponId = appearance.weapon, secondaryId = appearance.secondary,
            wingsId = appearance.wings,
            fashionClothesId = appearance.fashionClothes, fashionWeaponId = appearance.fashionWeapon,
            fashionSecondaryId = appearance.fashionSecondary,
        });
    }

    /// <summary>The opponent's model. If this server has no data about him, he wears the default clothes of his job.</summary>
    internal static void ShowOther(ModelView view)
    {
        var match = CrossServerLogin.Instance.oneVsOnePlayerData;
        if (!match.isClient && RoleParticularModel.Instance.GetViewPlayerData(match.opponentPlayerId) is { } known)
        {
            ShowModel(view, known.ExhibitionData);
            return;
        }
        var equipment = match.isClient ? ClientCrossServerOneVsOne.opponentEquipment : [];
        int GetItemInSlot(int slot) => Array.Find(equipment, one => one.place == slot).id;
        ShowModel(view, new() { job = match.opponentJob, clothesId = GetItemInSlot(4), weaponId = GetItemInSlot(1), secondaryId = GetItemInSlot(2),
            wingsId = GetItemInSlot(13) });
    }

    static void ShowModel(ModelView view, UI3DPlayerExhibitionData data) => view.Show(new UI3DShowHero().CreateModel(data, view.At));

    internal static void Dance(ModelView view) => view.Figure?.FindBelow<AnimationStateMachine>(true)?.Play(GAStaticDefine.State_Dance);
    internal static void Sit(ModelView view) => view.Figure?.FindBelow<AnimationStateMachine>(true)?.Play(GAStaticDefine.State_SitDown);
}
