using Vexal.UI;

namespace PracticeWorld.Features;

/// <summary>Public data of a player's hero or of a simulated player.</summary>
readonly record struct PersonInfo(uint ID, string Name, byte Job, ushort Level, int Realm, uint Power, bool IsOnline, ushort Map)
{
    internal Hero? Hero { get; init; }
    internal bool IsSimulated => Hero is null;
}

/// <summary>All players whom a hero can contact: real ones and simulated ones.</summary>
sealed partial class PlayerDirectory : Feature
{
    internal static PersonInfo ToPersonInfo(Hero hero) =>
        new(hero.ID, hero.Name, hero.Job, hero.Level, Realms.GetRealm(hero), HeroHealth.PowerAtLevel(hero.Level), hero.IsOnline,
            hero.MapID) { Hero = hero };

    internal IEnumerable<PersonInfo> GetAll(Hero viewer) => World.Accounts.Heroes.Select(ToPersonInfo).Concat(GetSimulated(viewer));

    /// <summary>Null if no player has this id.</summary>
    internal PersonInfo? Find(uint id, Hero viewer)
    {
        foreach (var personInfo in GetAll(viewer)) if (personInfo.ID == id) return personInfo;
        return FairyLeague.GetNpcCaptain(id);
    }

    /// <summary>Current fighting power. For real players it includes all their attributes.</summary>
    internal uint GetPower(PersonInfo person) => person.Hero is { } hero ? World.Get<HeroHealth>().GetAttributes(hero).Power : person.Power;

    /// <summary>The online hero with this id, or null. Simulated players have no hero.</summary>
    internal Hero? FindOnlineHero(uint id) => World.OnlineHeroes.FirstOrDefault(hero => hero.ID == id);

    void Answer(Hero hero, CB306_tagCGViewPlayerShortInfo request)
    {
        if (Find(request.PlayerID, hero) is not { } person) return;
        hero.Send(new HB309_tagGCAnswerPlayerShortInfo
        {
            PlayerID = person.ID, PlayerName = person.Name, Job = person.Job, LV = person.Level, RealmLV = (ushort)person.Realm,
            OnlineType = (byte)(person.IsOnline ? 1 : 0),
            IsInTeam = (byte)(World.Get<Teams>().GetTeam(person.ID) is null ? 0 : 1),
        });
    }
}
