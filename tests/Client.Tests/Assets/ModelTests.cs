namespace Client.Tests.Assets;

public class ModelTests
{
    [Fact]
    public void Default_models_replace_those_that_cannot_load() => Fresh.Run(static () =>
    {
        FuncConfigConfig.Init(true);
        GeneralDefine.Init();
        LiveObject?[] all =
        [
            InstanceResourcesLoader.LoadDefaultFuncNPC(), AnimatorControllerLoader.LoadDefaultMobAnimatorController_Func(),
            InstanceResourcesLoader.LoadDefaultFightNPC(), AnimatorControllerLoader.LoadDefaultMobAnimatorController_Fight(),
            InstanceResourcesLoader.LoadDefaultPet(), AnimatorControllerLoader.LoadDefaultMobAnimatorController_Pet(),
            InstanceResourcesLoader.LoadDefaultHorse(), AnimatorControllerLoader.LoadDefaultMobAnimatorController_Horse(),
            InstanceResourcesLoader.LoadEmptyJY(),
        ];
        Assert.All(all, Assert.NotNull);
    });

    [Fact]
    public void Clothes_materials_are_found_by_model_and_use() => Fresh.Run(static () =>
    {
        Store.WriteFile("config/ModelRes.txt", "\n\n\n5\tRobe\t4\tA_Zs/robe\t\tSilk\tGold\t\tShine\n");
        Store.WriteManifest("mobeffectshader", "mob/prefab_race_robe");
        Store.WritePack("mob/prefab_race_robe", ("Silk.material", "<material/>"), ("Prefab_Race_robe.object", "<node/>"));
        ModelResConfig.Init(true);
        var silk = MaterialLoader.LoadClothesMaterial(5, isUI: false, isSuit: false)!;
        Assert.Equal("Silk", silk.Name);
        Assert.Null(MaterialLoader.LoadClothesMaterial(5, isUI: true, isSuit: false));
        var (surface, other) = (silk.Copy(), silk.Copy());
        surface.Name = other.Name = "Silk (Instance)";
        MaterialLoader.Release(surface);
        MaterialLoader.Release(other);
        Assert.Same(other, MaterialLoader.LoadClothesMaterial(5, false, false));
        Assert.Same(surface, MaterialLoader.LoadClothesMaterial(5, false, false));
        Assert.Same(silk, MaterialLoader.LoadClothesMaterial(5, false, false));
        // There is no separate model for windows, so the normal one is used.
        Assert.Equal("Prefab_Race_robe", InstanceResourcesLoader.LoadModelRes(5, ui: true)!.Name);
    });
}
