using PracticeWorld;
using PracticeWorld.Features;

namespace Client.Tests.World;

/// <summary>What holds a hero, and what leaves him alone.</summary>
public class PeaceTests
{
    [Theory]
    [InlineData(10010, 156, 150, true)] // the square of the village
    [InlineData(10010, 224, 120, false)] // the boars' meadow
    [InlineData(10020, 180, 44, true)] // where heroes wake
    [InlineData(10030, 228, 68, true)]
    [InlineData(10030, 80, 110, false)] // the den of a great beast
    [InlineData(10040, 214, 73, true)]
    public void NobodyIsStruckWherePeopleLiveOrHeroesWake(ushort map, int x, int y, bool peaceful) => Assert.Equal(peaceful, new Place(map, x, y).IsPeaceful);

    /// <summary>Between two maps nobody sees him, but he must hear that he may walk again.</summary>
    [Fact]
    public void WhatLiesOnHimEndsOnTheWayToo() => Fresh.Run(static () =>
    {
        using var world = new Counter();
        var (hero, statuses) = (world.Hero, world.Get<Statuses>());
        world.Do(() =>
        {
            statuses.Put(hero.ID, GameObjType.gotPlayer, hero.MapID, Statuses.Dazed, 2);
            (hero.MapID, hero.InWorld) = (10020, false);
            world.Clock.Move(3);
            statuses.Step(3);
        });
        Assert.Equal((hero.ID, Statuses.Dazed), world.Last<H0606_tagObjDelBuff>() is { } gone ? (gone.ObjID, gone.SkillID) : default);
    });

    /// <summary>A draught is a help and no second life.</summary>
    [Fact]
    public void ADraughtMendsAPart() => Fresh.Run(static () =>
    {
        const int great = 3005;
        using var world = new Counter(level: 5);
        var (hero, life) = (world.Hero, world.Get<Life>());
        uint before = 0, after = 0, most = 0;
        world.Do(() =>
        {
            most = (uint)life.StrengthOf(hero)[Strength.Health];
            life.AtLogin(hero);
            life.Hurt(hero, most - 1);
            before = life.HealthOf(hero);
            int count = 1;
            Assert.True(world.Get<Draughts>().Uses(hero, new() { Item = great, Count = 1 }, ref count, 0));
            after = life.HealthOf(hero);
        });
        Assert.InRange(after - before, most / 4, most / 2);
    });
}
