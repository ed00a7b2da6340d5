namespace Vexal.UI;

/// <summary>Result of a guild league battle: statistics of all players, and the rewards for the guild.</summary>
public class FairyLeagueDungeonSettleWin : DungeonEndWin
{
    const int SecondRound = 1;

    TreeObject m_ContainerWin, m_ContainerDefeat, m_ContainerFairyAward, m_ContainerRankAward, m_ContainerWinStreakAward;
    Label m_FightTimeTxt, m_IntegralTxt, m_WinStreakType;
    ScrollerController scrollerController;
    CommonItemBaisc[] m_RankItems = [], m_WinStreakItems = [];
    UIRect m_LayoutRank, m_LayoutBottom;
    /// <summary>Heights of the reward area: without rewards, with a reward for the place, and with one for the winning streak as well.</summary>
    float[] m_Heights = [0, 0, 0];
    float m_FirstRankCellSize = 70, m_NormalRankCellSize = 58;

    static new FairyLeagueModel Model => FairyLeagueModel.Instance;
    static FairyLeagueRules Rules => Model.Rules;
    static int Camp => (int)PlayerDatas.Instance.baseData.faction;
    static bool HasWon => Model.fairyLeagueWinFaction == Camp;
    static int Group => Model.fairyLeagueGroupId;
    static int MatchCount => Model.GetFairyLeague(Model.fairyLeagueSession, Group)?.Count ?? 0;
    /// <summary>
    /// True if this match decided the first two places of the group: its only match, or the one between the winners of the first round.
    /// </summary>
    static bool IsMatchForFirstPlace => MatchCount == 1 || Model.fairyLeagueSession == SecondRound && Model.IsSessionOneWinGroup();

    protected override int EndedMap => MapIds.GuildWar;
    protected override float Delay => 0;

    protected override void AddListeners()
    {
        base.AddListeners();
        scrollerController.OnGetDynamicSize += OnGetDynamicSize;
        scrollerController.OnRefreshCell += static (_, cell) => ((FairyLeagueRankCell)cell).Show();
    }

    protected override void OnPreOpen()
    {
        base.OnPreOpen();
        m_IntegralTxt.Text = Language.Get("UnionMatchIntergralAdd", Rules.integralAddition);
        m_FightTimeTxt.Text = TimeUtility.SecondsToDHMSCHS(Model.fairyLeagueTotalTime);
        m_ContainerWin.Active = HasWon;
        m_ContainerDefeat.Active = !HasWon;
        scrollerController.Refresh();
        for (int i = 0; i < Model.fairyLeagueResults.Count; i++) scrollerController.AddCell(ScrollerDataType.Header, i);
        scrollerController.Restart();
        DisplayFairyAwards();
    }

    protected override void Display() => m_ContainerPoivt.Active = true;

    /// <summary>In the best group the rows of each side's best player are higher, because they show an extra reward.</summary>
    bool OnGetDynamicSize(ScrollerDataType type, int index, out float height)
    {
        bool first = Group == FairyLeagueRules.BestGroup && (index == Model.GetBattleWinFirstPlayer() || index == Model.GetBattleDefeatFirstPlayer());
        height = first ? m_FirstRankCellSize : m_NormalRankCellSize;
        return true;
    }

    void DisplayFairyAwards()
    {
        int place = MatchCount > 1 && Model.fairyLeagueSession != SecondRound ? 0 : FairyLeagueRules.GetPlace(Group, IsMatchForFirstPlace, HasWon);
        bool hasPlaceReward = place > 0 && place <= Rules.fairyLeagueRankAwardMaxRank;
        m_ContainerRankAward.Active = hasPlaceReward;
        if (hasPlaceReward) m_RankItems.ShowItems(Rules.GetFairyLeagueRankReward(Model.afterGroupWorldLevel, place) ?? []);
        bool hasStreakReward = HasWon && Group == FairyLeagueRules.BestGroup && IsMatchForFirstPlace && ShowStreak();
        m_ContainerWinStreakAward.Active = hasStreakReward;
        m_ContainerFairyAward.Active = hasPlaceReward || hasStreakReward;
        float height = m_Heights[hasPlaceReward ? hasStreakReward ? 2 : 1 : 0];
        m_LayoutBottom.Height = height;
        m_LayoutRank.OffsetMin = m_LayoutRank.OffsetMin with { Y = height };
    }

