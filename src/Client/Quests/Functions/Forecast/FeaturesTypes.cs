namespace Vexal.UI;

/// <summary>Common part of the cells for announced functions: unlock level, name and icon, or a placeholder while the function is hidden.</summary>
public abstract class FeaturesCell : Component
{
    protected const string HiddenIcon = "UnKnowIcon";
    protected static readonly Tint LockedColour = Tint.FromBytes(255, 244, 205), ReachedColour = Tint.FromBytes(141, 220, 17),
        ClosedFunctionColour = Tint.FromBytes(220, 220, 220);

    protected Label m_FunctionalLevel, m_FunctionName;
    protected ImageEx m_FeaturesTypeIcon;

    protected static FeatureNoticeModel Model => FeatureNoticeModel.Instance;

    public void GetTheFeatureID(int funcId)
    {
        if (FunctionForecastConfig.Get(funcId) is not { } row) return;
        int revealLevel = Model.GetRevealLevel(row);
        m_FunctionalLevel.Text = Language.Get("Z1024", row.DisplayLevel);
        m_FunctionalLevel.Colour = PlayerDatas.Instance.baseData.LV < row.DisplayLevel ? LockedColour : ReachedColour;
        m_FunctionName.Text = revealLevel > 0 ? "?" : row.FuncName;
        m_FeaturesTypeIcon.SetSprite(revealLevel > 0 ? HiddenIcon : row.FuncIconKey);
        Show(row, FuncOpen.Instance.IsFuncOpen(funcId), revealLevel);
    }

    protected abstract void Show(FunctionForecastConfig row, bool open, int revealLevel);
}

/// <summary>A small cell with a tick if the function is open.</summary>
[PublicApi] public class FeaturesType1 : FeaturesCell
{
    TreeObject? m_ImageSelected;
    PressButton? m_Button;
    TreeObject m_Img_Done;
    ImageEx m_DisplayIcon;

    public TreeObject? ImageSelected { get => m_ImageSelected; set => m_ImageSelected = value; }
    public PressButton? Button { get => m_Button; set => m_Button = value; }

    protected override void Show(FunctionForecastConfig row, bool open, int revealLevel)
    {
        m_Img_Done.Active = open;
        m_FeaturesTypeIcon.gray = m_DisplayIcon.gray = !open;
        m_FunctionName.Colour = open ? LockedColour : ClosedFunctionColour;
    }
}

/// <summary>A small cell on a progress bar of all functions.</summary>
[PublicApi] public class FeaturesType2 : FeaturesCell
{
    TreeObject? m_ImageSelected, m_DefaultBar;
    PressButton? m_Button;
    TreeObject m_SelectedBar, m_Img_Done;
    ImageEx m_NameBottom;

    public TreeObject? ImageSelected { get => m_ImageSelected; set => m_ImageSelected = value; }
    public PressButton? Button { get => m_Button; set => m_Button = value; }

    protected override void Show(FunctionForecastConfig row, bool open, int revealLevel)
    {
        m_SelectedBar.Active = m_Img_Done.Active = open;
        m_FeaturesTypeIcon.gray = m_NameBottom.gray = !open;
        m_FunctionName.Colour = LockedColour;
    }
}

/// <summary>A card in the list, with the reward of the function or a description.</summary>
public class FeaturesType3 : FeaturesCell
{
    ImageEx m_Image_Selected, m_Img_Circle;
    Label m_Content;
    TreeObject m_Award;
    FeatureGift[] m_Gifts = [];
    RedpointBehaviour m_RedPoint;

    protected override void Show(FunctionForecastConfig row, bool open, int revealLevel)
    {
        bool hasGift = revealLevel == 0 && Model.DicAwardItem.ContainsKey(row.FuncId);
        m_FunctionName.SetActive(revealLevel == 0);
        m_Award.Active = hasGift;
        m_Content.SetActive(!hasGift);
        m_Content.Text = revealLevel > 0 ? Language.Get("YGFuncLevel", revealLevel, PlayerDatas.Instance.baseData.LV, revealLevel) : row.Content;
        if (hasGift) SetRankAwardItem(row.FuncId);
        m_Image_Selected.gray = m_Img_Circle.gray = m_FeaturesTypeIcon.gray = !open;
        if (Model.DicRedPoint.TryGetValue(row.FuncId, out var point)) m_RedPoint.redpointId = point.id;
    }

    public void SetRankAwardItem(int funcID)
    {
        var items = Model.DicAwardItem[funcID].GetAwardItem(PlayerDatas.Instance.baseData.Job) ?? [];
        SetItem1(items, funcID);
        SetItem2(items, funcID);
    }

    public void SetItem1(List<Item> items, int funcID) => m_Gifts[0].Show(items.Count > 0 ? items[0] : null, funcID);
    public void SetItem2(List<Item> items, int funcID) => m_Gifts[1].Show(items.Count > 1 ? items[1] : null, funcID);
}

/// <summary>An item of the reward. A click claims it if possible, otherwise shows its tip.</summary>
public class FeatureGift : Component
{
    ItemCell m_Cell;
    UIEffect m_UIEffect;
    TreeObject m_Lock, m_HasReceived;

    static FeatureNoticeModel Model => FeatureNoticeModel.Instance;

    internal void Show(Item? gift, int function)
    {
        Owner.Active = gift is not null;
        if (gift is not { } item) return;
        bool open = FuncOpen.Instance.IsFuncOpen(function), ready = Model.IsRewardClaimable(function);
        m_Cell.Init(new ItemCellModel(item.id, true, (ulong)item.count));
        m_Lock.Active = !open;
        m_HasReceived.Active = Model.IsRewardClaimed(function);
        if (!ready) m_UIEffect.StopImediatly(); else if (!m_UIEffect.IsPlaying) m_UIEffect.Play();
        m_Cell.button.SetListener(() => { if (Model.IsRewardClaimable(function)) Model.SendGetAward(function); else ItemTipUtility.Show(item.id); });
    }
}

/// <summary>A small panel for the next function. Only layouts and scripts use it.</summary>
[PublicApi] public class FeatureNoticeTip : Component
{
    int OpenTag;
    Picture _FunctionIcon;
    Label _NameText, _Information, m_Information_reward;

    public void Init() => DataAssignment();

    void DataAssignment()
    {
        if (FunctionForecastConfig.FindNext() is { } next) OpenPanel(OpenTag = next.FuncId);
        else if (FeatureNoticeModel.Instance.HasClaimableReward) Show(FeatureNoticeModel.RewardIcon, hasGift: true);
    }

    public void OpenPanel(int ID)
    {
        if (FunctionForecastConfig.Get(ID) is not { } row) return;
        Show(row.FuncIconKey, hasGift: false);
        _NameText.Text = row.Describe;
        _Information.Text = FuncOpenLVConfig.Get(ID) switch
        {
            { LimitMagicWeapon: not 0 } limit => Language.Get("FuncFBOpen",
                UIHelper.GetNameInSentence(TreasureModel.GetName(limit.LimitMagicWeapon / 100))),
            { LimitMissionID: not 0 } limit => Language.Get("TaskFuncOpen", limit.LimitLV),
            var limit => Language.Get("FuncLevelOpen", limit?.LimitLV ?? 0),
        };
    }

    void Show(string icon, bool hasGift)
    {
        _FunctionIcon.SetSprite(icon);
        m_Information_reward.SetActive(hasGift);
        _NameText.SetActive(!hasGift);
        _Information.SetActive(!hasGift);
    }
}
