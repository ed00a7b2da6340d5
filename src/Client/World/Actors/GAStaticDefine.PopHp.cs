using Vexal.UI;

public static partial class GAStaticDefine
{
    const int PatternsPerHitType = 3;

    /// <summary>
    /// Shows a damage or healing number if it concerns the hero: if he, his pet or his summons caused it, if he is the target, or if it heals the
    /// player he has selected.
    /// </summary>
    public static void PopHp(GActor? caster, GActor? target, int attackType, int value)
    {
        if (target is null || CameraController.Instance.IfAlive() is not { } camera || PlayerDatas.Instance.hero is not { } hero
            || !ConcernsHero(hero, caster, target, attackType))
            return;
        var direction = caster is null || camera.CameraObject.IfAlive() is not { } eye
            ? Vector3.UnitY : eye.ToView(target.Pos) - eye.ToView(caster.Pos);
        PopUpNum.RecordPopup(new()
        {
            pattern = GetPattern((HurtAttackType)attackType, GetSourceKind(hero, caster, target)), num = value, camera = camera.CameraObject,
            // A boss is so tall that numbers above its name would leave the screen.
            target = target is GA_NpcFightBoss or GA_NpcClientFightBoss ? target.MP_Stun : target.MP_Name,
            direction = direction, isPlayer = target == hero,
            realmSuppress = (HurtAttackType)attackType == HurtAttackType.Suppress || IsRealmSuppressed(hero, caster, target),
        });
    }

    /// <summary>Realms are ranks of power. A higher realm deals more damage, and such hits have their own style of number.</summary>
    static bool IsRealmSuppressed(GA_Hero hero, GActor? caster, GActor target)
    {
        const int noRealm = 99999999;
        int heroRealm = PlayerDatas.Instance.baseData.realmLevel;
        return caster switch
        {
            _ when caster == hero && target is GActorPlayerBase => GetRealmGroup(heroRealm) > GetRealmGroup(target.ActorInfo.realm),
            _ when caster == hero && target is GA_NpcFightNorm { NpcConfig: { } npc } => heroRealm > (npc.Realm == 0 ? noRealm : npc.Realm),
            GActorPlayerBase when target == hero => GetRealmGroup(caster.ActorInfo.realm) > GetRealmGroup(heroRealm),
            GA_NpcFightNorm { NpcConfig: { } npc } when target == hero => npc.Realm > heroRealm,
            _ => false,
        };
    }

    /// <summary>Several neighbouring realms form a group. Players of the same group have no advantage over each other.</summary>
    internal static int GetRealmGroup(long realm) => Array.FindLastIndex(GeneralDefine.RealmGroup, first => first < realm) + 1;

    static bool ConcernsHero(GA_Hero hero, GActor? caster, GActor target, int attackType)
    {
        bool heal = (HurtAttackType)attackType == HurtAttackType.Recovery;
        if (heal && target is GA_Player) return hero.SelectTarget == target;
        if (caster == hero || IsOwnedByHero(hero, caster) || target == hero) return true;
        return heal ? target.ActorType == GameObjType.gotNPC : caster is null && target.ActorInfo.ownerSID == 0;
    }

    static bool IsOwnedByHero(GA_Hero hero, GActor? actor) => actor is { ActorInfo.ownerSID: not 0 } && actor.ActorInfo.ownerSID == hero.ServerInstID;

    /// <summary>Returns 1 for players and the hero's summons, 2 for pets, and 3 for all others and for hits on the hero.</summary>
    static int GetSourceKind(GA_Hero hero, GActor? caster, GActor target) => caster switch
    {
        _ when caster is null || target == hero => 3,
        GA_Pet => 2,
        GA_NpcSummonFight => IsOwnedByHero(hero, caster) ? 1 : 3,
        GActorNpcFight => 3,
        _ => 1,
    };

    static PopUpNum.Pattern GetPattern(HurtAttackType type, int sourceKind) => type switch
    {
        HurtAttackType.Suppress => (PopUpNum.Pattern)sourceKind,
        HurtAttackType.Immune => PopUpNum.Pattern.PlayerImmune,
        _ => (PopUpNum.Pattern)(((int)type - 1) * PatternsPerHitType + sourceKind),
    };
}
