namespace PracticeWorld.Features;

/// <summary>Things on the ground. They belong to whoever won them, and nobody finds them for ever.</summary>
public sealed class Finds : Feature
{
    const double Lasts = 60;
    const float Reach = 4;
    const byte OfPlayer = 1;

    sealed record Find(int Item, int Count, Place At, uint Owner, double Until);

    readonly Dictionary<ushort, Find> lying = [];
    ushort lastId;

    public void Drop(Hero owner, int item, int count, Place at)
    {
        do lastId++; while (lastId == 0 || lying.ContainsKey(lastId));
        var find = lying[lastId] = new(item, count, at, owner.ID, Clocks.ExactReal + Lasts);
        foreach (var hero in World.HeroesOn(at)) Show(hero, lastId, find);
    }

    static void Show(Hero hero, ushort id, Find find) => hero.Send(new H0701_tagItemDrop
    {
        DropID = id, ItemTypeID = (uint)find.Item, PosX = find.At.CellX, PosY = find.At.CellY, OwnerType = OfPlayer, OwnerID = find.Owner,
        RemainTime = (uint)Math.Max(0, (find.Until - Clocks.ExactReal) * 1000), UserData = "{}",
    });

    public override void Arrives(Hero hero) { foreach (var (id, find) in lying) if (find.At.Map == hero.MapID && find.At.Hall == hero.Hall) Show(hero, id, find); }

    public override void Step(double seconds)
    {
        foreach (var (id, find) in lying.Where(one => one.Value.Until <= Clocks.ExactReal).ToArray()) Remove(id, find);
    }

    void Remove(ushort id, Find find)
    {
        lying.Remove(id);
        foreach (var hero in World.HeroesOn(find.At)) hero.Send(new H0702_tagDropItemDisappear { DropID = [id] });
    }

    void Answer(Hero hero, C0701_tagPickUpItem wish)
    {
        var id = (ushort)wish.MapItemID;
        if (!lying.TryGetValue(id, out var find) || find.Owner != hero.ID || Place.Of(hero).To(find.At) > Reach + World.Get<Roads>().Unsure(hero)
            || !World.Get<Packs>().Give(hero, find.Item, find.Count))
            return;
        hero.Send(new H0703_tagRolePickupItem { PlayerID = hero.ID, MapItemID = id });
        Remove(id, find);
    }
}
