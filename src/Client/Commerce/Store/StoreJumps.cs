using Vexal.UI;

/// <summary>To one thing among those that are paid for with thanks.</summary>
[Jumps(JumpUIType.LSStore1, JumpUIType.LSStore2, JumpUIType.LSStore3, JumpUIType.LSStore4, JumpUIType.LSStore5)]
sealed class ThanksStoreJump : JumpRule
{
    public override void Prepare(Jump jump)
    {
        var store = ModelCenter.Instance.GetModel<StoreModel>();
        store.SetJumpToModel(jump.ArgumentOrZero);
        if (StoreConfig.GetStoreCfg(jump.ArgumentOrZero, (int)Money.BoundDiamonds, (int)StoreFunc.IntegralStore) is { SecondType: [var tab, ..] })
            store.selectSecondType = tab;
    }
}

/// <summary>To one of the stores for the marks of hunts.</summary>
[Jumps(JumpUIType.XBStore_1, JumpUIType.XBStore_2, JumpUIType.XBStore_3, JumpUIType.XBStore_4)]
sealed class HuntStoreJump : JumpRule
{
    public override void Prepare(Jump jump) => ModelCenter.Instance.GetModel<StoreModel>().jumpStoreFuncType = jump.ArgumentOrZero;
}
