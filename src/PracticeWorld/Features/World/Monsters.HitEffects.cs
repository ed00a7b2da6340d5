namespace PracticeWorld.Features;

// Effects of a hero's attributes during a fight: life steal, stun and thorns.
sealed partial class Monsters
{
    const int BossRank = 2;
    const double StunSeconds = 1;

    /// <summary>Called when a hero has hit a monster: heals him by life steal, and may stun the monster.</summary>
    void Lands(Hero hero, Monster beast)
    {
        var strength = HeroHealth.GetAttributes(hero);
        if (strength[HeroAttributes.Leech] is > 0 and var back) HeroHealth.Heal(hero, (uint)back);
        if (!beast.Alive || beast.Config.IsBoss == BossRank || !strength.Roll(HeroAttributes.Stun)) return;
        Stun(hero, beast);
        Statuses.Add(beast.ID, GameObjType.gotNPC, beast.Home.Map, Statuses.StunnedBuff, StunSeconds, hero.ID);
    }

    /// <summary>Returns a part of the monster's damage to it. This can't kill it.</summary>
    void ApplyThorns(Monster beast, Hero foe, float share)
    {
        float back = HeroHealth.GetAttributes(foe).GetShare(HeroAttributes.Thorns) * (beast.Config.MinAtk + beast.Config.MaxAtk) / 2 * share;
        if (back < 1 || beast.Health < 2) return;
        uint damage = Math.Min((uint)back, beast.Health - 1);
        ApplyDamage(foe, beast, damage);
        SendToNearby(beast, new HB401_tagMCSkillHurtList
        {
            ObjID = foe.ID, ObjType = (byte)GameObjType.gotPlayer, SkillID = Statuses.BleedingBuff, PosX = beast.Position.CellX,
            PosY = beast.Position.CellY,
            HurtList =
            [
                new()
                {
                    ObjType = (byte)GameObjType.gotNPC, ObjID = beast.ID, AttackType = (byte)HurtAttackType.BounceHurt, HurtHP = damage,
                    CurHP = beast.Health,
                },
            ],
        });
    }
}
