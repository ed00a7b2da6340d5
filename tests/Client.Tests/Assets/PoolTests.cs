namespace Client.Tests.Assets;

public class PoolTests
{
    static GameObjectPoolManager Pools => GameObjectPoolManager.Instance;

    [Fact]
    public void The_object_returned_first_is_reused_first() => Fresh.Run(static () =>
    {
        var template = TreeObject.CreateTemplate("Wolf");
        var pool = Pools.RequestPool(template)!;
        int returned = 0;
        pool.AddReleaseListener(_ => returned++);
        var (first, second) = (pool.Request(), pool.Request());
        Assert.Equal(Constants.Special_Hide_Position, first.At.Position);
        first.At.Scale = new(3);
        pool.Release(first);
        pool.Release(second);
        pool.Release(first);
        Assert.Equal(2, returned);
        Assert.Equal([first, second], [pool.Request(), pool.Request()]);
        Assert.Equal(Vector3.One, first.At.Scale);
        pool.ReleaseAll();
        second.DestroyNow();
        first.DestroyNow();
        Assert.False(pool.Request().IsDestroyed);
    });

    [Fact]
    public void Copies_that_are_destroyed_with_their_map_are_forgotten() => Fresh.Run(static () =>
    {
        var pool = Pools.RequestPool(TreeObject.CreateTemplate("Lamp"))!;
        pool.Request().DestroyNow();
        Pools.UnLoadAll();
        Assert.True(pool.IsEmpty());
    });

    [Fact]
    public void A_pack_stays_loaded_while_a_copy_from_it_is_in_use() => Fresh.Run(static () =>
    {
        var host = new HeadlessHost();
        NPCConfig.Init(true);
        Store.WriteManifest("mobeffectshader", "mob/prefab_race_jy");
        Store.WritePack("mob/prefab_race_jy", ("Prefab_Race_JY.object", "<node/>"));
        var (worn, other) = (Pools.RequestEmptyJY()!, Pools.RequestEmptyJY()!);
        var template = InstanceResourcesLoader.LoadEmptyJY();
        Pools.AddDontDestroyGoInstID(worn.Id);
        Pools.Release(template);
        host.Run();
        Assert.True(other == null && worn != null);
        Assert.True(AssetBundleUtility.Instance.JudgeExistAssetBundle("mob/prefab_race_jy") && Pools.ExistPool(template));
        worn.DestroyNow();
        Pools.Release(template);
        Assert.False(AssetBundleUtility.Instance.JudgeExistAssetBundle("mob/prefab_race_jy") || Pools.ExistPool(template));
    });

    [Fact]
    public void An_object_returned_twice_is_given_out_once()
    {
        var pool = new GameObjectPool(TreeObject.CreateTemplate("Row"));
        var row = pool.Request()!;
        pool.Release(row);
        pool.Release(row);
        Assert.Same(row, pool.Request());
        Assert.NotSame(row, pool.Request());
        pool.Destroy();
    }
}
