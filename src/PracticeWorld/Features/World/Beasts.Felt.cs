namespace PracticeWorld.Features;

// What the words on a hero do in a fight, beside making him stronger.
sealed partial class Beasts
{
    const int GreatBeast = 2;
    const double DazedFor = 1;

    /// <summary>His blow has landed: some of it is his again, and sometimes the beast forgets what it was about.</summary>
    void Lands(Hero hero, Beast beast)
    {
        var strength = Life.StrengthOf(hero);
        if (strength[Strength.Leech] is > 0 and var back) Life.Heal(hero, (uint)back);
        if (!beast.Alive || beast.Kind.IsBoss == GreatBeast || !strength.Happens(Strength.Stun)) return;
        Startle(hero, beast);
        Statuses.Put(beast.ID, GameObjType.gotNPC, beast.Home.Map, Statuses.Dazed, DazedFor, hero.ID);
    }

    /// <summary>Part of its blow comes back to it, before his defence. The last blow is always his own.</summary>
    void Prick(Beast beast, Hero foe, float share)
    {
        float back = Life.StrengthOf(foe).ShareOf(Strength.Thorns) * (beast.Kind.MinAtk + beast.Kind.MaxAtk) / 2 * share;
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
