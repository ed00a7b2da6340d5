namespace Vexal.UI;

/// <summary>Lets the player take the experience out of the pool.</summary>
public class RealmTakeExpWin : Window
{
    Label m_Amount, m_Rate, m_Bonus;
    PressButton? m_Take;

    static RealmModel Model => RealmModel.Instance;

    protected override void AddListeners()
    {
        m_Take.AddListener(TakeExp);
        ListenWhileOpen(Model, nameof(RealmModel.realmExpRefresh), Display);
        // The pool grows without a record from the server.
        ListenWhileOpen(GlobalTimeEvent.Instance, nameof(GlobalTimeEvent.secondEvent), Display);
    }

    protected override void OnPreOpen() => Display();

    void Display()
    {
        m_Amount.Write(UIHelper.ReplaceLargeNum(Model.PoolAmount));
        m_Rate.Write(Language.Get("Realm_PoolRate", RealmConfig.Get(PlayerDatas.Instance.baseData.realmLevel)?.PoolExp ?? 0));
        m_Bonus.SetActive(Model.buffAddRate > 0);
        m_Bonus.Write(Language.Get("Realm_PoolBonus", Model.buffAddRate / 100, TimeUtility.SecondsToHMS(Model.buffSeconds)));
    }

    void TakeExp()
    {
        GameNetSystem.Instance.SendInfo(new CA521_tagCMTakeOutRealmExp());
        CloseImmediately();
    }
}
