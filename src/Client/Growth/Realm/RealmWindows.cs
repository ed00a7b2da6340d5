namespace Vexal.UI;

/// <summary>The moment in which the hero has come into another realm.</summary>
public class RealmRisenWin : MomentWin
{
    static int before, now;

    Picture? m_Sign;
    Label? m_Name, m_Note;
    PropertyCompareBehaviour?[] m_Properties = [];

    public static void Show(int before, int now)
    {
        (RealmRisenWin.before, RealmRisenWin.now) = (before, now);
        WindowCenter.Instance.Open<RealmRisenWin>();
    }

    protected override void OnPreOpen()
    {
        m_Sign.SetSprite(RealmConfig.Get(now)?.Img ?? "");
        m_Name.Write(RealmConfig.Get(now)?.Name);
        m_Note.Write(Language.Get("Realm_Place", now, ModelCenter.Instance.GetModel<RealmModel>().realmMaxLevel));
        var (old, gives) = (RealmPropertyCell.Of(before), RealmPropertyCell.Of(now));
        for (int i = 0; i < m_Properties.Length; i++)
        {
            m_Properties[i].SetActive(i < gives.Count);
            if (i >= gives.Count) continue;
            var (property, value) = gives[i];
            m_Properties[i].Live()?.Display(property, old.Find(one => one.Property == property).Value, value);
        }
    }

    protected override void OnActived()
    {
        base.OnActived();
        if (Owner.Below<ModelView>(true) is { } stage)
            UI3DModelExhibition.InstanceClone1.ShowPlayer(stage, PlayerDatas.Instance.baseData.Job, isDialogue: false);
    }

    protected override void OnPreClose() => UI3DModelExhibition.InstanceClone1.StopShow();

    protected override void OnAfterClose()
    {
        int gain = PowerOf(now) - PowerOf(before);
        if (gain > 0) ModelCenter.Instance.GetModel<PlayerMainDate>().CustomPowerUp(gain);
    }

    static int PowerOf(int realm) => UIHelper.GetFightPower(RealmPropertyCell.Of(realm)
        .ToDictionary(static one => one.Property, static one => one.Value));
}

/// <summary>Takes the experience out of the pool.</summary>
public class RealmTakeExpWin : Window
{
    Label? m_Amount, m_Rate, m_Bonus;
    PressButton? m_Take, m_Close;

    static RealmModel Model => ModelCenter.Instance.GetModel<RealmModel>();

    protected override void AddListeners()
    {
        m_Take.AddListener(TakeExp);
        m_Close.AddListener(CloseClick);
    }

    protected override void OnPreOpen()
    {
        Model.realmExpRefresh += Display;
        Display();
    }

    protected override void OnPreClose() => Model.realmExpRefresh -= Display;

    void Display()
    {
        m_Amount.Write(UIHelper.ReplaceLargeNum(Model.PoolNow));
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

/// <summary>A question of the realms and roots, with one answer or two.</summary>
public class RealmPopConfirmWin : PopConfirmWin;

/// <summary>Realms are open now: the place shines once, and its sign flies to its button.</summary>
public class RealmTransitionWin : Window
{
    const string Clip = "RealmFuncOpen";

    FunctionUnlockFlyObject? sign;

    protected override void OnAfterOpen()
    {
        CameraController.Instance?.PlayAnimationClipUnLimit(Clip);
        sign = FunctionUnlockFlyObject.Create("FunctionUnlockFlyObject", At);
        if (sign.Live() is not { } icon) { CloseClick(); return; }
        icon.SetContent(FunctionUnlockType.Normal, RealmModel.Function);
        icon.Begin(CloseClick);
    }

    protected override void OnPreClose()
    {
        sign.Live()?.Owner.Destroy();
        sign = null;
    }
}