    /// <summary>Shows the reward for the champion's winning streak, or for ending it. Returns false if there is none.</summary>
    bool ShowStreak()
    {
        int ownStreak = Model.fairyLeagueHelp.GetOpponentStreak(Camp == (int)FairyCampType.Red ? (int)FairyCampType.Blue : (int)FairyCampType.Red);
        int longestStreak = Math.Max(ownStreak, Model.fairyLeagueHelp.GetOpponentStreak(Camp));
        if (Rules.GetStreakAward(longestStreak + 1) is not { } gifts) return false;
        m_WinStreakItems.ShowItems(gifts);
        m_WinStreakType.Text = Language.Get(ownStreak == longestStreak ? "FairyLeageuNew_1" : "FairyLeageuNew_2", longestStreak);
        return true;
    }
}

/// <summary>One player's statistics and rewards in the result of a battle.</summary>
public class FairyLeagueRankCell : CellView
{
    static readonly string[] medalSprites = ["Rank_First", "Rank_Second", "Rank_Third"];

    ImageEx m_RankBG, m_RankImg, m_FirstRankSign, m_WinImg;
    Label m_RankTxt, m_PlayerNameTxt, m_CrystalTxt, m_KillNumTxt, m_BuffNumTxt, m_FightTimeTxt, m_IntegralTxt;
    AwardItemUI m_IntegralAward, m_ChampionAward;
    TreeObject m_ContainChampion;
    PressButton m_ChampionAwardBtn;

    static FairyLeagueModel Model => FairyLeagueModel.Instance;

    internal void Show()
    {
        int place = index;
        if (place >= Model.fairyLeagueResults.Count) return;
        var line = Model.fairyLeagueResults[place];
        m_RankTxt.SetActive(place >= medalSprites.Length);
        m_RankTxt.Text = $"{place + 1}";
        m_RankImg.SetActive(place < medalSprites.Length);
        if (place < medalSprites.Length) m_RankImg.SetSprite(medalSprites[place]);
        m_RankBG.SetSprite(place % 2 == 0 ? "RankList_SingleBottom" : "RankList_QuanTouMing");
        m_PlayerNameTxt.Text = line.PlayerName;
        (m_CrystalTxt.Text, m_KillNumTxt.Text, m_BuffNumTxt.Text) = ($"{line.TakeCrystals}", $"{line.KillNums}", $"{line.TakeBuffs}");
        (m_IntegralTxt.Text, m_FightTimeTxt.Text) = ($"{line.Integral}", TimeUtility.SecondsToDHMSCHS(line.FightTime));
        m_WinImg.SetActive(line.IsWin);
        if (Model.Rules.GetPlayerAward(place + 1, Model.fairyLeagueGroupId) is { } gift)
        {
            m_IntegralAward.Init(gift.id, gift.count, gift.bind);
            m_IntegralAward.itemCnt.Text = $"X{gift.count}";
        }
        ShowBestPlayer(place);
    }

    /// <summary>Marks the best player of each side. In the best group he gets an extra reward.</summary>
    void ShowBestPlayer(int place)
    {
        bool winner = place == Model.GetBattleWinFirstPlayer(), first = winner || place == Model.GetBattleDefeatFirstPlayer();
        m_FirstRankSign.SetActive(first);
        if (first) m_FirstRankSign.SetSprite(winner ? "UnionMatchNo1" : "UnionMatchNo2");
        bool final = Model is { fairyLeagueSession: 1, fairyLeagueHelp.fairyWarEnter.IsFinalMatch: 1 };
        var gift = first && Model.fairyLeagueGroupId == FairyLeagueRules.BestGroup
            ? Model.Rules.GetBestPlayerAward(winner, final, (int)PlayerDatas.Instance.worldLv) : null;
        m_ContainChampion.Active = gift is not null;
        if (gift is not { } thing) return;
        m_ChampionAward.Init(thing.id, 1, 0);
        m_ChampionAwardBtn.SetListener(() => ItemTipUtility.Show(thing.id));
    }
}
