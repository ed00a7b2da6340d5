namespace PracticeWorld.Features;

/// <summary>People who stand in the village and have a word for everybody.</summary>
sealed class Villagers : Feature
{
    const uint FirstId = 2_000_000;
    const float Earshot = 12;
    const ushort Village = 10010, Pass = 10020;

    /// <summary>Who, and where.</summary>
    static readonly (int Npc, Place At)[] people =
    [
        (10001, new(Village, 143, 142)), (10002, new(Village, 162, 152)), (10003, new(Village, 168, 139)), (10004, new(Village, 150, 174)), (10004, new(Pass, 187, 46)),
    ];

    public override void Arrives(Hero hero)
    {
        for (uint i = 0; i < people.Length; i++)
        {
            var (npc, at) = people[i];
            if (at.Map == hero.MapID)
                hero.Send(new H0406_tagNPCAppear { ObjID = FirstId + i, NPCID = (uint)npc, NPCHP = 1, MaxHP = 1, CurLV = 1,
                    PosX = at.CellX, PosY = at.CellY, Speed = 500 });
        }
    }

    /// <summary>Whoever has no part in the hero's quest says what stands in the client's texts.</summary>
    void Answer(Hero hero, C0801_tagCNPCTalk talk)
    {
        if (talk.NPCID - FirstId is var number && number >= people.Length) return;
        var (npc, at) = people[number];
        if (Place.Of(hero).To(at) <= Earshot && !World.Get<Quests>().Speak(hero, npc) && !World.Get<Ferry>().Speak(hero, npc))
            hero.Send(new H0801_tagEventTalk { NPCID = (uint)npc, Msg = new(), Answer = [new() { Msg = "Farewell" }] });
    }
}
