using PracticeWorld;
using PracticeWorld.Features;

namespace Client.Tests.Items;

/// <summary>Runes and souls are stored in packs of their own, wherever the hero gets them.</summary>
public class VirtualPackTests
{
    const int Soul = 9313, Rune = 7511, Pelt = 3001;

    [Fact]
    public void Runes_and_souls_are_stored_in_their_own_packs() => Trial.RunAll(
        new("each lies alone in its own pack, and the bag has the rest", 80, static world =>
        {
            world.Do(() => world.Get<Mail>().GiveOrMail(world.Hero, [new(Soul, 2), new(Rune), new(Pelt, 3)]));
            int In(PackType pack) => VirtualPacks.GetPack(world.Hero, pack).Count;
            return (In(PackType.GatherSoul), In(PackType.RunePack), PracticeWorld.Features.Packs.Count(world.Hero, Pelt));
        }, (2, 1, 3)),
        new("a letter keeps a soul that has no room", 80, static world =>
        {
            world.Do(() =>
            {
                VirtualPacks.TryAdd(world.Hero, PackType.GatherSoul, Soul, VirtualPacks.GetFreeSlots(world.Hero, PackType.GatherSoul));
                world.Get<Mail>().GiveOrMail(world.Hero, Soul);
            });
            var letter = world.Hero.Saved<Mail.Mailbox>().Mails.Last();
            byte Takes()
            {
                world.Ask(new CA53B_tagCMRequestCompensation { GUID = letter.Guid });
                return world.Last<HA31A_tagMCGiveCompensationResult>()!.Result;
            }
            byte full = Takes();
            world.Do(() => VirtualPacks.RemoveSlots(world.Hero, PackType.GatherSoul, 7));
            return (full, Takes(), VirtualPacks.GetPack(world.Hero, PackType.GatherSoul).ContainsKey(7));
        }, ((byte)0, (byte)1, true)));
}
