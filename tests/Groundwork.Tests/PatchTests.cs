using System.Text;

namespace Groundwork.Tests;

public class PatchTests
{
    public class Shop
    {
        public int rate = 3;
        public int Price(int count) => count * rate;
        public static string Title(string name) => name;
        public void Close() => rate = 0;
    }

    static int Total(Shop shop)
    {
        int total = 0;
        for (int i = 0; i < 300_000; i++) total = shop.Price(2);
        return total;
    }

    [Fact]
    public void Signed_patches_replace_a_method() => Fresh.Run(static () =>
    {
        ClassNames.Add(typeof(PatchTests).Assembly);
        var (mine, secret) = PatchSignature.CreateKeys();
        var (_, other) = PatchSignature.CreateKeys();
        MethodPatches.PublicKey = mine;
        const string dear = "patch('PatchTests.Shop', 'Price', { 'int' }, function(self, count) return count * self.rate * 100 end)";
        const string rest = """
            patch('PatchTests.Shop', 'Title', { 'string' }, function(name) return name .. '!' end)
            patch('PatchTests.Shop', 'Close', {}, function(self) self.rate = 7 end)
            """;

        Assert.False(Load(dear));
        Assert.False(Load(PatchSignature.Sign(dear, other)));
        Assert.False(Load(PatchSignature.Sign(dear, secret).Replace("100", "900")));
        Assert.False(Load(PatchSignature.Sign("patch('LogBook', 'Info', { 'object' }, function() end)", secret)));
        Assert.Equal(6, new Shop().Price(2));

        Assert.True(Load(PatchSignature.Sign(dear, secret)));
        Assert.True(Load(PatchSignature.Sign(rest, secret)));
        var shop = new Shop();
        Assert.Equal(600, Total(shop));
        Assert.Equal("Li!", Shop.Title("Li"));
        shop.Close();
        Assert.Equal(7, shop.rate);

        static bool Load(string text) => MethodPatches.Load(new MemoryStream(Encoding.UTF8.GetBytes(text)), close: true);
    });
}
