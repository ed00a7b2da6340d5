using System.Text;
using System.Text.Json;

namespace PracticeWorld.Features;

/// <summary>The Landlord eats, counts the chairs, and wants to know whether the guild still holds its house.</summary>
sealed class LandlordsDinner : GuildHall
{
    const int Landlord = 8001, Deposit = 8005, Level = 60;
    const float Sight = 40, Share = 0.35f;
    const double Stays = 30, Soon = 12;
    /// <summary>The lawn, free for seven metres around.</summary>
    static readonly (float X, float Y) lawn = (34, 22);

    readonly Dictionary<uint, double> strikes = [];

    protected override int Map => 8001;
    protected override int FirstHall => 1_000_000;
    protected override Place PlaceOf(int guest) => new(8001, lawn.X - 8 + guest * 4, lawn.Y - 6);

    protected override string? Closed(House house) => house is { DinnerCalled: not null, DinnerOver: null } ? null : "Guild_NoDinner";

    /// <summary>He gives them a minute to come; if nobody else is awake, they needn't wait.</summary>
    protected override void Prepare(Meeting meeting)
    {
        double called = Clocks.ExactReal - (Clocks.Device - meeting.House.DinnerCalled!.Value).TotalSeconds;
        bool alone = World.Get<Guilds>().Here(meeting.House).Count() < 2;
        meeting.Begins = Math.Max(Clocks.ExactReal + Soon, alone ? 0 : called + Times.Before);
        meeting.Ends = called + Times.Before + Times.Lasts;
    }

    protected override void Begin(Meeting meeting)
    {
        int level = In(meeting).Select(static hero => (int)hero.Level).DefaultIfEmpty(Level).Max();
        World.Get<Beasts>().Put(Grown(Rules<NPCConfig>.Get(Landlord)!, level, In(meeting).Count()),
            new((ushort)Map, lawn.X, lawn.Y) { Hall = meeting.Hall });
        Tell(meeting);
    }

    /// <summary>He is as strong as those who invite him, and hungrier when they are many.</summary>
    internal static NPCConfig Grown(NPCConfig row, int level, int heroes)
    {
        var grown = new NPCConfig();
        foreach (var field in typeof(NPCConfig).GetFields(System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.Instance))
            field.SetValue(grown, field.GetValue(row));
        double share = (double)Life.Power(level) / Life.Power(Level);
        (grown.NPCLV, grown.MinAtk, grown.MaxAtk, grown.Def) = (level, (int)(row.MinAtk * share), (int)(row.MaxAtk * share), (int)(row.Def * share));
        grown.DHP = (int)(row.DHP * share * (1 + 0.7 * (Math.Max(1, heroes) - 1)));
        return grown;
    }

    protected override void Goes(Meeting meeting, double now)
    {
        foreach (var hero in In(meeting).ToArray())
        {
            World.Get<Beasts>().Wake(hero, Sight);
            foreach (var guest in meeting.Guests)
            {
                if (now < strikes.GetValueOrDefault(guest.Object)) continue;
                if (World.Get<Beasts>().Help(hero, guest.Object, Share)) strikes[guest.Object] = now + Chance.Float(1.2f, 2);
            }
        }
    }

    public override void Felled(Hero hero, int npc) { if (npc == Landlord && Of(hero) is { Over: false } meeting) Finish(meeting, won: true); }

    protected override void RunsOut(Meeting meeting) => Finish(meeting, won: false);

    /// <summary>Everybody who was in the room gets a share, standing or not; who has gone gets it by letter.</summary>
    void Finish(Meeting meeting, bool won)
    {
        World.Get<Guilds>().DinnerEnds(meeting.House);
        World.Get<Beasts>().Clear(meeting.Hall);
        foreach (var hero in World.Accounts.Heroes.Where(one => meeting.Came.Contains(one.ID)).ToArray())
        {
            bool there = hero.InWorld && hero.Hall == meeting.Hall;
            if (won && there) World.Get<Post>().Hand(hero, Deposit);
            else if (won) World.Get<Post>().Send(hero, "Family_Boss", [new(Deposit)], $"{Guilds.Dishes}");
            if (won && there) World.Did(hero, Deed.DinedWithLandlord);
            if (there) TellEnd(hero, won);
        }
        End(meeting, Stays);
    }

    void TellEnd(Hero hero, bool won)
    {
        var text = JsonSerializer.Serialize(new Dictionary<string, object>
        {
            ["dataMapID"] = Map, ["lineID"] = 0, ["isPass"] = won ? 1 : 0,
            ["itemInfo"] = won ? new[] { new Dictionary<string, int> { ["ItemID"] = Deposit, ["Count"] = 1 } } : [],
        });
        hero.Send(new H0320_tagFBEnd { Len = (ushort)Encoding.UTF8.GetByteCount(text), Msg = text });
    }

    protected override Dictionary<string, object> Told(Meeting meeting, Hero hero) =>
        new() { ["lineID"] = 0, ["step"] = 1, ["npcTotal"] = meeting.Over ? 1 : 0 };
}
