using PracticeWorld.Features;

namespace Client.Tests.World;

public class SimulatedPlayerWalkTests
{
    /// <summary>A figure that has reached its target stays there and doesn't slide on.</summary>
    [Fact]
    public void A_simulated_player_stops_at_his_target() => Fresh.Run(static () =>
    {
        using var player = new Player();
        player.EnterWorld();
        PracticeWorld.Place there = default;
        player.World.RunAndWait(() =>
        {
            var walker = player.World.Get<SimulatedPlayers>().People[0];
            // The server sends positions to clients in whole cells.
            there = walker.Goal = walker.Position with { X = MathF.Floor(walker.Position.X) + 4, Y = MathF.Floor(walker.Position.Y) };
            walker.NextMoveAt = double.MaxValue;
            player.World.Accounts.GetOrCreate("Ann").Hero!.Send(
                NearbyPlayers.CreateMoveRecord(walker.Id, walker.MillisecondsPerCell, walker.Position, there));
        });
        player.Sees(() => false, 6);
        var seen = GAMgr.Instance.GetBySID(player.World.Get<SimulatedPlayers>().People[0].Id)!.Pos * 2;
        Assert.True(System.Numerics.Vector2.Distance(new(seen.X, seen.Z), new(there.X, there.Y)) < 2, $"{seen}, not {there}");
    });
}
