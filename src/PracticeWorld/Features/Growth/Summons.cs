namespace PracticeWorld.Features;

/// <summary>Helpers that a hero summons with a skill. They attack his target and disappear after a while.</summary>
sealed class Summons : Feature
{
    const uint FirstId = 3_900_000;
    const int Share = 1010;

    sealed record Summon(Companion Who, double Ends)
    {
        internal uint ID => Who.ID;
        internal Hero Master => Who.Master;
    }

    readonly List<Summon> all = [];
    uint last = FirstId;

    internal void Call(Hero hero, SkillConfig skill, int kind)
    {
        if (ServerTables<NPCConfig>.Get(kind) is not { } row) return;
        foreach (var old in all.Where(one => one.Master == hero).ToArray()) Go(old);
        var effects = SkillConfig.GetSkillEffectValue(skill);
        int at = Array.IndexOf(effects.effects, Share);
        var helper = new Summon(new(++last, hero, at < 0 ? 0.6f : effects.valueGroups[at].value1 / 10000f, 1), Clocks.ExactReal + skill.LastTime6 / 1000.0);
        all.Add(helper);
        var place = helper.Who.At;
        foreach (var one in World.HeroesOn(Place.Of(hero)))
            one.Send(new H0408_tagPlayerSummonNPCAppear
            {
                PlayerID = hero.ID, ObjID = helper.ID, NPCID = (uint)kind, PosX = place.CellX, PosY = place.CellY, HP = (uint)row.DHP, MaxHP = (uint)row.DHP,
                Speed = 100, LV = hero.Level, OwnerName = hero.Name,
            });
    }

    void Go(Summon helper)
    {
        all.Remove(helper);
        foreach (var one in World.HeroesOn(Place.Of(helper.Master))) one.Send(new H0407_tagNPCDisappear { NPCID = [helper.ID] });
    }

    public override void OnDisconnected(Hero hero) { foreach (var one in all.Where(one => one.Master == hero).ToArray()) Go(one); }

    public override void OnUpdate(double seconds)
    {
        double now = Clocks.ExactReal;
        foreach (var one in all.ToArray()) if (now >= one.Ends) Go(one); else one.Who.Live(World, (float)seconds, now);
    }
}
