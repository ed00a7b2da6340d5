namespace PracticeWorld.Features;

/// <summary>The money of every day.</summary>
sealed class Purse : Feature
{
    sealed class Money { public uint Copper = 20; }

    public override void Fill(Hero hero, H0102_tagCDBPlayer record) => record.Silver = hero.Keep<Money>().Copper;

    public void Add(Hero hero, uint copper)
    {
        var money = hero.Keep<Money>();
        money.Copper += copper;
        hero.Refresh(PlayerDataType.Silver, money.Copper);
    }
}
