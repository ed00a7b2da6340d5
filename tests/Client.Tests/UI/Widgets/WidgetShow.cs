using Vexal.UI;

namespace Client.Tests.UI.Widgets;

/// <summary>A window that contains every shared widget once. Its picture is stored beside the tests, in pictures/WidgetShow.png.</summary>
public class WidgetShow : Window
{
    public class Item : ScrollItem
    {
        public override void Display(object _data)
        {
            base.Display(_data);
            Owner.FindBelow<Label>(true)!.Text = $"Item {_data}";
        }
    }

    internal ScrollerController list, hours;
    internal CyclicScroll cyclic;
    internal FlipScroll pages;
    internal SortTable sort;
    internal SmoothSlider glide;
    internal IntensifySmoothSlider level;
    internal TimerBehaviour timer, words;
    internal ButtonEx cool;
    internal RollNumber number;
    internal TypeWriterEffect typed;
    internal OnOffToggle slide;
    internal NumKeyBoard pad;
    internal UIFrame face;
    internal PressButton close;

    protected override void AddListeners()
    {
        close.AddListener(CloseClick);
        slide.AddListener(() => slide.isOn = !slide.isOn);
        list.OnRefreshCell += (type, cell) => cell.Owner.FindBelow<Label>()!.Text = type == ScrollerDataType.Header ? "Rows" : $"Row {cell.index}";
        hours.OnRefreshCell += (_, cell) => cell.Get<Label>()!.Text = $"{cell.index}";
        pages.OnRefreshData += (page, at) => at.Get<Label>()!.Text = $"Page {page + 1}";
    }

    protected override void OnPreOpen()
    {
        list.Refresh();
        list.AddCell(ScrollerDataType.Header, 0);
        for (int i = 1; i <= 40; i++) list.AddCell(ScrollerDataType.Normal, i);
        list.Restart();
        hours.Refresh();
        for (int i = 0; i < 24; i++) hours.AddCell(ScrollerDataType.Normal, i);
        hours.Restart();
        cyclic.Init([.. Enumerable.Range(1, 30)]);
        pages.pageCnt = 3;
        slide.isOn = true;
        (level.stage, level.value) = (37, .35f);
        level.ResetStage();
    }

    protected override void OnAfterOpen()
    {
        glide.value = .7f;
        (level.stage, level.value) = (38, .6f);
        timer.Begin(3725, null);
        words.Begin(130, null);
        number.Perform(0, 2600, 1, null);
        face.ResetFrame("joy");
    }
}

public class WidgetShowTests
{
    [Fact]
    public void Every_shared_widget_works_without_an_error() => Fresh.Run(static () =>
    {
        var complaints = new Complaints();
        EffectConfig.Init(true);
        IconConfig.Init(true);
        FaceConfig.Init(true);
        LanguageConfig.Init(true);
        GameClasses.RegisterAssembly();
        ClassNames.Add(typeof(WidgetShow).Assembly);
        var play = new UITestDriver();
        var template = Layouts.Read("WidgetShow", File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "UI/Widgets/WidgetShow.xml")));
        template.Active = false;
        var show = template.Copy().Get<WidgetShow>()!;
        show.Open();
        play.Wait(1.5).Click("cool").Click("Key7");
        // The press on another element has closed the list.
        Assert.False(show.sort.Owner.Active);
        play.Press("Asked").Wait(.5);
        show.sort.Owner.Active = true;
        play.Run(2);
        play.Host.DrawInterface(Theme.Colour("steel")).Save(Path.Combine(AppContext.BaseDirectory, "pictures/WidgetShow.png"));
        Assert.Equal("7", show.pad.Value);
        Assert.Equal("", string.Join("\n", complaints));
        show.CloseImmediately();
        play.Run(3);
        Assert.Empty(complaints);
    });
}
