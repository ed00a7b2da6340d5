/// <summary>Which of the hero's values a refresh means.</summary>
public enum PlayerDataType
{
    Gold = 18, GoldPaper = 19, Silver = 20, ExAttr6 = 114,
}
