namespace PracticeWorld.Features;

// Effects of a hero's attributes during a fight: life steal, stun and thorns.
sealed partial class Monsters
{
    const int BossRank = 2;
    const double StunSeconds = 1;

    /// <summary>Called when a hero has hit a monster: heals him by life steal, and may stun the monster.</summary>
    void OnMonsterHit(Hero hero, Monster monster)
    {
        var attributes = HeroHealth.GetAttributes(hero);
        if (attributes[HeroAttributes.Leech] is > 0 and var stolenHealth) HeroHealth.Heal(hero, (uint)stolenHealth);
        if (!monster.Alive || monster.Config.IsBoss == BossRank || !attributes.Roll(HeroAttributes.Stun)) return;
        Stun(hero, monster);
        Statuses.Add(monster.ID, GameObjType.gotNPC, monster.Home.Map, Statuses.StunnedBuff, StunSeconds, hero.ID);
    }

    /// <summary>Returns a part of the monster's damage to it. This can't kill it.</summary>
    void ApplyThorns(Monster monster, Hero target, float share)
    {
        float returned = HeroHealth.GetAttributes(target).GetShare(HeroAttributes.Thorns) * (monster.Config.MinAtk + monster.Config.MaxAtk)
            / 2 * share;
        if (returned < 1 || monster.Health < 2) return;
        uint damage = Math.Min((uint)returned, monster.Health - 1);
        ApplyDamage(target, monster, damage);
        SendToNearby(monster, new HB401_tagMCSkillHurtList
        {
            ObjID = target.ID, ObjType = (byte)GameObjType.gotPlayer, SkillID = Statuses.BleedingBuff, PosX = monster.Position.CellX,
            PosY = monster.Position.CellY,
            HurtList =
            [
                new()
                {
                    ObjType = (byte)GameObjType.gotNPC, ObjID = monster.ID, AttackType = (byte)HurtAttackType.BounceHurt, HurtHP = damage,
                    CurHP = monster.Health,
                },
            ],
        });
    }
}
