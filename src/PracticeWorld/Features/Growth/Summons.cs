namespace PracticeWorld.Features;

/// <summary>Helpers that a hero summons with a skill. They attack his target and disappear after a while.</summary>
sealed class Summons : Feature
{
    const int DamageEffect = 1010;
    const double SecondsPerAttack = 1;

    sealed record Summon(Companion Companion, int Skill, double EndsAt)
    {
        internal double NextCastAt;
        internal uint ID => Companion.ID;
        internal Hero Master => Companion.Master;
    }

    readonly List<Summon> summons = [];
    uint lastObjectId = ObjectIds.Summons.First;

    internal void SummonHelper(Hero hero, SkillConfig skill, int kind)
    {
        if (ServerTables<NPCConfig>.Get(kind) is not { } row) return;
        foreach (var old in summons.Where(one => one.Master == hero).ToArray()) RemoveSummon(old);
        var effects = SkillConfig.GetSkillEffectValue(skill);
        int index = Array.IndexOf(effects.effects, DamageEffect);
        var helper = new Summon(new(++lastObjectId, hero, index < 0 ? 0.6f : effects.valueGroups[index].value1 / 10000f, SecondsPerAttack),
            skill.SkillID, Clocks.ExactReal + skill.LastTime6 / 1000.0);
        summons.Add(helper);
        var position = helper.Companion.Position;
        foreach (var one in World.HeroesOn(Place.Of(hero)))
            one.Send(new H0408_tagPlayerSummonNPCAppear
            {
                PlayerID = hero.ID, ObjID = helper.ID, NPCID = (uint)kind, PosX = position.CellX, PosY = position.CellY, HP = (uint)row.DHP,
                MaxHP = (uint)row.DHP,
                Speed = 100, LV = hero.Level, OwnerName = hero.Name,
            });
    }

    void RemoveSummon(Summon helper)
    {
        summons.Remove(helper);
        foreach (var hero in World.HeroesOn(Place.Of(helper.Master))) hero.Send(new H0407_tagNPCDisappear { NPCID = [helper.ID] });
    }

    public override void OnDisconnected(Hero hero)
    {
        foreach (var summon in summons.Where(one => one.Master == hero).ToArray()) RemoveSummon(summon);
    }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var summon in summons.ToArray()) if (now >= summon.EndsAt) RemoveSummon(summon);
        else if (FightsOnlyClientMonsters(summon.Master)) Cast(summon, now);
        else summon.Companion.Update(World, (float)seconds, now);
    }

    bool FightsOnlyClientMonsters(Hero hero) => World.Get<CustomScenes>().IsHidden(hero) && World.Get<Monsters>().GetTargetPosition(hero) is null;

    /// <summary>The server doesn't know the monsters that only the client simulates. The client chooses the targets if the list is empty.</summary>
    static void Cast(Summon summon, double now)
    {
        if (now < summon.NextCastAt) return;
        summon.NextCastAt = now + SecondsPerAttack;
        summon.Master.Send(new H0614_tagUseSkillPos { ObjID = summon.ID, ObjType = (byte)GameObjType.gotNPC, SkillID = (ushort)summon.Skill,
            HurtList = [] });
    }
}
