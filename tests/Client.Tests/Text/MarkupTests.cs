using Client.Tests.World;

namespace Client.Tests.Text;

public class MarkupTests
{
    static void Load()
    {
        foreach (var table in new[] { "Icon", "Item", "Face", "Language", "SysInfo", "RichTextMsgReplace", "NPC" })
            TableClass.Find(table)!.Init(true);
    }

    static RichText Text(RichText.ColorType ground = RichText.ColorType.Dark)
    {
        var text = new TreeObject("Text").Add<RichText>(one => (one.colorType, one.FaceSize) = (ground, 32));
        text.Rect.SizeDelta = new(400, 200);
        return text;
    }

    const string Quad = "<color=#00000000><quad size=30 width=1 index=0/></color>";

    [Fact]
    public void Markup_becomes_the_drawn_text() => Fresh.Run(static () =>
    {
        Load();
        var text = Text();
        (string Markup, string Shown)[] cases =
        [
            ("plain < text", "plain < text"),
            ("a</r>b", "a\nb"),
            ("x<Space=3>y<Space=0><Space=>", "x\u3000\u3000\u3000y"),
            ("<color=#00B337FF>a</color><color=#123456ff>b", "<color=#66ff00>a</color><color=#123456>b"),
            ("ab <a>cd|tip=7</a>", "ab cd"),
            ("<a>Go to the mill|movenpc=100</a>", "Go to the mill"),
            ("<a><color=#ff0000>Old Coin</color>|showitem=150</a>", "<color=#ff0000>Old Coin</color>"),
            ("<a><Suitname=Dragon Set/>|x|tip=1</a>", "Dragon Setx"),
            ("<a>x|showitem=abc</a>", "<a>x|showitem=abc</a>"),
            ("<Img img=NoSuchIcon/>", Quad),
            ("<a><Img img=NoSuchIcon/> look|tip=1</a>", Quad + " look"),
            ("#~zzz #~joy", "#~zzz <color=#00000000><quad size=32 width=1 index=0/></color>"),
            ("<Word time=90000/>, <Word exp=123456789/>, <Word show=NULL/>", "1 min 30 s, 123M, None"),
            ("<Word show=sword color=4/>", "<color=#f8983b>sword</color>"),
            ("<Word info=nothing id=5/>|", "|"),
            ("You know the habits of <Word info=npc id=13017/>.", "You know the habits of the Hat Collector."),
            ("%s0 and %s1", "x and 0"),
            ("{count}/{max}", "3/0"),
        ];
        text.SetExtenalData(new[] { "x" });
        text.SetReplaceInfo(new Dictionary<string, string> { ["count"] = "3" });
        foreach (var (markup, shown) in cases)
        {
            text.Text = markup;
            Assert.Equal((markup, shown), (markup, text.Text));
        }
        Text(RichText.ColorType.Bright).Text = "<color=#00B337FF>a";
        Assert.Equal("<color=#00B337FF>a", RichTextMgr.Analysis("<color=#00B337FF>a"));
    });

    /// <summary>A mail can have items for several packs, so the notice must name the full one.</summary>
    [Fact]
    public void The_notice_about_a_full_pack_names_it() => Fresh.Run(static () =>
    {
        TestClient.Begin();
        Load();
        var text = Text();
        string GetNotice(int pack)
        {
            text.SetExtenalData(new object[] { pack });
            text.Text = SysInfoConfig.Get("GeRen_qorth_676165")!.richText;
            return text.Text;
        }
        Assert.Equal("There is no free space in your bag.", GetNotice((int)PackType.Item));
        Assert.All(GeneralDefine.itemPutInPackDict.Keys, pack => Assert.Matches("^There is no free space in the .+ bag\\.$", GetNotice(pack)));
    });

    /// <summary>The positions of links and pictures must be right among tags, blanks, wrapped lines and each other.</summary>
    [Theory]
    [InlineData("ab <a>cd|tip=7</a>", "8-15", "")]
    [InlineData("x<Img img=icon/>y", "", "7")]
    [InlineData("<a></a>x<a> </a>", "0--1 4-3", "")]
    [InlineData("<color=#ff0000>a\nb</color><Img img=i/><a>c <Img img=i/>d|tip=1</a>", "12-23", "11 19")]
    [InlineData("😀<a>甲|tip=1</a>", "8-11", "")]
    public void Links_and_pictures_have_the_right_positions(string markup, string links, string pictures)
    {
        RichTextMgr.Analysis(markup, out var images, out var hrefs, null);
        Assert.Equal((links, pictures),
            (string.Join(' ', hrefs.Select(link => $"{link.start}-{link.end}")), string.Join(' ', images.Select(image => image.end))));
    }

