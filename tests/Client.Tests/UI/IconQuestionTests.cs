using Vexal.UI;

namespace Client.Tests.UI;

public class IconQuestionTests
{
    [Fact]
    public void A_question_shows_the_item_and_its_count() => Fresh.Run(static () =>
    {
        ItemConfig.Init(true);
        IconConfig.Init(true);
        var play = new UITestDriver();
        string text = "";
        Ask(2, 3);
        Assert.Equal("<color=#ff0101>2</color>/3", Count());
        play.Click("m_Toggle").Click("m_ConfirmBtn").Run(2);
        Ask(3, 3);
        Assert.Equal("<color=#109d06>3</color>/3", Count());
        Ask(7, 0);
        Assert.Equal("7", Count());
        play.Click("m_CancelBtn").Run(2);
        // The tick box of the first question must not stay ticked for the next one.
        Assert.Equal("2TrueTrue 7FalseFalse ", text);

        void Ask(int have, int need)
        {
            ConfirmCancel.IconConfirmCancel("T", "top", 2101, have, need, "bottom", "again", (ok, ticked) => text += $"{have}{ok}{ticked} ");
            play.Run(6);
        }
        string Count() => WindowCenter.Instance.Get<IconConfirmWin>()!.Owner.FindBelow<CommonItemBaisc>()!.countText!.Text;
    });
}
