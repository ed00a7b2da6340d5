using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>The ferryman at every landing. He takes heroes from a certain level on to the map of their main quest, and back to the village.</summary>
sealed class Ferry : Feature
{
    const int Ferryman = 10004, ToTheStory = 2, Home = 3;
    /// <summary>The offer uses the id of a quest that can be repeated without limit.</summary>
    const uint Offer = 1101;

    readonly HashSet<uint> asked = [];

    // Quests that involve the ferryman come first.
    protected override int Order => 50;

    static bool Takes(Hero hero) => hero.Level >= (ServerTables<MapConfig>.Get(MapIds.BambooPass)?.LV ?? int.MaxValue);

    public override void OnLogin(Hero hero) { if (Takes(hero)) hero.Send(new H0827_tagMissionDesc { MissionID = Offer }); }
    public override void OnLevelUp(Hero hero) => OnLogin(hero);
    public override void OnDisconnected(Hero hero) => asked.Remove(hero.ID);

    /// <summary>The map of the hero's next quest step. If that is the village, the first map up the river.</summary>
    static ushort Goal(Hero hero)
    {
        var (quest, at) = Quests.Chapter(hero);
        var step = QuestCatalog.Quests.GetValueOrDefault(quest)?.ElementAtOrDefault(at);
        int map = step is null ? MapIds.Village : step.Map != 0 ? step.Map : step.Who.Select(NpcTalk.MapOf).FirstOrDefault(static one => one != 0);
        if (map == hero.MapID && map != MapIds.Village) return (ushort)MapIds.Village;
        bool near = map == 0 || map == hero.MapID || (ServerTables<MapConfig>.Get(map)?.LV ?? int.MaxValue) > hero.Level;
        return !near ? (ushort)map : hero.MapID == MapIds.Village ? (ushort)MapIds.BambooPass : (ushort)MapIds.Village;
    }

    public override bool TryTalk(Hero hero, int npc)
    {
        asked.Remove(hero.ID);
        if (npc != Ferryman || !Takes(hero)) return false;
        asked.Add(hero.ID);
        hero.Send(new H0801_tagEventTalk { NPCID = Ferryman, Msg = new() { Msg = $"t{Offer}_{(Goal(hero) == MapIds.Village ? Home : ToTheStory)}" }, Answer = [new() { Msg = $"ferry_{Offer}" }] });
        return true;
    }

    void Answer(Hero hero, C0802_tagCNPCAnswer answer)
    {
        if (!asked.Contains(hero.ID)) return;
        if (answer.Answer == $"{Offer}") hero.Send(new H0801_tagEventTalk { MissionID = Offer, NPCID = Ferryman, Msg = new() });
        else if (answer.Answer == "OK" && asked.Remove(hero.ID))
        {
            World.Get<Login>().Travel(hero, Place.SpawnPoint(Goal(hero)));
            World.ReportActivity(hero, HeroActivity.Crossed);
        }
    }
}
