namespace PracticeWorld.Features;

/// <summary>People who stand in the village and have a word for everybody.</summary>
sealed class Villagers : Feature
{
    const uint FirstId = 2_000_000;
    const float Earshot = 12;

    /// <summary>Who, and where.</summary>
    static readonly (int Npc, Place At)[] people =
    [
        // Clear Bell Village
        (10001, new(10010, 143, 142)), (10002, new(10010, 162, 152)), (10003, new(10010, 168, 139)), (10004, new(10010, 150, 174)),
        (12015, new(10010, 156, 132)),
        // Bamboo Pass
        (10004, new(10020, 187, 46)), (12001, new(10020, 186, 66)), (12002, new(10020, 198, 40)), (12003, new(10020, 165, 187)),
        (12005, new(10020, 204, 26)), (12006, new(10020, 126, 136)), (12015, new(10020, 176, 52)),
        // Lantern Marsh
        (10004, new(10030, 214, 70)), (10311, new(10030, 119, 197)), (10312, new(10030, 184, 112)), (10313, new(10030, 222, 200)),
        (12015, new(10030, 220, 66)),
        // Red Terraces
        (10004, new(10040, 212, 68)), (10411, new(10040, 226, 201)), (10412, new(10040, 136, 88)), (10413, new(10040, 246, 116)),
        (12015, new(10040, 220, 80)),
        // White Ear
        (10611, new(10060, 134, 228)), (10612, new(10060, 181, 159)), (10613, new(10060, 284, 76)),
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
