namespace PracticeWorld.Features;

// Blows, from beasts and from heroes. What a client says of damage is not even looked at.
sealed partial class Beasts
{
    const int Bite = 10016, Pounce = 10017, BlowsToPounce = 4;
    /// <summary>In cells: how far from home it follows, and how near it must be to strike.</summary>
    const float Leash = 50, Close = 4.5f;
    /// <summary>A client may be a step ahead of what it has told.</summary>
    const float Lead = 4;
    const double Swing = 0.4;
    /// <summary>The effect that says what share of the attack a skill does, in ten-thousandths.</summary>
    const int Damage = 1010;
    const float Whole = 10000;

    readonly Dictionary<uint, double> struck = [];

    Life Life => World.Get<Life>();

    void Fight(Beast beast, Hero foe, double now)
    {
        if (!foe.InWorld || Life.IsDead(foe) || beast.At.To(beast.Home) > Leash || beast.At.To(Place.Of(foe)) > Leash)
        {
            (beast.Foe, beast.Health) = (null, (uint)beast.Kind.DHP);
            Tell(beast, new H0418_tagObjInfoRefresh { ObjID = beast.ID, ObjType = (byte)GameObjType.gotNPC,
                RefreshType = (byte)PlayerDataType.HP, Value = beast.Health });
            Go(beast, beast.Home);
        }
        else if (beast.At.To(Place.Of(foe)) > Close) Chase(beast, foe, now);
        else if (now >= beast.Strikes) Strike(beast, foe, now);
    }

    /// <summary>To his side, not into him.</summary>
    void Chase(Beast beast, Hero foe, double now)
    {
        if (now < beast.Thinks) return;
        beast.Thinks = now + 0.4;
        var goal = Place.Of(foe);
        Go(beast, beast.At.Towards(goal, beast.At.To(goal) - Close * 0.7f));
    }

    void Strike(Beast beast, Hero foe, double now)
    {
        beast.Strikes = now + beast.Kind.AtkInterval / 1000.0;
        bool leaps = ++beast.Blows % BlowsToPounce == 0;
        uint damage = Life.Kept(foe, Chance.Int(beast.Kind.MinAtk, beast.Kind.MaxAtk + 1) * (leaps ? 3 : 1), beast.Kind.MaxAtk),
            left = Life.HealthOf(foe) - Math.Min(damage, Life.HealthOf(foe));
        Tell(beast, leaps
            ? new H0614_tagUseSkillPos
            {
                ObjID = beast.ID, ObjType = (byte)GameObjType.gotNPC, SkillID = Pounce, PosX = foe.X, PosY = foe.Y,
                HurtList = [new() { ObjType = (byte)GameObjType.gotPlayer, ObjID = foe.ID, AttackType = (byte)HurtAttackType.SuperHit,
                    HurtHP = damage, CurHP = left }],
            }
            : new H0602_tagObjBaseAttack
            {
                AttackerID = beast.ID, AttackerObjType = (byte)GameObjType.gotNPC, ObjID = foe.ID, ObjType = (byte)GameObjType.gotPlayer,
                AttackType = (byte)HurtAttackType.Normal, Value = damage, RemainHP = left,
            });
        Life.Hurt(foe, damage, byNpc: beast.Kind.NPCID);
    }

    /// <summary>A common blow follows the last one; a skill must be known and rested.</summary>
    void Answer(Hero hero, CB405_tagCMSuperAtk wish)
    {
        double now = Clocks.ExactReal;
        if (Life.IsDead(hero) || now < struck.GetValueOrDefault(hero.ID)) return;
        bool common = Rules<JobSetupConfig>.Get(hero.Job)?.ComAtkIdList.Contains(wish.SkillID) == true;
        if ((common ? Rules<SkillConfig>.Get(wish.SkillID) : World.Get<Skills>().Known(hero, wish.SkillID)) is not { } skill) return;
        var hit = Reached(hero, skill, wish.HurtList is [var aim, ..] ? aim.ObjID : 0);
        // Who rolls hits nobody.
        if (skill.AtkDist > 0 && skill.Tag != 0 && hit.Length == 0) return;
        // A slow line may bring two blows at once; no line brings more of them than the arm can give.
        struck[hero.ID] = Math.Max(struck.GetValueOrDefault(hero.ID), now - Swing) + Swing;
        if (!common) World.Get<Skills>().Use(hero, skill);
        if (skill.AtkDist == 0) Guard(hero, skill);
        else if (hit.Length > 0) Hit(hero, skill, hit);
        else foreach (var one in World.HeroesOn(hero.MapID)) one.Send(Cast(hero, skill, Place.Of(hero)));
    }

