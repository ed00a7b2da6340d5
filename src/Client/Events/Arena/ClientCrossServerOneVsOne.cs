using System.Text.RegularExpressions;
using Vexal.UI;

/// <summary>How a duel ended that this client has simulated. The server's result record only adds the points.</summary>
public record struct FightResultSupplement(DateTime endTime, int overType, int winPlayerId, int roundCount, uint[] roundWinnerId,
    string opponentName);

/// <summary>A wall on the duel map, from point A to point B, in server coordinates.</summary>
public record struct FightObstacle(int aPosX, int aPosY, int bPosX, int bPosY, int angle);

/// <summary>
/// A duel against an opponent whom this client simulates. It creates the same records that a server would send, so that all duel windows work
/// unchanged. The rounds run in <see cref="ClientCrossServerOneVsOneStage"/>.
/// </summary>
public static partial class ClientCrossServerOneVsOne
{
    public const int mapId = MapIds.DuelClient, OpponentNpc = 30000;
    public const uint OPPONENT_PLAYERID = 999999;
    const ushort FakeRoomId = 1000;
    const int MinLevelsBelowHero = 1, MaxLevelsBelowHero = 4, MaxLevel = 999, OpponentShield = 100;

    static FightObstacle[]? m_Obstacles;

    /// <summary>True while the hero is in a duel against a simulated opponent.</summary>
    public static bool isClientCrossServerOneVsOne { get; private set; }
    /// <summary>The hero's side, 1 or 2.</summary>
    public static int myPlace { get; private set; } = 1;
    public static string opponentName { get; private set; } = "";
    public static FightResultSupplement resultSupplement { get; private set; }

    static PlayerDatas Hero => PlayerDatas.Instance;
    static DungeonModel Dungeons => DungeonModel.Instance;

    [GeneratedRegex(@"\[([0-9]{1,3}),([0-9]{1,3}),([0-9]{1,3}),([0-9]{1,3}),([0-9]{1,3})\]")] private static partial Regex BarrierPattern { get; }

    public static FightObstacle[] obstacles => m_Obstacles ??= [.. BarrierPattern.Matches(FuncConfigConfig.Get("CrossRealmPKFB")?.Numerical2 ?? "")
        .Select(static one => new FightObstacle(ReadNumber(one, 1), ReadNumber(one, 2), ReadNumber(one, 3), ReadNumber(one, 4), ReadNumber(one, 5)))];

    static int ReadNumber(Match found, int group) => Numbers.Read<int>(found.Groups[group].Value);

    /// <summary>The server found no real opponent: chooses a simulated one and reports the match to the client.</summary>
    public static void FakeMatchOk()
    {
        var teams = TeamModel.Instance;
        if (teams.isMatching) teams.RequestCancelAutoMatchTeam();
        ChooseOpponent();
        byte job = duellist?.Job is > 0 and var his ? (byte)his : duellist is null ? (byte)Chance.Int(1, 3) : Hero.baseData.Job;
        (myPlace, opponentName) = (Chance.Int(1, 3), NPCConfig.Get(duellist?.Npc ?? 0)?.charName ?? GetRandomOpponentName(job));
        ChooseOpponentEquipment(job);
        int minLevel = FuncOpenLVConfig.Get(FuncIds.Arena)?.LimitLV ?? 1;
        float health = duellist?.DuelHealthAgainst(Hero.baseData.Job) ?? Chance.Float(DuelRules.MinOpponentHealth, DuelRules.MaxOpponentHealth);
        CrossServerLogin.Instance.UpdateCrossServerOneVsOneData(new()
        {
            RoomID = FakeRoomId, PlayerName = Hero.baseData.PlayerName, Number = (byte)myPlace,
            MatchPlayer =
            [
                new()
                {
                    PlayerID = OPPONENT_PLAYERID, PlayerName = opponentName, Job = job, MaxHP = (uint)(Hero.extersion.MaxHP * health),
                    MaxProDef = OpponentShield,
                    LV = (ushort)Math.Clamp(Hero.baseData.LV - Chance.Int(MinLevelsBelowHero, MaxLevelsBelowHero + 1), minLevel, MaxLevel),
                },
            ],
        }, true);
        WindowCenter.Instance.Open<CrossServerOneVsOneEnterConfirmWin>();
        CrossServerOneVsOneModel.Instance.IsMatching = false;
    }

