using PracticeWorld.Story;

namespace PracticeWorld.Features;

/// <summary>The ferryman at every landing. He takes heroes from a certain level on to the map of their main quest, and back to the village.</summary>
sealed class Ferry : Feature
{
    const int FerrymanNpc = 10004, QuestText = 2, VillageText = 3;
    /// <summary>The offer uses the id of a quest that can be repeated without limit.</summary>
    const uint OfferQuest = 1101;

    readonly HashSet<uint> talkingHeroes = [];

    // Quest dialogues with the ferryman take precedence over his offer.
    protected override int Order => 50;

    /// <summary>A new hero goes up the river for the first time in the story, before he reaches this level.</summary>
    const int MinLevel = 10;

    static bool CanTravel(Hero hero) => hero.Level >= MinLevel;

    public override void OnLogin(Hero hero) { if (CanTravel(hero)) hero.Send(new H0827_tagMissionDesc { MissionID = OfferQuest }); }
    public override void OnLevelUp(Hero hero) => OnLogin(hero);
    public override void OnTalkEnded(Hero hero) => talkingHeroes.Remove(hero.ID);

    /// <summary>The map of the hero's next quest step. If that is the village, the first map up the river.</summary>
    static ushort GetDestination(Hero hero)
    {
        var (quest, stepIndex) = Quests.GetMainQuest(hero);
        var step = QuestCatalog.Quests.GetValueOrDefault(quest)?.ElementAtOrDefault(stepIndex);
        int map = step is null ? MapIds.Village : step.Map != 0 ? step.Map : step.Npcs.Select(NpcTalk.GetMap).FirstOrDefault(static one => one != 0);
        if (map == hero.MapID && map != MapIds.Village) return (ushort)MapIds.Village;
        bool hasNoDestination = map == 0 || map == hero.MapID || (ServerTables<MapConfig>.Get(map)?.LV ?? int.MaxValue) > hero.Level;
        return !hasNoDestination ? (ushort)map : hero.MapID == MapIds.Village ? (ushort)MapIds.BambooPass : (ushort)MapIds.Village;
    }

    public override bool TryTalk(Hero hero, int npc)
    {
        if (npc != FerrymanNpc || !CanTravel(hero)) return false;
        talkingHeroes.Add(hero.ID);
        hero.Send(new H0801_tagEventTalk { NPCID = FerrymanNpc,
            Msg = new() { Msg = $"t{OfferQuest}_{(GetDestination(hero) == MapIds.Village ? VillageText : QuestText)}" },
            Answer = [new() { Msg = $"ferry_{OfferQuest}" }] });
        return true;
    }

    void Answer(Hero hero, C0802_tagCNPCAnswer answer)
    {
        if (!talkingHeroes.Contains(hero.ID)) return;
        if (answer.Answer == $"{OfferQuest}") hero.Send(new H0801_tagEventTalk { MissionID = OfferQuest, NPCID = FerrymanNpc, Msg = new() });
        else if (answer.Answer == "OK" && talkingHeroes.Remove(hero.ID))
        {
            World.Get<Login>().Travel(hero, Place.SpawnPoint(GetDestination(hero)));
            World.ReportActivity(hero, HeroActivity.TookFerry);
        }
    }
}
