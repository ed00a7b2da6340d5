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
            // From the name of a great beast the numbers would rise out of the picture.
            target = target is GA_NpcFightBoss or GA_NpcClientFightBoss ? target.MP_Stun : target.MP_Name,
            direction = way, isPlayer = target == hero,
            realmSuppress = (HurtAttackType)attackType == HurtAttackType.Suppress || Suppresses(hero, caster, target),
        });
    }

    /// <summary>Whoever stands a realm above the other hits him harder, and the number says so.</summary>
    static bool Suppresses(GA_Hero hero, GActor? caster, GActor target)
    {
        const int none = 99999999;
        int own = PlayerDatas.Instance.baseData.realmLevel;
        return caster switch
        {
            _ when caster == hero && target is GActorPlayerBase => RealmGroupOf(own) > RealmGroupOf(target.ActorInfo.realm),
            _ when caster == hero && target is GA_NpcFightNorm { NpcConfig: { } beast } => own > (beast.Realm == 0 ? none : beast.Realm),
            GActorPlayerBase when target == hero => RealmGroupOf(caster.ActorInfo.realm) > RealmGroupOf(own),
            GA_NpcFightNorm { NpcConfig: { } beast } when target == hero => beast.Realm > own,
            _ => false,
        };
    }

    /// <summary>Realms stand in groups; players of one are equals.</summary>
    internal static int RealmGroupOf(long realm) => Array.FindLastIndex(GeneralDefine.RealmGroup, first => first < realm) + 1;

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
