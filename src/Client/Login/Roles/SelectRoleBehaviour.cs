/// <summary>Shows the account's hero.</summary>
public class SelectRoleProcessor
{
    public void Show() => new SelectRoleBehaviour().Show();
}

/// <summary>Shows the account's hero with his equipment on the platform of his job.</summary>
public class SelectRoleBehaviour
{
    readonly UI3DShowHero playerModel = new();
    TreeObject? behaviour;
    Camera? ceateRoleCamera;
    CreateRoleHeroPlatform? platform;
    ActorShadowCaster? shadow;

    public void Show()
    {
        if (PlayerDatas.Instance.loginInfo is not { } info) return;
        LoadAssets(CreateRoleScriptableObject.GetJobParams(info.Job));
        playerModel.Dispose();
        if (platform.OrNullIfDestroyed() is not { } stand) return;
        if (ceateRoleCamera.OrNullIfDestroyed() is { } camera) camera.Owner.Active = true;
        var hero = playerModel.Show(ReadAppearance(info), stand.At);
        playerModel.StandUp();
        if (shadow.OrNullIfDestroyed() is not { } caster) return;
        caster.Owner.Active = true;
        caster.Cast(hero);
    }

    static UI3DPlayerExhibitionData ReadAppearance(H0309_tagPlayerLoginInfo info)
    {
        var look = EquipModel.EquipAppearance.FromItems(from one in info.EquipInfo ?? [] select one.ItemID);
        int shown = (int)info.EquipShowSwitch;
        return new()
        {
            job = info.Job, clothesId = look.clothes, weaponId = look.weapon, secondaryId = look.secondary, wingsId = look.wings,
            fashionClothesId = look.fashionClothes, fashionWeaponId = look.fashionWeapon, fashionSecondaryId = look.fashionSecondary,
            // The digits of this number contain three values.
            suitLevel = shown % 10, equipLevel = shown / 10 % 100, reikiRootEffectId = shown / 1000 % 1000,
        };
    }

    public void LoadAssets(RoleShowParams show)
    {
        if (behaviour.OrNullIfDestroyed() is not null || (behaviour = RolePlatform.Make(show)) is not { } made) return;
        shadow = made.FindBelow<ActorShadowCaster>(inactiveToo: true);
        platform = made.FindBelow<CreateRoleHeroPlatform>(inactiveToo: true);
        ceateRoleCamera = made.FindBelow<Camera>();
    }

    public void Hide()
    {
        if (ceateRoleCamera.OrNullIfDestroyed() is { } camera) camera.Owner.Active = false;
        if (shadow.OrNullIfDestroyed() is { } caster) caster.Owner.Active = false;
    }

    public void Dispose() => (behaviour, ceateRoleCamera, platform, shadow) = (null, null, null, null);
}
