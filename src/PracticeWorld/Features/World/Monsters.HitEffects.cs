namespace PracticeWorld.Features;

// What the words on a hero do in a fight, beside making him stronger.
sealed partial class Monsters
{
    const int GreatBeast = 2;
    const double DazedFor = 1;

    /// <summary>His blow has landed: some of it is his again, and sometimes the beast forgets what it was about.</summary>
    void Lands(Hero hero, Monster beast)
    {
        var strength = Life.AttributesOf(hero);
        if (strength[HeroAttributes.Leech] is > 0 and var back) Life.Heal(hero, (uint)back);
        if (!beast.Alive || beast.Config.IsBoss == GreatBeast || !strength.Roll(HeroAttributes.Stun)) return;
        Startle(hero, beast);
        Statuses.Add(beast.ID, GameObjType.gotNPC, beast.Home.Map, Statuses.Dazed, DazedFor, hero.ID);
    }

    /// <summary>Part of its blow comes back to it, before his defence. The last blow is always his own.</summary>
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
