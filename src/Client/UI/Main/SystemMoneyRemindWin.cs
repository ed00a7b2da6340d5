namespace Vexal.UI;

/// <summary>Explains what a currency is for, next to the amount that the player clicked.</summary>
public partial class SystemMoneyRemindWin : Window
{
    public static int moneyType { get; set; }
    public static Vector2 position { get; set; }

    Label m_Text;
    UIRect m_Bubble;

    protected override void OnPreOpen()
    {
        m_Text.Text = Language.Get($"MoneyTypeUseRemind_{moneyType}");
        m_Bubble.At.Position = new(position, m_Bubble.At.Position.Z);
    }
}
