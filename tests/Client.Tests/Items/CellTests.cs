using Client.Tests.UI.Widgets;
using Client.Tests.World;

namespace Client.Tests.Items;

public class CellTests
{
    const int Sabre = 11201, Staff = 12201, Wings = 1821, Hourglass = 952, Pelt = 3001;

    /// <summary>The cell fills the element that it is put into, whatever its size, and replaces a cell that the layout already has.</summary>
    [Fact]
    public void An_item_cell_fills_its_element() => Fresh.Run(static () =>
    {
        Bag.Begin();
        var row = Shown.Now<UIRect>("""
            <node size="700 120" at="top-left 20 -20">
              <node class="CommonItemBaisc" at="top-left" size="84 84"/>
              <node class="CommonItemBaisc" format="Format_64x64" at="bottom-right -4 6" size="64 64" pivot="1 0"/>
              <node class="ItemCell" format="Format_70x70" at="center" size="50 50" pivot="0 0"/>
              <node class="ItemCell" at="center 120 0" size="96 96"/>
              <ItemCell at="left 110 0" size="70 70"/>
              <ItemCell_80 at="left 200 0" icon="sword" light="red"/>
            </node>
            """);
        var cells = row.Owner.FindAllBelow<CommonItemBaisc>(true);
        int[] items = [Sabre, 11321, Pelt, Wings, Staff, 1802];
        for (int i = 0; i < cells.Count; i++) cells[i].Init(new ItemCellModel(items[i], count: (ulong)i * 40));
        TestClient.Play.Wait(0.8);
        TestClient.Play.Host.DrawInterface(Theme.Colour("steel")).Save(Path.Combine(AppContext.BaseDirectory, "pictures/ItemCells.png"));
        Assert.Equal(6, cells.Count);
        foreach (var cell in cells)
        {
            var (around, drawn) = (new Vector3[4], new Vector3[4]);
            cell.Get<UIRect>()!.GetCorners(around);
            cell.bgIcon!.Rect.GetCorners(drawn);
            Assert.Equal(around, drawn);
            Assert.True(cell.itemIcon!.Owner.IsActiveInTree);
        }
    });

    [Fact]
    public void An_item_cell_shows_the_count_and_an_upgrade_sign() => Fresh.Run(static () =>
    {
        Bag.Begin();
        var cell = Shown.Now<CommonItemBaisc>("<ItemCell/>");
        foreach (var (item, count, said) in ((int, int, string)[])
        [
            (Pelt, 1, ""), (Pelt, 2, "2"), (Hourglass, 0, "2 h"), (Hourglass, 3, "2 hx3"),
            (Sabre, 1, "EquipUpIcon"), (Staff, 1, "EquipForbidIcon"), (Wings, 1, "EquipUpIcon"),
        ])
        {
            var guid = Bag.PutItem(0, item, guid: $"{item}");
            cell.Init(new ItemCellModel(item, false, (ulong)count, guid, PackType.Item, true));
            Assert.Equal((item, said), (item, Text(cell) + GetStateIcon(cell)));
            // An item that the hero wears gets no upgrade sign.
            cell.Init(new ItemCellModel(item, false, 1, guid, PackType.Equip, true));
            Assert.Equal("", GetStateIcon(cell));
        }

        static string Text(CommonItemBaisc cell) => cell.countText!.Owner.Active ? cell.countText.Text : "";
        static string GetStateIcon(CommonItemBaisc cell) =>
            !cell.stateIcon!.Owner.Active ? "" : "EquipUpIcon EquipDownIcon EquipForbidIcon".Split(' ')
            .Single(key => ReferenceEquals(UILoader.LoadSprite(key), cell.stateIcon.Override));
    });

    /// <summary>
    /// An item has a glow if its quality is high enough or if the caller requests it. The next item in the same cell starts without the glow.
    /// </summary>
    [Fact]
    public void Rare_items_shine() => Fresh.Run(static () =>
    {
        Bag.Begin();
        var (cell, plain) = (Shown.Now<RareItem>("<RareCell/>"), Shown.Now<RareItem>("<ItemCell><RareItem/></ItemCell>"));
        int blue = ItemConfig.Get(Sabre)!.ItemColor;
        bool HasGlow(Action<RareItem, ItemCellModel> fill)
        {
            foreach (var item in (RareItem[])[cell, plain]) fill(item, new(Sabre));
            return cell.Owner.FindBelow<UIEffect>(true)!.IsPlaying;
        }
        Assert.Equal([true, false, false, true, false], (bool[])
        [
            HasGlow((one, thing) => one.SetItemRare(thing, blue)), HasGlow((one, thing) => one.SetItemRare(thing, blue + 1)),
            HasGlow(static (one, thing) => one.SetItemRare(thing, 0)), HasGlow(static (one, thing) => one.SetItemRare(thing, true)),
            HasGlow(static (one, thing) => one.Init(thing)),
        ]);
        Assert.Equal((Sabre, Sabre), (cell.itemId, plain.itemId));
    });

    [Fact]
    public void A_price_shows_how_much_the_hero_has() => Fresh.Run(static () =>
    {
        Bag.Begin();
        Bag.PutItem(0, Pelt, 3);
        var price = Shown.Now<Vexal.UI.ItemBehaviour>("<ItemCell><ItemBehaviour itemType=\"Use\"/></ItemCell>");
        price.SetItem(Pelt, 5);
        Assert.Equal("<color=#ff0303>3</color><color=#f7f7f7>/5</color>", price.count!.Text);
        price.SetCount(3);
        Assert.StartsWith("<color=#35e112>3", price.count.Text);
    });
}
