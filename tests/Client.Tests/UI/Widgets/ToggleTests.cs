using Vexal.UI;

namespace Client.Tests.UI.Widgets;

public class ToggleTests
{
    [Fact]
    public void One_toggle_of_a_group_is_on() => Fresh.Run(static () =>
    {
        var group = Shown.Now<ToggleButtonGroup>("""
            <row class="ToggleButtonGroup"><ChoiceButton group="#row" isOn="true"/><ChoiceButton group="#row"/><ChoiceButton group="#row"/></row>
            """.Replace("#row", "#Probe"));
        var (toggles, text) = (group.Owner.FindAllBelow<ToggleButton>(), "");
        for (int i = 0; i < 3; i++) { int number = i; toggles[i].OnValueChange(on => text += $"{number}{on} "); }
        toggles[2].isOn = true;
        toggles[2].isOn = true;
        Assert.Equal("0False 2True ", text);
        toggles[2].Owner.Active = false;
        toggles[1].isOn = true;
        toggles[2].Owner.Active = true;
        Assert.Equal([false, false, true], toggles.Select(one => one.isOn));
        Assert.Equal([false, false, true], toggles.Select(one => one.selected!.Owner.Active));
    });

    [Fact]
    public void A_press_elsewhere_closes_a_panel() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var panel = Shown.Now<ClickScreenOtherSpace>("""
            <node><image name="Panel" size="100 100"><ClickScreenOtherSpace/></image><button name="Opener" size="20 20" at="center 90 0"/></node>
            """);
        int told = 0;
        panel.AddListener(() => told++);
        var middle = UITestDriver.GetClickPoint("Panel");
        play.Run().Click(middle);
        Assert.Equal((0, true), (told, panel.Owner.Active));
        play.Click(middle + new Vector2(60, 0)).Click(middle + new Vector2(60, 0));
        Assert.Equal((1, false), (told, panel.Owner.Active));
        // A quick tap that shows the panel is pressed and released between two frames.
        UITestDriver.Find("Opener")!.Get<PressButton>().AddListener(() => panel.Owner.Active = true);
        InputFeed.Press(UITestDriver.GetClickPoint("Opener"));
        play.Release("Opener").Run();
        Assert.Equal((1, true), (told, panel.Owner.Active));
        panel.respondType = ClickScreenOtherSpace.RespondType.In;
        panel.deActiveSelf = false;
        play.Click(middle).Click(middle).Click(middle + new Vector2(60, 0));
        Assert.Equal((3, true), (told, panel.Owner.Active));
    });

    [Fact]
    public void A_soft_mask_clips_its_content() => Fresh.Run(static () =>
    {
        var play = new UITestDriver();
        var mask = Shown.Now<SmoothMask>("""
            <node><node name="Mask" size="200 100"><SmoothMask horizontal="0" vertical="20" imageMaterials="SmoothMask, SmoothMaskGray"/>
              <button name="Far" size="400 400" colour="#ffffff"/></node></node>
            """);
        play.Run(2);
        var middle = UITestDriver.GetClickPoint("Mask");
        var look = play.Host.DrawInterface();
        float Light(float x, float y) => look[(int)(middle.X + x), (int)(middle.Y + y)].R;
        Assert.Equal((1f, 0f, 0f), (Light(90, 0), Light(110, 0), Light(0, 60)));
        Assert.InRange(Light(0, 40), .3f, .7f);
        Assert.Empty(Pointer.HitsAt(middle + new Vector2(0, 60)));
    });
}
