using Vexal.UI;

namespace Client.Tests.UI.Widgets;

public class PictureTests
{
    [Fact]
    public void A_greyed_picture_gets_its_old_material_back() => Fresh.Run(static () =>
    {
        var image = Shown.Now<ImageEx>("<node><CanvasAddition/><image gray=\"true\" material=\"Flash\"/></node>");
        var canvas = image.canvasAddition!;
        Assert.Same(canvas.spriteGrayMaterial, image.Material);
        image.gray = false;
        Assert.Equal("Flash", image.Material!.Kind);
        var alone = new TreeObject("Alone").Add<ImageEx>();
        alone.gray = true;
        Assert.Same(MaterialUtility.GetDefaultSpriteGrayMaterial(), alone.Material);
        var group = canvas.Owner.Add<GrayGroup>();
        group.gray = true;
        Assert.Equal("SpriteGray", image.Material.Kind);
        group.gray = false;
        Assert.Same(Material.Default, image.Material);
    });

    [Fact]
    public void Texts_and_colours_can_be_set_by_name() => Fresh.Run(static () =>
    {
        LanguageConfig.Init(true);
        var text = Shown.Now<TextEx>("<node><text text=\"PopConfirmWin_OK\" isKey=\"true\" colorType=\"Orange\"/></node>");
        Assert.Equal(("OK", UIHelper.GetUIColor(TextColType.Orange)), (text.Text, text.Colour));
        // A copy contains the text itself and must not look it up as a key again.
        Assert.Equal("OK", text.Owner.Copy().Get<TextEx>()!.Text);
        text.Colour = Tint.Black;
        text.colorType = TextColType.Orange;
        Assert.Equal(Tint.Black, text.Colour);
        text.colorType = TextColType.Red;
        Assert.Equal(UIHelper.s_DarkRedColor, text.Colour);
    });

    [Fact]
    public void A_frame_fits_its_text() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var frame = Shown.Now<ImageFitterText>("""
            <node>
              <image size="10 10"><ImageFitterText target="#Said" sizeDelta="20 10" delta="0 5 0" minSizeDeltaHeight="true" minHeightValue="60"/></image>
              <text name="Said" size="300 30" at="40 0" text="Hi"/>
            </node>
            """);
        play.Run(2);
        var box = frame.Owner.Get<UIRect>()!;
        Assert.Equal((new Vector2(320, 60), new Vector2(40, 5)), (box.Size, box.Anchored));
        frame.FiterRealTxtWidth = true;
        play.Run(2);
        Assert.InRange(box.Width, 30, 80);
    });

    [Fact]
    public void A_picture_sequence_reports_its_end_once() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var frames = Shown.Now<FrameEffect>("<node><image><FrameEffect aniIndex=\"3\" loop=\"false\"/></image></node>");
        var told = new List<int>();
        frames.CompleteAct += told.Add;
        Sprite[] sprites = [Sprites.Find("star")!, Sprites.Find("sun")!, Sprites.Find("moon")!, Sprites.Find("leaf")!];
        frames.SetSprites(sprites, 1);
        var seen = new List<string>();
        for (int i = 0; i < 4; i++) { seen.Add(frames.Get<Picture>()!.Override!.Name); play.Wait(.26); }
        Assert.Equal(["star", "sun", "moon", "leaf"], seen);
        play.Wait(2);
        Assert.Equal([3], told);
    });
}
