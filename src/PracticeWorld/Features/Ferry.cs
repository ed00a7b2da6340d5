namespace PracticeWorld.Features;

/// <summary>Old Fisher Lao takes heroes who have come far enough up the river to the Bamboo Pass, and back.</summary>
sealed class Ferry : Feature
{
    const int Ferryman = 10004;
    /// <summary>What he offers is told like a quest that anybody may take, again and again.</summary>
    const uint Offer = 1101;
    const ushort Village = 10010, Pass = 10020;

    readonly HashSet<uint> asked = [];

    static bool Takes(Hero hero) => hero.Level >= (Rules<MapConfig>.Get(Pass)?.LV ?? int.MaxValue);

    public override void AtLogin(Hero hero) { if (Takes(hero)) hero.Send(new H0827_tagMissionDesc { MissionID = Offer }); }
    public override void Grown(Hero hero) => AtLogin(hero);
    public override void Leaves(Hero hero) => asked.Remove(hero.ID);

    internal bool Speak(Hero hero, int npc)
    {
        asked.Remove(hero.ID);
        if (npc != Ferryman || !Takes(hero)) return false;
        asked.Add(hero.ID);
        hero.Send(new H0801_tagEventTalk { NPCID = Ferryman, Msg = new() { Msg = $"t{Offer}_{(hero.MapID == Village ? 0 : 1)}" }, Answer = [new() { Msg = $"ferry_{Offer}" }] });
        return true;
    }

    void Answer(Hero hero, C0802_tagCNPCAnswer answer)
    {
        if (!asked.Contains(hero.ID)) return;
        if (answer.Answer == $"{Offer}") hero.Send(new H0801_tagEventTalk { MissionID = Offer, NPCID = Ferryman, Msg = new() });
        else if (answer.Answer == "OK" && asked.Remove(hero.ID)) World.Get<Journeys>().Go(hero, Place.Born(hero.MapID == Village ? Pass : Village));
    }
}
