using System.Collections.Concurrent;

namespace Client.Tests;

/// <summary>
/// A second real client in the world of a test. It runs on a thread of its own with its own copy of all static state, so only texts are
/// exchanged. It does one command after another. The first client's test advances time for both, frame by frame.
/// </summary>
sealed class SecondClient : IDisposable
{
    const string Key = "guest";
    const double FrameLength = 0.05;
    static readonly TimeSpan timeout = TimeSpan.FromMinutes(3);

    readonly BlockingCollection<(string Wish, TaskCompletionSource<string> Answer)> commands = [];
    readonly SemaphoreSlim frameStart = new(0), has = new(0);
    readonly Player host;
    readonly Thread thread;
    Func<long> countUnhandledBytes = static () => 0;
    double secondsBehind;
    volatile Exception? failure;

    /// <param name="host">The player in whose world this client logs in.</param>
    public SecondClient(Player host, string account)
    {
        this.host = host;
        AppContext.SetData(Key, (commands, (Action<Func<long>>)WaitForNextFrame));
        thread = new(RunClient) { IsBackground = true };
        thread.Start();
        Assert.True(has.Wait(timeout) && failure is null, $"the guest never woke: {failure}");
        host.OtherClients.Add(this);
        Assert.Equal("here", Run(host, $"enter {account} {host.World.Port}", 90));
    }

    /// <summary>Runs the client and keeps its failure for the test, because an exception on this thread would end the process.</summary>
    void RunClient()
    {
        try { Fresh.Run(RunCommands); }
        catch (Exception failure)
        {
            this.failure = failure;
            has.Release();
        }
    }

    /// <summary>
    /// Bytes sent minus bytes received on this side. Added to the count of the first client, this is 0 when everything has arrived.
    /// </summary>
    internal long DataUnderWay => countUnhandledBytes();

    /// <summary>Runs this client's frames for the time that has passed for the first one.</summary>
    internal void Follow(double seconds)
    {
        for (secondsBehind += seconds; secondsBehind >= FrameLength - 1e-6; secondsBehind -= FrameLength)
        {
            frameStart.Release();
            Assert.True(has.Wait(timeout) && failure is null, $"the guest stands still: {failure}");
        }
    }

    /// <summary>Runs on this client's thread after each frame, and waits until the next one is due.</summary>
    void WaitForNextFrame(Func<long> lines)
    {
        countUnhandledBytes = lines;
        if (commands.IsAddingCompleted) return;
        has.Release();
        frameStart.Wait();
    }

    /// <summary>Runs a command such as "press m_OKButton" and returns its answer. The first client's frames go on meanwhile.</summary>
    public string Run(Player host, string wish, double seconds = 20)
    {
        var answer = new TaskCompletionSource<string>();
        commands.Add((wish, answer));
        Assert.True(host.Sees(() => answer.Task.IsCompleted, seconds), $"the guest never did '{wish}'");
        return answer.Task.Result;
    }

    static void RunCommands()
    {
        var (wishes, takeTurns) =
            ((BlockingCollection<(string Wish, TaskCompletionSource<string> Answer)>, Action<Func<long>>))AppContext.GetData(Key)!;
        using var player = new Player();
        player.Play.FrameLength = FrameLength;
        player.Play.Host.AfterFrame = length =>
        {
            Player.WaitForTransfers(length);
            takeTurns(static () => FrameLink.BytesUnderWay);
        };
        while (!wishes.IsCompleted)
        {
            player.Play.Run();
            if (!wishes.TryTake(out var next)) continue;
            try { next.Answer.SetResult(Do(player, next.Wish.Split(' '))); }
            catch (Exception failure) { next.Answer.SetResult(failure.Message); }
        }
    }

