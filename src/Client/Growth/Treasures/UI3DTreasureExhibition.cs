using Vexal.UI;

/// <summary>Shows the model of a treasure or god weapon in a window, one at a time.</summary>
public class UI3DTreasureExhibition : Singleton<UI3DTreasureExhibition>
{
    readonly UI3DModelExhibition stage = new();

    public void ShowTreasure(int treasureId, TexturePicture image)
    {
        if (TreasureConfig.Get(treasureId) is not { } row || ModelAsset.Find(row.Model) is not { } model) { Stop(); return; }
        stage.ShowFigure(model.CreateCopy(), image, row.UIScale == 0 ? 1 : row.UIScale / 100f);
    }

    public void ShowGodWeapon(int type, TexturePicture image)
    {
        const string prefix = InstanceResourcesLoader.weaponSuffix;
        if (GeneralDefine.godWeaponMobs.GetValueOrDefault(type) is not { } mob || !mob.StartsWith(prefix, StringComparison.Ordinal)
            || ModelAsset.Find(mob[prefix.Length..]) is not { } model) { Stop(); return; }
        stage.ShowFigure(model.CreateCopy(), image);
    }

    public void Stop() => stage.StopShow();
}