    [Fact]
    public void Links_keep_their_values() => Fresh.Run(static () =>
    {
        Load();
        RichTextMgr.Analysis("<a>Buy|showitem=2107 ul=0</a><a>Find him|FindPlayer=7 mapid=3</a><a>a=b=c|openui=1 color=5</a>", out _,
            out var links, null);
        Assert.Equal([RichTextEventEnum.SHOWITEM], links[0].mEvents);
        Assert.Equal((false, UIHelper.GetUIColor(4)), (links[0].unline, links[0].unlineColor));
        Assert.Equal("mapid:3", string.Join(' ', links[1].mSplits.Select(pair => $"{pair.Key}:{pair.Value}")));
        Assert.Equal(("b=c", UIHelper.GetUIColor(5)), (links[2].Text("a"), links[2].unlineColor));
        Assert.True(HrefAnalysis.ContainsKey("<a>x|flynpc=1</a> <a>y|tip=2</a>", "tip"));
    });

    [Fact]
    public void Rewards_are_read_from_markup() => Fresh.Run(static () =>
    {
        Load();
        var rewards = new List<RewardAnalysis.RewardInfo>();
        RewardAnalysis.GetReward("<reward info=item id=2107 num=2 /><reward info=exp exppoint=x word=1 num=2/>", rewards);
        Assert.Equal(["item 2107 2 Revival Charm Image", "exp 0 0  Word"],
            rewards.Select(one => $"{one.info} {one.id} {one.num} {one.itemCfg?.ItemName} {one.showtype}"));
        RewardAnalysis.GetReward("nothing", rewards);
        Assert.Empty(rewards);
    });

    [Fact]
    public void Links_can_be_pressed_on_every_line() => Fresh.Run(static () =>
    {
        Load();
        var play = new UITestDriver();
        var text = new TreeObject("Text", new TreeObject("Canvas").Add<Canvas>().At).Add<RichText>();
        text.Rect.SizeDelta = new(200, 120);
        int beside = 0, told = 0;
        ServerTipDetails.normalHintRefresh += () => told++;
        text.Text = "Read <a>the long story of the silent bell|tip=LockRole</a> tonight.";
        play.Run();
        var boxes = Assert.Single(text.Links).boxs;
        Assert.True(boxes.Count > 1 && boxes[0].Y > boxes[1].Y);
        int Pressed(Vector2 at)
        {
            told = 0;
            var there = text.At.ToWorld(new(at, 0));
            play.Click(ScreenSpace.FromPlane(new(there.X, there.Y)));
            return told;
        }
        Assert.Equal((1, 1), (Pressed(boxes[0].Center), Pressed(boxes[1].Center)));
        text.OnClick = () => beside++;
        Assert.Equal(0, Pressed(new(-95, 55)));
        text.HrefClick = false;
        Assert.Equal(0, Pressed(boxes[0].Center));
        Assert.Equal(2, beside);
    });

    [Fact]
    public void Pictures_are_drawn_in_their_places_and_reused() => Fresh.Run(static () =>
    {
        Load();
        var play = new UITestDriver();
        var text = new TreeObject("Text", new TreeObject("Canvas").Add<Canvas>().At).Add<RichText>(one => one.LockImgSize = true);
        text.Rect.SizeDelta = new(300, 120);
        text.Text = "ab<Img img=MoneyIcon_a/>cd #~joy ef <Img img=MoneyIcon_a/>";
        play.Run();
        var images = text.At.ChildList.Select(child => child.Owner.Get<Picture>()).OfType<Picture>().ToArray();
        Assert.Equal(3, images.Length);
        Assert.True(images[0].At.LocalPosition.X < images[1].At.LocalPosition.X && images[1].At.LocalPosition.X < images[2].At.LocalPosition.X);
        Assert.NotSame(images[0].Shown, images[1].Shown);
        var first = images[1].Shown;
        Assert.True(play.WaitUntil(() => !ReferenceEquals(images[1].Shown, first), 2));
        text.Text = "<Img img=MoneyIcon_a/>";
        Assert.Equal("True False False", string.Join(' ', images.Select(image => image.Owner.Active)));

        // An image on a line without space appears when the text gets the space.
        (text.TruncatesText, text.Rect.Height) = (true, 30);
        text.Text = "a\n<Img img=MoneyIcon_a/>";
        play.Run();
        Assert.False(images[0].Owner.Active);
        text.Rect.Height = 120;
        play.Run();
        Assert.True(images[0].Owner.Active);
    });

