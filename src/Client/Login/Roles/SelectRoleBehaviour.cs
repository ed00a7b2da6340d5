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
        if (platform.IfAlive() is not { } stand) return;
        if (ceateRoleCamera.IfAlive() is { } camera) camera.Owner.Active = true;
        var hero = playerModel.Show(ReadAppearance(info), stand.At);
        playerModel.StandUp();
        if (shadow.IfAlive() is not { } caster) return;
        caster.Owner.Active = true;
        caster.Cast(hero);
    }

    static UI3DPlayerExhibitionData ReadAppearance(H0309_tagPlayerLoginInfo info)
    {
        var appearance = EquipModel.EquipAppearance.FromItems(from one in info.EquipInfo ?? [] select one.ItemID);
        int packedLevels = (int)info.EquipShowSwitch;
        return new()
        {
            job = info.Job, clothesId = appearance.clothes, weaponId = appearance.weapon, secondaryId = appearance.secondary,
                wingsId = appearance.wings,
            fashionClothesId = appearance.fashionClothes, fashionWeaponId = appearance.fashionWeapon,
            fashionSecondaryId = appearance.fashionSecondary,
            // The digits of this number contain three values.
            suitLevel = packedLevels % 10, equipLevel = packedLevels / 10 % 100, reikiRootEffectId = packedLevels / 1000 % 1000,
        };
    }

    public void LoadAssets(RoleShowParams show)
    {
        if (behaviour.IfAlive() is not null || (behaviour = RolePlatform.Create(show)) is not { } made) return;
        shadow = made.FindBelow<ActorShadowCaster>(inactiveToo: true);
        platform = made.FindBelow<CreateRoleHeroPlatform>(inactiveToo: true);
        ceateRoleCamera = made.FindBelow<Camera>();
    }

    public void Hide()
    {
        if (ceateRoleCamera.IfAlive() is { } camera) camera.Owner.Active = false;
        if (shadow.IfAlive() is { } caster) caster.Owner.Active = false;
    }

    public void Dispose() => (behaviour, ceateRoleCamera, platform, shadow) = (null, null, null, null);
}