    /// <summary>Whom he meant, and all around him whom the skill reaches too.</summary>
    Beast[] Reached(Hero hero, SkillConfig skill, uint aim) =>
        all.Find(one => one.ID == aim) is { Alive: true } beast && Place.Of(hero).To(beast.At) <= skill.AtkDist + beast.Kind.ModelRadius * 2 + Lead
            ? [beast, .. all.Where(one => one != beast && one.Alive && one.At.To(beast.At) <= skill.AtkRadius)] : [];

    void Guard(Hero hero, SkillConfig skill)
    {
        Life.Guard(hero, skill.EffectValue11 / Whole, skill.LastTime6 / 1000.0);
        foreach (var one in World.HeroesOn(hero.MapID))
        {
            one.Send(Cast(hero, skill, Place.Of(hero)));
            one.Send(new H0605_tagObjAddBuff { ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, SkillID = (ushort)skill.SkillID, LastTime = (uint)skill.LastTime6 });
        }
    }

    static H0614_tagUseSkillPos Cast(Hero hero, SkillConfig skill, Place at, params H0614_tagUseSkillPos.tagSkillPosHurtObj[] hurts) => new()
    {
        ObjID = hero.ID, ObjType = (byte)GameObjType.gotPlayer, SkillID = (ushort)skill.SkillID, PosX = at.CellX, PosY = at.CellY, HurtList = hurts,
    };

    void Hit(Hero hero, SkillConfig skill, Beast[] hit)
    {
        float share = skill.Effect1 == Damage ? skill.EffectValue11 / Whole : 1;
        var hurts = Array.ConvertAll(hit, beast =>
        {
            uint damage = (uint)(Life.Blow(hero, beast.Kind.Def, out bool hard) * share);
            beast.Health -= Math.Min(damage, beast.Health);
            beast.Foe ??= hero;
            return new H0614_tagUseSkillPos.tagSkillPosHurtObj
            {
                ObjType = (byte)GameObjType.gotNPC, ObjID = beast.ID, AttackType = (byte)(hard ? HurtAttackType.SuperHit : HurtAttackType.Normal), HurtHP = damage, CurHP = beast.Health,
            };
        });
        Tell(hit[0], Cast(hero, skill, hit[0].At, hurts));
        foreach (var beast in hit) if (!beast.Alive) Fall(beast, hero, skill.SkillID);
    }

    void Fall(Beast beast, Hero hero, int skill)
    {
        beast.Returns = Clocks.ExactReal + Rest;
        Tell(beast, new H0608_tagNPCDie { ObjID = beast.ID, Reason = (uint)skill, KillerType = (byte)GameObjType.gotPlayer, KillerID = hero.ID });
        World.Get<Learning>().Learn(hero, (uint)beast.Kind.SP);
        World.ForAll(feature => feature.Felled(hero, beast.Kind.NPCID));
        foreach (var (item, chance) in Spoils(beast.Kind.NPCID))
            if (Chance.Int(0, 100) < chance) World.Get<Finds>().Drop(hero, item, 1, beast.At.Around(2));
    }

    /// <summary>What a beast leaves behind, and how likely that is in a hundred.</summary>
    static (int Item, int Chance)[] Spoils(int kind) => kind switch
    {
        10111 => [(3002, 60), (3003, 30)],
        10102 => [(3001, 100), (3004, 50), (3003, 60)],
        _ => [(3001, 60), (3003, 25)],
    };
}