    public static void StartClientCrossServerOneVsOne()
    {
        // Without this check a second press would store the duel map as the map to which the hero returns.
        if (isClientCrossServerOneVsOne) return;
        // The server only admits a hero who is on his map. CrossServerLogin tries again later.
        bool isConnected = GameNetSystem.Instance is { mainSocketConnected: true, netState: GameNetSystem.NetState.Connected };
        if (!isConnected || StageLoad.Instance.isLoading) return;
        CrossServerLogin.Instance.SetWaitForLoginCrossServerState(false);
        // In the seconds since the opponent was found the hero may have died or entered a dungeon. He would stay in an empty arena.
        if (CrossServerOneVsOneModel.Instance.TryGetMatchTip())
        {
            CrossServerOneVsOneModel.Instance.SendCrossMatch(0);
            return;
        }
        isClientCrossServerOneVsOne = LoadingWin.isCrossServerOneVsOne = true;
        WindowCenter.Instance.Open<LoadingWin>();
        GameNetSystem.Instance.SendInfo(new CA231_tagCMClientStartCustomScene());
        ClientDungeonStageUtility.Enter(mapId, new(mapId, 0));
    }

    public static void StopClientCrossServerOneVsOne()
    {
        if (!isClientCrossServerOneVsOne) return;
        isClientCrossServerOneVsOne = false;
        PersonalEnemy.ReleaseAll();
        ClientDungeonStageUtility.ExitNormalClientDungeon();
    }

    static void PushRecord(GameNetPackBasic record) => GameNetSystem.Instance.PushPackage(record, ServerType.Main);
    static void SendCountdown(DungeonCoolDownType type, int seconds) =>
        PushRecord(new H0431_tagTimeTick { Type = (byte)type, Tick = (uint)seconds * 1000 });

    static void SetBarrier(bool isClosed) => PushRecord(new HA713_tagMCDynamicBarrierState
    {
        State = (byte)(isClosed ? 1 : 0), Count = (byte)obstacles.Length,
        BarrierList = [.. obstacles.Select(static one => new HA713_tagMCDynamicBarrierState.tagBarrier
        {
            APosX = (ushort)one.aPosX, APosY = (ushort)one.aPosY, BPosX = (ushort)one.bPosX, BPosY = (ushort)one.bPosY, Angle = (ushort)one.angle,
        })],
    });

    public static void FakeWaitFight(int waitSeconds)
    {
        SetBarrier(isClosed: true);
        SendCountdown(DungeonCoolDownType.WaitStart, waitSeconds);
    }

    public static void FakeFightBegin() => SetBarrier(isClosed: false);

    public static void FakeRoundBegin(int round, IEnumerable<uint> winnerIds)
    {
        SendCountdown(DungeonCoolDownType.FightStart, DuelRules.MaxRoundSeconds);
        Dungeons.UpdateFakeDungeonMission(mapId, new() { roundNum = round, roundWinerIDList = ToSignedIds(winnerIds), isStart = 1 });
    }

    public static void FakeRoundEnd(bool isOver, int round, IEnumerable<uint> winnerIds) =>
        Dungeons.UpdateFakeDungeonMission(mapId, new()
        {
            roundNum = round, roundWinerIDList = ToSignedIds(winnerIds), prepareTime = isOver ? 0
            : ClientCrossServerOneVsOneStage.PrepareSeconds * 1000,
        });

    static int[] ToSignedIds(IEnumerable<uint> ids) => [.. ids.Select(static id => (int)id)];

    public static void FakeDungeonExit(int seconds) => SendCountdown(DungeonCoolDownType.LeaveMap, seconds);

    public static void ReportDungeonResult(FightResultSupplement result)
    {
        resultSupplement = result;
        GameNetSystem.Instance.SendInfo(new CC108_tagCMCrossRealmPKRobotOver { IsWin = (byte)(result.winPlayerId == (int)Hero.PlayerId ? 1 : 0) });
    }

    /// <summary>Decides at random whether a hero of this rank gets a simulated opponent. The table has the probability for each rank.</summary>
    [PublicApi] public static bool TryClientCrossServerOneVsOne(int myClass) =>
        CrossServerArenaConfig.Get(myClass) is { } rank && Chance.Int(0, 100) < rank.robotProbability;
}
