namespace Vexal.UI;

/// <summary>Leaderboard of an arena zone and season, with the hero's own place.</summary>
public class RankingWin : Window
{
    const int RowCount = 100;

    ScrollerController m_ScrollerController;
    FoldList m_Zones;
    Label m_TextMyRank, m_TextScores, m_Text_A;

    static CrossServerOneVsOneRewardModel Model => CrossServerOneVsOneRewardModel.Instance;
    static CrossServerOneVsOnePKSeason Season => CrossServerOneVsOnePKSeason.Instance;
    static CrossServerOneVsOnePlayerInfo OwnInfo => CrossServerOneVsOnePlayerInfo.Instance;

    protected override void AddListeners()
    {
        m_ScrollerController.OnRefreshCell += static (_, cell) => ((RankCellCtrl)cell).Show();
        m_Zones.OnChoose = static zone => Choose(zone, GetSeasonToShow(zone));
        m_Zones.OnChooseBelow = static season => Choose(Model.ZoneID, season);
        ListenWhileOpen(OwnInfo, nameof(CrossServerOneVsOnePlayerInfo.UpdatePlayerInfoEvent), SetTextMyRank);
        ListenWhileOpen(Model, nameof(CrossServerOneVsOneRewardModel.RankInformationUpdate), Show);
        RefreshAfterReconnect(() =>
        {
            OnPreOpen();
            OnAfterOpen();
        });
        if (CrossServerOneVsOneModel.Instance.Rules.MinRankOnBoard is { } minRank && CrossServerArenaConfig.Get(minRank) is { } rank)
            m_Text_A.Text = Language.Get("CrossServer121", rank.Name);
    }

    protected override void OnPreOpen()
    {
        if (Model.ZoneID == 0) Model.ZoneID = Season.ZoneID;
        if (Model.SeasonID == 0) Model.SeasonID = Season.SeasonID;
        Show();
    }

    protected override void OnAfterOpen() => Model.ViewCrossPKBillboard(Model.ZoneID, Model.SeasonID);

    static List<PkSeasonInfo> GetSeasons(int zone) => Season.ZoneIDList.Find(one => one.ZoneID == zone)?.SeasonList ?? [];

    /// <summary>Season to show for a zone: the season shown now if the zone has it, else the zone's last one.</summary>
    static int GetSeasonToShow(int zone) => GetSeasons(zone).Exists(static one => one.SeasonID == Model.SeasonID) ? Model.SeasonID
        : Math.Max(1, GetSeasons(zone).Select(static one => one.SeasonID).DefaultIfEmpty(1).Max());

    static void Choose(int zone, int season)
    {
        if ((Model.ZoneID, Model.SeasonID) == (zone, season)) return;
        (Model.ZoneID, Model.SeasonID) = (zone, season);
        WindowCenter.Instance.Get<RankingWin>()?.Show();
        Model.ViewCrossPKBillboard(zone, season);
    }

    void Show()
    {
        m_Zones.Show(Season.ZoneIDList.ConvertAll(static zone => new FoldList.Entry(zone.ZoneID, zone.ZoneName,
            zone.SeasonList.ConvertAll(static season => new FoldList.Entry(season.SeasonID, Language.Get("CrossServer_Z3") + season.SeasonID)))),
                Model.ZoneID, Model.SeasonID);
        m_ScrollerController.Fill(RowCount, OnRowPressed);
        SetTextMyRank();
    }

    static void OnRowPressed(CellView cell)
    {
        if (Model.Board.ElementAtOrDefault(cell.index) is { } player)
            RoleParticularModel.Instance.ViewFairyCrossServerOneVsOne(player.PlayerID);
    }

    void SetTextMyRank()
    {
        var (place, points) = (Language.Get("CrossServer122"), Language.Get("CrossServer122"));
        if (Model.ZoneID == Season.ZoneID && Model.SeasonID == Season.SeasonID) (place, points) = (ToPlaceText(Model.MyRank + 1), $"{OwnInfo.Score}");
        else if (Model.ZoneID == Season.ZoneID && CrossServerOneVsOneModel.Instance.TryGetOneVsOneHistory(Model.SeasonID, out var history))
            (place, points) = (ToPlaceText(history.order), $"{history.score}");
        (m_TextMyRank.Text, m_TextScores.Text) = (Language.Get("Duel_OwnPlace", place), Language.Get("Duel_OwnPoints", points));
    }

