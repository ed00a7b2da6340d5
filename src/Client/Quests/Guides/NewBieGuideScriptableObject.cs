/// <summary>One step of a guide: what it points at, and what it says. Places are told as the window sees them, from its middle.</summary>
public partial class NewBieGuideScriptableObject : DataAsset
{
    public const string GuidesPrefixNewBie = "guide_new_", GuidesPrefixFun = "guide_fun_";

    /// <summary>On which side of the thing the arrow stands.</summary>
    public enum ArrowPosition { None, Left, Right, Top, Bottom }
    public enum SelectBoxPattern { Pattern1, Pattern2, None }
    public enum UsherOrientation { Normal, Reversal }

    public int stepId;
    public Vector2 clickPosition, clickSize, tipPosition;
    public ArrowPosition arrowPosition;
    /// <summary>The window's name, then the way to the thing within it.</summary>
    public string UIElementPath = "", tipContent = "";
    public SelectBoxPattern selectBox;
    public int effect2, voice;
    public Vector2 usherPosition;
    public UsherOrientation usherOrientation;
    /// <summary>1 speaks, 2 cheers the player on.</summary>
    public int usherAction;
    public bool clickAnyWhereComplete, pointerDownComplete;

    public string GetTipContent(int type) => (GuideType)type switch
    {
        GuideType.NewBie => Language.Get(GuidesPrefixNewBie + stepId),
        GuideType.Functional => Language.Get(GuidesPrefixFun + stepId),
        _ => "",
    };
}
