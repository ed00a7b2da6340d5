namespace Client.Tests.World;

public class CameraTests
{
    static CameraController Camera => CameraController.Instance!;

    static void FollowHeroAt(Vector3 place)
    {
        TestClient.Begin();
        CameraController.Create();
        Camera.SetLookTarget(PlayerDatas.Instance.hero!.Root);
        PlayerDatas.Instance.hero.Pos = place;
        Camera.Apply();
    }

    [Fact]
    public void Camera_shakes_and_zooms_end_where_they_began() => Fresh.Run(static () =>
    {
        FollowHeroAt(default);
        Camera.StartZoom(1.2f, 0);
        Assert.Equal(Camera.sceneDistance, Camera.Distance);
        Camera.StartZoom(1.2f, 0.3f);
        Camera.DoShake(Vector3.UnitX * 5, 0.3f, 0.05f, 0.2f);
        float shaken = 0, away = 0;
        for (int i = 0; i < 60; i++)
        {
            TestClient.Play.Run();
            (shaken, away) = (MathF.Max(shaken, MathF.Abs(Camera.Node.LocalPosition.X)), MathF.Max(away, Camera.Distance));
        }
        Assert.InRange(shaken, 0.1f, 0.4f);
        Assert.Equal(1.2f * Camera.sceneDistance, away, 3);
        Assert.Equal((default, Camera.sceneDistance), (Camera.Node.LocalPosition, Camera.Distance));
    });

    // Beside the kiln's chimney, where the Hundredth Mouth fights.
    [Fact]
    public void A_wall_right_behind_the_hero_doesnt_hide_the_fight() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(65, MapIds.RedTerraces);
        Assert.True(RayQuery.Cast(new(70, 60, 93), -Vector3.UnitY, 100, LayerUtility.WalkbleMask, out var ground));
        var place = new TreeObject("Beside the chimney").At;
        place.Position = ground.Point;
        Camera.SetLookTarget(place);
        player.Play.Wait(2);
        Assert.InRange(Vector3.Distance(Camera.CameraObject!.At.Position, Camera.At.Position), 9, 14.1f);
    });

    // The hero passes below the edge of a roof in the village.
    [Fact]
    public void The_camera_doesnt_jump_to_the_hero_at_a_narrow_obstacle() => Fresh.Run(static () =>
    {
        using var player = Player.AtHome(12, MapIds.Village);
        var place = new TreeObject("Passer").At;
        (place.Position, player.Play.FrameLength) = (new(98, 0.27f, 81.74f), 0.05);
        Camera.SetLookTarget(place);
        player.Play.Wait(2);
        float nearest = float.MaxValue;
        for (; place.Position.X > 91; place.Position -= Vector3.UnitX * 0.25f)
        {
            player.Play.Run();
            nearest = MathF.Min(nearest, Vector3.Distance(Camera.CameraObject!.At.Position, Camera.At.Position));
        }
        Assert.InRange(nearest, 7, 14.1f);
    });

    [Fact]
    public void An_interrupted_camera_look_ends_behind_the_hero() => Fresh.Run(static () =>
    {
        FollowHeroAt(default);
        float turn = Camera.rotationX;
        Camera.StartLookAtTarget(new(new(9, 0, 9), 90, 30, 5));
        TestClient.RunFor(1.5);
        Assert.Equal((90, null), (Camera.rotationX, Camera.LookAtTarget));
        Camera.StartLookAtTarget(new(new(3, 0, 9), 10, 30, 1));
        TestClient.RunFor(3);
        Assert.Equal(turn, Camera.rotationX);
        Assert.Same(PlayerDatas.Instance.hero!.Root, Camera.LookAtTarget);
        Assert.False(GA_Hero.s_MapSwitching);
    });

    [Fact]
    public void A_camera_animation_runs_until_its_end_or_the_next_map() => Fresh.Run(static () =>
    {
        FollowHeroAt(default);
        Camera.PlayAnimationClip("BossShow_Rise");
        Assert.True(Camera.IsPlayingAnim);
        var place = Camera.At.Position;
        PlayerDatas.Instance.hero!.Pos = new(5, 0, 5);
        TestClient.RunFor(1);
        Assert.Equal(place, Camera.At.Position);
        TestClient.RunFor(6);
        Assert.False(Camera.IsPlayingAnim);
        Assert.NotEqual(place, Camera.At.Position);
        Camera.PlayAnimationClip("None");
        Assert.False(Camera.IsPlayingAnim);
        // The player skips the prologue during its first flight, and the next map is loaded.
        var behindHero = Camera.At.Position;
        Camera.PlayAnimationClip("Map000_kaishir");
        TestClient.RunFor(1);
        Camera.ResetOriginal();
        TestClient.RunFor(1);
        Assert.Equal(0, Vector3.Distance(behindHero, Camera.At.Position), 0.1f);
    });
}