    static string ToPlaceText(int place) => place is >= 1 and <= RowCount ? $"{place}" : Language.Get("CrossServer123");
}

/// <summary>One place of the leaderboard. Places without a player are shown, too.</summary>
public class RankCellCtrl : CellView
{
    const int MedalCount = 3;
    static readonly string[] medalSprites = ["Rank_First", "Rank_Second", "Rank_Third"];

    Picture m_RankNumBottom, m_RealmImage, m_Head;
    Label m_RankNum, m_NameTxt, m_JobTxt, m_SegmentTxt, m_IntegralTxt;
    TreeObject m_Own;

    internal void Show()
    {
        var player = CrossServerOneVsOneRewardModel.Instance.Board.ElementAtOrDefault(index);
        m_RankNumBottom.SetActive(index < MedalCount);
        m_RankNum.SetActive(index >= MedalCount);
        if (index < MedalCount) m_RankNumBottom.SetSprite(medalSprites[index]);
        m_RankNum.Text = $"{index + 1}";
        m_Own.Active = player?.PlayerID == (int)PlayerDatas.Instance.PlayerId;
        m_Head.SetActive(player is not null);
        m_RealmImage.SetActive(player is { Realm: > 0 } && RealmConfig.Has(player.Realm));
        (m_NameTxt.Text, m_JobTxt.Text, m_SegmentTxt.Text, m_IntegralTxt.Text) = player is null ? (Language.Get("L1046"), "-", "-", "-")
            : (player.PlayerName, OccupationNameConfig.GetOccupationName(player.Job), CrossServerArenaConfig.Get(player.DanLv)?.Name ?? "-",
            $"{player.PkScore}");
        m_NameTxt.Colour = Theme.Colour(m_Own.Active ? "goldHi" : player is null ? "dim" : "paper");
        m_SegmentTxt.Colour = player is null ? Theme.Colour("dim") : UIHelper.GetDanLVColor(player.DanLv, true);
        if (player is null) return;
        m_Head.SetSprite(GeneralDefine.GetOtherJobHeadPortrait(player.Job, 0));
        m_RealmImage.SetSprite(RealmConfig.Get(player.Realm)?.Img ?? "");
    }
}

/// <summary>Results of the last duels, newest first. They are saved on this machine.</summary>
public class CrossServerOneVsOneMatchRecordWin : Window
{
    ScrollerController resultCtrl;
    TreeObject nonePkResults;

    static CrossServerOneVsOneModel Model => CrossServerOneVsOneModel.Instance;

    protected override void AddListeners()
    {
        resultCtrl.OnRefreshCell += static (_, cell) => ((CrossServerOneVsOneMatchResultCell)cell).Refresh(Model.localSaveResults[cell.index]);
    }

    protected override void OnPreOpen()
    {
        resultCtrl.Fill(Model.localSaveResults.Count);
        nonePkResults.Active = Model.localSaveResults.Count == 0;
    }
}

public class CrossServerOneVsOneMatchResultCell : CellView
{
    Label dateTime, m_Info, m_Points;
    TreeObject victory, failure;

    internal void Refresh(CrossServerOneVsOnePkResult result)
    {
        dateTime.Text = result.PkEndTime;
        m_Info.Text = ToText(result);
        m_Points.Text = result.TryGetWinStreakScore(out int bonus) ? Language.Get("CrossServer_Z1", result.AddScore, bonus)
            : Language.Get("CrossServer_Z2", result.AddScore);
        (victory.Active, failure.Active) = (result.IsWon, !result.IsWon);
    }

    static string ToText(CrossServerOneVsOnePkResult result)
    {
        result.GetWinAndFailNum(out int won, out int lost);
        string key = result.TryGetOffLine(out _) ? result.IsWon ? "CrossServer103" : "CrossServer104"
            : result.IsWon ? "CrossServer101" : "CrossServer102";
        return Language.Get(key, Texts.Escape(result.VsPlayerName), $"{won} : {lost}");
    }
}