    /// <summary>Item data in the chat come from other clients, and may be incomplete, wrong or of another version.</summary>
    [Fact]
    public void Items_in_the_chat_are_described_despite_wrong_data() => Fresh.Run(static () =>
    {
        Load();
        var sword = new ItemConfig { ID = 7, EquipPlace = 1, JobLimit = 1 };
        var equipInfo = RichViewItemUtility.CreateItemInfo(sword, new()
        {
            Star = 6, PlusLV = 12, Equipped = 1, UserData = "{'17':['8','9'],'19':['300'],'37':['5001']}",
            Stone = [1, 0, 0, 4], suitPlaces = [1, 2], suitLevels = [5, 3, -1], placeStars = [6, 5],
        });
        Assert.Equal((true, 12, "8 300", 5001),
            (equipInfo.isEquiped, equipInfo.strengthenLevel, string.Join(',', equipInfo.legendProperties!.Select(pair => $"{pair.x} {pair.y}")),
                equipInfo.equipSkillList[0]));
        Assert.Equal((5, 3, -1, 6, -1),
            (equipInfo.suitLevels[EquipSuitType.TwoSuit], equipInfo.suitLevels[EquipSuitType.FiveSuit],
                equipInfo.suitLevels[EquipSuitType.EightSuit], equipInfo.placeStars[1], equipInfo.placeStars[8]));
        Assert.Equal((true, 4), (equipInfo.gemHoleActiveStates[3], equipInfo.gems[3]));
        var poor = RichViewItemUtility.CreateItemInfo(sword, new() { Stone = [1], suitPlaces = [1], suitLevels = [5], Equips = [[7], []] });
        Assert.Equal((-1, false), (poor.suitLevels[EquipSuitType.TwoSuit], poor.gemHoleActiveStates.ContainsKey(3)));

        var play = new UITestDriver();
        foreach (var plus in new[] { "[1]", "{\"Star\":\"x\",\"Equips\":[3]}", "no" })
        {
            RichTextMgr.Analysis($"<a>x|showitem=2107 itemplus={plus}</a>", out _, out var links, null);
            links[0].Execute(0);
            play.Wait(0.5);
            Assert.NotNull(UITestDriver.Find("Revival Charm"));
            Vexal.UI.WindowCenter.Instance.Close("ItemTipWin");
            play.Wait(0.5);
        }
    });

    [Fact]
    public void Links_send_the_hero_to_a_place() => Fresh.Run(static () =>
    {
        Load();
        var play = new UITestDriver();
        var told = 0;
        ServerTipDetails.normalHintRefresh += () => told++;
        void Press(string link)
        {
            RichTextMgr.Analysis($"<a>there|{link}</a>", out _, out var links, null);
            links[0].Execute(0);
            play.Run(2);
        }
        Press("movepos=1 x=4 y=6");
        var hero = PlayerDatas.Instance.hero = new GA_Hero { Pos = new(0, 7, 0) };
        Press("movepos=1 x=four y=6");
        Assert.Equal(default, hero.DestPos);
        Press("movepos=1 x=4 y=6");
        Assert.Equal(new(2, 7, 3), hero.DestPos);
        PlayerDatas.Instance.baseData.MapID = 10010;
        Press("findplayer=1 mapid=10010 line=0 x=10 y=20");
        Assert.Equal(new(5, 7, 10), hero.DestPos);
        Press("movenpc=77");
        Assert.Equal(77, MapTransferUtility.Instance.NpcID);
        // The hero also finds the way to other maps.
        Press("findplayer=1 mapid=10020 x=1 y=1");
        Assert.Equal(1, told);
    });
}
