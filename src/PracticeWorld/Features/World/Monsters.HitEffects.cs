namespace PracticeWorld.Features;

// Effects of a hero's attributes during a fight: life steal, stun and thorns.
sealed partial class Monsters
{
    const int GreatBeast = 2;
    const double DazedFor = 1;

    /// <summary>Called when a hero has hit a monster: heals him by life steal, and may stun the monster.</summary>
    void Lands(Hero hero, Monster beast)
    {
        var strength = Life.AttributesOf(hero);
        if (strength[HeroAttributes.Leech] is > 0 and var back) Life.Heal(hero, (uint)back);
        if (!beast.Alive || beast.Config.IsBoss == GreatBeast || !strength.Roll(HeroAttributes.Stun)) return;
        Startle(hero, beast);
        Statuses.Add(beast.ID, GameObjType.gotNPC, beast.Home.Map, Statuses.Dazed, DazedFor, hero.ID);
    }

    /// <summary>Returns a part of the monster's damage to it. This can't kill it.</summary>
    void Prick(Monster beast, Hero foe, float share)
    {
        float back = Life.AttributesOf(foe).ShareOf(HeroAttributes.Thorns) * (beast.Config.MinAtk + beast.Config.MaxAtk) / 2 * share;
        if (back < 1 || beast.Health < 2) return;
        uint damage = Math.Min((uint)back, beast.Health - 1);
        Wound(foe, beast, damage);
        Tell(beast, new HB401_tagMCSkillHurtList
        {
            ObjID = foe.ID, ObjType = (byte)GameObjType.gotPlayer, SkillID = Statuses.Stung, PosX = beast.At.CellX, PosY = beast.At.CellY,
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
