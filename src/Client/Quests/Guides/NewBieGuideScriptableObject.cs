/// <summary>One step of a guide: the control that it points at, and its text. Positions are relative to the middle of the window.</summary>
public partial class NewBieGuideScriptableObject : DataAsset
{
    public const string GuidesPrefixNewBie = "guide_new_", GuidesPrefixFun = "guide_fun_";

    /// <summary>Side of the control on which the arrow is placed.</summary>
    public enum ArrowPosition { None, Left, Right, Top, Bottom }
    public enum SelectBoxPattern { Pattern1, Pattern2, None }
    public enum UsherOrientation { Normal, Reversal }

    public int stepId;
    public Vector2 clickPosition, clickSize, tipPosition;
    public ArrowPosition arrowPosition;
    /// <summary>UIElementPath: name of the window, followed by the path of the control in it.</summary>
    public string UIElementPath = "", tipContent = "";
    public SelectBoxPattern selectBox;
    public int effect2, voice;
    public Vector2 usherPosition;
    public UsherOrientation usherOrientation;
    /// <summary>Animation of the guide character: 1 talks, 2 cheers.</summary>
    public int usherAction;
    public bool clickAnyWhereComplete, pointerDownComplete;

    public string GetTipContent(int type) => (GuideType)type switch
    {
        GuideType.NewBie => Language.Get(GuidesPrefixNewBie + stepId),
        GuideType.Functional => Language.Get(GuidesPrefixFun + stepId),
        _ => "",
    };
}
