/// <summary>A hero to be shown: his job and the items that he wears.</summary>
public struct UI3DPlayerExhibitionData
{
    public int job, clothesId, suitLevel, weaponId, wingsId, secondaryId, fashionClothesId, fashionWeaponId, fashionSecondaryId, reikiRootEffectId, equipLevel;
    public bool isDialogue, keepRotation;
}

/// <summary>Shows a dressed hero in front of a camera.</summary>
public partial class UI3DShowHero
{
    TreeObject? hero;

    public TreeObject? Show(UI3DPlayerExhibitionData data, Placement showPoint)
    {
        Dispose();
        return hero = Make(data, showPoint);
    }

    /// <summary>A figure that its new owner disposes of.</summary>
    internal TreeObject? Make(UI3DPlayerExhibitionData data, Placement showPoint) =>
        PlayerFigure.Make(data.job, new(Outfit.Seen(data.fashionClothesId, data.clothesId), Outfit.Seen(data.fashionWeaponId, data.weaponId),
            Outfit.Seen(data.fashionSecondaryId, data.secondaryId), (uint)data.wingsId), showPoint, "AnimatorController_UI_");

    public void StandUp() => hero.Live()?.Get<MotionMachine>()?.Play("Idle_0");

    public void Dispose()
    {
        hero.Live()?.Destroy();
        hero = null;
    }
}
