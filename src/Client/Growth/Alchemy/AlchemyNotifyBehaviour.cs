namespace Vexal.UI;

/// <summary>Notifies the player once when a brew has finished.</summary>
public class AlchemyNotifyBehaviour : PushPanel
{
    Label m_Text;
    PressButton m_Close, m_Goto;
    readonly HashSet<int> notifiedRecipes = [];
    int recipe;

    static AlchemyModel Model => AlchemyModel.Instance;

    public override void Init()
    {
        GlobalTimeEvent.Instance.secondEvent += CheckFinishedBrews;
        m_Close.SetListener(DismissNotice);
        m_Goto.SetListener(() =>
        {
            Model.jumpAlchemy = recipe;
            bool normal = AlchemyConfig.Get(recipe)?.AlchemType == (int)AlchemyType.Normal;
            DismissNotice();
            WindowJumpMgr.Instance.WindowJumpTo(normal ? JumpUIType.AlchemyNormal : JumpUIType.AlchemyFairy);
        });
        CheckFinishedBrews();
    }

    public override void UnInit() => GlobalTimeEvent.Instance.secondEvent -= CheckFinishedBrews;

    void CheckFinishedBrews()
    {
        notifiedRecipes.RemoveWhere(static one => Model.GetStoveState(one) != AlchemyModel.Done);
        recipe = AlchemyConfig.GetValues()
            .Find(row => Model.GetStoveState(row.ID) == AlchemyModel.Done && !notifiedRecipes.Contains(row.ID))?.ID ?? 0;
        Owner.Active = recipe != 0;
        if (recipe == 0) return;
        StartTimeFor(recipe);
        m_Text.Text = Language.Get("Alchemy_Notice", AlchemyConfig.Get(recipe)!.AlchemName);
    }

    void DismissNotice()
    {
        notifiedRecipes.Add(recipe);
        CheckFinishedBrews();
    }
}