    static string Do(Player player, string[] wish)
    {
        GActor? Other() => GAMgr.Instance.GetBySID(uint.Parse(wish[1]));
        switch (wish)
        {
            case ["enter", var account, var port]:
                Player.Login.AccountLogin(account, PracticeWorld.PracticeServer.Address, 0, int.Parse(port));
                Assert.True(player.Sees(() => UITestDriver.Find("Enter the world") is not null));
                player.Play.Run(5).Click("Enter the world");
                player.Until(GameNetSystem.NetState.Connected, 20);
                Assert.True(player.Sees(() => !StageLoad.Instance.isLoading && PlayerDatas.Instance.IsTickVaild(), 40));
                // Otherwise the offer of a trial weapon would cover what a test wants to press.
                LocalSave.SetBool(AutomaticOffers.GetDeclinedKey(Vexal.UI.FirstTimeRechargeModel.TrialWindow, PlayerDatas.Instance.PlayerId), true);
                // Otherwise the hero starts his next quest automatically when no command comes for a while.
                typeof(Vexal.UI.TaskModel).GetProperty("TaskAutoLv")!.SetValue(Vexal.UI.TaskModel.Instance, 0);
                return "here";
            case ["wear", var item]:
                var bag = PackModel.Instance;
                Assert.True(player.Sees(() => bag.GetItemsById(PackType.Item, int.Parse(item)) is [_, ..]));
                ItemOperateUtility.Instance.PutOnItem(bag.GetItemsById(PackType.Item, int.Parse(item))![0].guid);
                return "";
            case ["ride", var up]:
                DTC0428_tagPlayerRideHorse.Send_tagPlayerRideHorse(up == "1");
                return "";
            case ["angry"]:
                DTCA202_tagMCAttackMode.Send_SwitchAttackMode((byte)E_AttackMode.All);
                return $"{player.Sees(() => PlayerDatas.Instance.baseData.AttackMode == (byte)E_AttackMode.All)}";
            case ["strike", _]:
                // This client may be some frames behind the first one.
                Assert.True(player.Sees(() => Other() is { ActorInfo.serverDie: false }), "nobody to strike");
                (Other() as IOtherSelectable)?.OnClick();
                PlayerDatas.Instance.hero?.Behaviour.StartKillUntilDieAI(PlayerDatas.Instance.hero.JobSetup!.ComAtkIdList[0]);
                return player.Sees(() => Other() is not { ActorInfo.serverDie: false }, 60) ? "True"
                    : $"{PlayerDatas.Instance.hero!.State} {PlayerDatas.Instance.hero.SelectTarget?.ServerInstID} {PlayerDatas.Instance.hero.Pos} {Other()!.Pos} {Other()!.ActorInfo.RealHp} {PlayerDatas.Instance.hero.aiHandler.currentType}";
            case ["see", _]: return Describe(Other());
            case ["into", var map]:
                // The hero may still be on the way to another map.
                for (int i = 0; i < 4; i++)
                {
                    DungeonModel.Instance.SingleChallenge(int.Parse(map), 0);
                    if (player.Sees(() => PlayerDatas.Instance.baseData.MapID == int.Parse(map) && !StageLoad.Instance.isLoading, 15)) return "there";
                }
                return $"outside, on {PlayerDatas.Instance.baseData.MapID}";
            case ["has", var thing]: return $"{PackModel.Instance.GetItemCountByID(PackType.Item, int.Parse(thing))}";
            case ["opens", var window]:
                Vexal.UI.WindowCenter.Instance.Open(window);
                return $"{player.Sees(() => Vexal.UI.WindowCenter.Instance.IsOpen(window))}";
            case ["press", .. var what]:
                Assert.True(player.Sees(() => UITestDriver.Find(string.Join(' ', what)) is not null, 10), string.Join(' ', wish));
                player.Play.Wait(0.5).Click(string.Join(' ', what));
                return "";
            case ["write", .. var words]:
                player.Play.Type(string.Join(' ', words)).Key(Groundwork.Key.Enter);
                return "";
            case ["reads", .. var words]: return $"{player.Sees(() => UITestDriver.Find(string.Join(' ', words)) is not null, 10)}";
            case ["stands", var map]:
                return $"{player.Sees(() => PlayerDatas.Instance.baseData.MapID == int.Parse(map) && !StageLoad.Instance.isLoading && PlayerDatas.Instance.IsTickVaild(), 40)}";
            case ["hunt"]:
                PlayerDatas.Instance.hero?.Behaviour.StartHandupAI();
                return "";
            case ["won", var map]:
                return $"{player.Sees(() => DungeonModel.Instance.dungeonResult is { isPass: 1 } end && end.dataMapID == int.Parse(map), 60)}";
            case ["duel"]:
                Vexal.UI.CrossServerOneVsOneModel.Instance.SendCrossMatch(1);
                return "";
            case ["duelled"]:
                var duels = Vexal.UI.CrossServerOneVsOneModel.Instance;
                return player.Sees(() => duels.pkResultInfo.RoundCount > 0, 240) ? $"{duels.pkResultInfo.IsWon}" : "never";
            default: return "What?";
        }
    }

    /// <summary>Describes what a client shows of another player.</summary>
    public static string Describe(GActor? actor) => actor is not GA_Player player ? "nobody"
        : $"{player.ActorInfo.PlayerName} wears {player.ClothesItemID} {player.WeaponItemID}, {player.MovingState}, {(player.ActorInfo.serverDie ? "dead" : "alive")}";

    public void Dispose()
    {
        host.OtherClients.Remove(this);
        commands.CompleteAdding();
        frameStart.Release();
        thread.Join(TimeSpan.FromSeconds(10));
    }
}
