public enum TitleBtnState { Normal, Click, Locked }

/// <summary>Icon and font of a tab for each of its states.</summary>
public class FunctionButtonConfig : DataAsset
{
    [Serializable]
    public struct UIConfig(string iconKey, Tint fontColor, int fontSize)
    {
        public string iconKey = iconKey;
        public Tint fontColor = fontColor;
        public int fontSize = fontSize;
    }

    public UIConfig normal = new("Title_Normal", Tint.White, 30), selected = new("Title_Clicked", Tint.White, 32),
        locked = new("Title_Locked", Tint.White, 28);
    static FunctionButtonConfig? m_Default;

    public static FunctionButtonConfig? GetDefault() =>
        m_Default.IfAlive() ?? (m_Default = BuiltInLoader.LoadScriptableObject<FunctionButtonConfig>("FunctionButton_Default"));

    UIConfig GetConfig(TitleBtnState state) => state switch
    {
        TitleBtnState.Normal => normal,
        TitleBtnState.Click => selected,
        TitleBtnState.Locked => locked,
        _ => new("", Tint.White, 24),
    };

    public string GetIconKey(TitleBtnState _state) => GetConfig(_state).iconKey;
    public Tint GetFontColor(TitleBtnState _state) => GetConfig(_state).fontColor;
    public int GetFontSize(TitleBtnState _state) => GetConfig(_state).fontSize;
}
