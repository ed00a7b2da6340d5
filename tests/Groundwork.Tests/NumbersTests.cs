namespace Groundwork.Tests;

public class NumbersTests
{
    [Fact]
    public void Integer_casts_keep_the_low_bits()
    {
        Assert.Equal(uint.MaxValue, Numbers.WrapUInt(-1.5));
        Assert.Equal(ulong.MaxValue, Numbers.WrapULong(-1));
        Assert.Equal(int.MinValue, Numbers.WrapInt(2147483648.0));
    }

    [Theory]
    [InlineData(0.25, 1, Rounding.HalfEven, "0.2")]
    [InlineData(0.25, 1, Rounding.HalfAway, "0.3")]
    [InlineData(-0.04, 1, Rounding.HalfEven, "0.0")]
    [InlineData(-0.05, 1, Rounding.Up, "0.0")]
    [InlineData(2.999, 0, Rounding.Cut, "2")]
    public void Numbers_are_rounded_before_they_are_printed(double value, int digits, Rounding mode, string text) =>
        Assert.Equal(text, Numbers.Text(value, digits, mode));

    [Fact]
    public void Numbers_are_printed_short_and_without_minus_zero()
    {
        Assert.Equal(["0.3333333", "1234568", "0", "0.3"],
            [Numbers.Text(1 / 3f), Numbers.Text(1234567.8f), Numbers.Text(-0f), Numbers.Text(0.1 + 0.2)]);
    }

    [Fact]
    public void Only_numbers_of_the_requested_type_are_read()
    {
        Assert.Equal(0, Numbers.ReadOr<float>("1,5"));
        Assert.Equal(-1, Numbers.ReadOr("1.0", -1));
        Assert.Equal(7, Numbers.Read<int>("7"));
        Assert.Throws<FormatException>(() => Numbers.Read<int>("99999999999"));
    }

    [Fact]
    public void Stable_sorting_keeps_the_order_of_equal_elements()
    {
        var rows = Enumerable.Range(0, 1000).Select(i => (Key: i * 7 % 10, Place: i)).ToList();
        var sorted = rows.OrderBy(row => row.Key).ToList();
        foreach (int forEqual in (int[])[0, -1, 1])
        {
            var copy = rows.ToList();
            copy.SortStably((a, b) => a.Key == b.Key ? forEqual : a.Key.CompareTo(b.Key));
            Assert.Equal(sorted, copy);
        }
    }

    [Fact]
    public void Random_numbers_repeat_with_their_seed_and_keep_their_bounds()
    {
        Chance.Seed(5);
        var first = Enumerable.Range(0, 200).Select(_ => Chance.Int(3, 6)).ToList();
        Chance.Seed(5);
        Assert.Equal(first, Enumerable.Range(0, 200).Select(_ => Chance.Int(3, 6)));
        Assert.Equal([3, 4, 5], first.Distinct().Order());
        Assert.Equal(4, Chance.Int(4, 4));
        Assert.InRange(Chance.Float(-1, 1), -1, 1);
    }
}
