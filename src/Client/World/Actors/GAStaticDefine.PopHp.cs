using Vexal.UI;

public static partial class GAStaticDefine
{
    const int SidesOfHit = 3;

    /// <summary>
    /// Shows what a blow or a heal did, if it concerns the hero: he, his pets and his summons dealt it, it fell on him, or it
    /// heals whom he has marked.
    /// </summary>
    public static void PopHp(GActor? caster, GActor? target, int attackType, int value)
    {
        if (target is null || CameraController.Instance.Live() is not { } camera || PlayerDatas.Instance.hero is not { } hero
            || !Concerns(hero, caster, target, attackType))
            return;
        var way = caster is null || camera.CameraObject.Live() is not { } eye ? Vector3.UnitY : eye.ToView(target.Pos) - eye.ToView(caster.Pos);
        PopUpNum.RecordPopup(new()
        {
            pattern = PatternOf((HurtAttackType)attackType, Side(hero, caster, target)), num = value, camera = camera.CameraObject,
            target = target.MP_Name,
            direction = way, realmSuppress = (HurtAttackType)attackType == HurtAttackType.Suppress, isPlayer = target == hero,
        });
    }

    static bool Concerns(GA_Hero hero, GActor? caster, GActor target, int attackType)
    {
        bool heal = (HurtAttackType)attackType == HurtAttackType.Recovery;
        if (heal && target is GA_Player) return hero.SelectTarget == target;
        if (caster == hero || IsOf(hero, caster) || target == hero) return true;
        return heal ? target.ActorType == GameObjType.gotNPC : caster is null && target.ActorInfo.ownerSID == 0;
    }

    static bool IsOf(GA_Hero hero, GActor? one) => one is { ActorInfo.ownerSID: not 0 } && one.ActorInfo.ownerSID == hero.ServerInstID;

    /// <summary>1 for players and what they summoned, 2 for pets, 3 for all others.</summary>
    static int Side(GA_Hero hero, GActor? caster, GActor target) => caster switch
    {
        _ when caster is null || target == hero => 3,
        GA_Pet => 2,
        GA_NpcSummonFight => IsOf(hero, caster) ? 1 : 3,
        GActorNpcFight => 3,
        _ => 1,
    };

    static PopUpNum.Pattern PatternOf(HurtAttackType type, int side) => type switch
    {
        HurtAttackType.Suppress => (PopUpNum.Pattern)side,
        HurtAttackType.Immune => PopUpNum.Pattern.PlayerImmune,
        _ => (PopUpNum.Pattern)(((int)type - 1) * SidesOfHit + side),
    };
}
